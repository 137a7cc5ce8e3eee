using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The hand of somebody who clicks everything twice. What the first click has done is all that may happen.</summary>
internal sealed class DoubleClicks(int seed)
{
    // between two clicks, in frames: with the click itself 0.15 to 0.5 seconds
    private const int Quickest = 7, Slowest = 28, TalkFrames = 18;
    // seconds
    private const double Latest = 0.48;

    private static readonly string[] presses = [EventConfig.EVENT_SCENE_TOUCH_DOWN, EventConfig.EVENT_UI_DOWN];

    private readonly Random hand = new(seed);
    private readonly List<string> faults = [];

    /// <summary>Fails when a second click has done anything of its own.</summary>
    public void Report() => Assert.True(faults.Count == 0, string.Join('\n', faults));

    /// <param name="at">a point of the screen</param>
    public void Tap(Vector2 at)
    {
        var before = Sight.Now;
        Headless.Tap(at);
        double clicked_at = Time.Now;
        Headless.Step(hand.Next(Quickest, Slowest + 1));
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // a slow answer leaves no time for the second one
        if (Time.Now - clicked_at > Latest) return;
        var once = Sight.Now;
        bool isHeard = false;
        void Hear(object[] _) => isHeard = true;
        foreach (string press in presses) EventManager.Instance.RegisterEvent(press, Hear);
        Headless.Tap(at);
        foreach (string press in presses) EventManager.Instance.UnRegisterEvent(press, Hear);
        // what changes now is still the answer to the first one
        if (!isHeard) return;
        var twice = Sight.Now;

        string what = $"the second click on {EventListener.LastClicked}";
        foreach (var view in once.Open.Except(twice.Open))
            if (!before.Open.IsSubsetOf(once.Open) || !before.Open.Contains(view)) faults.Add($"{what} closes {view}");
        foreach (var (item, count) in twice.Owned)
            if (count < once.Owned[item] && once.Owned[item] < before.Owned[item]) faults.Add($"{what} takes another {ItemConfig.GetRow(item)!.name}");
        if (twice.IsScolded && !once.IsScolded) faults.Add($"{what} is scolded");
        if (before.Story is not { } story) return;
        Headless.Step(TalkFrames);
        for (int step = before.Step + 1; step < story.current_trigger_index && story == StoryDataManager.Instance.GetCurrentStory(); step++)
            if (story.triggers[step] is NPCTalkTrigger) faults.Add($"{what} skips line {step} of {StoryDataManager.Instance.current_story_config?.id}");
    }

    /// <param name="Open">windows that are not on their way out</param>
    /// <param name="Owned">of each item</param>
    /// <param name="Story">the one that plays</param>
    /// <param name="Step">of the story</param>
    /// <param name="IsScolded">for something else than what the story waits for</param>
    private sealed record Sight(HashSet<LayoutType> Open, Dictionary<int, int> Owned, StoryTriggerManager? Story, int Step, bool IsScolded)
    {
        public static Sight Now => new(
            [.. Enum.GetValues<LayoutType>().Where(static it => it != LayoutType.MainMenuView && GUIManager.Instance.GetLayoutData(it)?.LayoutIntance() is { IsClosing: false })],
            ItemConfig.config.Keys.ToDictionary(static it => it, CountOf), StoryDataManager.Instance.GetCurrentStory(), StoryDataManager.Instance.GetCurrentStory()?.current_trigger_index ?? 0,
            GUIManager.Instance.HUDController.FrontPanel.InChildren<hud_tips_info>() is { } tip && tip.lblTips.Text == UtilsFunc.I18n("ui.story.first"));

        private static int CountOf(int item) => item switch
        {
            ItemIds.Gold => PlayerDataManager.Instance.GetGoldNum(),
            ItemIds.Gem => PlayerDataManager.Instance.GetGemNum(),
            _ => BagDataManager.Instance.GetItemCountById(item),
        };
    }
}
