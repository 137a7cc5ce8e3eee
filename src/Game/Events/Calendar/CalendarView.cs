using Player;

namespace QuayMeadow.Game;

/// <summary>The calendar: a poster for each event. One that a tap has opened says what there is to do.</summary>
public sealed class CalendarView : LayoutBase
{
    /// <summary>Widths of a poster: alone, and with what there is to do beside it.</summary>
    private const int Poster = 420, Expanded = 1270;

    private readonly List<ActivityCalendar> calendars = [];
    private FoldingRows posters = null!;
    private DelayedCall? ticking;
    // when one of them begins, or another one is announced
    private int next_change;

    public ListView lv_activity;
    /// <summary>Tells of a reward.</summary>
    public StuffTipsItem tip;

    private static CalenderDataManager Data => CalenderDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.CalendarView);

    public override void OnShow()
    {
        posters ??= new(lv_activity, Poster, Expanded);
        tip.Node.Active = lv_activity.item_temp.Active = false;
        lv_activity.getItemCountHandler = () => calendars.Count;
        lv_activity.GetItemSizeHandler = posters.SizeOf;
        lv_activity.updateItemHandler = (cell, index) => cell.Get<CalendarActivityItem>()!.SetData(index, this, calendars[index], posters.SizeOf(index));
        Listen(EventConfig.CALENDAR_INFO_UPDATE, Refresh);
        Refresh();
        lv_activity.ResetPosition();
        ticking = Every(1, UpdateTime);
    }

    public override void OnHide()
    {
        ticking?.Cancel();
        posters.FoldAll();
        calendars.Clear();
    }

    public bool IsExpanded(int index) => posters.IsOpen(index);

    public void Toggle(int index) => posters.Toggle(index);

    /// <summary>Once a second.</summary>
    private void UpdateTime()
    {
        Data.ClearEndActivity();
        if (TimeManager.Instance.GetServerTime() >= next_change) Refresh();
        // those beyond the edge have not been seen
        float place = lv_activity.Content.Rect!.Anchored.X, edge = lv_activity.Node.Rect!.Width - Poster / 2;
        for (int i = 0; i < calendars.Count && place < edge; i++)
        {
            Data.See(calendars[i]);
            place += posters.SizeOf(i) + lv_activity.cellInterval;
        }
    }

    /// <summary>What is on comes first, and of that what ends first; then what begins first; and last what cannot be opened yet.</summary>
    private void Refresh()
    {
        int now = TimeManager.Instance.GetServerTime();
        var shown = Data.GetCalendarInfo().Where(it => it.ShowTime <= now)
            .OrderBy(it => it.Type == ActivityCalendar.Locked ? (2, it.Sort) : it.StartTime > now ? (1, it.StartTime) : (0, it.EndTime)).ThenBy(static it => it.Id).ToList();
        if (!shown.Select(static it => it.Id).SequenceEqual(calendars.Select(static it => it.Id))) posters.FoldAll();
        calendars.Clear();
        calendars.AddRange(shown);
        next_change = Data.GetCalendarInfo().SelectMany(static it => (int[])[it.ShowTime, it.StartTime]).Where(it => it > now).DefaultIfEmpty(int.MaxValue).Min();
        lv_activity.ReloadData();
    }
}
