namespace QuayMeadow.Game;

// What the current step waits for. Whoever sees it done says so; the step ends when nothing is left.
public sealed partial class StoryDataManager
{
    private readonly Queue<Action> button_click_callback = [];

    public AwaitedTap Awaited { get; private set; } = AwaitedTap.Nothing;

    // patches ask for it by these names: -1 and "" = nothing
    public int map_obj_trigger_id => IdOf(TapTarget.Kind);
    public int map_obj_unique_id => IdOf(TapTarget.Object);
    public int mine_trigger_id => IdOf(TapTarget.Clearing);
    public int map_chest_trigger_id => IdOf(TapTarget.Chest);
    public int map_obj_crops_item_id => IdOf(TapTarget.Field);
    public string current_button_name => Awaited.Button;
    public bool is_button_dragging_trigger => Awaited.IsDrag;

    /// <summary>The awaited field is to be sown, not harvested.</summary>
    public bool is_crops_plant;

    public void Await(AwaitedTap tap) => Awaited = tap;

    /// <summary>
    /// Something else was tapped than what the current step waits for: nobody may believe that the game is stuck. Who clicks twice has meant
    /// what the step waited for at the first click.
    /// </summary>
    public void Remind()
    {
        if (!Input.IsSecondClick && IsCurrentStoryPlaying() && !Awaited.IsOver && GetCurrentStory()?.IsTalking() != true) HUDController.Tell("ui.story.first");
    }

    /// <summary>Ends the current step when nothing is awaited any more.</summary>
    public void CheckEndTrigger()
    {
        if (Awaited.IsOver) current_story?.GetCurrentTrigger()?.OnEndTrigger();
    }

    /// <summary>Something was done on the map: a step may have waited for just that.</summary>
    public void OnDone(TapTarget target, int id)
    {
        if (!Awaited.Is(target, id)) return;
        Awaited = AwaitedTap.Nothing;
        CheckEndTrigger();
    }

    /// <summary>The awaited node was clicked, or is gone for good.</summary>
    public void EndAwaitedClick() => EndButton(is_drag: false);

    /// <summary>Something was dragged to where it belongs: a step may have waited for just that.</summary>
    public void EndAwaitedDrag() => EndButton(is_drag: true);

    /// <summary>Something was not cleared after all: the player is led there again.</summary>
    /// <param name="resource_id">what it is</param>
    public void OnMineRefused(int resource_id)
    {
        if (!Awaited.Is(TapTarget.Clearing, resource_id)) return;
        Awaited = AwaitedTap.Nothing;
        (current_story?.GetCurrentTrigger() as MapObjectTrigger)?.Seek();
    }

    /// <summary>Whether the story lets the player tap an object.</summary>
    public bool CheckCanClickSceneObject(BaseGameObject target)
    {
        var data = target.Data;
        // a ring of stones is turned by its columns
        if (target is SpinningColumnGameObject { Ring.resource_id: var ring } && Awaited.Is(TapTarget.Clearing, ring)) return true;
        if (Awaited.IsOnMap && !Awaited.Means(data)) return false;
        var crops = CropsDataManager.Instance;
        if (Awaited.Target == TapTarget.Field && !(is_crops_plant ? crops.CanCropsPlant(data.id) : crops.IsRipe(data.id))) return false;
        // the tap is all that these want
        if (Awaited.Target is TapTarget.Kind or TapTarget.Object) OnDone(Awaited.Target, Awaited.Id);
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

    private int IdOf(TapTarget target) => Awaited.Target == target ? Awaited.Id : -1;

    private void EndButton(bool is_drag)
    {
        if (Awaited.IsDrag != is_drag) return;
        Awaited = Awaited with { Button = "", IsDrag = false };
        CheckEndTrigger();
    }

    private void ClearTargets()
    {
        Awaited = AwaitedTap.Nothing;
        button_click_callback.Clear();
    }
}
