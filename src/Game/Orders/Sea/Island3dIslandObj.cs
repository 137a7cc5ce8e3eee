using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>An island that boats sail to.</summary>
public sealed class Island3dIslandObj : Island3dBaseObj
{
    public int island_id;
    /// <summary>Among the islands: where boats turn on their way from the pier, and at last where they land.</summary>
    public Vector2[] course = [];
    public Island3dIslandInfoHud hud;

    [Unbound] public bool is_current_select;
    /// <summary>The way here from each berth.</summary>
    [Unbound] public BezierCurve[] ship_curves = [];

    /// <summary>Where its window has room: 1 = to the right, -1 = to the left.</summary>
    public int RoomBeside => Node.Position.X > 0 ? -1 : 1;

    private static IslandDataManager Data => IslandDataManager.Instance;

    /// <param name="berths">where the boats lie at home</param>
    public void Chart(IEnumerable<Vector3> berths) =>
        ship_curves = [.. berths.Select(berth => new BezierCurve([berth, .. course.Select(it => new Vector3(Node.Parent!.ToWorld(it), 0))]))];

    public void RefreshInfo() => hud.SetData(island_id, is_current_select);

    public override void OnClick()
    {
        var island = IslandConfig.GetRow(island_id)!;
        if (Data.IsUnlocked(island_id))
        {
            Island3dRoot.Instance!.island3DCamera.MoveToTarget(this);
            IslandInfoView.Show(island_id);
            EventManager.Instance.PostEvent(EventConfig.ISLAND_3D_SHOW_HUD, this);
        }
        else if (Island3dIslandInfoHud.WhyClosed(island) is { } reason) GUIManager.Instance.HUDController.AddStaticTips(reason, $"{island_id}", false);
        else UnlockCostView.ShowIsland(island);
    }

    protected override void OnStart() => EventManager.Instance.RegisterEvent(EventConfig.ISLAND_3D_SHOW_HUD, ShowHUD);
    protected override void OnDestroy() => EventManager.Instance.UnRegisterEvent(EventConfig.ISLAND_3D_SHOW_HUD, ShowHUD);

    private void ShowHUD(object[] selected)
    {
        is_current_select = selected is [var island, ..] && island == this;
        RefreshInfo();
    }
}
