/*
 * Collects a mark for each question and sends the result when the window hides. SetData sizes
 * currMark to the questions, star clicks change it through Mark, and Refresh redraws stars and
 * button from it. OnHide sends either the marks or the refusal, depending on is_confirmed.
 */
namespace QuayMeadow.Game;

/// <summary>Asks how an activity was that is over: four questions with up to five stars, and room for a word more.</summary>
public sealed class ActivityFeedBackView : LayoutBase
{
    public Label txt_doYouLike_title;
    public FeedBackQuestion[] items;
    public PressFeel btn_confirm;
    public InputField input_field_comment;

    /// <summary>The mark for each question; 0 = none yet.</summary>
    private int[] currMark = [];
    private int map_id;
    private bool is_confirmed;

    private static ActivityFeedBackDataManager Data => ActivityFeedBackDataManager.Instance;

    public static void Show(int map_id) => GUIManager.Instance.ShowLayout<ActivityFeedBackView>(view => view.SetData(map_id));

    public override void OnShow()
    {
        is_confirmed = false;
        EventListener.Get(btn_confirm.Node).onClick = _ =>
        {
            // A question still at 0 holds the confirmation back here as well, whatever the button
            // looks like.
            if (Array.IndexOf(currMark, 0) >= 0) return;
            // Has to come before Hide, as OnHide chooses the request by it.
            is_confirmed = true;
            Hide();
        };
        for (int i = 0; i < items.Length; i++)
            for (int k = 0; k < items[i].img_stars.Length; k++)
            {
                // Copies for the handler: i and k are shared by the handlers of their loop and
                // have moved on by the time of a click.
                var (question, mark) = (i, k + 1);
                EventListener.Get(items[i].img_stars[k].Node).onClick = _ => Mark(question, mark);
            }
    }

    /// <summary>Closing it is an answer, too.</summary>
    public override void OnHide()
    {
        if (is_confirmed) Data.RequestEvaluate(map_id, currMark, input_field_comment.Text);
        else Data.RequestCancleRate(map_id);
    }

    public void SetData(int id)
    {
        map_id = id;
        currMark = new int[items.Length];
        txt_doYouLike_title.Text = UtilsFunc.I18n("evaluation.txet", UtilsFunc.I18n(MapConfig.GetRow(id)!.name));
        input_field_comment.Text = "";
        Refresh();
    }

    /// <summary>A single star can be taken back.</summary>
    private void Mark(int question, int mark)
    {
        // Star 1 tapped at mark 1 gives 0, but star 3 tapped at mark 3 leaves 3.
        currMark[question] = mark == 1 && currMark[question] == 1 ? 0 : mark;
        Refresh();
    }

    private void Refresh()
    {
        foreach (var (question, mark) in items.Zip(currMark))
            for (int i = 0; i < question.img_stars.Length; i++) question.img_stars[i].Amount = i < mark ? 1 : 0;
        btn_confirm.Usable = Array.IndexOf(currMark, 0) < 0;
    }
}
