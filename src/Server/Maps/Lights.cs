/*
 * Keeps one light for each map and player, as the base64 text that the client sent. Change stores
 * it once IsLight accepts it, and OnShown sends it along whenever that map is shown.
 */
using System.Text.Json;
using Player;

namespace QuayMeadow.Server;

/// <summary>The light of a map as its stories have left it.</summary>
internal static class Lights
{
    private const int LongestText = 1000;

    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        // Read from the owner, so a guest sees the host's light and not their own.
        var light = LightOf(shown.Owner, shown.MapId);
        if (light.LightInfo != "")
            call.Reply("map_light", light);
    }

    /// <param name="map_overrider_light_data">JSON as base64.</param>
    [ServerAction("change_map_light")]
    public static void Change(Call call, int map_id, string map_overrider_light_data)
    {
        call.Require(call.IsMapOpen(map_id), $"Map {map_id} is not open");
        call.Require(IsLight(map_overrider_light_data), "The light cannot be read");
        var light = LightOf(call, map_id);
        light.MapId = map_id;
        light.LightInfo = map_overrider_light_data;
        call.Reply("map_light", light);
    }

    private static MapLight LightOf(Call call, int mapId) => call.Get<MapLight>($"map_light.{mapId}");

    private static bool IsLight(string text)
    {
        // Base64 decodes to fewer bytes than it has characters, so a text within the limit fits
        // this buffer.
        var json = new byte[LongestText];
        if (text.Length > LongestText || !Convert.TryFromBase64String(text, json, out var length))
            return false;
        try
        {
            // Only the decoded part is parsed: the unused zeros behind it are not valid JSON.
            using var light = JsonDocument.Parse(json.AsMemory(0, length));
            return light.RootElement.GetProperty("bg_brightness").GetSingle() is >= 0 and <= 1;
        }
        catch (Exception mistake) when (mistake is JsonException or InvalidOperationException or KeyNotFoundException or FormatException)
        {
            return false;
        }
    }
}
