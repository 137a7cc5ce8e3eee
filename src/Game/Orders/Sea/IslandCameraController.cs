using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view of the sea: it follows a finger, glides on after it, and comes near an island that was tapped.</summary>
public sealed class IslandCameraController : Component
{
    /// <summary>Half of what may be seen, around the middle of the sea.</summary>
    private static readonly Vector2 sea = new(19.2f, 10.8f);
    /// <summary>So far from the middle lies the last of the islands.</summary>
    private static readonly Vector2 islands = sea * 0.75f;

    private const float GlideSeconds = 0.3f, MoveSeconds = 1, ZoomSeconds = 0.3f, ArrivalSeconds = 2, ZoomOfScroll = 0.2f;
    /// <summary>Of the view's width: so far from its middle is an island whose window is open.</summary>
    private const float BesideWindow = 0.23f;

    public Camera _camera;
    public float max_size, min_size;

    private readonly Listening listening = new();
    private Tween? free_tweener, move_tweener, size_tweener;
    private Vector2 free_speed;
    // chosen by the player, to return to
    private float size_cache;
    private bool is_down, is_moving;

    public float CameraSize
    {
        get => _camera.Size;
        set
        {
            // a wide window must not show the edge
            _camera.Size = Math.Min(Math.Clamp(value, min_size, max_size), sea.X / _camera.Aspect);
            MoveCameraDelta(0, 0);
        }
    }

    /// <summary>Units of the world for one pixel of the screen.</summary>
    public float MoveSpeed => 2 * _camera.Size / _camera.PixelSize.Y;

    /// <summary>Of the glide after a drag, in pixels a second.</summary>
    public Vector2 FreeSpeed
    {
        get => free_speed;
        set
        {
            free_speed = value;
            MoveCameraDelta(-value.X * Time.Delta, -value.Y * Time.Delta);
        }
    }

    private Vector2 Centre => new(Node.Position.X, Node.Position.Y);

    /// <summary>Begins near a place and draws back until all islands are seen.</summary>
    public void Arrive(Vector3 place)
    {
        CameraSize = 0;
        MoveCameraTo(place.X, place.Y);
        size_cache = Math.Min(max_size, Math.Max(islands.Y, islands.X / _camera.Aspect));
        Zoom(size_cache, ArrivalSeconds);
        move_tweener = Tween.To(() => Centre, it => MoveCameraTo(it.X, it.Y), default, ArrivalSeconds).Ease(Ease.InOutSine);
    }

    public void MoveCameraTo(float x_pos, float y_pos)
    {
        var room = Vector2.Max(default, sea - new Vector2(_camera.Size * _camera.Aspect, _camera.Size));
        Node.Position = new(Vector2.Clamp(new(x_pos, y_pos), -room, room), Node.Position.Z);
    }

    /// <summary>Moves the view by pixels of the screen.</summary>
    public void MoveCameraDelta(float x_delta, float y_delta) => MoveCameraTo(Centre.X + MoveSpeed * x_delta, Centre.Y + MoveSpeed * y_delta);

    public void CameraFreeMove(Vector2 end_speed)
    {
        FreeSpeed = end_speed;
        if (end_speed != default) free_tweener = Tween.To(() => FreeSpeed, it => FreeSpeed = it, default, GlideSeconds);
    }

    public void MoveToTarget(Island3dIslandObj target)
    {
        Hold();
        var place = target.Node.Position;
        float beside = BesideWindow * 2 * min_size * _camera.Aspect * target.RoomBeside;
        move_tweener = Tween.To(() => Centre, it => MoveCameraTo(it.X, it.Y), new Vector2(place.X + beside, place.Y), MoveSeconds).Ease(Ease.OutCubic);
        FadeInCameraSize();
    }

    public void FadeInCameraSize() => Zoom(min_size, ZoomSeconds);
    public void FadeOutCameraSize() => Zoom(size_cache, ZoomSeconds);

    protected override void OnEnable()
    {
        listening.To(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnMouseSceneDown);
        listening.To(EventConfig.EVENT_SCENE_MOVE, OnMouseSceneMove);
        listening.To(EventConfig.EVENT_SCENE_TOUCH_UP, OnMouseSceneUp);
        listening.To(EventConfig.EVENT_UI_TOUCH_UP, _ => is_down = false);
        listening.To(EventConfig.EVENT_SCENE_SCROLL_CHANGED, OnScrollChanged);
    }

    protected override void OnDisable()
    {
        listening.Stop();
        Hold();
        is_down = false;
    }

    private void OnMouseSceneDown(object[] _)
    {
        Hold();
        (is_down, is_moving) = (true, false);
    }

    private void OnMouseSceneMove(object[] arguments)
    {
        if (!is_down) return;
        is_moving = true;
        var delta = (Vector2)arguments[1];
        MoveCameraDelta(-delta.X, -delta.Y);
    }

    private void OnMouseSceneUp(object[] arguments)
    {
        if (!is_down) return;
        is_down = false;
        if (is_moving) CameraFreeMove((Vector2)arguments[1]);
        else Island3dRoot.Instance!.OnClickScene((Vector2)arguments[0]);
    }

    /// <summary>What the player points at stays where it is.</summary>
    private void OnScrollChanged(object[] arguments)
    {
        Hold();
        var pointer = (Vector2)arguments[1];
        var aim = _camera.ScreenToWorld(pointer);
        CameraSize -= (float)arguments[0] * ZoomOfScroll;
        size_cache = CameraSize;
        var centre = Centre + aim - _camera.ScreenToWorld(pointer);
        MoveCameraTo(centre.X, centre.Y);
    }

    private void Zoom(float to, float seconds)
    {
        size_tweener?.Kill();
        size_tweener = Tween.To(() => CameraSize, it => CameraSize = it, to, seconds).Ease(Ease.InOutSine);
    }

    /// <summary>The view stays where it is.</summary>
    private void Hold()
    {
        free_tweener?.Kill();
        move_tweener?.Kill();
        size_tweener?.Kill();
    }
}
