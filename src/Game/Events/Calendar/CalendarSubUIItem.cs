using Player;

namespace QuayMeadow.Game;

/// <summary>Something that there is to do at an event.</summary>
public sealed class CalendarSubUIItem : Component
{
    private ActivityCalendarSub subInfo = null!;
    private StuffTipsItem tip = null!;

    public RawImage icon;
    public Label tx_dec;
    public Node btn_Goto;

    /// <param name="subInfo">what it tells of</param>
    /// <param name="tip">says what the reward is</param>
    /// <param name="is_show_goto">it has a way of its own</param>
    public void SetData(ActivityCalendarSub subInfo, StuffTipsItem tip, bool is_show_goto)
    {
        (this.subInfo, this.tip) = (subInfo, tip);
        icon.SetTexture(subInfo.Icons);
        tx_dec.Text = UtilsFunc.I18n(subInfo.Text);
        btn_Goto.Active = is_show_goto && subInfo.JumpId != 0;
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_Goto).onClick = _ => Goto(subInfo);
        EventListener.Get(Node).onClick = _ =>
        {
            if (subInfo.RewardId != 0) tip.ShowOver(icon.Node, new BagItemData(subInfo.RewardId));
        };
    }

    /// <summary>Closes the calendar and goes where the event is.</summary>
    public static void Goto(ActivityCalendarSub subInfo)
    {
        GUIManager.Instance.HideLayout(LayoutType.CalendarView);
        if (subInfo.JumpType == ActivityCalendarSub.ToMap) TaskDataManager.Instance.GotoMapID(subInfo.JumpId);
        else if (ActivityCalendarIDConfig.GetRow(subInfo.JumpId) is { } page && LayoutType.Named(page.view_name) is { } view) CalenderDataManager.GotoActivityView(view, page.index);
    }
}
