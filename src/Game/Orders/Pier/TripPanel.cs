using Player;

namespace QuayMeadow.Game;

/// <summary>A boat that is out at sea: what it may bring, when it is back, and the ways to have it back at once.</summary>
public sealed class TripPanel : Component
{
    public IslandAwardItem[] awardItem;
    public Label timeTx;
    /// <summary>All that is only of interest until it is back.</summary>
    public Node under_way;
    public SkipPanel ways;

    private PierShip boat = null!;
    private int timeSec;

    public void SetData(PierShip ship)
    {
        boat = ship;
        var island = IslandConfig.GetRow(ship.IslandConfigId)!;
        IslandAwardItem.Fill(awardItem, island, TripForecast.Odds(ship), ship is { BuffStatus: 1, AdditionItemId: not 0 });
        ways.SetData(AdsUIType.Island, ship.Id, () => ship.GemsToSkip(island, Now), payment => IslandDataManager.Instance.RequestSkipShip(ship.Id, payment));
        timeSec = -1;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        int left = Math.Max(0, boat.FinishTime - Now);
        if (left == timeSec) return;
        timeSec = left;
        under_way.Active = ways.Node.Active = left > 0;
        timeTx.Text = UtilsFunc.formatH2M2S2Timer(left);
    }

    private static int Now => TimeManager.Instance.GetServerTime();
}
