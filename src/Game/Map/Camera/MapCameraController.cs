using System.Numerics;

namespace QuayMeadow.Game;

public enum MapInputStatus { Normal = 0, Editing = 1, Creating = 2, Bomb = 3 }

/// <summary>What fingers on the map mean at the moment: they tap and hold objects and move the map, or they place something.</summary>
public sealed class MapCameraController : Component
{
    private const float HoldSeconds = 0.3f, RestSeconds = 1.5f, PlacedSeconds = 3;
    // until the buttons and the view are where they go
    private const float SettleSeconds = 0.35f;

    private readonly Placement placement;
    private readonly Arranging arranging;
    private readonly LastTap taps = new();
    private MapInputStatus input_status;
    private BaseGameObject? cur_editing_obj, cur_click_down_obj;
    // by a finger that has brought it out of the shop, and not let go of it yet
    private BaseGameObject? carried;
    // what is dragged keeps its place under the finger: from there to its corner, in the world
    private Vector2 held_by;
    private float last_down_time, rests_until;
    private bool isSceneDown, is_moving, is_holding;

    public MapCameraController()
    {
        placement = new(this);
        arranging = new(this);
    }

    public static MapCameraController? instance { get; private set; }

    public MapInputStatus InputStatus
    {
        get => input_status;
        set
        {
            if (value == MapInputStatus.Normal) CurEditingObj = null;
            else MapManager.Instance.GetSelectObjGridRenderer()?.Node.Active = false;
            bool places = value != MapInputStatus.Normal, placed = input_status != MapInputStatus.Normal;
            input_status = value;
            if (places == placed) return;
            AnimalDataManager.Instance.SetAIStop(places);
            // signs would lie over what is being placed
            GUIManager.Instance.HUDController.CostPanel.Active = !places;
        }
    }

    /// <summary>A game on the map gets whatever a finger comes down on. All else is out of reach meanwhile, and the map stays where it is.</summary>
    [Unbound] public Action<BaseGameObject?>? GameTouch;

    /// <summary>A game has just ended, and the fingers don't know yet.</summary>
    public bool IsResting => TimeManager.time < rests_until;

    /// <summary>What is being placed or moved. It stands on no cell meanwhile.</summary>
    public BaseGameObject? CurEditingObj
    {
        get => cur_editing_obj;
        set
        {
            if (value != cur_editing_obj)
            {
                MapManager.Instance.sorting_order_dirty = true;
                if (cur_editing_obj.Alive()) LetGo(cur_editing_obj);
            }
            cur_editing_obj = value;
            if (value == null) return;
            MapGridDataManager.Instance.UnRegisterObject(value.Data);
            value.SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED);
            value.UpdateBlockGridRender(true);
            value.SetBlockGridVisible(true);
        }
    }

    public bool IsPrizeCreate => placement.IsPrizeCreate;
    public bool IsChestCreate => placement.IsChestCreate;

    /// <summary>New buildings that the server has not confirmed yet.</summary>
    public int currentBuildingCount => placement.currentBuildingCount;

    /// <summary>For a moment only what the arrow shows can be touched: the last taps of a game spend nothing on what lies there.</summary>
    public void Rest(float seconds = RestSeconds) => rests_until = TimeManager.time + seconds;

    /// <inheritdoc cref="Placement.PreCreatBuilding"/>
    public void PreCreatBuilding(int create_id, Vector2 point, bool isPrize)
    {
        placement.PreCreatBuilding(create_id, point, isPrize);
        carried = CurEditingObj;
        // no finger has brought it here
        if (isPrize) OfferRoom(is_dropped: false);
    }

    /// <inheritdoc cref="Placement.PlaceStored"/>
    public void PlaceStored(int building) => placement.PlaceStored(building);

    /// <inheritdoc cref="Placement.PreCreateBomb"/>
    public void PreCreateBomb(Vector2 point) => placement.PreCreateBomb(point);

    /// <summary>Lets the player move what stands there. Near a bomb that is about to go off nobody moves anything.</summary>
    public void EditorBuilding(BaseGameObjectData build_data)
    {
        if (MapManager.Instance.isBombing || build_data.mBaseGameObject is not { } building) return;
        InputStatus = MapInputStatus.Editing;
        CurEditingObj = building;
        csConsoleLayout.Instance.SetData(building, is_create: false, is_prize: false);
        After(SettleSeconds, ShowHeld);
    }

    /// <summary>The player agrees to what is shown.</summary>
    public void CreateOrMoveBuilding()
    {
        if (CurEditingObj is not { } building) return;
        if (InputStatus != MapInputStatus.Editing)
        {
            placement.RequestBuildBuilding();
            return;
        }
        building.OnEditEnd(cancel: false);
        InputStatus = MapInputStatus.Normal;
        ShowPlaced(building);
        csConsoleLayout.Instance.HideConsole();
    }

    /// <summary>Everything is as it was before.</summary>
    public void CancelBuilding()
    {
        if (CurEditingObj is { } building)
        {
            building.OnEditEnd(cancel: true);
            if (InputStatus == MapInputStatus.Editing) Arranging.PutBack(building);
            else
            {
                CurEditingObj = null;
                MapManager.Instance.DeleteMapGameObject(building.GetID(), now: true);
            }
        }
        InputStatus = MapInputStatus.Normal;
    }

    public void RotateBuilding() => arranging.RotateBuilding();
    public void RequestPackUpBuilding() => arranging.RequestPackUpBuilding();
    public void RequestSellBuilding() => arranging.RequestSellBuilding();

    /// <summary>Dust rises where something has been put down, and people step aside.</summary>
    internal void ShowPlaced(BaseGameObject building)
    {
        const string Dust = "place_building";
        MapEffect.Play(Dust, Dust, building.GetBaseWorldPos());
        InTurn.Instance.LetSee(PlacedSeconds);
        MapManager.Instance.OverlapActorMove(building);
    }

    /// <summary>A model that comes while its object is being placed does not know of that.</summary>
    internal void KeepMarked(BaseGameObject? shown)
    {
        if (shown != null && shown == CurEditingObj) CurEditingObj = shown;
    }

    /// <summary>What was being placed is gone, and nothing more is asked for it.</summary>
    internal void Drop()
    {
        cur_editing_obj?.SetBlockGridVisible(false);
        cur_editing_obj = null;
        InputStatus = MapInputStatus.Normal;
    }

    /// <summary>A tap while something is being placed moves it there.</summary>
    public void OnClickWhilePlacing(BaseGameObject? target, Cell pos)
    {
        if (CurEditingObj is { } building && RoomMark.Tap(building, pos)) return;
        bool moves = InputStatus switch
        {
            MapInputStatus.Editing => target == null || target.Data.IsInFog(),
            MapInputStatus.Creating => target == null,
            _ => true,
        };
        if (moves) CurEditingObj?.PreviewAround(pos);
        else if (InputStatus == MapInputStatus.Editing) target!.OnEdit();
    }

    /// <inheritdoc cref="LastTap.Meaning"/>
    internal (BaseGameObject? Target, Cell Cell) MeaningOfTap(Vector2 position, BaseGameObject? touched) => taps.Meaning(position, touched);

    protected override void OnCreate() => instance = this;

    protected override void OnDestroy()
    {
        if (instance == this) instance = null;
    }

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
        (EventConfig.EVENT_UI_DOWN, OnMouseUIDown), (EventConfig.EVENT_UI_TOUCH_UP, OnMouseUIUp), (EventConfig.CLEARMAP, OnClearMap),
        (EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnZoom),
    ];

    private static bool IsShown(BaseGameObject? touched) => touched != null && touched == GuideArrow.Instance?.GetFollowObj;
    private static bool IsStory => StoryDataManager.Instance.IsCurrentStoryPlaying();

    private void OnMouseSceneDown(object[] arguments)
    {
        var position = (Vector2)arguments[0];
        if (GameTouch != null)
        {
            GameTouch(MapManager.Instance.GetObjectByScreenPos(position));
            return;
        }
        if (IsResting && !IsShown(MapManager.Instance.GetObjectByScreenPos(position))) return;
        // whoever taps through a talk must not stop the view on its way to who speaks
        if (!GUIManager.IsShow(LayoutType.NPCTalkView)) CameraController.Instance?.StopFreeMove();
        isSceneDown = true;
        carried = null;
        last_down_time = TimeManager.time;
        cur_click_down_obj = MapManager.Instance.GetObjectByScreenPos(position);
        if (cur_click_down_obj == null) return;
        var corner = cur_click_down_obj.GetLogicPosition();
        held_by = MapManager.Instance.Logic2WorldPos(corner.x, corner.y) - Camera.Main!.ScreenToWorld(position);
        cur_click_down_obj.OnMouseKeyDown();
    }

    // a finger that comes down on a button starts nothing on the map, wherever it goes
    private void OnMouseUIDown(object[] _) => isSceneDown = false;

    private void OnMouseSceneMove(object[] arguments)
    {
        var (position, delta) = ((Vector2)arguments[0], (Vector2)arguments[1]);
        if (isSceneDown) Drag(position, delta);
        else if (InputStatus is MapInputStatus.Creating or MapInputStatus.Bomb)
            CurEditingObj?.PreviewAround(position);
    }

    private void Drag(Vector2 position, Vector2 delta)
    {
        // what a story lets the player place can be moved, the map cannot
        if (IsStory && (InputStatus != MapInputStatus.Creating || CurEditingObj == null || cur_click_down_obj != CurEditingObj)) return;
        is_moving = true;
        taps.Forget();
        if (InputStatus == MapInputStatus.Normal || cur_click_down_obj != CurEditingObj) CameraController.Instance!.MoveCameraDelta(-delta.X, -delta.Y);
        else if (CurEditingObj == null)
        {
            InputStatus = MapInputStatus.Normal;
            csConsoleLayout.Instance.HideConsole();
        }
        else CurEditingObj.PreviewLogicPos(MapManager.Instance.World2LogicPos(new(Camera.Main!.ScreenToWorld(position) + held_by + MapManager.Instance.Logic2WorldPos(0.5f, 0.5f), 0)));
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
        // what is being placed goes where the finger is, as often as it comes down
        if (tapped && InputStatus != MapInputStatus.Normal) taps.Forget();
        if (tapped)
        {
            var (target, cell) = taps.Meaning(position, MapManager.Instance.GetObjectByScreenPos(position));
            if (target == null)
            {
                MapManager.Instance.PlayClickEffect(position);
                if (InputStatus == MapInputStatus.Normal) cell = MapTaps.SleeperAt(position) ?? cell;
            }
            MapManager.Instance.OnClickScene(target, cell, show_nearby: true, ignore_story: false);
        }
        bool pans = moved && (InputStatus == MapInputStatus.Normal || pressed != CurEditingObj);
        if (pans) CameraController.Instance!.StartFreeMove(end_speed);
        else After(SettleSeconds, ShowHeld);
        OfferRoom(is_dropped: !pans);
        TakeBackUselessBomb();
    }

    private void OnMouseUIUp(object[] _)
    {
        OfferRoom(is_dropped: false);
        Release();
        After(SettleSeconds, ShowHeld);
        TakeBackUselessBomb();
    }

    /// <summary>On its way it may pass over what it cannot clear, but not be left there.</summary>
    private void TakeBackUselessBomb()
    {
        if (CurEditingObj is not BuildBombGameObject bomb || InputStatus != MapInputStatus.Bomb || bomb.FindTargets().Count > 0) return;
        CancelBuilding();
        csConsoleLayout.Instance.HideConsole();
        Bomb.TellNothingToClear();
    }

    /// <param name="is_dropped">there, and not only looked at</param>
    private void OfferRoom(bool is_dropped)
    {
        if (InputStatus is MapInputStatus.Creating or MapInputStatus.Editing && CurEditingObj is { } building) placement.OfferRoom(building, is_new: building == carried, is_dropped);
        carried = null;
    }

    /// <summary>What is being placed comes out from behind its own buttons, once no finger holds it, and none is on its way to the room beside it.</summary>
    private void ShowHeld()
    {
        if (isSceneDown || RoomMark.IsShown || CurEditingObj is not { } held) return;
        if (held.GetUIArea().Overlaps(ScreenRoom.AreaOf(csConsoleLayout.Instance.tray))) CameraController.Instance?.TweenIntoSight(held.Ground);
    }

    private void OnZoom(object[] _) => taps.Forget();

    private void OnClearMap(object[] _)
    {
        if (InputStatus == MapInputStatus.Normal) return;
        csConsoleLayout.Instance.Node.Active = false;
        CancelBuilding();
    }

    /// <summary>What was being moved stays where it is, or goes back.</summary>
    private void LetGo(BaseGameObject building)
    {
        building.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        building.SetBlockGridVisible(false);
        if (InputStatus == MapInputStatus.Editing) arranging.RequestMoveBuilding(building);
    }

    /// <summary>The finger is gone, wherever it was lifted: the next touch begins anew.</summary>
    private void Release()
    {
        var pressed = cur_click_down_obj;
        cur_click_down_obj = null;
        isSceneDown = false;
        is_moving = false;
        is_holding = false;
        pressed?.OnMouseKeyUp();
    }
}
