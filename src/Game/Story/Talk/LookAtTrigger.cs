using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The view goes to whoever of some people is on the map, so that the player sees who speaks.</summary>
public sealed class LookAtTrigger : StoryTrigger
{
    /// <summary>How far above the middle of the screen they stand, clear of the words; 1 = at its upper edge.</summary>
    private const float AboveMiddle = 0.15f;

    /// <summary>The first of them who is there, and not in the fog, is looked at.</summary>
    public int[] people = [];

    protected override bool NeedsRoom => true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var person = people.Select(MapManager.Instance.GetActorObjectData).FirstOrDefault(static it => it is { mBaseGameObject: not null } && !it.IsInFog());
        if (person?.mBaseGameObject is { } shown && CameraController.Instance is { } camera)
            camera.TweenCameraWorldPos(shown.Node.Position - new Vector3(0, camera.CameraSize * AboveMiddle, 0), OnEndTrigger);
        else OnEndTrigger();
    }
}
