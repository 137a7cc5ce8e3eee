using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Shots burst in the sky, one after the other, while the story goes on.</summary>
public sealed class SaluteTrigger : StoryTrigger
{
    private const string Bundle = "place_building", Shot = "salute";
    private const float PauseSeconds = 1.3f;

    /// <summary>From the middle of the view, in units of the world.</summary>
    private static readonly Vector2[] sky = [new(-4.5f, 3.4f), new(4, 4.1f), new(-0.5f, 4.4f), new(6.5f, 3), new(-7, 4.2f)];

    public int count = 8;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        StartRoutine(Fire());
        OnEndTrigger();
    }

    private IEnumerator Fire()
    {
        for (int i = 0; i < count && CameraController.Instance is { } camera; i++)
        {
            MapEffect.Play(Bundle, Shot, camera.Node.Position + new Vector3(sky[i % sky.Length], 0));
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.bomb_explode);
            yield return Wait.Seconds(PauseSeconds);
        }
    }
}
