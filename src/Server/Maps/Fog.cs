namespace QuayMeadow.Server;

/// <summary>Clearing things lifts the fog by itself; this is for a story that shows what lies far away.</summary>
internal static class Fog
{
    /// <param name="fog_data">All of the map's fog as the client sees it now; without it the story has found nothing to lift.</param>
    [ServerAction("fog_update")]
    public static void Update(Call call, int map_id, string fog_data = "")
    {
        if (fog_data == "")
            return;
        var seen = new byte[fog_data.Length];
        call.Require(Convert.TryFromBase64String(fog_data, seen, out var count), "The fog cannot be read");
        call.Require(call.Map(map_id).OpenFog(seen[..count], call.Tables.StoryFogOf(map_id)), "No story lifts this fog");
    }
}
