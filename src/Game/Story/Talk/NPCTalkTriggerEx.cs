namespace QuayMeadow.Game;

/// <summary>Somebody says something in a bubble on the map; a touch goes on.</summary>
public sealed class NPCTalkTriggerEx : StoryTrigger
{
    private readonly Listening listening = new();
    private NpcTalkHudEx? npc_talk_ui;

    // a touch may end it now
    private bool click_end;

    /// <summary>Who speaks.</summary>
    public int resource_id;

    /// <summary>A text key.</summary>
    public string talk_text = "";

    /// <summary>The side that the bubble points to when the speaker is not on the map.</summary>
    public bool is_left_for_build;

    public NPC_ROTATE npcDir = NPC_ROTATE.NONE;

    /// <summary>Shows after a while that a touch goes on.</summary>
    public bool is_show_arrow = true;
    public float show_arrows_time = 1;

    /// <summary>A touch ends it at once; else only after that while.</summary>
    public bool is_can_jump_over = true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        click_end = false;
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        bool is_left = is_left_for_build;
        if (MapManager.Instance.GetActorObjectData(resource_id)?.mBaseGameObject is ActorGameObject actor)
        {
            actor.SetFacingDir(npcDir);
            is_left = actor.GetFacingDir();
        }
        npc_talk_ui = NpcHud.Take<NpcTalkHudEx>("npc_talk_ui_ex", null);
        if (npc_talk_ui != null) npc_talk_ui.SetData(resource_id, talk_text, is_left, this, show_arrows_time, is_show_arrow, is_can_jump_over);
        else SetClickEndTrue();
        listening.To(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnClick);
        listening.To(EventConfig.EVENT_UI_DOWN, OnClick);
    }

    /// <summary>Its bubble has been there long enough.</summary>
    public void SetClickEndTrue() => click_end = true;

    public override void OnEndTrigger()
    {
        listening.Stop();
        Clear();
        base.OnEndTrigger();
    }

    public override void Clear()
    {
        npc_talk_ui?.Return();
        npc_talk_ui = null;
    }

    protected override void OnDisable() => listening.Stop();

    private void OnClick(object[] param)
    {
        if (click_end) OnEndTrigger();
    }
}
