/*
 * Sets the clock's sprite to the hour of the server's time in the player's zone, on a model change
 * and in UpdatePerSecond. CalenderDataManager decides whether there is news for the bubble, and a
 * click opens the calendar from level 9.
 */
namespace QuayMeadow.Game;

/// <summary>The Calendar Clock. It shows the hour, strikes at its beginning, and knows what is on.</summary>
[Building(BuildType.Calendar)]
public sealed class BuildCalendarGameObject : BuildGameObject
{
    private const int open_lv = 9;

    private BuildClockGameObject? clock;

    public BuildCalendarGameObject() => AddSign(calendar_bubble.Show, when: HasNews);

    /// <summary>
    /// The &amp;&amp; binds first: minute 0 counts on a visit too, news only off one.
    /// </summary>
    public override bool IsWorking() => Time.Minute == 0 || !MapManager.Instance.is_current_visit && HasNews();

    private static DateTime Time => UtilsFunc.Local(TimeManager.Instance.GetServerTime());

    public override void OnClick()
    {
        // Without a player the comparison is false, and the message shows.
        if (PlayerDataManager.Instance.Player?.Level >= open_lv) CalendarView.Show();
        else HUDController.Tell("Event_calendar_title7");
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        clock = Node.InChildren<BuildClockGameObject>();
        SetClock();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        SetClock();
    }

    private static bool HasNews() => CalenderDataManager.Instance.HasNews();

    private void SetClock()
    {
        // With 12 sprites, hours 1 and 13 give index 0, hours 0 and 12 give 11. The pattern skips
        // an empty array, which would divide by zero.
        if (clock is { clocks: [_, ..] hours }) clock.renderer.Sprite = hours[(Time.Hour + hours.Length - 1) % hours.Length];
    }
}

/// <summary>Something has begun, or is announced.</summary>
public sealed class calendar_bubble : hud_object_info
{
    protected override bool IsKeptBelowMenu => true;

    public static calendar_bubble? Show(BaseGameObject target) => HangOver<calendar_bubble>(nameof(calendar_bubble), target);
}
