using System.Text;
using System.Text.Json;
using Player;

namespace QuayMeadow.Game;

/// <summary>How a story has left the light of a map.</summary>
public sealed class MapOverrideLightData
{
    public float bg_brightness;
    public Colour actor_light_color;
    public float actor_light_intensity, actor_light_radius;
}

/// <summary>The light of the map that is shown: as it was made, or as a story has left it.</summary>
public sealed class MapOverriderLightDataManager : SessionSingleton<MapOverriderLightDataManager>
{
    private readonly Dictionary<int, MapOverrideLightData> d_data = [];

    [Reply("map_light", order: 1)]
    public void RpMapOverrideLightData(MapLight data)
    {
        d_data.Remove(data.MapId);
        try
        {
            d_data[data.MapId] = Json.Read<MapOverrideLightData>(Encoding.UTF8.GetString(Convert.FromBase64String(data.LightInfo)));
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            Logger.LogError("MapOverrideLightData解析失败  message:" + e.Message);
        }
        CheckUseOverrideData(MapManager.Instance.GetMapData());
    }

    public bool HaveDataThisMap() => d_data.ContainsKey(MapManager.Instance.CurMapId);

    /// <summary>Lays what a story has changed over the settings of the map that is shown.</summary>
    public void CheckUseOverrideData(MapSaveData p_data)
    {
        if (!d_data.TryGetValue(MapManager.Instance.CurMapId, out var light)) return;
        p_data.bg_brightness = light.bg_brightness;
        p_data.actor_light_color = light.actor_light_color;
        p_data.actor_light_intensity = light.actor_light_intensity;
        p_data.actor_light_radius = light.actor_light_radius;
    }

    /// <summary>Lights a map as it comes into view.</summary>
    public void LightMap(MapSaveData map)
    {
        CheckUseOverrideData(map);
        if (map.bg_brightness == 0 && !HaveDataThisMap()) map.bg_brightness = 1;
        map.max_brightness = Math.Clamp(map.max_brightness, 1, 2);
        LightMask.instance?.SetMaxBrightness(map.max_brightness);
        LightMask.instance?.SetBgBrightness(map.bg_brightness, is_fade: false);
        LightActors(map.actor_light_color, map.actor_light_intensity, map.actor_light_radius);
    }

    /// <summary>Changes the light while the player looks on, to what the server has told.</summary>
    public void ChaneCurLight()
    {
        if (d_data.TryGetValue(MapManager.Instance.CurMapId, out var light)) FadeTo(light);
    }

    public static void FadeTo(MapOverrideLightData light)
    {
        LightMask.instance?.SetBgBrightness(light.bg_brightness, is_fade: true);
        LightActors(light.actor_light_color, light.actor_light_intensity, light.actor_light_radius);
    }

    private static void LightActors(Colour colour, float intensity, float radius)
    {
        var map = MapManager.Instance;
        map.actor_light_color = colour;
        map.actor_light_intensity = intensity;
        map.actor_light_radius = radius;
    }
}
