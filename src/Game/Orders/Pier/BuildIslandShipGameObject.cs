using Player;

namespace QuayMeadow.Game;

/// <summary>A boat at the pier, or the buoy that keeps its place while it is away.</summary>
[Building(BuildType.IslandShip)]
public sealed class BuildIslandShipGameObject : BuildGameObject
{
    /// <summary>Floats over a boat that is back.</summary>
    private static readonly List<int> is_back = [ItemIds.BoatBack], nothing = [];

    [Unbound] public int ship_id;

    /// <summary>Null when the pier that is shown has no such boat.</summary>
    public PierShip? Ship => IslandDataManager.Instance.GetShipInfoByID(ship_id);

    private static int Now => TimeManager.Instance.GetServerTime();

    public override void UpdatePerSecond() => RefreshShipRewardHUD();

    public void RefreshShipRewardHUD() => CorrectOutputHuds(Ship?.IsBack(Now) == true ? is_back : nothing);

    public override void OnClick()
    {
        if (Ship is not { } ship) return;
        if (ship.IsIdle) Island3dRoot.Load();
        else if (ship.IsAway(Now)) IslandShipGoToIslandView.show(ship_id);
        else IslandDataManager.Instance.RequestClaimShip(ship_id);
    }

    /// <summary>It goes where the pier goes.</summary>
    public override void OnHold() { }
}
