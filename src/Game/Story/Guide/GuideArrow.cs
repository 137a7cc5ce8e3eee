using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The one arrow that shows the player what to tap: something on the map, which it marks and follows, or a place on the screen.</summary>
public sealed class GuideArrow : Component
{
    private const int OverViews = 999, UnderViews = 0;
    private const float AutoHideSeconds = 4;
    // that nobody has moved the map: then it may move by itself
    private const float CalmSeconds = 1;
    private const float Width = 112;
    // a sign that hangs over something, and the finger that taps below it
    private const float SignSize = 110;
    // what it keeps free when it points out of the screen: nearer to a button it would seem to mean that
    private const float Around = 320;

    /// <summary>What it takes on the canvas from its tip on, with its nod.</summary>
    public const float Length = 164;

    /// <summary>Where it comes from: above, if there is room.</summary>
    private static readonly Vector2[] sides = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];

    public Canvas mCanvas;
    public Seen seen;

    /// <summary>It stands on the screen, not over the map.</summary>
    public static bool is_show_ui { get; private set; }

    /// <summary>Touches do not send it away.</summary>
    public static bool is_current_force_show { get; private set; }

    public static GuideArrow? Instance => GUIManager.Instance.guideArrow is { } arrow && arrow.Alive() ? arrow : null;

    /// <summary>Nobody is being shown anything, and the map lies open: something that waits there may remind of itself.</summary>
    public static bool IsFree => Instance is { Node.Active: false } && IsMapOpen;

    private static bool IsMapOpen => GUIManager.IsShow(LayoutType.MainMenuView) && !StoryDataManager.Instance.IsCurrentStoryPlaying()
        && MapCameraController.instance is { GameTouch: null, IsResting: false };

    public BaseGameObject? GetFollowObj { get; private set; }
    // a touch may send the arrow away, and mean what it has shown all the same
    private BaseGameObject? touched;
    private Vector3 offset;
    private float calm;
    // the player may want to look elsewhere
    private bool has_called_view;

    /// <param name="position">of its tip</param>
    /// <param name="autoHide">goes by itself after a while</param>
    /// <param name="localPos">the position is one of the canvas, not of the world</param>
    public static void Show(Vector3 position, bool autoHide, bool localPos)
    {
        Hide(true);
        if (Instance is not { } arrow) return;
        arrow.Appear(OverViews, on_screen: true, stays: false);
        arrow.Node.Angle = 0;
        if (localPos) arrow.Node.LocalPosition = position;
        else arrow.Node.Position = position;
        if (autoHide) arrow.StartRoutine(arrow.HideLater());
    }

    /// <param name="obj">what it points at</param>
    /// <param name="move_camera">show it to the player; otherwise the arrow stays until it is hidden by force</param>
    /// <param name="offset">from the object's sign, on the canvas</param>
    public static void Show(BaseGameObject obj, bool move_camera, Vector3 offset)
    {
        Instance?.Follow(obj, offset, stays: !move_camera);
        if (move_camera) CameraController.Instance?.TweenCameraPos(obj.Data, null);
    }

    /// <summary>Points at something that the player has not asked for: whoever is busy elsewhere is left in peace.</summary>
    public static void Remind(BaseGameObject obj)
    {
        if (Instance is not { } arrow) return;
        arrow.Follow(obj, default, stays: true);
        arrow.has_called_view = true;
    }

    /// <summary>Points at what lies near to where the player looks: the view moves no farther than it has to.</summary>
    public static void ShowNearby(BaseGameObject obj)
    {
        Instance?.Follow(obj, default, stays: false);
        CameraController.Instance?.TweenIntoSight(obj);
    }

    /// <summary>Whether the player taps this because the arrow has shown it.</summary>
    public static bool HasLedTo(BaseGameObject obj) => Instance?.touched == obj;

    /// <summary>Whether a sign over something would catch the tap on what the arrow shows.</summary>
    public static bool IsHiddenBySign(BaseGameObject over)
    {
        if (Instance?.GetFollowObj is not { } meant || meant == over || !meant.Alive()) return false;
        var foot = over.GetUIPosition(false, false, 0);
        return Vector2.Abs(new Vector2(foot.X, foot.Y + SignSize / 2) - meant.GetUIArea().Centre) is { X: < SignSize, Y: < SignSize };
    }

    public static void Hide(bool force_hide)
    {
        if (is_current_force_show && !force_hide || Instance is not { } arrow) return;
        arrow.Node.Active = false;
        arrow.Forget();
    }

    protected override void OnCreate()
    {
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_UI_DOWN, OnTouch);
        EventManager.Instance.RegisterEvent(EventConfig.CLEARMAP, OnClearMap);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_CAMERA_MOVE, OnViewMoved);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_UI_DOWN, OnTouch);
        EventManager.Instance.UnRegisterEvent(EventConfig.CLEARMAP, OnClearMap);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_CAMERA_MOVE, OnViewMoved);
    }

    protected override void OnLateUpdate()
    {
        if (GetFollowObj.Alive()) Point(GetFollowObj);
        else if (!is_show_ui) Node.Active = false;
    }

    private static void OnTouch(object[] _)
    {
        Instance?.touched = StoryDataManager.Instance.IsCurrentStoryPlaying() ? null : Instance.GetFollowObj;
        if (!StoryDataManager.Instance.IsCurrentStoryPlaying() && MapCameraController.instance is not { IsResting: true }) Hide(false);
    }

    private static void OnClearMap(object[] _) => Hide(true);

    private void OnViewMoved(object[] _) => calm = 0;

    /// <summary>Touches it from a side on which nothing lies below the arrow. For what is out of sight, or under a button, it waits as near as it can, on the way there.</summary>
    private void Point(BaseGameObject at)
    {
        var (sign, area) = (at.GetUIPosition(false, false, 0) + offset, at.GetUIArea());
        bool covered = ScreenRoom.Covers(area);
        if (covered) CallView(at);
        foreach (var side in covered ? [] : sides)
        {
            // what it costs can be read below the arrow
            var tip = side.Y > 0 ? new(sign.X, sign.Y + ResourceGameObject.CostHeight(at.Data)) : area.Centre + side * new Vector2(area.Width, area.Height) / 2;
            var (middle, half) = (tip + side * Length / 2, (Vector2.Abs(side) * Length + Vector2.Abs(new(side.Y, side.X)) * Width) / 2);
            if (!ScreenRoom.IsFree(new(middle.X - half.X, middle.Y - half.Y, 2 * half.X, 2 * half.Y), seen)) continue;
            Stand(tip, side);
            return;
        }
        var place = ScreenRoom.Beside(new(area.Centre.X - Around / 2, area.Centre.Y - Around / 2, Around, Around), seen).Centre;
        var back = place == area.Centre ? sides[0] : Vector2.Normalize(place - area.Centre);
        Stand(place - back * Length / 2, back);
    }

    /// <summary>A tap would go to the button: once all is calm, the view brings out what lies below it.</summary>
    private void CallView(BaseGameObject at)
    {
        bool is_calm = Input.Phase == TouchPhase.None && IsMapOpen && !GUIManager.Instance.IsAnyOpen && !GUIManager.Instance.HUDController.HasMapView && MapCameraController.instance!.InputStatus == MapInputStatus.Normal;
        calm = is_calm ? calm + Time.Delta : 0;
        if (has_called_view || calm < CalmSeconds) return;
        has_called_view = true;
        LateTaps.Take();
        CameraController.Instance?.TweenIntoSight(at);
    }

    /// <param name="tip">on the canvas</param>
    /// <param name="side">from there to its other end</param>
    private void Stand(Vector2 tip, Vector2 side)
    {
        Node.LocalPosition = new(tip, 0);
        Node.Angle = float.RadiansToDegrees(MathF.Atan2(-side.X, side.Y));
    }

    private void Follow(BaseGameObject obj, Vector3 offset, bool stays)
    {
        if (GetFollowObj != obj) Forget();
        GetFollowObj = seen.about = obj;
        MapManager.Instance.sorting_order_dirty = true;
        this.offset = offset;
        (calm, has_called_view) = (0, false);
        Appear(UnderViews, on_screen: false, stays);
        ResourceGameObject.KeepPricesOff(obj);
        obj.SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED, BaseGameObject.HIGHLIGHT_YELLOW);
    }

    private void Appear(int order, bool on_screen, bool stays)
    {
        is_show_ui = on_screen;
        is_current_force_show = stays;
        Node.Active = true;
        mCanvas.Order = order;
        StopRoutines();
    }

    private void Forget()
    {
        if (GetFollowObj.Alive())
        {
            GetFollowObj.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
            MapManager.Instance.sorting_order_dirty = true;
        }
        GetFollowObj = seen.about = null;
    }

    private IEnumerator HideLater()
    {
        yield return Wait.Seconds(AutoHideSeconds);
        Node.Active = false;
    }
}
