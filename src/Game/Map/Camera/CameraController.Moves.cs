using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

// How the view gets somewhere: by itself after a drag, and to what the player should see.
public sealed partial class CameraController
{
    private const float TweenSeconds = 0.3f;
    // longer than from one quick tap to the next
    private const float CalmSeconds = 1;
    private const float EdgeOfScreen = 0.1f;
    private const int EdgeCells = 12;
    // of the screen's height: the counters, and a sign below them
    private const float RoomForSign = 0.25f;

    // of the view, from its middle to its edge: there the buttons cover nothing, and what stands on a point has room above it
    private const float Aside = 0.6f, Up = 0.3f, Down = 0.4f;

    public Curve xy_curve = new((0, 0), (0.5f, 1)), z_curve = new((0, 0), (0.5f, 1));

    /// <summary>How a released map comes to rest.</summary>
    public Curve free_curve = new((0, 1), (0.3f, 0.4f), (1, 0));
    public float camera_free_time = 0.5f;

    private Routine? glide, move, nudge;
    // where the view was before a window came near, as long as nothing else has moved it since
    private Vector2? xy_set_pos;
    private float z_set_pos;
    // who has sent the view somewhere goes on when it arrives, or when something else moves it
    private Action? on_arrival;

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
        StopRoutine(move);
        StopRoutine(nudge);
        xy_set_pos = null;
        Tween.Kill(Node);
        Arrive();
    }

    /// <summary>Moves to an object, and near it when it opens a window.</summary>
    /// <param name="y_offset">as in <see cref="MoveToPosLerp"/></param>
    public void MoveToTarget(BaseGameObjectData target_data, float speed, bool open_building, int y_offset = 4)
    {
        var (corner, size) = (target_data.logic_pos, target_data.GetSize());
        MoveToPosLerp(new(corner.x + size.x / 2f, corner.y + size.y / 2f), y_offset, open_building, speed: 1);
    }

    /// <param name="pos">a cell</param>
    /// <param name="y_offset">units of the world above it</param>
    /// <param name="open_building">comes as near as it can, until <see cref="MoveZPosRevert"/></param>
    /// <param name="speed">1 = as long as the curve</param>
    public void MoveToPosLerp(Vector2 pos, int y_offset, bool open_building, float speed)
    {
        StopMoving();
        move = StartRoutine(CameraMoveCoroutine(MapManager.Instance.Logic2WorldPos(pos.X, pos.Y) + new Vector2(0, y_offset), speed));
        if (!open_building) return;
        (xy_set_pos, z_set_pos) = (Centre, CameraSize);
        StartRoutine(CameraMoveZCoroutine(min_size, speed));
    }

    /// <summary>Back to the size before the window opened, and to the place, unless the view is on its way elsewhere by now.</summary>
    public void MoveZPosRevert(float speed)
    {
        StopRoutines();
        StartRoutine(CameraMoveZCoroutine(z_set_pos, speed));
        if (xy_set_pos is { } place) move = StartRoutine(CameraMoveCoroutine(place, speed));
        xy_set_pos = null;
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

    /// <summary>Moves to the middle of a field, from its first object to its last.</summary>
    public void TweenToField(BaseGameObjectData first, BaseGameObjectData last)
    {
        var ends = first.logic_pos + last.logic_pos;
        TweenCameraPos((ends.x + 1) / 2f, (ends.y + 1) / 2f, null);
    }

    /// <summary>Moves no farther than it takes to see an object well, with an arrow over it.</summary>
    public void TweenIntoSight(BaseGameObject target)
    {
        var area = target.GetUIArea();
        var marked = area with { Height = area.Height + GuideArrow.Length };
        var way = ScreenRoom.Inside(marked, ScreenRoom.Middle).Centre - marked.Centre;
        if (way != default) TweenCameraWorldPos(LimitWorldPos(Shifted(way)), null);
    }

    /// <summary>The same for ground on which nothing stands yet.</summary>
    /// <param name="left">where what the player sees begins: -1 = at the edge of the view, 0 = in its middle</param>
    public void TweenIntoSight(Footprint ground, float left = -Aside)
    {
        // a move that is still under way would go past it
        StopFreeMove();
        var middle = MapManager.Instance.Logic2WorldPos(ground.At.x + ground.Size.x / 2f, ground.At.y + ground.Size.y / 2f);
        var (way, half) = (middle - Centre, Half);
        var hidden = way - Vector2.Clamp(way, half * new Vector2(left, -Down), half * new Vector2(Aside, Up));
        if (hidden != default) TweenCameraWorldPos(LimitWorldPos(new(Centre + hidden, 0)), null);
    }

    /// <summary>Moves no farther than it takes for an object to come out from behind what stands on the screen.</summary>
    /// <param name="sign">how large a sign over it is, on the canvas</param>
    /// <param name="subject">is seen with it, if there is room for both</param>
    public void TweenBeside(BaseGameObject target, Vector2 sign, BaseGameObject? subject)
    {
        var area = target.GetUIArea();
        // who speaks from far away is heard there
        if (!ScreenRoom.Shows(area)) return;
        float width = Math.Max(area.Width, sign.X);
        var hidden = new RectF(area.Centre.X - width / 2, area.Y, width, area.Height + sign.Y);
        if (subject?.GetUIArea().With(hidden) is { } both && ScreenRoom.IsFree(ScreenRoom.Beside(both, null), null)) hidden = both;
        var way = ScreenRoom.Beside(hidden, null).Centre - hidden.Centre;
        if (way != default) TweenCameraWorldPos(Shifted(way), null);
    }

    public void TweenCameraWorldPos(Vector3 pos, Action? onComplete)
    {
        StopFreeMove();
        on_arrival += onComplete;
        Tween.Move(Node, new Vector2(pos.X, pos.Y), TweenSeconds).OnStep(PostMoved).OnDone(Arrive);
    }

    /// <summary>
    /// Shows what a tap near the edge of the screen has opened there, once the finger rests: whoever taps on finds everything where it was. Nobody
    /// sees it behind a window.
    /// </summary>
    public void ShowWhenCalm(BaseGameObject tapped, Cell place, float height)
    {
        TapOn();
        nudge = StartRoutine(WaitForCalm(tapped, place, height));
    }

    /// <summary>The player taps on.</summary>
    public void TapOn() => StopRoutine(nudge);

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

    /// <summary>Where the view has to be for the map to be seen so far from where it is.</summary>
    /// <param name="way">on the canvas</param>
    private Vector3 Shifted(Vector2 way) => new(Centre - way * (2 * CameraSize / GUIManager.Instance.canvasScaler.height), 0);

    private void Arrive()
    {
        var waiting = on_arrival;
        on_arrival = null;
        Guard.Run(waiting, Node);
    }

    private void StopMoving()
    {
        StopFreeMove();
        StopRoutines();
        moveZPos = 0;
    }

    private IEnumerator WaitForCalm(BaseGameObject tapped, Cell place, float height)
    {
        yield return Wait.Seconds(CalmSeconds);
        if (tapped.Alive() && !GUIManager.Instance.IsAnyOpen) TweenCameraForShowingObjInEdge(new(place.x, place.y), EdgeOfScreen, EdgeCells, height);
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
