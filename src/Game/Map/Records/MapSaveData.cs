using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A map as it was made: its settings and every object that it starts with.</summary>
public sealed class MapSaveData
{
    /// <summary>In cells.</summary>
    public int width, height;

    public int scene_id;
    public Vector4 main_light_param;

    /// <summary>The light that follows the player on dark maps.</summary>
    public Colour actor_light_color = new(0, 0, 0, 1);
    public float actor_light_intensity, actor_light_radius;

    /// <summary>False for maps that are seen from above.</summary>
    public bool isIsometric = true;

    /// <summary>0 = fully lit.</summary>
    public float bg_brightness;
    public float max_brightness;

    /// <summary>What lies beyond the map's edge, as digits without the #.</summary>
    public string? bg_camera_color;

    public List<BaseGameObjectData> obj_json_data = [];
}
