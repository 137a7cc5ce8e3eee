namespace QuayMeadow.Game;

/// <summary>Night falls over the map, or day breaks, for as long as the story plays. What is to stay dark has <see cref="LightChangeTrigger"/>.</summary>
public sealed class NightTrigger : StoryTrigger
{
    /// <summary>Of everything that no lamp reaches; 1 = day.</summary>
    public float brightness = 1;

    private bool is_changed;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        is_changed = true;
        LightMask.instance?.SetBgBrightness(brightness, is_fade: true);
        OnEndTrigger();
    }

    // also when it is broken off
    protected override void OnDisable()
    {
        if (is_changed && MapManager.Instance.GetMapData() is { } map) LightMask.instance?.SetBgBrightness(map.bg_brightness, is_fade: true);
        is_changed = false;
    }
}
