using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// The windows that open by themselves. Each waits until the last is closed, nobody talks or is on the way elsewhere, and what the player has
/// just got has been seen to arrive; what they get meanwhile waits for the window. A new level comes before the next story, everything else after it.
/// </summary>
public sealed class InTurn : SessionSingleton<InTurn>
{
    /// <summary>What came together with a window is on its way after so long.</summary>
    private const float TakeOffSeconds = 0.2f;

    /// <summary>Whoever taps again and again is about to do so once more.</summary>
    public const float RestSeconds = 1.5f;

    /// <summary>So long busy fingers can keep a window back.</summary>
    private const float PatienceSeconds = 12;

    // in these the player is given something
    private static readonly LayoutType[] gifts =
        [LayoutType.ClaimRewardsView, LayoutType.ClaimChestRewardsView, LayoutType.SpecialItemGetView, LayoutType.LoginFinalRewardView];

    private readonly List<LayoutType> due = [];
    private readonly Queue<Action> held = [];
    private LayoutType? open;
    // only what still flies keeps the next one back
    private bool is_next;
    private Routine? routine;
    private float opens_from, seen_at, patient_until;

    private static StoryDataManager Story => StoryDataManager.Instance;

    /// <summary>Whether there is something to hear or to see before the player can be offered anything.</summary>
    public bool HasMore => open != null || due.Count > 0 || Story.HasMore;

    /// <inheritdoc cref="LetSee"/>
    public bool HasToSee => TimeManager.time < seen_at;

    /// <summary>Whether a window comes before the next story, and before small talk.</summary>
    public bool IsFirst => open != null || due.Contains(LayoutType.LevelUpView);

    public void Show(LayoutType view)
    {
        if (open == view && GUIManager.IsShow(view) || due.Contains(view)) return;
        due.Insert(view == LayoutType.LevelUpView ? 0 : due.Count, view);
        opens_from = TimeManager.time + TakeOffSeconds;
        patient_until = TimeManager.time + PatienceSeconds;
        if (routine is not { Running: true }) routine = CoroutineManager.instance!.StartRoutine(ShowAll());
    }

    /// <summary>For so many seconds the player looks at something that they have done or got: no window covers it, and no story leads away from it.</summary>
    public void LetSee(float seconds) => seen_at = Math.Max(seen_at, TimeManager.time + seconds);

    /// <summary>Shows what the player gets, but not over a window that has opened by itself.</summary>
    public void Give(Action show)
    {
        if (open == null && !is_next) show();
        else held.Enqueue(show);
    }

    public override void Destroy() => routine?.Stop();

    private IEnumerator ShowAll()
    {
        while (due.Count > 0)
        {
            do
            {
                yield return null;
                if (Input.Phase != TouchPhase.None && TimeManager.time < patient_until) opens_from = TimeManager.time + RestSeconds;
                is_next = IsFree(due[0]);
                if (!is_next) Release();
            }
            while (!is_next || HasToSee);
            var view = due[0];
            due.RemoveAt(0);
            open = view;
            // whoever still taps through what was there before must not close it unread
            LateTaps.Take();
            GUIManager.Instance.ShowLayout(view);
            do yield return null; while (GUIManager.Instance.IsChanging || GUIManager.IsShow(view));
            open = null;
            is_next = false;
            Release();
            opens_from = TimeManager.time + TakeOffSeconds;
        }
    }

    private void Release()
    {
        while (held.TryDequeue(out var show)) Guard.Run(show, this);
    }

    private bool IsFree(LayoutType view) =>
        TimeManager.time >= opens_from && !GUIManager.Instance.IsChanging && !SwitchSceneView.IsOpen && !Array.Exists(gifts, GUIManager.IsShow)
        && !((ArrivalOffers.Instance.IsOffering || view == LayoutType.RateView) && GUIManager.Instance.IsAnyOpen)
        && !(view == LayoutType.LevelUpView ? Story.IsBusy : Story.HasMore);
}
