namespace QuayMeadow.Server;

/// <summary>Clearing things lifts the fog by itself; this is for a story that shows what lies far away.</summary>
internal static class Fog
{
    [ServerAction("fog_update")]
    public static void Update(Call call, int map_id, string fog_data)
    {
        var seen = new byte[fog_data.Length];
        call.Require(Convert.TryFromBase64String(fog_data, seen, out var count), "The fog cannot be read");
        call.Map(map_id).OpenFog(seen[..count]);
    }
}
