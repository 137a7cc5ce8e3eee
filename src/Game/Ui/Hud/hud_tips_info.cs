using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A short text that rises and fades: over a point of the map, or in the middle of the screen.</summary>
public sealed class hud_tips_info : hud_base
{
    private const string Bundle = "layout", Asset = nameof(hud_tips_info);
    private const float Life = 3, Rise = 100, Below = 60;

    // on the canvas: within so much the guide's arrow and the words would lie over each other
    private const float Beside = 380, Over = 180;

    public Label lblTips;
    public CanvasGroup board;
    [Unbound] public string key_ = "";
    /// <summary>Whether it hangs over the map.</summary>
    [Unbound] public bool isLogicFollow_;

    protected override Node Body => board.Node;

    /// <summary>Null when its layout is missing.</summary>
    public static hud_tips_info? Create(Node parent)
    {
        if (ObjectPoolManager.Instance().GetObjectSync(Bundle, Asset, true) is not { } node) return null;
        node.Active = false;
        node.SetParent(parent, false);
        node.Reset();
        return node.Get<hud_tips_info>();
    }

    public void SetData(string value, string key, bool is_punch_style)
    {
        isLogicFollow_ = false;
        // what the arrow has just led to comes to stand in the middle of the screen
        Appear(value, key, is_punch_style, shown: Shown is { } shown && (!GuideArrow.is_current_force_show || IsNear(shown, default)) ? shown : null);
    }

    public void SetData(Vector3 world_pos, string value, string key, bool isLogicFollow, bool is_punch_style)
    {
        isLogicFollow_ = isLogicFollow;
        var near = isLogicFollow && Shown is { } shown && IsNear(shown, GUIManager.Instance.WorldPosToUIPos(world_pos)) ? shown : null;
        Appear(value, key, is_punch_style, near);
        if (isLogicFollow && near == null) UpdatePosition(world_pos);
    }

    public void HideTipsInfo()
    {
        var layer = GUIManager.Instance.HUDController;
        if (isLogicFollow_) layer.DeleteTips(key_);
        else layer.DeleteStaticTips(key_);
        ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, Node, true);
    }

    public void HideTipsInfoNow()
    {
        StopRoutines();
        HideTipsInfo();
    }

    /// <summary>What the guide's arrow stands over.</summary>
    private static BaseGameObject? Shown => GuideArrow.Instance is { GetFollowObj: { } shown, Node.ActiveInTree: true } ? shown : null;

    private static bool IsNear(BaseGameObject shown, Vector3 words)
    {
        var way = shown.GetUIPosition(false, false, 0) - words;
        return Math.Abs(way.X) < Beside && Math.Abs(way.Y) < Over;
    }

    /// <summary>The middle of its ground, as low as that reaches on the screen.</summary>
    private static Vector3 FootOf(BaseGameObjectData thing)
    {
        var (map, corner, size) = (MapManager.Instance, thing.logic_pos, thing.GetSize());
        return new(map.Logic2WorldPos(corner.x + size.x / 2f, corner.y + size.y / 2f).X, map.Logic2WorldPos(corner.x, corner.y + size.y).Y, 0);
    }

    /// <param name="shown">the words come below it, wherever the view goes: over it is the arrow</param>
    private void Appear(string value, string key, bool is_punch_style, BaseGameObject? shown)
    {
        float from = shown == null ? 0 : -Rise - Below;
        key_ = key;
        followType = HudFollowType.None;
        Node.Active = true;
        lblTips.Text = value;
        Tween.Kill(board.Node);
        Tween.Kill(board);
        board.Alpha = 0;
        board.Node.LocalPosition = new(0, from, 0);
        if (is_punch_style) Tween.Punch(board.Node, new(5), 0.5f, 3, 1);
        else Tween.LocalMoveY(board.Node, from + Rise, Life);
        Tween.Fade(board, 1, is_punch_style ? 0.25f : Life / 2).Loops(2, backAndForth: true);
        StartRoutine(HideAfterLife());
        if (shown != null) UpdatePosition(FootOf(shown.Data));
    }

    private IEnumerator HideAfterLife()
    {
        yield return Wait.Seconds(Life);
        HideTipsInfo();
    }
}
