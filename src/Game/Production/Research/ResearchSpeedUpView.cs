/*
 * Counts down the time left for one growing plant and offers ice to end the wait. SetData takes
 * the plant, stands the popup over its building and draws it once. After that OnUpdate compares
 * server time with the end time and closes the popup when it has passed, while SpeedUp hands the
 * request to ResearchDataManager.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Over a potting shed in which something grows: how long it still takes, and the ice that ends the waiting.</summary>
public sealed class ResearchSpeedUpView : BuildingPopup
{
    private static readonly SkipItem ice = SkipItem.Ice("research_cool_speed_id");

    public Label tx_name, tx_time, tx_cost_num;
    public RawImage raw_item_icon;
    public Node btn_speed_up, btn_help;
    public StuffTipsItem tips;

    private GraduateInfo research_info = null!;
    private int shown_time;

    public static void Show(GraduateInfo _research_info, BuildGameObject _obj) => GUIManager.Instance.ShowLayout<ResearchSpeedUpView>(view => view.SetData(_research_info, _obj));

    public override void OnShow()
    {
        base.OnShow();
        Listen(EventConfig.BAG_INFO_UPDATE, RefreshIce);
        tips.Node.Active = false;
        EventListener.Get(btn_speed_up).onClick = _ => SpeedUp();
        EventListener.Get(btn_help).onClick = _ => tips.ShowOver(btn_help, ice.Item, static () => PaymentView.ShowMore(PaymentView.GoldPage, ice.Skip_item_id));
    }

    public void SetData(GraduateInfo _research_info, BuildGameObject _obj)
    {
        research_info = _research_info;
        // A countdown of 0 or more never equals -1, so OnUpdate below writes the label even if
        // this view last showed the same number.
        shown_time = -1;
        StandOver(_obj);
        tx_name.Text = UtilsFunc.I18n(MapResourceConfig.GetRow(research_info.ResourceId)!.name);
        RefreshIce();
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        int left = research_info.EndTime - TimeManager.Instance.GetServerTime();
        if (left == shown_time) return;
        shown_time = left;
        // Zero is still shown: with EndTime 100, server time 100 gives 0, and 101 gives -1, which
        // closes the popup.
        if (left < 0) Hide();
        else tx_time.Text = UtilsFunc.formatH2M2S2Timer(left);
    }

    private void RefreshIce() => ice.Show(raw_item_icon, tx_cost_num);

    private void SpeedUp()
    {
        if (!ice.IsHeld()) return;
        ResearchDataManager.Instance.ResearchSpeedUp();
        Hide();
    }
}
