namespace QuayMeadow.Game;

/// <summary>The story that plays, and what it waits for.</summary>
public sealed class StoryDataManager : SessionSingleton<StoryDataManager>
{
    private const int BuildingShopStory = 70010;

    private readonly Queue<Action> button_click_callback = [];

    /// <summary>Name of the node that must be clicked next; empty for none.</summary>
    public string current_button_name = "";

    /// <summary>The awaited node must be dragged, not clicked.</summary>
    public bool is_button_dragging_trigger;

    /// <summary>What must be tapped on the map next: a kind, one object, something to clear, a chest, a field. -1 = nothing.</summary>
    public int map_obj_trigger_id = -1, map_obj_unique_id = -1, mine_trigger_id = -1, map_chest_trigger_id = -1, map_obj_crops_item_id = -1;

    /// <summary>What is awaited of <see cref="map_obj_crops_item_id"/>: to be sown, not harvested.</summary>
    public bool is_crops_plant;

    public bool is_story_playing;

    /// <summary>The player wants no introduction.</summary>
    public bool is_skip_fte;

    /// <summary>In the order in which they may start: by their ids.</summary>
    public List<StoryConfig> all_story_config { get; private set; } = [];

    /// <summary>The row of the story that plays.</summary>
    public StoryConfig? current_story_config { get; private set; }

    public override void Init() => all_story_config = [.. StoryConfig.config.Values.OrderBy(static it => it.id)];

    /// <summary>Whether the current step waits for something on the map.</summary>
    public bool IsWaitingForMap => mine_trigger_id > 0 || map_obj_trigger_id >= 0 || map_obj_unique_id >= 0 || map_chest_trigger_id > 0 || map_obj_crops_item_id > 0;

    public bool IsCurrentStoryPlaying() => is_story_playing;

    /// <summary>Whether a story has been told: nothing waits for one that nobody tells.</summary>
    public bool IsStoryFinish(int story_id) => true;

    /// <summary>Whether the player has been shown the building shop.</summary>
    public bool IsShowShop() => IsStoryFinish(BuildingShopStory);

    public StoryTriggerManager? GetCurrentStory() => null;

    /// <summary>Ends the story that plays, wherever it is: the player is needed elsewhere.</summary>
    public void ForceTriggerEnd() => (is_story_playing, current_button_name) = (false, "");

    /// <summary>Ends the current step when nothing is awaited any more.</summary>
    public void CheckEndTrigger() { }

    /// <summary>Starts the first story that has waited for this level; false when there is none.</summary>
    public bool CheckLevelupTriggered(int level) => false;

    /// <summary>Starts the story that lay under opened fog.</summary>
    public void CheckOpenFogTriggered(int story_id) { }

    /// <summary>Starts the story that has waited for a building to come so far; false when there is none.</summary>
    /// <param name="building_id">its row</param>
    /// <param name="status">the step that it has reached</param>
    public bool CheckBuildBuildingStory(int building_id, int status) => false;

    /// <summary>Keeps something that a button has asked for until the current step lets it happen.</summary>
    public void PushButtonCallback(Action callback) => button_click_callback.Enqueue(callback);

    public void PopButtonCallback()
    {
        if (button_click_callback.TryDequeue(out var callback)) callback();
    }

    /// <summary>Whether the story lets the player tap an object.</summary>
    public bool CheckCanClickSceneObject(BaseGameObject target) => true;

    /// <summary>Something was cleared: a step may have waited for it.</summary>
    /// <param name="resource_id">what it was</param>
    public void OnMined(int resource_id)
    {
        if (mine_trigger_id <= 0 || mine_trigger_id != resource_id) return;
        mine_trigger_id = -1;
        current_button_name = "";
        CheckEndTrigger();
    }

    /// <summary>Seeds or the sickle have been picked up, and let go again.</summary>
    public void OnTriggerDragStart() => GetCurrentStory()?.GetCurrentTrigger()?.OnTriggerDragStart();
    public void OnTriggerDragEnd() => GetCurrentStory()?.GetCurrentTrigger()?.OnTriggerDragEnd();

    /// <summary>Tells the server, with the last sowing that a story waits for, that the story is done.</summary>
    public void AddSowingTo(Form form)
    {
        if (!is_crops_plant || current_story_config == null || GetCurrentStory() is not { triggers: [.., var last] } story || last.NeedRepeat()) return;
        form.Add("p_node", current_story_config.id);
        // the step of the drag and the one after it
        form.Add("s_node", story.current_trigger_index + 2);
        form.Add("is_finish", 1);
    }

    /// <summary>Tells the server, with the action that the current step waits for, that the step is done.</summary>
    /// <returns>whether there is such a step</returns>
    public bool AddStepTo(Form form)
    {
        if (current_story_config == null || GetCurrentStory() is not { } story || story.GetCurrentTrigger() is not { save_end_trigger: true }) return false;
        form.Add("p_node", current_story_config.id);
        form.Add("s_node", story.current_trigger_index);
        form.Add("is_finish", 1);
        return true;
    }
}

/// <summary>Plays the steps of one story.</summary>
public sealed class StoryTriggerManager : Component
{
    [Unbound] public StoryTrigger[] triggers = [];
    public int current_trigger_index { get; private set; }

    public StoryTrigger? GetCurrentTrigger() => current_trigger_index < triggers.Length ? triggers[current_trigger_index] : null;
}

/// <summary>One step of a story.</summary>
public class StoryTrigger : Component
{
    /// <summary>The server keeps that it is done.</summary>
    public bool save_end_trigger;

    /// <summary>Asked of the last step: whether the story begins anew.</summary>
    public virtual bool NeedRepeat() => false;

    public virtual void OnTriggerDragStart() { }
    public virtual void OnTriggerDragEnd() { }
}
