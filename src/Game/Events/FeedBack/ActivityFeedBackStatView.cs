/*
 * Shows the average mark for each question, as a number and as partly filled stars, read from
 * ActivityFeedBackDataManager when the view is shown.
 */
namespace QuayMeadow.Game;

/// <summary>Shows who has rated an activity what the others thought of it.</summary>
public sealed class ActivityFeedBackStatView : LayoutBase
{
    public FeedBackQuestion[] items;

    public static void Show() => GUIManager.Instance.ShowLayout<ActivityFeedBackStatView>(static view => view.SetData());

    public void SetData()
    {
        foreach (var (item, average) in items.Zip(ActivityFeedBackDataManager.Instance.average_score))
        {
            item.lbl_score.Text = string.Create(null, $"{average:F1}");
            // An average of 3.7 fills the stars 1, 1, 1, 0.7 and 0.
            for (int i = 0; i < item.img_stars.Length; i++) item.img_stars[i].Amount = MathF.Round(Math.Clamp(average - i, 0, 1), 1);
        }
    }
}
