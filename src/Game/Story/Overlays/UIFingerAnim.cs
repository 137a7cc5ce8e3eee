using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The finger that shows what to press, and where to drag it: to the middle of the screen, where things are done.</summary>
public sealed class UIFingerAnim : Component
{
    private const string Bundle = "uifingeranim", Asset = nameof(UIFingerAnim);
    // from the middle of a thing to its rim
    private const float Grip = 0.8f;
    // from the tip to the middle of the hand, and how large that is
    private const float Arm = 95, Palm = 110;

    /// <summary>From below, from the right, from the left.</summary>
    private static readonly float[] turns = [0, 90, -90];

    public Node finger_click, finger_click_up, finger_drag;

    /// <summary>The hand on its way; it stays upright.</summary>
    public Node hand;

    /// <summary>What it carries.</summary>
    public RawImage tex_icon;

    /// <summary>Above all windows. Null when its template is missing.</summary>
    public static UIFingerAnim? Take() => ObjectPoolManager.Instance().Take<UIFingerAnim>(Bundle, Asset, GUIManager.Instance.HUDController.FrontPanel);

    public static Vector3 MiddleOf(Node button)
    {
        if (button.Rect == null) return button.Position;
        Span<Vector2> corners = stackalloc Vector2[4];
        button.Rect.Corners(corners);
        return new((corners[0] + corners[2]) / 2, button.Position.Z);
    }

    public void Return() => ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, Node, true);

    public void PointAt(Node button) => Node.Position = MiddleOf(button);

    /// <summary>The hand comes from the side where it would lie on the button's name.</summary>
    public void SpareWords(Node button)
    {
        List<Label> words = [];
        button.Parent!.InChildren(words, inactive: false);
        words.RemoveAll(static it => it.Text == "");
        var tip = ScreenRoom.AreaOf(button).Centre;
        float edge = GUIManager.Instance.canvasScaler.width / 2;
        // 0, from below, when there is no better one
        finger_click.Angle = Array.Find(turns, turn => HandAt(tip, turn) is var hand && hand.X > -edge && hand.Right < edge && !words.Exists(it => hand.Overlaps(ScreenRoom.AreaOf(it.Node))));
    }

    private static RectF HandAt(Vector2 tip, float turn)
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        return new(tip.X + Arm * sin - Palm / 2, tip.Y - Arm * cos - Palm / 2, Palm, Palm);
    }

    /// <summary>Holds something by the side on which it is pulled away: its words and its price can be read.</summary>
    public void Hold(Node thing)
    {
        var area = ScreenRoom.AreaOf(thing);
        var (way, half) = (-area.Centre, new Vector2(area.Width, area.Height) / 2);
        float rim = Math.Min(half.X / Math.Max(1, Math.Abs(way.X)), half.Y / Math.Max(1, Math.Abs(way.Y)));
        Node.LocalPosition = new(area.Centre + way * Math.Min(1, rim) * Grip, 0);
    }

    public void SetShowFinger(bool is_drag, bool is_finger_up, int draging_item_id)
    {
        finger_click.Active = !is_drag && !is_finger_up;
        finger_click_up.Active = !is_drag && is_finger_up;
        finger_drag.Active = is_drag;
        // the hand comes from the middle of the screen, where there is room for it
        finger_click.Scale = finger_click_up.Scale = new(Node.LocalPosition.X > 0 ? -1 : 1, 1);
        finger_drag.Angle = float.RadiansToDegrees(MathF.Atan2(-Node.LocalPosition.Y, -Node.LocalPosition.X));
        hand.Angle = -finger_drag.Angle;
        tex_icon.Node.Active = false;
        if (draging_item_id > 0 && new BagItemData(draging_item_id).icon is [var bundle, var asset, ..])
            tex_icon.SetTexture(bundle, asset, () => tex_icon.Node.Active = true, clear: true);
    }
}
