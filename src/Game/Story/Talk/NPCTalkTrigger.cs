using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Somebody says something in the window of the talks; the next touch goes on.</summary>
public sealed class NPCTalkTrigger : StoryTrigger
{
    private const float ReadSeconds = 0.5f, PauseSeconds = 0.2f;

    private readonly Listening listening = new();
    private NpcHud? npc_talk_ui;

    /// <summary>Who speaks.</summary>
    public int resource_id;

    /// <summary>The building that the words come from when the speaker is not on the map.</summary>
    public int build_id;

    /// <summary>A text key.</summary>
    public string talk_text = "";

    /// <summary>Whose pictures are shown; 0 = nobody's.</summary>
    public int left_npc_id, right_npc_id;

    /// <summary>The line of the story's row that tells all this, the first being 1; 0 = none.</summary>
    public int line;

    protected override bool NeedsRoom => true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (line > 0 && StoryDataManager.Instance.current_story_config is { } story)
            (resource_id, talk_text, (left_npc_id, right_npc_id)) = (story.talk[line - 1], story.KeyOf(line), Conversation.FacesAt(story.talk, line));
        ShowBubble();
        StartRoutine(Talk());
    }

    public override void OnEndTrigger()
    {
        listening.Stop();
        StartRoutine(End());
    }

    public override void Clear()
    {
        npc_talk_ui?.Return();
        npc_talk_ui = null;
    }

    protected override void OnDisable() => listening.Stop();

    private void ShowBubble()
    {
        var speaker = MapManager.Instance.GetActorObjectData(resource_id) ?? MapManager.Instance.GetObjectDataByResourceID(build_id, find_in_fog: false, out _);
        if (speaker?.mBaseGameObject is not { } shown || speaker.IsInFog()) return;
        npc_talk_ui = NpcHud.Take<NpcHud>("npc_talk_ui", shown);
        npc_talk_ui?.Node.Scale = new(shown is ActorGameObject actor && !actor.GetFacingDir() ? -1 : 1, 1);
    }

    private IEnumerator Talk()
    {
        bool loaded = false;
        if (!GUIManager.IsShow(LayoutType.NPCTalkView)) LateTaps.Take();
        GUIManager.Instance.ShowLayout(LayoutType.NPCTalkView, view =>
        {
            (view as NPCTalkView)?.SetData(left_npc_id, right_npc_id, resource_id, talk_text);
            GUIManager.Instance.HideLayouts([LayoutType.NPCTalkView]);
            LookAtSpeaker();
            loaded = true;
        });
        while (!loaded) yield return null;
        yield return Wait.Seconds(ReadSeconds);
        // a window that has closed for the talk may have taken the view back to where it was
        LookAtSpeaker();
        // signs over the map take touches too: wherever it is, the touch is meant for the talk
        foreach (string touch in (string[])[EventConfig.EVENT_SCENE_TOUCH_DOWN, EventConfig.EVENT_UI_DOWN]) listening.To(touch, _ => OnEndTrigger());
    }

    /// <summary>Neither who speaks is hidden by their own portrait, nor what has just been built and is spoken of.</summary>
    private void LookAtSpeaker()
    {
        if (npc_talk_ui is not { npc_obj: { } speaker }) return;
        var story = StoryDataManager.Instance.current_story_config;
        var built = (StoryTriggerType?)story?.trigger_type == StoryTriggerType.BuildComplete ? MapManager.Instance.GetObjectDataByResourceID(story!.trigger_param, find_in_fog: false, out _) : null;
        // what was tapped before has been forgotten
        CameraController.Instance?.TapOn();
        CameraController.Instance?.TweenBeside(speaker, npc_talk_ui.Node.Rect!.Size, built?.mBaseGameObject);
    }

    private IEnumerator End()
    {
        Clear();
        // while the talk goes on, so does its window
        if (!IsFollowedBy<NPCTalkTrigger>()) GUIManager.Instance.HideLayout(LayoutType.NPCTalkView);
        yield return Wait.Seconds(PauseSeconds);
        base.OnEndTrigger();
    }
}
