using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view goes with somebody from the beginning of the story on; this step lets them go.</summary>
public sealed class CameraFollowTrigger : StoryTrigger
{
    /// <summary>Whom.</summary>
    public int resource_id;

    /// <summary>From where they stand, in units of the world.</summary>
    public Vector2 offset;

    /// <summary>How near; see <see cref="CameraZoomTrigger.zoom_value"/>. 0 = as the player has it.</summary>
    public float z_position;

    private Routine? zoom;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        OnEndTrigger();
    }

    // after they have walked
    protected override void OnLateUpdate()
    {
        if (IsTriggerEnd() || CameraController.Instance is not { } camera || MapManager.Instance.GetActorObjectData(resource_id)?.mBaseGameObject is not { } actor) return;
        if (z_position > 0) zoom ??= StartRoutine(camera.CameraZoomCoroutine(z_position, 1, null));
        var place = actor.Node.Position;
        camera.MoveCameraTo(place.X + offset.X, place.Y + offset.Y);
    }

    protected override void OnDisable() => zoom = null;
}
