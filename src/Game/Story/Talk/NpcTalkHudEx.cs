using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The words of somebody, over their head.</summary>
public sealed class NpcTalkHudEx : NpcHud
{
    private const float PopSeconds = 0.2f, WobbleSeconds = 0.04f, WobbleAngle = 3, SmallTalkSeconds = 4, Height = 28;
    private const int Wobbles = 5;

    public Node arrows_left, arrows_right;

    /// <summary>The bubble points to the left, or to the right.</summary>
    public Node left_trans, right_trans;
    public Label lbl_text, lbl_text2;

    /// <summary>The papers of the two.</summary>
    public Seen left_words, right_words;

    public void SetData(int resource_id, string talk_text, bool is_left, NPCTalkTriggerEx t, float show_arrows_time, bool is_show_arrow, bool is_can_jump_over)
    {
        StopRoutines();
        Follow(MapManager.Instance.GetActorObjDataByNpcID(resource_id, find_in_fog: false, out _)?.mBaseGameObject);
        Show(talk_text, is_left);
        StartRoutine(ShowArrows(t, show_arrows_time, is_show_arrow, is_can_jump_over));
    }

    /// <summary>Something in passing, that nobody has to answer.</summary>
    /// <param name="talk_text">a text key</param>
    /// <param name="onSaid">after a while</param>
    public void Say(string talk_text, Action onSaid)
    {
        StopRoutines();
        // towards the middle, or the menu's buttons would lie over the words
        Show(talk_text, is_left: Node.LocalPosition.X > 0);
        After(SmallTalkSeconds, onSaid);
    }

    /// <summary>The paper hangs over the head, or beside it where there is no room.</summary>
    protected override void Place()
    {
        base.Place();
        var words = left_trans.Active ? left_words : right_words;
        words.about = npc_obj;
        var paper = words.Node.Rect!;
        var (head, size) = (new Vector2(Node.LocalPosition.X, Node.LocalPosition.Y), paper.Size);
        var corner = new Vector2(0, Height) - paper.Pivot * size;
        var room = ScreenRoom.Beside(new(head.X + corner.X, head.Y + corner.Y, size.X, size.Y), words);
        paper.Anchored = new Vector2(room.X, room.Y) - head + paper.Pivot * size;
    }

    private void Show(string talk_text, bool is_left)
    {
        arrows_left.Active = arrows_right.Active = false;
        left_trans.Active = is_left;
        right_trans.Active = !is_left;
        lbl_text.Text = lbl_text2.Text = UtilsFunc.I18n(talk_text);
        PopUp();
    }

    private void PopUp()
    {
        Tween.Kill(Node);
        Node.Scale = default;
        Tween.Scale(Node, 1, PopSeconds).Ease(Ease.OutBack);
        Node.Angle = WobbleAngle;
        Tween.Turn(Node, 0, WobbleSeconds).Loops(Wobbles, backAndForth: true);
    }

    private IEnumerator ShowArrows(NPCTalkTriggerEx t, float seconds, bool is_show_arrow, bool is_can_jump_over)
    {
        if (is_can_jump_over) t.SetClickEndTrue();
        yield return Wait.Seconds(seconds);
        arrows_left.Active = arrows_right.Active = is_show_arrow;
        t.SetClickEndTrue();
    }
}
