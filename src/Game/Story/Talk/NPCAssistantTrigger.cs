using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The side of the assistant's panel on which the words stand.</summary>
public enum NPCAssitantOri { Left = 0, Right = 1 }

/// <summary>Somebody explains, from a small panel beside what it is about. It stays while the next steps are done, or until it is tapped.</summary>
public sealed class NPCAssistantTrigger : StoryTrigger
{
    private const float ReadSeconds = 0.5f, PauseSeconds = 0.2f;

    /// <summary>A text key.</summary>
    public string text = "";

    /// <summary>Waits for a tap.</summary>
    public bool click_end;

    /// <summary>On the canvas, whose middle is 0,0.</summary>
    public Vector3 position;

    /// <summary>A picture of "spr_npcHead"; empty for the first.</summary>
    public string icon = "";
    public NPCAssitantOri ori;

    /// <summary>Shows after a while that a tap goes on.</summary>
    public bool is_show_arrow = true;
    public float show_arrows_time = 1;

    /// <summary>It can be tapped at once; else only after that while.</summary>
    public bool is_can_jump_over = true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (click_end) StoryDataManager.Instance.Await(new(Button: NPCAssistantView.TapArea));
        StartRoutine(Explain());
    }

    public override void OnEndTrigger() => StartRoutine(End());

    private IEnumerator Explain()
    {
        bool loaded = false;
        // it finds its place beside the words of a window, and those still move while that opens
        while (GUIManager.Instance.IsHaveOpenAnimteLayout()) yield return null;
        if (click_end) LateTaps.Take();
        GUIManager.Instance.ShowLayout(LayoutType.NPCAssistantView, view =>
        {
            (view as NPCAssistantView)?.SetData(position, ori, text, icon, click_end, this, show_arrows_time, is_show_arrow, is_can_jump_over);
            loaded = true;
        });
        yield return Wait.Seconds(ReadSeconds);
        while (!loaded) yield return null;
        if (!click_end) OnEndTrigger();
    }

    private IEnumerator End()
    {
        yield return Wait.Seconds(PauseSeconds);
        base.OnEndTrigger();
    }
}
