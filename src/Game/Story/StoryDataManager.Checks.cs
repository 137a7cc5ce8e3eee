namespace QuayMeadow.Game;

// When stories begin: whoever sees something happen asks whether one has waited for it.
public sealed partial class StoryDataManager
{
    private const int BuildingShopStory = 70010;

    private const string LeftIntroduction = "LEFT_INTRODUCTION";

    /// <summary>Links of the first evening: who left between two of them goes on with the next.</summary>
    private static readonly (int Told, int Next)[] first_links = [(70002, 70171), (70171, 70003)];

    public bool CheckEnterMapTriggered(int map_id) => Start(StoryTriggerType.EnterMap, it => it.trigger_param == map_id && !IsStoryFinish(it.id) && IsStoryBeforeTold(it));

    /// <summary>Starts the story that lay under opened fog.</summary>
    public void CheckOpenFogTriggered(int story_id) => Start(StoryTriggerType.OpenFog, it => it.id == story_id && !IsStoryFinish(it.id));

    /// <summary>Starts the first story that has waited for this level; false when there is none. Who wants no introduction hears it on their next arrival.</summary>
    public bool CheckLevelupTriggered(int level) => !is_skip_fte && Start(StoryTriggerType.LevelUp, it => it.trigger_param <= level && !IsStoryFinish(it.id) && IsStoryBeforeTold(it)
        // in the introduction one does not keep the next waiting for another level
        && !(it.id <= StoryConfig.EndOfIntroduction && IsUnderway(it)));

    /// <param name="task_id">row of a main task whose goals are reached</param>
    public bool CheckStoryByTaskID(int task_id) => Start(StoryTriggerType.FinishQuest, it => it.trigger_param == task_id && !IsStoryFinish(it.id) && IsStoryBeforeTold(it));

    /// <summary>Starts the story that follows on others, once all of them are told.</summary>
    public void CheckFteTriggered(int current_story_id) => Start(StoryTriggerType.FTE, it => !IsStoryFinish(it.id)
        && (it.trigger_param == current_story_id || it.trigger_param2 == current_story_id || it.trigger_param3 == current_story_id)
        && it.trigger_param > 0 && IsStoryFinish(it.trigger_param)
        && (it.trigger_param2 < 1 || IsStoryFinish(it.trigger_param2)) && (it.trigger_param3 < 1 || IsStoryFinish(it.trigger_param3)));

    /// <summary>Starts the story that has waited for a building to come so far; false when there is none.</summary>
    /// <param name="building_id">its row</param>
    /// <param name="status">the step that it has reached</param>
    public bool CheckBuildBuildingStory(int building_id, int status) =>
        Start(StoryTriggerType.BuildComplete, it => it.trigger_param == building_id && it.trigger_param2 == status && !IsStoryFinish(it.id));

    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnItems(List<int> items)
    {
        foreach (int item in items) Instance.CheckGetItemStory(item);
    }

    public bool CheckGetItemStory(int item_id) => Start(StoryTriggerType.GetItem, it => it.trigger_param == item_id && !IsStoryFinish(it.id));

    /// <summary>Such a story plays each time.</summary>
    /// <param name="task_sub_id">row of a goal that is reached</param>
    public bool CheckTaskSubComplete(int task_sub_id) => Start(StoryTriggerType.TaskSub, it => it.trigger_param == task_sub_id);

    public bool CheckStartFTEStory(int pre_id, int next_id)
    {
        if (PlayerDataManager.Instance.Player?.Level != 1 || !IsStoryFinish(pre_id) || story_server_data.ContainsKey(next_id)) return false;
        return StartAgain(next_id);
    }

    /// <summary>Goes on with the story in which the player left, and then with what the server has begun because it should have followed.</summary>
    /// <returns>whether one plays</returns>
    public bool CheckTiggeredWhenRelogin()
    {
        if (is_story_playing) return true;
        foreach (var (told, next) in first_links)
            if (CheckStartFTEStory(told, next)) return true;
        int[] begun = [.. story_server_data.Where(static it => !it.Value).Select(static it => it.Key)];
        // later nobody has to sit through several
        return IsIntroduced ? begun.Any(StartAgain) : begun.Count(StartAgain) > 0;
    }

    /// <summary>Of stories that wait for a level, a task or an arrival: whether the one is told that they go on with.</summary>
    private bool IsStoryBeforeTold(StoryConfig story) => story.trigger_param2 == 0 || IsStoryFinish(story.trigger_param2);

    /// <summary>Whether a button is there that a story shows to the player.</summary>
    /// <param name="story_id">that story</param>
    /// <param name="last_level">whoever is beyond it has the button in any case</param>
    public bool HasRevealed(int story_id, int last_level = StoryConfig.LastIntroducedLevel) =>
        is_skip_fte || story_server_data.ContainsKey(story_id) || PlayerDataManager.Instance.Player?.Level > last_level;

    /// <summary>The first words are yet to be said.</summary>
    public bool IsFirstMoment => !is_skip_fte && !story_server_data.ContainsKey(FirstStory);

    /// <summary>The player has been shown around.</summary>
    public bool IsIntroduced => is_skip_fte || IsStoryFinish(StoryConfig.EndOfIntroduction) || PlayerDataManager.Instance.Player?.Level > StoryConfig.LastIntroducedLevel;

    /// <summary>The same of who has played here last, when nobody has logged in yet.</summary>
    public static bool WasIntroduced => UtilsFunc.GetInt(LeftIntroduction) == 1;

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void OnEntered()
    {
        if (PlayerDataManager.Instance.Player?.Level > StoryConfig.LastIntroducedLevel) UtilsFunc.SetInt(LeftIntroduction, 1);
    }

    /// <summary>Whether the player has been shown the building shop.</summary>
    public bool IsShowShop() => story_server_data.TryGetValue(BuildingShopStory, out bool told) ? told : story_server_data.ContainsKey(FirstOrder);

    private bool Start(StoryTriggerType type, Func<StoryConfig, bool> fits)
    {
        var found = all_story_config.FindAll(it => it.trigger_type == (int)type && fits(it));
        // one that is not told to this player does not keep them from the next
        if (found.Find(it => !IsSuppressed(it)) is { } story) TriggerStory(story, 0);
        return found.Count > 0;
    }

    /// <returns>false for a story that is not told any more, or not here, or not to this player: others may start in its place</returns>
    private bool StartAgain(int id)
    {
        // a neighbour waits until they are spoken to
        if (MapManager.Instance.DictSceneObjData.Values.Any(it => it.npc_task_story_id == id && NpcTaskDataManager.Instance.GetNpcTask(it.npc_task_id) == null)) return false;
        if (StoryConfig.GetRow(id) is not { } story || IsSuppressed(story) || IsElsewhere(story) || (StoryTriggerType)story.trigger_type == StoryTriggerType.Contest) return false;
        TriggerStory(story, 0);
        return true;
    }
}
