namespace QuayMeadow.Game;

/// <summary>The view comes nearer, or goes away.</summary>
public sealed class CameraZoomTrigger : StoryTrigger
{
    /// <summary>How much of the map is seen: half its height, in units of the world.</summary>
    public float zoom_value = 15;

    public float speed = 1;

    /// <summary>The end of the story brings the view back.</summary>
    public bool save_pre_camera_size = true;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (CameraController.Instance is not { } camera || speed <= 0)
        {
            GiveUp("the view cannot change");
            return;
        }
        if (save_pre_camera_size) manager.BuffCamSize();
        StartRoutine(camera.CameraZoomCoroutine(zoom_value, speed, OnEndTrigger));
    }
}
