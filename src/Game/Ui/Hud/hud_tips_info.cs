using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A short text that rises and fades: over a point of the map, or in the middle of the screen.</summary>
public sealed class hud_tips_info : hud_base
{
    private const string Bundle = "layout", Asset = nameof(hud_tips_info);
    private const float Life = 3, LineSeconds = 1.5f, Rise = 100, NewSeconds = 0.5f;

    public Label lblTips;
    public CanvasGroup board;
    public Seen seen;
    [Unbound] public string key_ = "";
    /// <summary>Whether it hangs over the map.</summary>
    [Unbound] public bool isLogicFollow_;

    private bool is_rising;
    private float said_at;

    /// <summary>Nobody can have read it yet.</summary>
    public bool IsNew => TimeManager.time - said_at < NewSeconds;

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
        Appear(value, key, is_punch_style);
    }

    public void SetData(Vector3 world_pos, string value, string key, bool isLogicFollow, bool is_punch_style)
    {
        isLogicFollow_ = isLogicFollow;
        worldPos = world_pos;
        Appear(value, key, is_punch_style);
    }

    public void HideTipsInfo()
    {
        var layer = GUIManager.Instance.HUDController;
        if (isLogicFollow_) layer.DeleteTips(key_);
        else layer.DeleteStaticTips(key_);
        seen.about = null;
        ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, Node, true);
    }

    public void HideTipsInfoNow()
    {
        StopRoutines();
        HideTipsInfo();
    }

    /// <summary>It makes room for whatever comes to be seen while it is read.</summary>
    public override void UpdatePosition()
    {
        var size = board.Node.Rect!.Size;
        // the words are read all the way up
        var (way, half) = (is_rising ? Rise : 0, size / 2);
        if (isLogicFollow_) Node.LocalPosition = GUIManager.Instance.WorldPosToUIPos(worldPos);
        var at = Node.LocalPosition;
        var place = ScreenRoom.Beside(new(at.X - half.X, at.Y - half.Y, size.X, size.Y + way), seen);
        Node.LocalPosition = new(place.X + half.X, place.Y + half.Y, 0);
    }

    protected override void OnLateUpdate() => UpdatePosition();

    private void Appear(string value, string key, bool is_punch_style)
    {
        said_at = TimeManager.time;
        key_ = key;
        is_rising = !is_punch_style;
        Node.LocalPosition = default;
        Node.Active = true;
        lblTips.Text = value;
        Tween.Kill(board.Node);
        Tween.Kill(board);
        board.Alpha = 0;
        board.Node.LocalPosition = default;
        float life = Life + LineSeconds * value.Count('\n');
        if (is_punch_style) Tween.Punch(board.Node, new(5), 0.5f, 3, 1);
        else Tween.LocalMoveY(board.Node, Rise, life);
        // whoever sees nothing at once presses again
        Tween.Fade(board, 1, is_punch_style ? 0.25f : life / 2).Ease(Ease.OutQuint).Loops(2, backAndForth: true);
        UpdatePosition();
        StartRoutine(HideAfter(life));
    }

    private IEnumerator HideAfter(float seconds)
    {
        yield return Wait.Seconds(seconds);
        HideTipsInfo();
    }
}
