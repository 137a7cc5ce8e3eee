using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view of the map. It never shows more than a strip beyond the map's edge, and always a piece of the island.</summary>
public sealed partial class CameraController : Component
{
    private const string CAMERA_SIZE = "CAMERA_SIZE";

    // of the view, from its middle to its edge: so far out the nearest land may be
    private const float LandWithin = 0.3f;
    // and who has just landed
    private const float LanderWithin = 0.4f;

    /// <summary>Shows the ground; the same size as the scene's.</summary>
    public Camera? bg_camera;

    /// <summary>Cells beyond the map's edge that may be seen.</summary>
    public int CameraBoundsOffset = 12;
    public int min_size = 5, max_size = 12;

    private float camera_size;
    // the size that a running zoom ends with: the view must not jerk when it gets there
    private float moveZPos;

    public static CameraController? Instance { get; private set; }

    /// <summary>Shows the map.</summary>
    public Camera scene_camera { get; private set; } = null!;

    public float CameraSize
    {
        get => camera_size;
        set
        {
            camera_size = Math.Clamp(value, min_size, max_size);
            scene_camera.Size = camera_size;
            if (bg_camera != null) bg_camera.Size = camera_size;
        }
    }

    /// <summary>Units of the world for one pixel of the screen.</summary>
    public Vector2 MoveSpeed => new(2 * scene_camera.Size / Host.ScreenSize.Y);

    private Vector2 Centre => new(Node.Position.X, Node.Position.Y);

    /// <summary>From its middle to its corner.</summary>
    private Vector2 Half => new Vector2(scene_camera.Aspect, 1) * scene_camera.Size;

    protected override void OnStart()
    {
        Instance = this;
        scene_camera = Node.Get<Camera>()!;
        CameraSize = Prefs.GetFloat(CAMERA_SIZE, min_size);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnScrollChanged);
        EventManager.Instance.RegisterEvent(EventConfig.CLEARMAP, OnClearMap);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnScrollChanged);
        EventManager.Instance.UnRegisterEvent(EventConfig.CLEARMAP, OnClearMap);
        if (Instance == this) Instance = null;
    }

    /// <summary>Another scene may lie over the map for a while.</summary>
    public void Show(bool shown)
    {
        scene_camera.Enabled = shown;
        bg_camera?.Enabled = shown;
        // signs were not moved meanwhile
        if (shown) PostMoved();
        else StopMoving();
    }

    /// <summary>Whatever came near on one map, the next is seen from where the player likes it.</summary>
    private void OnClearMap(object[] _)
    {
        StopMoving();
        CameraSize = Prefs.GetFloat(CAMERA_SIZE, min_size);
    }

    /// <param name="delta">above 0 brings the map nearer</param>
    public void SetCameraSize(float delta)
    {
        CameraSize -= delta;
        Prefs.SetFloat(CAMERA_SIZE, CameraSize);
        MoveCameraDelta(0, 0);
    }

    /// <summary>Where the middle of the view may be: min x, max x, min y, max y.</summary>
    public Vector4 GetMapMaxAndMixPos()
    {
        var map = MapManager.Instance;
        int beyond = CameraBoundsOffset, width = map.GetMapWidth() + beyond, height = map.GetMapHeight() + beyond;
        float half = moveZPos > 0 ? moveZPos : scene_camera.Size;
        var (left, right) = Between(map.Logic2WorldPos(-beyond, -beyond).X, map.Logic2WorldPos(width, height).X, half * scene_camera.Aspect);
        var (low, high) = Between(map.Logic2WorldPos(-beyond, height).Y, map.Logic2WorldPos(width, -beyond).Y, half);
        return new(left, right, low, high);
    }

    /// <summary>Moves the view by pixels of the screen.</summary>
    public void MoveCameraDelta(float x_delta, float y_delta)
    {
        var target = Centre + MoveSpeed * new Vector2(x_delta, y_delta);
        MoveCameraTo(target.X, target.Y);
    }

    /// <summary>Moves the middle of the view to a point of the world, or as near as the map's edge lets it.</summary>
    public void MoveCameraTo(float x_pos, float y_pos)
    {
        if (MapManager.Instance == null) return;
        Place(LimitWorldPos(new(x_pos, y_pos, 0)));
    }

    /// <summary>Shows who has landed at a place, and of the open land as much as fits with them: people land at its edge.</summary>
    public void Arrive(Vector2 place)
    {
        var inner = Half * LanderWithin;
        var open = FogManager.Instance.MiddleOfOpenLand();
        var middle = MapManager.Instance.Logic2WorldPos(open.X, open.Y);
        var centre = ArrivalView.Near(place + Vector2.Clamp(middle - place, -inner, inner), Half, place);
        MoveCameraTo(centre.X, centre.Y);
    }

    /// <summary>Whether a sign over a point of the map could be tapped now, and is not behind the menu.</summary>
    public bool ShowsSign(Vector2 place) => ArrivalView.IsClear(place - Centre, Half);

    public Vector3 LimitWorldPos(Vector3 pos)
    {
        var range = GetMapMaxAndMixPos();
        var near = new Vector2(pos.X, pos.Y);
        if (MapBgObj.instance?.Ground is { } ground) near += ground.WayToLand(near, Half * LandWithin);
        return pos with { X = Math.Clamp(near.X, range.X, range.Y), Y = Math.Clamp(near.Y, range.Z, range.W) };
    }

    public Vector3 GetCameraPositionByLogicPos(float x, float y) => LimitWorldPos(new(MapManager.Instance.Logic2WorldPos(x, y), 0));

    private static (float, float) Between(float from, float to, float half)
    {
        from = from + half;
        to = to - half;
        return from > to ? ((from + to) / 2, (from + to) / 2) : (from, to);
    }

    private static void PostMoved() => EventManager.Instance.PostEvent(EventConfig.EVENT_CAMERA_MOVE);

    /// <summary>What the player points at stays where it is.</summary>
    private void OnScrollChanged(object[] arguments)
    {
        if (!scene_camera.Enabled) return;
        var pointer = (Vector2)arguments[1];
        var aim = scene_camera.ScreenToWorld(pointer);
        SetCameraSize((float)arguments[0]);
        var centre = Centre + aim - scene_camera.ScreenToWorld(pointer);
        MoveCameraTo(centre.X, centre.Y);
    }

    private void Place(Vector3 centre)
    {
        Node.Position = centre with { Z = Node.Position.Z };
        PostMoved();
    }
}
