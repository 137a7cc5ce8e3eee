using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view of the map. It never shows more than a strip beyond the map's edge.</summary>
public sealed class CameraController : Component
{
    private const string CAMERA_SIZE = "CAMERA_SIZE";
    private const float TweenSeconds = 0.3f;
    // of the screen's height: the counters, and a sign below them
    private const float RoomForSign = 0.25f;

    /// <summary>Shows the ground; the same size as the scene's.</summary>
    public Camera? bg_camera;

    /// <summary>Cells beyond the map's edge that may be seen.</summary>
    public int CameraBoundsOffset = 12;
    public int min_size = 5, max_size = 12;
    public Curve xy_curve = new((0, 0), (0.5f, 1)), z_curve = new((0, 0), (0.5f, 1));

    /// <summary>How a released map comes to rest.</summary>
    public Curve free_curve = new((0, 1), (0.3f, 0.4f), (1, 0));
    public float camera_free_time = 0.5f;

    private Camera scene_camera = null!;
    private Routine? glide, move;
    private float camera_size, z_set_pos;
    // the size that a running zoom ends with: the view must not jerk when it gets there
    private float moveZPos;
    // who has sent the view somewhere goes on when it arrives, or when something else moves it
    private Action? on_arrival;

    public static CameraController? Instance { get; private set; }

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

    protected override void OnStart()
    {
        Instance = this;
        scene_camera = Node.Get<Camera>()!;
        CameraSize = Prefs.GetFloat(CAMERA_SIZE, min_size);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnScrollChanged);
    }

    protected override void OnDestroy()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnScrollChanged);
        if (Instance == this) Instance = null;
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

    public Vector3 LimitWorldPos(Vector3 pos)
    {
        var range = GetMapMaxAndMixPos();
        return pos with { X = Math.Clamp(pos.X, range.X, range.Y), Y = Math.Clamp(pos.Y, range.Z, range.W) };
    }

    public Vector3 GetCameraPositionByLogicPos(float x, float y) => LimitWorldPos(new(MapManager.Instance.Logic2WorldPos(x, y), 0));

    /// <summary>Glides on after a drag.</summary>
    /// <param name="cur_speed">of the finger, in pixels a second</param>
    public void StartFreeMove(Vector2 cur_speed)
    {
        if (cur_speed != default) glide = StartRoutine(Glide(cur_speed));
    }

    /// <summary>A finger holds the map.</summary>
    public void StopFreeMove()
    {
        StopRoutine(glide);
        Tween.Kill(Node);
        Arrive();
    }

    /// <summary>Moves to an object, and near it when it opens a window.</summary>
    public void MoveToTarget(BaseGameObjectData target_data, float speed, bool open_building) =>
        MoveToPosLerp(target_data.GetCenterPos(), 4, open_building, speed: 1);

    /// <param name="pos">a cell</param>
    /// <param name="y_offset">units of the world above it</param>
    /// <param name="open_building">comes as near as it can, until <see cref="MoveZPosRevert"/></param>
    /// <param name="speed">1 = as long as the curve</param>
    public void MoveToPosLerp(Vector2 pos, int y_offset, bool open_building, float speed)
    {
        StopMoving();
        move = StartRoutine(CameraMoveCoroutine(MapManager.Instance.Logic2WorldPos(pos.X, pos.Y) + new Vector2(0, y_offset), speed));
        if (!open_building) return;
        z_set_pos = CameraSize;
        StartRoutine(CameraMoveZCoroutine(min_size, speed));
    }

    /// <summary>Back to the size before the window opened.</summary>
    public void MoveZPosRevert(float speed)
    {
        StopMoving();
        StartRoutine(CameraMoveZCoroutine(z_set_pos, speed));
    }

    public IEnumerator CameraMoveCoroutine(Vector2 pos, float speed)
    {
        var start = Centre;
        for (float time = 0; ; time += Time.Delta)
        {
            bool last = time >= xy_curve.End / speed;
            Place(new(last ? pos : Vector2.Lerp(start, pos, xy_curve.At(time * speed)), 0));
            if (last) yield break;
            yield return null;
        }
    }

    public IEnumerator CameraMoveZCoroutine(float z_pos, float speed)
    {
        moveZPos = Math.Clamp(z_pos, min_size, max_size);
        yield return CameraZoomCoroutine(z_pos, speed, () => moveZPos = 0);
    }

    public IEnumerator CameraZoomCoroutine(float end_value, float speed, Action? on_end)
    {
        float start = CameraSize;
        for (float time = 0; ; time += Time.Delta)
        {
            bool last = time >= z_curve.End / speed;
            CameraSize = last ? end_value : start + (end_value - start) * z_curve.At(time * speed);
            MoveCameraDelta(0, 0);
            if (last) break;
            yield return null;
        }
        on_end?.Invoke();
    }

    /// <summary>Moves to the place where an object's signs are, if it wants to be seen there, or to its middle.</summary>
    public void TweenCameraPos(BaseGameObjectData target, Action? onComplete)
    {
        if (target.mBaseGameObject?.Node.InChildren<ObjHudNode>() is { applyToGoto: true } sign)
        {
            TweenCameraWorldPos(sign.Node.Position, onComplete);
            return;
        }
        var centre = target.GetCenterPos();
        TweenCameraPos(centre.X, centre.Y, onComplete);
    }

    public void TweenCameraPos(float x, float y, Action? onComplete) => TweenCameraWorldPos(GetCameraPositionByLogicPos(x, y), onComplete);

    public void TweenCameraWorldPos(Vector3 pos, Action? onComplete)
    {
        StopFreeMove();
        on_arrival += onComplete;
        Tween.Move(Node, new Vector2(pos.X, pos.Y), TweenSeconds).OnStep(PostMoved).OnDone(Arrive);
    }

    /// <summary>Moves on when something near the edge of the screen is of interest.</summary>
    /// <param name="downPos">its cell</param>
    /// <param name="edgeWeight_w">how much of the screen's width counts as edge</param>
    /// <param name="logic_move_distance">in cells</param>
    /// <param name="height">of what stands there: the sign over it needs its room too</param>
    public void TweenCameraForShowingObjInEdge(Vector2 downPos, float edgeWeight_w, int logic_move_distance, float height = 0)
    {
        var (half, map) = (Host.ScreenSize / 2, MapManager.Instance);
        var ground = map.Logic2WorldPos(downPos.X, downPos.Y);
        var at = scene_camera.WorldToScreen(ground) - half;
        float edge = 2 * half.X * edgeWeight_w;
        var way = new Vector2(Inwards(at.X, half.X), Inwards(at.Y, half.Y));
        float hidden = scene_camera.WorldToScreen(ground with { Y = ground.Y + height }).Y - 2 * half.Y * (1 - RoomForSign);
        if (hidden > 0) way.Y = Math.Max(way.Y, Math.Min(hidden, at.Y + half.Y - edge));
        // what was tapped may have called the view already
        if (way == default || move is { Running: true }) return;
        var farthest = new Vector2(map.Logic2WorldPos(logic_move_distance, logic_move_distance).X, map.Logic2WorldPos(logic_move_distance, -logic_move_distance).Y);
        TweenCameraWorldPos(LimitWorldPos(new(Centre + Vector2.Clamp(way * MoveSpeed, -farthest, farthest), 0)), null);

        // as far from the edge again as the edge is wide: what is there must not leave the player's eye
        float Inwards(float from, float end) => Math.Abs(from) > end - edge ? from - Math.Sign(from) * Math.Max(0, end - 2 * edge) : 0;
    }

    private static (float, float) Between(float from, float to, float half)
    {
        (from, to) = (from + half, to - half);
        return from > to ? ((from + to) / 2, (from + to) / 2) : (from, to);
    }

    private void Arrive()
    {
        var waiting = on_arrival;
        on_arrival = null;
        Guard.Run(waiting, Node);
    }

    private static void PostMoved() => EventManager.Instance.PostEvent(EventConfig.EVENT_CAMERA_MOVE);

    private void OnScrollChanged(object[] arguments) => SetCameraSize((float)arguments[0]);

    private void StopMoving()
    {
        StopFreeMove();
        StopRoutines();
        moveZPos = 0;
    }

    private void Place(Vector3 centre)
    {
        Node.Position = centre with { Z = Node.Position.Z };
        PostMoved();
    }

    private IEnumerator Glide(Vector2 speed)
    {
        for (float time = 0; time <= camera_free_time; time += Time.Delta)
        {
            var step = speed * (free_curve.At(time / camera_free_time) * Time.Delta);
            MoveCameraDelta(-step.X, -step.Y);
            yield return null;
        }
    }
}
