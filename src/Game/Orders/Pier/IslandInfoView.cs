namespace QuayMeadow.Game;

/// <summary>An island that boats can sail to: what is found there, and how long the trip takes.</summary>
public sealed class IslandInfoView : LayoutBase
{
    public Node btn_prepare, panel;
    public Label tx_name, tx_cost_time, tx_desc;
    public RawImage islandIocn;
    public IslandAwardItem[] island_product;

    private int island_id;

    public static void Show(int _island_id) => GUIManager.Instance.ShowLayout<IslandInfoView>(view => view.setData(_island_id));

    public override void OnShow()
    {
        EventListener.Get(btn_prepare).onClick = _ => Prepare();
        GUIManager.Instance.HideLayout(LayoutType.MainIsland3DView);
    }

    public override void OnHide()
    {
        // the player may be on the way home
        if (Island3dRoot.Instance is not { } sea) return;
        sea.island3DCamera.FadeOutCameraSize();
        GUIManager.Instance.ShowLayout(LayoutType.MainIsland3DView);
    }

    public void setData(int island)
    {
        island_id = island;
        var place = panel.Rect!.Anchored;
        panel.Rect.Anchored = place with { X = Math.Abs(place.X) * Island3dRoot.Instance!.IslandOf(island).RoomBeside };
        var row = IslandConfig.GetRow(island)!;
        tx_name.Text = UtilsFunc.I18n(row.name);
        tx_desc.Text = UtilsFunc.I18n(row.desc);
        tx_cost_time.Text = TripForecast.Time(row);
        islandIocn.SetTexture(row.res_pic_name);
        IslandAwardItem.Fill(island_product, row, [.. row.reward.Select(static it => it.probability)], is_buffed: false);
    }

    /// <summary>Sends the first boat that lies at the pier. Who has none, or none there, is led to the boats.</summary>
    private void Prepare()
    {
        var ships = IslandDataManager.Instance.GetShipsInfo() ?? [];
        if (ships.Find(static it => it.IsIdle) is { } idle) IslandDispatchView.show(island_id, idle.Id);
        else if (ships.Count > 0) IslandAllShipBusyView.Show(island_id, ships.TrueForAll(static it => it.IsAway(TimeManager.Instance.GetServerTime())));
        else
        {
            Hide();
            IslandOverviewView.Show();
        }
    }
}
