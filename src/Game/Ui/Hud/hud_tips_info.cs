using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A short text that rises and fades: over a point of the map, or in the middle of the screen.</summary>
public sealed class hud_tips_info : hud_base
{
    private const string Bundle = "layout", Asset = nameof(hud_tips_info);
    private const float Life = 3, Rise = 100, Below = 60;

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
        // what the arrow shows may stand in the middle of the screen: the words come below it, wherever the view goes
        var named = GuideArrow.Instance is { GetFollowObj: { } shown, Node.ActiveInTree: true } ? shown : null;
        Appear(value, key, is_punch_style, from: named == null ? 0 : -Rise - Below);
        isLogicFollow_ = false;
        if (named != null) UpdatePosition(FootOf(named.Data));
    }

    public void SetData(Vector3 world_pos, string value, string key, bool isLogicFollow, bool is_punch_style)
    {
        Appear(value, key, is_punch_style, from: 0);
        isLogicFollow_ = isLogicFollow;
        if (isLogicFollow) UpdatePosition(world_pos);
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

    /// <summary>The middle of its ground, as low as that reaches on the screen.</summary>
    private static Vector3 FootOf(BaseGameObjectData thing)
    {
        var (map, corner, size) = (MapManager.Instance, thing.logic_pos, thing.GetSize());
        return new(map.Logic2WorldPos(corner.x + size.x / 2f, corner.y + size.y / 2f).X, map.Logic2WorldPos(corner.x, corner.y + size.y).Y, 0);
    }

    private void Appear(string value, string key, bool is_punch_style, float from)
    {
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
    }

    private IEnumerator HideAfterLife()
    {
        yield return Wait.Seconds(Life);
        HideTipsInfo();
    }
}
