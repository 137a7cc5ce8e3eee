using System.Numerics;

namespace QuayMeadow.Game;

public enum MapInputStatus { Normal = 0, Editing = 1, Creating = 2, Bomb = 3 }

/// <summary>What fingers on the map mean at the moment: they tap and hold objects and move the map, or they place something.</summary>
public sealed partial class MapCameraController : Component
{
    private const float HoldSeconds = 0.3f, DoubleTapSeconds = 0.6f, DoubleTapPixels = 12;

    private MapInputStatus input_status;
    private BaseGameObject? cur_editing_obj, cur_click_down_obj;
    // what is dragged keeps its place under the finger
    private Cell pivot_offset;
    private float last_down_time;
    private (BaseGameObject? Target, Cell Cell, Vector2 At, float Time) last_tap;
    private bool isSceneDown, is_moving, is_holding;

    public static MapCameraController? instance { get; private set; }

    public MapInputStatus InputStatus
    {
        get => input_status;
        set
        {
            if (value == MapInputStatus.Normal) CurEditingObj = null;
            input_status = value;
        }
    }

    /// <summary>What is being placed or moved. It stands on no cell meanwhile.</summary>
    public BaseGameObject? CurEditingObj
    {
        get => cur_editing_obj;
        set
        {
            if (value != cur_editing_obj)
            {
                MapManager.Instance.sorting_order_dirty = true;
                cur_editing_obj?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
                cur_editing_obj?.SetBlockGridVisible(false);
            }
            cur_editing_obj = value;
            if (value == null) return;
            MapGridDataManager.Instance.UnRegisterObject(value.Data);
            value.SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED);
            value.UpdateBlockGridRender(true);
            value.SetBlockGridVisible(true);
        }
    }

    /// <summary>Lets the player move what stands there.</summary>
    public void EditorBuilding(BaseGameObjectData data)
    {
        InputStatus = MapInputStatus.Editing;
        CurEditingObj = data.mBaseGameObject;
    }

    /// <summary>A tap while something is being placed moves it there.</summary>
    public void OnClickWhilePlacing(BaseGameObject? target, Cell pos)
    {
        bool moves = InputStatus switch
        {
            MapInputStatus.Editing => target == null || target.Data.IsInFog(),
            MapInputStatus.Creating => target == null,
            _ => true,
        };
        if (moves) CurEditingObj?.PreviewLogicPos(pos);
        else if (InputStatus == MapInputStatus.Editing) target!.OnEdit();
    }

    protected override void OnCreate() => instance = this;

    protected override void OnEnable()
    {
        foreach (var (name, handler) in Handlers) EventManager.Instance.RegisterEvent(name, handler);
    }

    protected override void OnDisable()
    {
        foreach (var (name, handler) in Handlers) EventManager.Instance.UnRegisterEvent(name, handler);
    }

    private (string, EventManager.EventHandler)[] Handlers =>
    [
        (EventConfig.EVENT_SCENE_TOUCH_DOWN, OnMouseSceneDown), (EventConfig.EVENT_SCENE_MOVE, OnMouseSceneMove),
        (EventConfig.EVENT_SCENE_HOLD, OnMouseSceneHold), (EventConfig.EVENT_SCENE_TOUCH_UP, OnMouseSceneUp),
        (EventConfig.EVENT_UI_DOWN, OnMouseUIDown), (EventConfig.EVENT_UI_TOUCH_UP, OnMouseUIUp),
    ];

    private static bool IsStory => StoryDataManager.Instance.IsCurrentStoryPlaying();

    private void OnMouseSceneDown(object[] arguments)
    {
        var position = (Vector2)arguments[0];
        CameraController.Instance?.StopFreeMove();
        isSceneDown = true;
        last_down_time = TimeManager.time;
        cur_click_down_obj = MapManager.Instance.GetObjectByScreenPos(position);
        if (cur_click_down_obj == null) return;
        pivot_offset = cur_click_down_obj.GetLogicPosition() - MapManager.Instance.GetLogicPosByScreenPos(position);
        cur_click_down_obj.OnMouseKeyDown();
    }

    // a finger that comes down on a button starts nothing on the map, wherever it goes
    private void OnMouseUIDown(object[] _) => isSceneDown = false;

    private void OnMouseSceneMove(object[] arguments)
    {
        var (position, delta) = ((Vector2)arguments[0], (Vector2)arguments[1]);
        if (isSceneDown) Drag(position, delta);
        else if (InputStatus is MapInputStatus.Creating or MapInputStatus.Bomb)
            CurEditingObj?.PreviewLogicPos(MapManager.Instance.GetLogicPosByScreenPos(position));
    }

    private void Drag(Vector2 position, Vector2 delta)
    {
        if (IsStory) return;
        is_moving = true;
        if (InputStatus == MapInputStatus.Normal || cur_click_down_obj != CurEditingObj) CameraController.Instance!.MoveCameraDelta(-delta.X, -delta.Y);
        else if (CurEditingObj == null) InputStatus = MapInputStatus.Normal;
        else CurEditingObj.PreviewLogicPos(MapManager.Instance.GetLogicPosByScreenPos(position) + pivot_offset);
    }

    private void OnMouseSceneHold(object[] arguments)
    {
        if (!isSceneDown || is_holding || MapManager.Instance.is_current_visit || IsStory || TimeManager.time - last_down_time <= HoldSeconds) return;
        is_holding = true;
        MapManager.Instance.GetObjectByScreenPos((Vector2)arguments[0])?.OnHold();
    }

    private void OnMouseSceneUp(object[] arguments)
    {
        var (position, end_speed) = ((Vector2)arguments[0], (Vector2)arguments[1]);
        var (tapped, moved) = (isSceneDown && !is_holding && !is_moving, isSceneDown && is_moving);
        var pressed = cur_click_down_obj;
        Release();
        if (tapped)
        {
            var (target, cell) = FindTapped(position);
            if (target == null) MapManager.Instance.PlayClickEffect(position);
            MapManager.Instance.OnClickScene(target, cell, show_nearby: true, ignore_story: false);
        }
        else if (moved && (InputStatus == MapInputStatus.Normal || pressed != CurEditingObj)) CameraController.Instance!.StartFreeMove(end_speed);
    }

    private void OnMouseUIUp(object[] _) => Release();

    /// <summary>The second half of a double tap means what the first did, though the map may have moved on under the finger.</summary>
    private (BaseGameObject?, Cell) FindTapped(Vector2 position)
    {
        var map = MapManager.Instance;
        bool again = InputStatus == MapInputStatus.Normal && last_tap.Target.Alive() && TimeManager.time - last_tap.Time < DoubleTapSeconds
            && Vector2.Distance(position, last_tap.At) < DoubleTapPixels;
        if (again) last_tap.Time = TimeManager.time;
        else last_tap = (map.GetObjectByScreenPos(position), map.GetLogicPosByScreenPos(position), position, TimeManager.time);
        return (last_tap.Target, last_tap.Cell);
    }

    /// <summary>The finger is gone, wherever it was lifted: the next touch begins anew.</summary>
    private void Release()
    {
        var pressed = cur_click_down_obj;
        (cur_click_down_obj, isSceneDown, is_moving, is_holding) = (null, false, false, false);
        pressed?.OnMouseKeyUp();
    }
}
