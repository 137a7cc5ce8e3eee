namespace QuayMeadow.Game;

/// <summary>Plays the steps of a story, one after the other. It is the root of the story's template.</summary>
public sealed class StoryTriggerManager : Component
{
    private const float Unsaved = -1;

    /// <summary>The menu stays away from the first word until the player has something to do; else it comes back after each talk.</summary>
    public bool is_scene;

    /// <summary>The steps in their order.</summary>
    public StoryTrigger[] triggers;

    // the last step was somebody's words, or a view over the map, which leave no room for the main menu
    private bool is_talking_trigger;
    private float cam_size_temp = Unsaved;

    public int current_trigger_index { get; private set; }

    public StoryTrigger? GetCurrentTrigger() => current_trigger_index >= 0 && current_trigger_index < triggers.Length ? triggers[current_trigger_index] : null;

    /// <summary>What the player is to drag out of the window that the current step opens; 0 = nothing.</summary>
    public int ItemToDrag => current_trigger_index + 1 < triggers.Length && triggers[current_trigger_index + 1] is UIButtonTrigger next ? next.draging_item_id : 0;

    public bool IsTalking() => is_talking_trigger;
    public void SetTalking(bool setting) => is_talking_trigger = setting;

    /// <summary>Forgets how it went the last time.</summary>
    public void Reset(int startIndex)
    {
        current_trigger_index = startIndex;
        (is_talking_trigger, cam_size_temp) = (false, Unsaved);
        foreach (var step in triggers) step.ResetEnd();
    }

    public void StartPlayStory(int startIndex)
    {
        current_trigger_index = startIndex;
        MapManager.Instance.IsSimpleShowModel = false;
        CheckNextTrigger();
    }

    /// <summary>Goes on with the next step, if the current one is over.</summary>
    public void CheckNextTrigger()
    {
        var story = StoryDataManager.Instance;
        if (GetCurrentTrigger() is { } ended && ended.IsTriggerEnd())
        {
            if (ended.save_end_trigger) story.SetStoryFinish(1, 0);
            current_trigger_index++;
            story.Await(AwaitedTap.Nothing);
        }
        SkipUnneeded();
        if (GetCurrentTrigger() == null && triggers is [.., var last] && last.NeedRepeat())
        {
            current_trigger_index = 0;
            SkipUnneeded();
        }
        if (GetCurrentTrigger() is { } next) next.OnEnterTrigger(this);
        else EndStory();
    }

    /// <summary>Remembers how near the camera is, for the end of the story.</summary>
    public void BuffCamSize() => cam_size_temp = CameraController.Instance?.CameraSize ?? Unsaved;

    public void BeforeEndStory()
    {
        if (cam_size_temp != Unsaved) CameraController.Instance?.StartRoutine(CameraController.Instance.CameraZoomCoroutine(cam_size_temp, 1, null));
        cam_size_temp = Unsaved;
    }

    public void OnTriggerDragStart()
    {
        if (current_trigger_index < triggers.Length) GetCurrentTrigger()?.OnTriggerDragStart();
        else EndStory();
    }

    public void OnTriggerDragEnd()
    {
        if (current_trigger_index < triggers.Length) GetCurrentTrigger()?.OnTriggerDragEnd();
        else EndStory();
    }

    /// <summary>The story is broken off.</summary>
    public void Clear()
    {
        GetCurrentTrigger()?.Clear();
        BeforeEndStory();
    }

    /// <summary>Plays the story that the template is named after.</summary>
    public void PlayStory() => PlayCurrentStoy();

    public void PlayCurrentStoy()
    {
        const int First = 70000;
        if (!int.TryParse(string.Concat(Node.Name.Where(char.IsAsciiDigit)), out int number)) return;
        StoryDataManager.Instance.TriggerStoryByID(First + number, false, 0);
    }

    private void SkipUnneeded()
    {
        while (GetCurrentTrigger() is { } next && !next.IsNeeded()) current_trigger_index++;
    }

    private void EndStory()
    {
        BeforeEndStory();
        StoryDataManager.Instance.OnEndCurrentTrigger();
    }
}
