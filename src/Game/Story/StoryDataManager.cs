using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Which stories the player knows, and the one that plays. When one begins stands in <c>StoryDataManager.Checks.cs</c>, what its
/// steps wait for in <c>StoryDataManager.Targets.cs</c>.
/// </summary>
public sealed partial class StoryDataManager : SessionSingleton<StoryDataManager>
{
    public const string story_bundle_name = "story_config";

    /// <summary>Shows the storehouse, the settings and the prizes.</summary>
    public const int BagStory = 70016;

    /// <summary>Tells what the order board is for.</summary>
    public const int FirstOrder = 70011;

    private const float EndSeconds = 0.3f, PauseSeconds = 6;

    /// <summary>So long the player has for what a story has led them to, before the next one begins by itself.</summary>
    private const float OwnSeconds = 60;

    /// <summary>So long after a touch the player still looks at what it has done; whoever does nothing for much longer waits for somebody to talk.</summary>
    private const float MomentSeconds = 1, IdleSeconds = 15;

    /// <summary>Who has harvested looks for seeds next.</summary>
    private const float FieldSeconds = 8;

    private const int FirstStory = 70001, LastOfIntroduction = BagStory;

    // at hand, but no window
    private static readonly LayoutType[] field_tools = [LayoutType.CropsPlantView, LayoutType.CropsHarvestView];

    private readonly List<Waiting> waiting = [];
    /// <summary>Into a story, or on from its end.</summary>
    private Routine? transition;
    private Routine? patience;
    private float leaves_alone_until;

    // how often a story has begun: what was planned for one does not touch the next
    private int play;
    private bool is_ending;

    /// <summary>In the order in which they may start: by their ids.</summary>
    public List<StoryConfig> all_story_config { get; private set; } = [];

    /// <summary>The stories that have begun, in that order, and whether they were told to the end.</summary>
    public OrderedDictionary<int, bool> story_server_data { get; } = [];

    /// <summary>The player wants no introduction.</summary>
    public bool is_skip_fte;

    /// <summary>From the moment in which a story is to start.</summary>
    public bool is_story_playing;

    /// <summary>The steps of the story that plays; null until they are loaded.</summary>
    public StoryTriggerManager? current_story { get; private set; }

    /// <summary>The row of the story that plays.</summary>
    public StoryConfig? current_story_config { get; private set; }

    private Node? story_asset;

    public override void Init() => all_story_config = [.. StoryConfig.config.Values.OrderBy(static it => it.id)];

    public override void Destroy()
    {
        waiting.Clear();
        Clear();
    }

    public void Clear()
    {
        Drop();
        story_server_data.Clear();
    }

    [Reply("fte", order: 1)]
    public void OnRpFTEData(Fte data)
    {
        foreach (var item in data.FteItems) story_server_data[item.Node] = item.IsFinish == 1;
        EventManager.Instance.PostEvent(EventConfig.STORY_INFO_UPDATE);
    }

    /// <summary>Nothing comes in between while somebody talks, or the player is building.</summary>
    internal bool IsBusy => is_story_playing || MapCameraController.instance is { InputStatus: not MapInputStatus.Normal };

    /// <summary>Stories are told on the map, one after the other, and not while the player is where the last one has led them.</summary>
    internal bool MustWait => IsBusy || transition is { Running: true } || InTurn.Instance.IsFirst || Island3dRoot.Instance != null;

    /// <summary>Who is spoken to answers at once.</summary>
    private bool CanBegin(StoryConfig story) => !MustWait && (story.trigger_type == 0 || TimeManager.time >= leaves_alone_until && !InTurn.Instance.HasToSee);

    internal bool HasMore => MustWait || waiting.Count > 0;

    /// <summary>Only a restart leads on: a story would keep the player from it.</summary>
    private static bool IsSessionOver => RestartDialog.Instance.Text != null;

    public bool IsCurrentStoryPlaying() => is_story_playing;
    public StoryTriggerManager? GetCurrentStory() => current_story;

    public bool IsStoryFinish(int story_id) => story_server_data.GetValueOrDefault(story_id);

    /// <summary>Whether it has begun and is not over.</summary>
    public bool IsHearing(int story_id) => story_server_data.TryGetValue(story_id, out bool told) && !told;

    /// <summary>Starts a story, or has it wait until the one that plays is over. Who wants no introduction hears little of it.</summary>
    public void TriggerStory(StoryConfig config, int startIndex)
    {
        if (IsSuppressed(config) || IsSessionOver) return;
        if (IsElsewhere(config))
        {
            // begun, so that the way to its map leads to it
            story_server_data.TryAdd(config.id, false);
            return;
        }
        if (!CanBegin(config))
        {
            if (IsUnderway(config)) return;
            waiting.Add(new(config, startIndex, IsStoryFinish(config.id) || (StoryTriggerType)config.trigger_type == StoryTriggerType.TaskSub));
            if (patience is not { Running: true }) patience = CoroutineManager.instance!.StartRoutine(AwaitTurn());
            return;
        }
        play++;
        (current_story_config, is_story_playing, is_ending) = (config, true, false);
        transition = CoroutineManager.instance!.StartRoutine(TriggerCo(config, startIndex));
    }

    /// <summary>It plays, or waits for its turn.</summary>
    private bool IsUnderway(StoryConfig config) => config == current_story_config || waiting.Exists(it => it.Story == config);

    /// <summary>A field's window has closed. The next field comes before the next story.</summary>
    public void LeaveToFields()
    {
        if (!is_story_playing) leaves_alone_until = Math.Max(leaves_alone_until, TimeManager.time + FieldSeconds);
    }

    private void StartWaiting()
    {
        while (waiting.Count > 0 && CanBegin(waiting[0].Story))
        {
            var next = waiting[0];
            waiting.RemoveAt(0);
            // it may have been told meanwhile
            if (next.IsRepeated || !IsStoryFinish(next.Story.id)) TriggerStory(next.Story, next.Step);
        }
    }

    /// <summary>
    /// Who has had to wait does not interrupt what the player does by now: they begin right after it, while nobody reaches for the next thing yet,
    /// or when the player has nothing to do.
    /// </summary>
    private IEnumerator AwaitTurn()
    {
        float busy_at = TimeManager.time;
        while (waiting.Count > 0)
        {
            yield return null;
            bool is_busy = Input.Phase != TouchPhase.None || GUIManager.Instance.IsAnyOpen || SwitchSceneView.IsOpen || Array.Exists(field_tools, GUIManager.IsShow);
            if (is_busy) busy_at = TimeManager.time;
            else if (InTurn.Instance.HasToSee) busy_at = TimeManager.time - InTurn.RestSeconds;
            float rest = TimeManager.time - busy_at - InTurn.RestSeconds;
            if (rest is >= 0 and < MomentSeconds or >= IdleSeconds) StartWaiting();
        }
    }

    /// <param name="story_id">its row</param>
    /// <param name="one_time_only">not for who knows it</param>
    /// <param name="startIndex">the step that it begins with</param>
    public void TriggerStoryByID(int story_id, bool one_time_only, int startIndex)
    {
        if (StoryConfig.GetRow(story_id) is { } config && !(one_time_only && IsStoryFinish(story_id))) TriggerStory(config, startIndex);
    }

    /// <summary>Tells the server how far the story has come.</summary>
    /// <param name="is_finish">1 = it is told</param>
    /// <param name="npc_task_id">the task that came with it; 0 = none</param>
    public void SetStoryFinish(int is_finish, int npc_task_id)
    {
        if (current_story_config != null) Save(current_story_config, is_finish, npc_task_id);
    }

    /// <inheritdoc cref="SetStoryFinish"/>
    public void Save(StoryConfig story, int is_finish, int npc_task_id)
    {
        Form form = new()
        {
            { "p_node", story.id }, { "s_node", (current_story?.current_trigger_index ?? 0) + 1 }, { "is_finish", is_finish }, { "map_id", MapManager.Instance.CurMapId },
        };
        if (npc_task_id > 0) form.Add("task_id", npc_task_id);
        NetworkManager.Instance.Request("fte_save", form);
        story_server_data[story.id] = is_finish == 1;
        if (is_finish == 0 && story.id == FirstStory) AnalyticsInit.LogEvent("tutorial_begin");
        if (is_finish == 1 && story.id == StoryConfig.EndOfIntroduction) AnalyticsInit.LogEvent("tutorial_complete");
    }

    /// <summary>The last step is over: the story ends in a moment.</summary>
    public void OnEndCurrentTrigger()
    {
        GUIManager.Instance.HideLayout(LayoutType.NPCAssistantView);
        if (is_ending) return;
        is_ending = true;
        int ended = play;
        TimerManager.Instance.DelayCallFunc(_ => { if (play == ended && is_story_playing) End(); }, EndSeconds);
    }

    /// <summary>Ends the story that plays, wherever it is: the player is needed elsewhere. It starts again on another day.</summary>
    public void ForceTriggerEnd()
    {
        if (!is_story_playing) return;
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        StoryMask.TakeAway();
        current_story?.Clear();
        Drop();
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
        if (!IsSessionOver) StartWaiting();
    }

    private bool IsSuppressed(StoryConfig config) => is_skip_fte && config.id <= LastOfIntroduction && config.id != FirstOrder;

    /// <summary>What it points at stands on its own map.</summary>
    private static bool IsElsewhere(StoryConfig config) => config.map_id != 0 && config.map_id != MapManager.Instance.CurMapId;

    private IEnumerator TriggerCo(StoryConfig config, int startIndex)
    {
        MapManager.Instance.NoticeActorCancelMine();
        foreach (var view in (LayoutType[])[LayoutType.LevelUpView, LayoutType.ConfirmView, LayoutType.PassStageAwardView]) GUIManager.Instance.HideLayout(view);
        while (MapManager.Instance.is_loading) yield return null;
        yield return Wait.Seconds(config.delay_time * 0.001f);

        story_asset = config.res_name == "" ? Conversation.Build(config) : ObjectPoolManager.Instance().GetObjectSync(story_bundle_name, config.res_name, false);
        current_story = story_asset?.Get<StoryTriggerManager>();
        if (current_story == null)
        {
            Logger.LogError($"Story {config.id} has no steps \"{config.res_name}\"");
            ForceTriggerEnd();
            yield break;
        }
        story_asset!.SetParent(Node.Root, false);
        current_story.Reset(startIndex);
        SetStoryFinish(0, 0);
        current_story.StartPlayStory(startIndex);
    }

    private void End()
    {
        var story = current_story_config!;
        SetStoryFinish(1, 0);
        if (story.change_actor != "") ChangeActors(MapManager.Instance.CurMapId, story.change_actor, default);
        Drop();
        EventManager.Instance.PostEvent(EventConfig.STORY_END, story.id);
        if (story.goto_type != 0) transition = CoroutineManager.instance!.StartRoutine(LeadOn(story));
        CheckFteTriggered(story.id);
        StartWaiting();
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
    }

    /// <summary>Nobody has to follow. A new level is seen first, and the next story leaves them time.</summary>
    private IEnumerator LeadOn(StoryConfig story)
    {
        // whoever taps through the last words would close what opens now
        LateTaps.Take();
        yield return null;
        yield return Wait.Until(() => !GUIManager.Instance.IsChanging && !InTurn.Instance.IsFirst && !IsBusy);
        if (!GUIManager.Instance.IsAnyOpen)
            TaskDataManager.Instance.TaskGoto(new((TaskGotoType)story.goto_type, story.goto_param));
        transition = null;
        // what was only pointed at is opened, or left alone; what comes out of a shop still has to be put up
        bool is_shop = GUIManager.Instance.IsAnyOpen;
        float end = TimeManager.time + OwnSeconds;
        leaves_alone_until = float.MaxValue;
        yield return Wait.Until(() => GUIManager.Instance.IsAnyOpen || TimeManager.time >= end);
        yield return Wait.Until(static () => !GUIManager.Instance.IsAnyOpen);
        leaves_alone_until = TimeManager.time + (is_shop ? OwnSeconds : PauseSeconds);
    }

    /// <summary>Others lead on a map from now on.</summary>
    /// <param name="map_id">the map</param>
    /// <param name="actors">their ids, joined by "|"</param>
    /// <param name="place">where they come to stand; nowhere = as they are</param>
    public static void ChangeActors(int map_id, string actors, Cell place) =>
        NetworkManager.Instance.Request("update_main_actor", new() { { "map_id", map_id }, { "main_actors", actors } },
            () => MapManager.Instance.UdpateCurrentMainActor(place, null));

    /// <summary>Nothing of the story is left, and nothing is awaited.</summary>
    private void Drop()
    {
        transition?.Stop();
        transition = null;
        if (current_story_config?.res_name == "") story_asset?.Destroy();
        else if (story_asset.Alive()) ObjectPoolManager.Instance().ReturnObject(story_bundle_name, current_story_config!.res_name, story_asset, false);
        (story_asset, current_story, current_story_config) = (null, null, null);
        is_story_playing = false;
        ClearTargets();
    }

    /// <param name="IsRepeated">Also for who knows it.</param>
    private sealed record Waiting(StoryConfig Story, int Step, bool IsRepeated);
}
