using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Slides in from the top when something has been achieved. Achievements wait for each other.</summary>
public sealed class AchievementTipsView : LayoutBase
{
    private const float Outside = 180, Inside = -3, InSeconds = 0.1f, ShowSeconds = 3, OutSeconds = 0.3f, NextSeconds = 0.5f;

    private static readonly Queue<int> showList = [];
    // from the call until the view has what it is to show
    private static bool isLock;

    /// <summary>What slides, and leads to the achievements.</summary>
    public Node transParent;
    public RawImage icon;
    public Label txtName;
    public Node objTargets, objOneTarget;
    public Image[] targets;
    public Sprite sprDone, sprGrey;

    public override bool IsStaticDepth => true;

    private static bool IsBusy => isLock || GUIManager.IsShow(LayoutType.AchievementTipsView);

    /// <summary>A stage of an achievement has been reached.</summary>
    public static void Show(int config_id)
    {
        if (IsBusy) showList.Enqueue(config_id);
        else Open(view => view.SetData(config_id));
    }

    public static void Show(List<int> config_ids) => config_ids.ForEach(Show);

    /// <summary>Something of an event's set has been found. Not told while something else is.</summary>
    /// <param name="id">the map or the contest</param>
    /// <param name="id_type">see <see cref="ActivitySet"/></param>
    public static void ShowActivityInfo(int id, string id_type)
    {
        if (!IsBusy) Open(view => view.SetActInfo(id, id_type));
    }

    /// <summary>The next player has other news.</summary>
    internal static void Forget()
    {
        showList.Clear();
        isLock = false;
    }

    public override void OnShow()
    {
        EventListener.Get(transParent).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.AchievementView);
        transParent.Rect!.Anchored = new(0, Outside);
        Tween.AnchoredY(transParent, Inside, InSeconds);
        StartRoutine(HideLater());
        before_hide_func = finish => Tween.AnchoredY(transParent, Outside, OutSeconds).OnDone(finish);
    }

    public override void OnHide() => TimerManager.Instance.DelayCallFunc(static _ =>
    {
        if (showList.TryDequeue(out int next)) Show(next);
    }, NextSeconds);

    public void SetData(int config_id)
    {
        var row = AchievementConfig.GetRow(config_id)!;
        int claimed = AchievementDataManager.Instance.GetAchievementInfo(config_id)?.ClaimedStage ?? 0;
        // the one that has just been reached is among them
        Fill(row.icon, row.name, row.stage.Count, claimed + 1);
    }

    public void SetActInfo(int id, string id_type)
    {
        if (ActivitySet.Find(id, id_type) is { } set) Fill(set.Icon, "activity.achievent.tip", set.Targets.Length, set.Found);
    }

    private static void Open(Action<AchievementTipsView> fill)
    {
        isLock = true;
        GUIManager.Instance.ShowLayout(LayoutType.AchievementTipsView, view =>
        {
            isLock = false;
            if (view is AchievementTipsView toast) fill(toast);
        });
    }

    private void Fill(List<string> picture, string name, int steps, int done)
    {
        icon.SetTexture(picture);
        txtName.Text = UtilsFunc.I18n(name);
        // a set may have more than there are marks for
        bool has_marks = steps > 1 && steps <= targets.Length;
        objTargets.Active = has_marks;
        objOneTarget.Active = !has_marks;
        AchievementItem.ShowMarks(targets, steps, done, sprDone, sprGrey);
    }

    private IEnumerator HideLater()
    {
        yield return Wait.Seconds(ShowSeconds);
        Hide();
    }
}
