using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The one arrow that shows the player what to tap: something on the map, which it marks and follows, or a place on the screen.</summary>
public sealed class GuideArrow : Component
{
    private const int OverViews = 999, UnderViews = 0;
    private const float AutoHideSeconds = 4;

    public Canvas mCanvas;

    /// <summary>It stands on the screen, not over the map.</summary>
    public static bool is_show_ui { get; private set; }

    /// <summary>Touches do not send it away.</summary>
    public static bool is_current_force_show { get; private set; }

    public static GuideArrow? Instance => GUIManager.Instance.guideArrow is { } arrow && arrow.Alive() ? arrow : null;

    /// <summary>Nobody is being shown anything, and the map lies open: something that waits there may remind of itself.</summary>
    public static bool IsFree => Instance is { Node.Active: false } && GUIManager.IsShow(LayoutType.MainMenuView) && !StoryDataManager.Instance.IsCurrentStoryPlaying()
        && MapCameraController.instance is { GameTouch: null, IsResting: false };

    public BaseGameObject? GetFollowObj { get; private set; }
    private Vector3 offset;

    /// <param name="position">of its tip</param>
    /// <param name="autoHide">goes by itself after a while</param>
    /// <param name="localPos">the position is one of the canvas, not of the world</param>
    public static void Show(Vector3 position, bool autoHide, bool localPos)
    {
        Hide(true);
        if (Instance is not { } arrow) return;
        arrow.Appear(OverViews, on_screen: true, stays: false);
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

    /// <summary>Points at what lies near to where the player looks: the view moves no farther than it has to.</summary>
    public static void ShowNearby(BaseGameObject obj)
    {
        Instance?.Follow(obj, default, stays: false);
        CameraController.Instance?.TweenIntoSight(obj);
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
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_UI_DOWN, OnTouch);
        EventManager.Instance.UnRegisterEvent(EventConfig.CLEARMAP, OnClearMap);
    }

    protected override void OnLateUpdate()
    {
        if (GetFollowObj.Alive()) Node.LocalPosition = GetFollowObj.GetUIPosition(false, false, 0) + offset;
        else if (!is_show_ui) Node.Active = false;
    }

    private static void OnTouch(object[] _)
    {
        if (!StoryDataManager.Instance.IsCurrentStoryPlaying() && MapCameraController.instance is not { IsResting: true }) Hide(false);
    }

    private static void OnClearMap(object[] _) => Hide(true);

    private void Follow(BaseGameObject obj, Vector3 offset, bool stays)
    {
        if (GetFollowObj != obj) Forget();
        GetFollowObj = obj;
        this.offset = offset;
        Appear(UnderViews, on_screen: false, stays);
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
        if (GetFollowObj.Alive()) GetFollowObj.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        GetFollowObj = null;
    }

    private IEnumerator HideLater()
    {
        yield return Wait.Seconds(AutoHideSeconds);
        Node.Active = false;
    }
}
