namespace QuayMeadow.Game;

/// <summary>Somebody says something; the next touch goes on.</summary>
public sealed class NPCTalkTrigger : StoryTrigger
{
    /// <summary>Who speaks.</summary>
    public int resource_id;

    /// <summary>Where the words come from when they are not on the map.</summary>
    public int build_id;

    /// <summary>A text key.</summary>
    public string talk_text = "";

    /// <summary>Whose pictures are shown; 0 = nobody's.</summary>
    public int left_npc_id, right_npc_id;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnClick);
    }

    public override void OnEndTrigger()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnClick);
        base.OnEndTrigger();
    }

    private void OnClick(object[] param) => OnEndTrigger();
}
