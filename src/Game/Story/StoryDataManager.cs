namespace QuayMeadow.Game;

/// <summary>The story that plays, and what it waits for.</summary>
public sealed class StoryDataManager : SessionSingleton<StoryDataManager>
{
    /// <summary>Name of the node that must be clicked next; empty for none.</summary>
    public string current_button_name = "";

    /// <summary>The awaited node must be dragged, not clicked.</summary>
    public bool is_button_dragging_trigger;

    /// <summary>The chest that must be opened next; -1 for none.</summary>
    public int map_chest_trigger_id = -1;

    public bool is_story_playing;

    /// <summary>The player wants no introduction.</summary>
    public bool is_skip_fte;

    public bool IsCurrentStoryPlaying() => is_story_playing;

    /// <summary>Ends the current step when nothing is awaited any more.</summary>
    public void CheckEndTrigger() { }
}
