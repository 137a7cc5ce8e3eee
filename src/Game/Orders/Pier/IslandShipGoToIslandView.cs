namespace QuayMeadow.Game;

/// <summary>Follows a boat until it is back.</summary>
public sealed class IslandShipGoToIslandView : LayoutBase
{
    public Label lbl_title;
    public RawImage islandIma;
    public TripPanel trip;

    private int ship_ID;

    public static void show(int _ship_ID) => GUIManager.Instance.ShowLayout<IslandShipGoToIslandView>(view => view.setData(_ship_ID));

    public void setData(int ship)
    {
        ship_ID = ship;
        var boat = IslandDataManager.Instance.GetShipInfoByID(ship)!;
        var island = IslandConfig.GetRow(boat.IslandConfigId)!;
        lbl_title.Text = UtilsFunc.I18n(island.name);
        islandIma.SetTexture(island.res_bg_name);
        trip.SetData(boat);
    }

    /// <summary>There is nothing to follow any more, whoever has brought it back.</summary>
    protected override void OnUpdate()
    {
        if (isShow && IslandDataManager.Instance.GetShipInfoByID(ship_ID)?.IsAway(TimeManager.Instance.GetServerTime()) != true) Hide();
    }
}
