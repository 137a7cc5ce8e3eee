using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Something that stands on the map and shows its record.</summary>
public partial class BaseGameObject : Component
{
    private const float SlipSeconds = 0.15f;

    // so many cells away it still is where the player has put it
    private const int CloseBy = 3;
    private const int AllBlocks = (int)(BlockType.HardBlock | BlockType.Fog | BlockType.BuildingOrRes);

    protected BaseGameObjectData m_data = null!;
    private ObjHudNode? hud_node;

    /// <summary>Called when the object goes. There is room for one.</summary>
    [Unbound] public Action? OnClear;

    public BaseGameObjectData Data => m_data;

    /// <summary>False while a new building waits for the server.</summary>
    public bool is_build_ready { get; set; }

    /// <summary>Where the server knows it to be: a move that is given up ends there.</summary>
    public Cell ServerLogicPos { get; set; }
    public OBJ_ROTATE ServerLogicRotate { get; set; }
    public bool isHUDShow { get; protected set; }

    /// <summary>
    /// Whether one taps it again and again, or once more to do what the first tap has offered: then it stays under the finger, and the second half of
    /// a double tap counts, too.
    /// </summary>
    public virtual bool TakesEveryTap => m_data.IsCanMine();

    /// <summary>A sign or a gift waits there for the player's tap.</summary>
    public virtual bool IsCalling => false;

    /// <summary>Where its signs hang, if the model says so.</summary>
    public Node? HudTransform => (hud_node ??= Node.InChildren<ObjHudNode>())?.Node;

    public int GetID() => m_data.id;
    public int GetConfigID() => m_data.resource_id;
    public OBJECT_TYPE GetObjectType() => m_data.type;
    public Cell GetLogicPosition() => m_data.logic_pos;
    public OBJ_ROTATE GetRotate() => m_data.rotate;
    public Cell GetSize() => m_data.GetSize();

    /// <summary>What it stands on.</summary>
    public Footprint Ground => new(GetLogicPosition(), GetSize());

    public bool IsInRegion(Cell pos, Cell size) => m_data.IsInRegion(pos, size);

    /// <summary>Whether a cell is part of its ground.</summary>
    public bool IsContains(Cell pos)
    {
        var (at, size) = (pos - GetLogicPosition(), GetSize());
        return at.x >= 0 && at.x < size.x && at.y >= 0 && at.y < size.y;
    }

    /// <summary>It is being placed or moved, and stands on no cell meanwhile.</summary>
    public bool IsBeingPlaced => MapCameraController.instance?.CurEditingObj == this;

    /// <summary>Whether the ground that it stands on is on the screen.</summary>
    protected bool IsInSight
    {
        get
        {
            var ground = GetBaseWorldPos();
            return Camera.Main?.WorldToScreen(new(ground.X, ground.Y)) is { } place && Vector2.Clamp(place, default, Host.ScreenSize) == place;
        }
    }

    /// <summary>Whether it is one of the persons that the player leads.</summary>
    public bool IsCurPlayerObject() => this is ActorGameObject && MapManager.Instance.CurControlActorList.Contains(GetConfigID());

    public virtual void Init(BaseGameObjectData data)
    {
        m_data = data;
        is_build_ready = true;
        ServerLogicPos = data.logic_pos;
        ServerLogicRotate = data.rotate;
        Every(1, UpdatePerSecond);
    }

    /// <summary>It comes to the map while the player is there.</summary>
    public virtual void Appear()
    {
        SetLogicPosition(GetLogicPosition(), updateRegister: true, updateFog: true);
        OnPlaced();
    }

    /// <summary>It stands in its place, with its record filled and its model on the way.</summary>
    public virtual void OnPlaced() { }

    /// <summary>The server has said something new of it: <see cref="Data"/> has it.</summary>
    public virtual void OnRecordChanged() { }

    public virtual void UpdatePerSecond() { }

    /// <summary>Gives back all that it holds.</summary>
    public virtual void Clear()
    {
        OnClear?.Invoke();
        if (IsBeingPlaced) SetBlockGridVisible(false);
        ReturnModel();
        _isFading = false;
    }

    public virtual IEnumerator LateCreateGameObjectCo() { yield break; }

    public virtual IEnumerator DestoryGameObjectCo()
    {
        MapGridDataManager.Instance.UnRegisterObject(m_data);
        Clear();
        Node.Destroy();
        yield break;
    }

    public virtual void OnPositionChanged() { }
    public virtual void OnClick() { }
    /// <summary>A guest's tap: their only one, so what does not answer here is closed to them.</summary>
    public virtual void OnClickOthers() { }
    public virtual void OnHold() { }
    public virtual void OnEdit() { }
    public virtual void OnEditEnd(bool cancel) { }
    public virtual void OnMouseKeyDown() { }
    public virtual void OnMouseKeyUp() { }
    public virtual bool IsBomb() => false;
    public virtual void ShowHUD() => isHUDShow = true;
    public virtual void HideHUD() => isHUDShow = false;
    public virtual void UpdateHUD() { }

    public virtual void OnModelChanged()
    {
        hud_node = null;
        MapManager.Instance.physics_sync_dirty = true;
    }

    /// <summary>A tap on it, or on a sign that hangs over it. It means something else while something is being placed.</summary>
    public virtual void CheckClick()
    {
        // the sign may still hang there although the first half has collected what it showed
        if (Input.IsSecondClick && !TakesEveryTap) return;
        var status = MapCameraController.instance?.InputStatus ?? MapInputStatus.Normal;
        if (status == MapInputStatus.Normal) OnClick();
        else if (status == MapInputStatus.Editing) OnEdit();
    }

    /// <returns>whether it may stand there</returns>
    public bool SetLogicPosition(Cell logic_pos, bool updateRegister, bool updateFog)
    {
        m_data.SetLogicPosition(logic_pos, updateRegister);
        MapManager.Instance.physics_sync_dirty = true;
        // it may still be on its way to where it had found room
        if (IsBeingPlaced) Tween.Kill(Node);
        Node.Position = new(MapManager.Instance.Logic2WorldPos(logic_pos.x, logic_pos.y), 0);
        OnPositionChanged();
        return UpdateBlockGridRender(false);
    }

    /// <summary>Shows it there before anything is decided.</summary>
    public void PreviewLogicPos(Cell logic_pos) => csConsoleLayout.Instance.SetOkEnable(SetLogicPosition(logic_pos, updateRegister: false, updateFog: true));

    /// <summary>The same for what hangs at a finger: its middle lies as near to it as cells let it.</summary>
    public void PreviewAround(Vector2 screen_pos)
    {
        if (Camera.Main is not { } camera) return;
        var (map, size) = (MapManager.Instance, GetSize());
        PreviewAround(map.World2LogicPos(new(camera.ScreenToWorld(screen_pos) + map.Logic2WorldPos(ToCorner(size.x), ToCorner(size.y)), 0)));

        // the middle of an even number of cells is where two of them meet: the nearer end of the one under the finger
        static float ToCorner(int cells) => cells % 2 == 0 ? 0.49f : 0;
    }

    public void PreviewAround(Cell middle) => PreviewLogicPos(middle - GetSize() / 2);

    /// <summary>Lets it slip to the nearest free ground, if it cannot stand where it is. Where the player wants it counts more than what it hides there.</summary>
    /// <param name="in_sight">also if it would hide something there, or be hidden</param>
    /// <param name="farthest">in cells</param>
    /// <returns>whether it can stand where it is now</returns>
    public bool FindRoom(bool in_sight, int farthest = int.MaxValue)
    {
        bool stands = UpdateBlockGridRender(false);
        if (!in_sight && stands) return true;
        // a field goes right beside the next one
        var room = FreeGround.ForBuilding(GetLogicPosition(), 0, GetSize(), Math.Min(farthest, CloseBy), in_sight || !m_data.IsFlat());
        // its middle is what a finger looks for
        if (room == FreeGround.None || Sight.IsHidden(new(room + GetSize() / 2, new(1, 1)))) room = FreeGround.ForBuilding(GetLogicPosition(), 0, GetSize(), farthest);
        if (room == FreeGround.None) return stands;
        var from = Node.Position;
        PreviewLogicPos(room);
        var to = Node.Position;
        Node.Position = from;
        Tween.Move(Node, to, SlipSeconds);
        return true;
    }

    /// <inheritdoc cref="SetLogicPosition"/>
    public bool SetRotate(OBJ_ROTATE rotation, Action<BaseGameObject?>? call_back, bool updateRegister)
    {
        if (updateRegister) MapGridDataManager.Instance.UnRegisterObject(m_data);
        m_data.SetRotate(rotation);
        if (updateRegister) MapGridDataManager.Instance.RegisterObject(m_data);
        SetModelName(m_data.GetResName(), call_back, force_load: false);
        return UpdateBlockGridRender(true);
    }

    /// <summary>Marks on the ground, and by its own glow, whether it may stand where it is.</summary>
    public virtual bool UpdateBlockGridRender(bool force_update_mesh)
    {
        bool free = MapManager.Instance.GetSelectObjGridRenderer()?.UpdateGrid(GetLogicPosition(), GetSize(), AllBlocks, !IsBeingPlaced, force_update_mesh) ?? false;
        free &= !IsBeingPlaced || !Sight.HidesOrders(m_data);
        if (render_style == OBJ_RENDER_STYLE.HIGHLIGHTED) SetRenderStyle(OBJ_RENDER_STYLE.HIGHLIGHTED, free ? HIGHLIGHT_GREEN : HIGHLIGHT_RED);
        return free;
    }

    public void SetBlockGridVisible(bool show)
    {
        MapManager.Instance.GetSelectObjGridRenderer()?.Node.Active = show;
        SetRenderSortingOrder(show ? MapManager.EditingOrder : m_data.GetSortingOrder());
        if (show) UpdateBlockGridRender(false);
    }

    /// <summary>The middle of the ground that it stands on.</summary>
    public virtual Vector3 GetBaseWorldPos()
    {
        var (corner, size) = (GetLogicPosition(), GetSize());
        return new(MapManager.Instance.Logic2WorldPos(corner.x + size.x / 2f, corner.y + size.y / 2f), 0);
    }

    /// <summary>Where the signs over it are anchored.</summary>
    public virtual Vector3 GetHUDWorldPosition() => HudTransform?.Position ?? GetBaseWorldPos();

    /// <summary>Its place on the canvas.</summary>
    /// <param name="adjust">keep away from the upper edge, but never sink below its ground</param>
    /// <param name="is_base">of its ground instead of its signs</param>
    /// <param name="adjust_pixel">canvas units to keep free at the upper edge</param>
    public Vector3 GetUIPosition(bool adjust, bool is_base, int adjust_pixel)
    {
        var ui = GUIManager.Instance;
        if (!ui.IsInit) return default;
        var place = ui.WorldPosToUIPos(is_base ? GetBaseWorldPos() : GetHUDWorldPosition());
        float limit = ui.canvasScaler.height / 2 - adjust_pixel;
        if (adjust && place.Y > limit) place.Y = Math.Max(limit, ui.WorldPosToUIPos(GetBaseWorldPos()).Y);
        return place;
    }
}
