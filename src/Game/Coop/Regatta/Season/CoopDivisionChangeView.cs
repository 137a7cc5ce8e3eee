/*
 * Plays one timed routine that compares last week's division with the current one, then hides the
 * window. The old crest shows first and gives way to the new one after a second if they differ; a
 * greater number means a rise. If they are equal, the crest stays put and only the text fades.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Tells after a week whether the cooperative has risen or fallen, and closes by itself.</summary>
public sealed class CoopDivisionChangeView : LayoutBase
{
    /// <summary>How long it takes.</summary>
    public const float Seconds = 2;

    public Image icon;
    public Label tx_change;
    public Node start, end;
    /// <summary>Only for who has risen.</summary>
    public Node joy;

    public override void OnShow() => StartRoutine(DelayHide());

    /// <summary>
    /// The waits of 1 and 0.5 seconds and the fade of 0.5 add up to Seconds, so they have to change
    /// together.
    /// </summary>
    private IEnumerator DelayHide()
    {
        int last = CoopActivityDataManager.Instance.GetLastRankLevel(), now = CoopActivityDataManager.Instance.GetCurRankLevel();
        // A tween left from an earlier showing would work against the values reset below.
        foreach (object moved in (object[])[icon.Node, tx_change]) Tween.Kill(moved);
        icon.Node.Position = start.Position;
        icon.Node.Scale = new(1);
        icon.SetDivision(last);
        joy.Active = false;
        tx_change.Colour = tx_change.Colour.WithAlpha(1);
        tx_change.Text = UtilsFunc.I18n(last < now ? "co-op_activities.144" : now < last ? "co-op_activities.145" : "co-op_activities.146", DivisionLook.NameOf(now));
        yield return Wait.Seconds(1);
        if (last != now)
        {
            icon.SetDivision(now);
            Tween.Punch(icon.Node, new(0.35f), 0.3f, 1, 0);
            joy.Active = last < now;
        }
        yield return Wait.Seconds(0.5f);
        if (last != now)
        {
            Tween.Move(icon.Node, end.Position, 0.5f);
            Tween.Scale(icon.Node, 0.5f, 0.5f);
        }
        yield return Tween.Fade(tx_change, 0.2f, 0.5f).Ease(Ease.Linear);
        Hide();
    }
}
