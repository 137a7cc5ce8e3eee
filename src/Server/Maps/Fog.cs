using QuayMeadow.Shared;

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
        call.Require(call.Map(map_id).OpenFog(seen[..count], call.StepsOn(map_id).Select(it => it.Fog).OfType<Cell>()), "No story lifts this fog");
    }

    /// <summary>Clears something out of the way that nobody has to work for. What else the client tells follows from the map.</summary>
    /// <param name="item_id">Named by a story that the player knows.</param>
    [ServerAction("change_by_client")]
    public static void Change(Call call, int map_id, int item_id)
    {
        call.Require(call.StepsOn(map_id).Any(it => it.Object == item_id && call.HasBegun(it.Story.id)), $"No story clears {item_id}");
        var map = call.Map(map_id);
        var target = map.Items.FirstOrDefault(it => it.ItemId == item_id && it.ResourceType == (int)OBJECT_TYPE.RESOURCE);
        call.Require(target != null, $"There is no {item_id} on map {map_id}");
        var row = call.Tables.Find<MapResourceConfig>(target.ResourceId)!;
        call.LiftFogAround(map, target, row);
        call.TakeAway(map, target, row);
    }

    private static IEnumerable<StoryStep> StepsOn(this Call call, int mapId) => call.Tables.StorySteps.Where(it => it.Story.map_id == mapId);
}
