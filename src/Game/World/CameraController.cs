using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view of the map.</summary>
public sealed class CameraController : Component
{
    public static CameraController? Instance { get; private set; }

    public float CameraSize { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    /// <summary>Units of the world for one pixel of the screen.</summary>
    public Vector2 MoveSpeed => throw new NotImplementedException();

    public void SetCameraSize(float delta) => throw new NotImplementedException();
    public void MoveCameraDelta(float x_delta, float y_delta) => throw new NotImplementedException();
    public void MoveCameraTo(float x_pos, float y_pos) => throw new NotImplementedException();
    public Vector3 GetCameraPositionByLogicPos(float x, float y) => throw new NotImplementedException();
    public void MoveToPosLerp(Vector2 pos, int y_offset, bool open_building, float speed) => throw new NotImplementedException();
    public void MoveToTarget(BaseGameObjectData target_data, float speed, bool open_building) => throw new NotImplementedException();
    public void MoveZPosRevert(float speed) => throw new NotImplementedException();
    public IEnumerator CameraZoomCoroutine(float end_value, float speed, Action? on_end) => throw new NotImplementedException();
    public void StartFreeMove(Vector2 cur_speed) => throw new NotImplementedException();
    public void TweenCameraPos(BaseGameObjectData target, Action? onComplete) => throw new NotImplementedException();
    public void TweenCameraPos(float x, float y, Action? onComplete) => throw new NotImplementedException();
    public void TweenCameraWorldPos(Vector3 pos, Action? onComplete) => throw new NotImplementedException();
    public void TweenCameraForShowingObjInEdge(Vector2 downPos, float edgeWeight_w, int logic_move_distance) => throw new NotImplementedException();
}
