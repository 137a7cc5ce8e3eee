/*
 * Lists the days of the event, takes the present of today, and counts down to the next one and to
 * the end. Refresh fills the cells from the data manager, on showing and after an
 * ACTIVITY_SIGN_INFO event, and hands them Take for their tap. Take runs TakeSoon, which shakes
 * the icon and then sends the request. OnUpdate drives the countdowns and refreshes when one of
 * them reaches zero.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The presents of an event, one a day, and above them the great one of the last day.</summary>
public sealed class ActivitySignInRewardView : LayoutBase
{
    private const float Anticipation = 0.5f;

    public Node mask, btn_close;
    public RawImage big_award;
    public Label big_award_name, lbl_end;
    public ActivitySignInRewardItemView[] item_template;

    private bool is_taking;
    private int shown;

    private static ActivitySignInRewardDataManager Data => ActivitySignInRewardDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.ActivitySignInRewardView);

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = _ => Leave();
        Listen(EventConfig.ACTIVITY_SIGN_INFO, Refresh);
        // Hiding can stop TakeSoon before it clears this flag, and Take would then do nothing.
        is_taking = false;
        // The time left is at least 0, so -1 makes the first OnUpdate write the label.
        shown = -1;
        Refresh();
    }

    /// <summary>
    /// Stops a TakeSoon that still waits, so that it does not send its request afterwards.
    /// </summary>
    public override void OnHide() => StopRoutines();

    private void Refresh()
    {
        int[] days = Data.Days;
        for (int i = 0; i < item_template.Length; i++)
        {
            item_template[i].Node.Active = i < days.Length;
            if (i < days.Length) item_template[i].SetData(days[i], i + 1, Take);
        }
        if (days.Length == 0) return;
        var last = ActivitySignInItemConfig.GetRow(days[^1])!;
        var award = new BagItemData(last.rewards[0].id);
        big_award.SetTexture(last.icon is [_, _] picture ? [.. picture] : award.icon);
        big_award_name.Text = award.Name;
    }

    /// <summary>Nobody goes without what is there.</summary>
    private void Leave()
    {
        if (Data.IsDue) Data.SendSignIn();
        Hide();
    }

    private void Take()
    {
        if (!is_taking) StartRoutine(TakeSoon());
    }

    private IEnumerator TakeSoon()
    {
        is_taking = true;
        if (Array.Find(item_template, static it => it.is_ok) is { } today) Tween.Shake(today.icon.Node, 12, Anticipation);
        yield return Wait.Seconds(Anticipation);
        is_taking = false;
        Data.SendSignIn();
    }

    protected override void OnUpdate()
    {
        bool has_come = false;
        // The |= does not stop at the first true, so the other active cells go on counting.
        // Refresh then hides a timer that stands at zero, which keeps this from repeating.
        foreach (var day in item_template) has_come |= day.Node.Active && day.CountDown();
        if (has_come) Refresh();
        int left = Math.Max(0, Data.EndTime - TimeManager.Instance.GetServerTime());
        if (left != shown) lbl_end.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }
}
