using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A short text that rises and fades: over a point of the map, or in the middle of the screen.</summary>
public sealed class hud_tips_info : hud_base
{
    private const string Bundle = "layout", Asset = nameof(hud_tips_info);
    private const float Life = 3, Rise = 100, BelowArrow = 190;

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
        SetData(default, value, key, false, is_punch_style);
        // what the arrow shows stands in the middle of the screen
        if (GuideArrow.Instance is { GetFollowObj: not null, Node.ActiveInTree: true }) Node.LocalPosition = new(0, -BelowArrow, 0);
    }

    public void SetData(Vector3 world_pos, string value, string key, bool isLogicFollow, bool is_punch_style)
    {
        key_ = key;
        isLogicFollow_ = isLogicFollow;
        Node.Active = true;
        lblTips.Text = value;
        Tween.Kill(board.Node);
        Tween.Kill(board);
        board.Alpha = 0;
        board.Node.LocalPosition = default;
        if (is_punch_style) Tween.Punch(board.Node, new(5), 0.5f, 3, 1);
        else Tween.LocalMoveY(board.Node, Rise, Life);
        Tween.Fade(board, 1, is_punch_style ? 0.25f : Life / 2).Loops(2, backAndForth: true);
        if (isLogicFollow) UpdatePosition(world_pos);
        else followType = HudFollowType.None;
        StartRoutine(HideAfterLife());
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

    private IEnumerator HideAfterLife()
    {
        yield return Wait.Seconds(Life);
        HideTipsInfo();
    }
}
