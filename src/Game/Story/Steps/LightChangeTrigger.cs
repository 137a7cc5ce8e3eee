/*
 * Gathers the four light values into one object and sends it to the server as Base64 of UTF-8
 * JSON. Only when the request succeeds does the map fade to that light and the step end; a refusal
 * gives the step up without the fade.
 */
using System.Text;

namespace QuayMeadow.Game;

/// <summary>The light of the map changes, and stays so.</summary>
public sealed class LightChangeTrigger : StoryTrigger
{
    /// <summary>Of everything that no lamp reaches; 1 = day.</summary>
    public float bg_brightness = 1;

    /// <summary>Of the light that whom the player leads carries.</summary>
    public Colour actor_light_color = Colour.Black;
    /// <summary>
    /// The initial values apply one by one: a step that sets neither sends intensity 1 with radius
    /// 0.
    /// </summary>
    public float actor_light_intensity = 1, actor_light_radius;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var light = new MapOverrideLightData
        {
            bg_brightness = bg_brightness,
            actor_light_color = actor_light_color,
            actor_light_intensity = actor_light_intensity,
            actor_light_radius = actor_light_radius,
        };
        Form form = new() { { "map_id", MapManager.Instance.CurMapId }, { "map_overrider_light_data", Convert.ToBase64String(Encoding.UTF8.GetBytes(Json.Write(light))) } };
        NetworkManager.Instance.Request("change_map_light", form, WhileCurrent(() => OnChanged(light)), WhileCurrent(() => GiveUp("the light was refused")));
    }

    private void OnChanged(MapOverrideLightData light)
    {
        // The very object that was sent, so the map fades to what the server was given.
        MapOverriderLightDataManager.FadeTo(light);
        MapManager.Instance.UdpateCurrentMainActor(default, null);
        OnEndTrigger();
    }
}
