using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A head and a few words, anywhere on the screen.</summary>
public sealed class NPCAssistantView : LayoutBase
{
    /// <summary>The name of <see cref="obj_mask"/>, for which a story waits.</summary>
    public const string TapArea = "npc_assistant_mask";

    private const float FadeSeconds = 0.2f;
    private const string Heads = "spr_npcHead", FirstHead = "1";

    public Image tex_head_icon;
    public Node root_trans, obj_left, obj_right, arrows_left, arrows_right;
    public Label lbl_text_left, lbl_text_right;

    /// <summary>All of the screen: one need not aim.</summary>
    public Node obj_mask;
    public CanvasGroup canvas_group;

    public override bool IsStaticDepth => true;

    public override void OnShow()
    {
        obj_mask.Active = false;
        FadeIn(canvas_group, FadeSeconds);
    }

    public void SetData(Vector3 pos, NPCAssitantOri dir, string text, string head_icon, bool is_click_end, NPCAssistantTrigger t,
        float show_arrows_time, bool is_show_arrow, bool is_can_jump_over)
    {
        StopRoutines();
        arrows_left.Active = arrows_right.Active = false;
        lbl_text_left.Text = lbl_text_right.Text = UtilsFunc.I18n(text);
        obj_left.Active = dir == NPCAssitantOri.Left;
        obj_right.Active = dir == NPCAssitantOri.Right;
        tex_head_icon.SetSprite(Heads, head_icon == "" ? FirstHead : head_icon);
        Place(pos);
        EventListener.Get(obj_mask).onClick = Hide;
        obj_mask.Active = is_click_end && is_can_jump_over;
        if (is_click_end) StartRoutine(ShowArrows(show_arrows_time, is_show_arrow));
    }

    /// <summary>The words below are what it speaks of: it stands beside them, as near as it can to where it belongs.</summary>
    private void Place(Vector3 pos)
    {
        root_trans.LocalPosition = pos;
        var panel = ScreenRoom.AreaOf(tex_head_icon.Node).With(ScreenRoom.AreaOf(obj_left.Active ? obj_left : obj_right));
        root_trans.LocalPosition = pos + new Vector3(ScreenRoom.BesideWords(panel, this).Centre - panel.Centre, 0);
    }

    private IEnumerator ShowArrows(float seconds, bool is_show_arrow)
    {
        yield return Wait.Seconds(seconds);
        arrows_left.Active = arrows_right.Active = is_show_arrow;
        obj_mask.Active = true;
    }
}
