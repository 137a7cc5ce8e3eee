using Player;

namespace QuayMeadow.Game;

/// <summary>An event in the calendar: its poster, and beside it what there is to do.</summary>
public sealed class CalendarActivityItem : Component
{
    /// <summary>Where the rows begin, with words above them and without.</summary>
    private const float Top = -174, FullTop = -34;

    private CalendarView view = null!;
    private int index, shown_left;
    private bool is_started;

    public Image bg;
    public Node time_bg, Expanded;
    /// <summary>Leads to the event's map.</summary>
    public Node btn_goto;
    /// <summary>There is more to see.</summary>
    public Node btn_open;
    /// <summary>It has begun, and the player has not looked yet what there is to do.</summary>
    public Node new_start;
    public Label tx_name, tx_time, tx_desc;
    public CalendarSubUIItem[] subUI_items;

    /// <summary>What it tells of.</summary>
    public ActivityCalendar? CalendarInfo { get; private set; }

    private static CalenderDataManager Data => CalenderDataManager.Instance;

    protected override void OnCreate()
    {
        EventListener.Get(Node).onClick = _ => OnClick();
        EventListener.Get(btn_goto).onClick = _ => CalendarSubUIItem.Goto(CalendarInfo!.ActivityCalendarSubs.FindLast(LeadsToMap)!);
    }

    public void SetData(int index, CalendarView view, ActivityCalendar activity, int size)
    {
        (this.view, this.index) = (view, index);
        Node.Rect!.SizeDelta = Node.Rect.SizeDelta with { X = size };
        bool started = activity.StartTime <= TimeManager.Instance.GetServerTime();
        // PERF: a list fills its cells at every movement
        if (activity != CalendarInfo || started != is_started) Fill(activity, started);
        Expanded.Active = view.IsExpanded(index);
        ShowNew();
    }

    protected override void OnUpdate() => UpdateTime();

    private static bool LeadsToMap(ActivityCalendarSub sub) => sub is { JumpType: ActivityCalendarSub.ToMap, JumpId: not 0 };

    private void Fill(ActivityCalendar activity, bool started)
    {
        (CalendarInfo, is_started, shown_left) = (activity, started, -1);
        tx_name.Text = UtilsFunc.I18n(activity.Name);
        bg.Node.Active = activity.Backgrounds.Count == 2;
        if (activity.Backgrounds is [var bundle, var picture]) bg.SetSprite(ActivityCalendar.PictureBundle + bundle, picture);
        time_bg.Active = activity.Type == ActivityCalendar.Timed;
        btn_open.Active = activity.Open == 1;
        var details = activity.ActivityCalendarSubs;
        // the event's own way leads to its map
        bool all_is_mapType = details.TrueForAll(static it => it.JumpType != ActivityCalendarSub.ToView);
        btn_goto.Active = started && details.Exists(LeadsToMap);
        tx_desc.Text = UtilsFunc.I18n(activity.PreviewText);
        // with all rows and the way to the map there is no room for words
        bool is_full = btn_goto.Active && details.Count >= subUI_items.Length;
        tx_desc.Node.Active = !is_full;
        var rows = subUI_items[0].Node.Parent!.Rect!;
        rows.Anchored = rows.Anchored with { Y = is_full ? FullTop : Top };
        for (int i = 0; i < subUI_items.Length; i++)
        {
            subUI_items[i].Node.Active = i < details.Count;
            if (i < details.Count) subUI_items[i].SetData(details[i], view.tip, is_show_goto: started && !all_is_mapType);
        }
        UpdateTime();
    }

    private void UpdateTime()
    {
        if (CalendarInfo == null || !time_bg.Active) return;
        int left = (is_started ? CalendarInfo.EndTime : CalendarInfo.StartTime) - TimeManager.Instance.GetServerTime();
        // days, or on the last one seconds
        int shown = left >= Calendar.Day ? left / Calendar.Day * Calendar.Day : Math.Max(0, left);
        if (shown == shown_left) return;
        shown_left = shown;
        tx_time.Text = is_started ? UtilsFunc.I18n("Event_calendar_title1") + (CalendarInfo.EndTime == 0 ? "" : $" ({Left()})")
            : shown >= Calendar.Day ? UtilsFunc.I18n("Event_calendar_title2", shown / Calendar.Day) : UtilsFunc.I18n("Event_calendar_title3", Left());

        string Left() => shown >= Calendar.Day ? UtilsFunc.FormatH2M2S2Trim(shown, 1) : UtilsFunc.formatH2M2S2Timer(shown);
    }

    private void ShowNew() => new_start.Active = is_started && CalendarInfo is { Open: 1 } && Data.GetSeen(CalendarInfo) != CalendarSeen.Details;

    private void OnClick()
    {
        if (CalendarInfo!.Type == ActivityCalendar.Locked) HUDController.Tell("Event_calendar_tips1");
        if (CalendarInfo.Type == ActivityCalendar.Locked || CalendarInfo.Open != 1) return;
        view.Toggle(index);
        // one at a time: the tap has done nothing while another one opens
        if (view.IsExpanded(index)) Data.See(CalendarInfo, details: true);
        ShowNew();
    }
}
