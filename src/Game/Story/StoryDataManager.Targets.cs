namespace QuayMeadow.Game;

// What the current step waits for. Whoever sees it done takes the target away; the step ends with the last one.
public sealed partial class StoryDataManager
{
    private readonly Queue<Action> button_click_callback = [];

    /// <summary>Name of the node that must be clicked next; empty for none.</summary>
    public string current_button_name = "";

    /// <summary>The awaited node must be dragged, not clicked.</summary>
    public bool is_button_dragging_trigger;

    /// <summary>What must be tapped on the map next: a kind, one object, something to clear, a chest, a field. -1 = nothing.</summary>
    public int map_obj_trigger_id = -1, map_obj_unique_id = -1, mine_trigger_id = -1, map_chest_trigger_id = -1, map_obj_crops_item_id = -1;

    /// <summary>What is awaited of <see cref="map_obj_crops_item_id"/>: to be sown, not harvested.</summary>
    public bool is_crops_plant;

    /// <summary>Whether the current step waits for something on the map.</summary>
    public bool IsWaitingForMap => mine_trigger_id > 0 || map_obj_trigger_id >= 0 || map_obj_unique_id >= 0 || map_chest_trigger_id > 0 || map_obj_crops_item_id > 0;

    /// <summary>Whether the current step waits for just this.</summary>
    public bool IsAwaited(BaseGameObjectData thing) => IsWaitingForMap
        && (thing.resource_id == map_obj_trigger_id || thing.resource_id == mine_trigger_id || thing.id == map_obj_unique_id || thing.id == map_obj_crops_item_id
            || map_chest_trigger_id > 0 && thing.chest_id == map_chest_trigger_id);

    private bool IsWaiting =>
        map_obj_trigger_id >= 0 || map_obj_unique_id >= 0 || mine_trigger_id >= 0 || map_chest_trigger_id >= 0 || map_obj_crops_item_id >= 0 || current_button_name != "";

    /// <summary>Something else was tapped than what the current step waits for: nobody may believe that the game is stuck.</summary>
    public void Remind()
    {
        if (IsCurrentStoryPlaying() && IsWaiting && GetCurrentStory()?.IsTalking() != true) HUDController.Tell("ui.story.first");
    }

    /// <summary>Ends the current step when nothing is awaited any more.</summary>
    public void CheckEndTrigger()
    {
        if (!IsWaiting) current_story?.GetCurrentTrigger()?.OnEndTrigger();
    }

    /// <summary>Something was dragged to where it belongs: a step may have waited for just that.</summary>
    public void EndAwaitedDrag()
    {
        if (!is_button_dragging_trigger) return;
        (is_button_dragging_trigger, current_button_name) = (false, "");
        CheckEndTrigger();
    }

    /// <summary>Something was cleared: a step may have waited for it.</summary>
    /// <param name="resource_id">what it was</param>
    public void OnMined(int resource_id)
    {
        if (mine_trigger_id <= 0 || mine_trigger_id != resource_id) return;
        (mine_trigger_id, current_button_name) = (-1, "");
        CheckEndTrigger();
    }

    /// <summary>Something was not cleared after all: the player is led there again.</summary>
    /// <param name="resource_id">what it is</param>
    public void OnMineRefused(int resource_id)
    {
        if (mine_trigger_id <= 0 || mine_trigger_id != resource_id) return;
        mine_trigger_id = -1;
        (current_story?.GetCurrentTrigger() as MapObjectTrigger)?.Seek();
    }

    /// <summary>Whether the story lets the player tap an object.</summary>
    public bool CheckCanClickSceneObject(BaseGameObject target)
    {
        var data = target.Data;
        if (map_obj_trigger_id > 0)
        {
            if (data.resource_id != map_obj_trigger_id) return false;
            map_obj_trigger_id = -1;
            CheckEndTrigger();
        }
        if (map_obj_unique_id > 0)
        {
            if (data.id != map_obj_unique_id) return false;
            map_obj_unique_id = -1;
            CheckEndTrigger();
        }
        // a ring of stones is turned by its columns
        if (mine_trigger_id > 0 && target is SpinningColumnGameObject { Ring.resource_id: var ring } && ring == mine_trigger_id) return true;
        if (mine_trigger_id > 0 && data.resource_id != mine_trigger_id || map_chest_trigger_id > 0 && data.chest_id != map_chest_trigger_id) return false;
        if (map_obj_crops_item_id > 0)
        {
            if (data.id != map_obj_crops_item_id) return false;
            var crops = CropsDataManager.Instance;
            if (is_crops_plant ? !crops.CanCropsPlant(data.id) : !crops.IsRipe(data.id)) return false;
        }
        GUIManager.Instance.HideLayout(LayoutType.NPCAssistantView);
        return true;
    }

    /// <summary>Keeps something that a button has asked for until the current step lets it happen.</summary>
    public void PushButtonCallback(Action callback) => button_click_callback.Enqueue(callback);

    public void PopButtonCallback()
    {
        if (button_click_callback.TryDequeue(out var callback)) callback();
    }

    /// <summary>Seeds or the sickle have been picked up, and let go again.</summary>
    public void OnTriggerDragStart() => current_story?.OnTriggerDragStart();
    public void OnTriggerDragEnd() => current_story?.OnTriggerDragEnd();

    /// <summary>Tells the server, with the last sowing that a story waits for, that the story is done.</summary>
    public void AddSowingTo(Form form)
    {
        if (!is_crops_plant || current_story_config == null || current_story is not { triggers: [.., var last] } story || last.NeedRepeat()) return;
        form.Add("p_node", current_story_config.id);
        // the step of the drag and the one after it
        form.Add("s_node", story.current_trigger_index + 2);
        form.Add("is_finish", 1);
    }

    /// <summary>Tells the server, with the action that the current step waits for, that the step is done.</summary>
    /// <returns>whether there is such a step</returns>
    public bool AddStepTo(Form form)
    {
        if (current_story_config == null || current_story is not { } story || story.GetCurrentTrigger() is not { save_end_trigger: true }) return false;
        form.Add("p_node", current_story_config.id);
        form.Add("s_node", story.current_trigger_index);
        form.Add("is_finish", 1);
        return true;
    }

    private void ClearTargets()
    {
        map_obj_trigger_id = map_obj_unique_id = mine_trigger_id = map_chest_trigger_id = map_obj_crops_item_id = -1;
        (current_button_name, is_button_dragging_trigger) = ("", false);
        button_click_callback.Clear();
    }
}
