namespace QuayMeadow.Game;

/// <summary>Lies over the window of an island that no boat can leave for now, and leads to the boats.</summary>
public sealed class IslandAllShipBusyView : LayoutBase
{
    public Node btn_speed;
    public Label lbl_title, tx_hint, lbl_speed;

    /// <param name="_islandID">where the boat was to go</param>
    /// <param name="_is_all_busy">false when one only has to be unloaded</param>
    public static void Show(int _islandID, bool _is_all_busy) => GUIManager.Instance.ShowLayout<IslandAllShipBusyView>(view => view.SetData(_islandID, _is_all_busy));

    public override void OnShow()
    {
        EventListener.Get(btn_speed).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.IslandInfoView);
            IslandOverviewView.Show();
        };
    }

    public void SetData(int island, bool is_all_busy)
    {
        lbl_title.Text = UtilsFunc.I18n(IslandConfig.GetRow(island)!.name);
        tx_hint.Text = UtilsFunc.I18n(is_all_busy ? "wharf.text.tips.busy2" : "wharf.text.tips.reward");
        lbl_speed.Text = UtilsFunc.I18n(is_all_busy ? "ui.shiporder.btn.speedup" : "btn.wharf.reward");
    }
}
