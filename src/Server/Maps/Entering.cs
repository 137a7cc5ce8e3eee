using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The player has come to a map of their own.</summary>
/// <param name="IsAgain">They have been there all the time, but their client has missed an answer: it is told everything, and nothing begins anew.</param>
internal readonly record struct Entered(int MapId, bool IsAgain);

/// <summary>The player is shown a map, their own or the home of another: features tell what the owner has there.</summary>
/// <param name="IsVisit">The player comes as a guest.</param>
internal readonly record struct Shown(Call Owner, int MapId, bool IsVisit);

/// <summary>The way onto a map, one's own or somebody else's home.</summary>
internal static class Entering
{
    /// <summary>The client is about to load the map's files.</summary>
    [ServerAction("pre_enter")]
    public static void Announce(Call call, int map_id) =>
        call.Require(call.Tables.Find<MapConfig>(map_id) != null, $"There is no map {map_id}");

    /// <param name="again">1 = the client only wants to know what it has missed.</param>
    [ServerAction("enter_map")]
    public static void Enter(Call call, int map_id, int again = 0)
    {
        call.Require(call.IsMapOpen(map_id), $"Map {map_id} is not open");
        // what changes with this is there when the player sees the map
        call.Happened(new Entered(map_id, IsAgain: again == 1 && call.Player.CurrentMap == map_id));
        var map = Show(call, call, map_id);
        call.Player.CurrentMap = map_id;
        if (map_id != MapIds.Home)
            map.Buildings = [.. call.Map(MapIds.Home).Items.Where(it => it.ResourceType == (int)OBJECT_TYPE.BUILD).Select(it => it.ResourceId).Distinct()];
    }

    [ServerAction("visit_map")]
    public static void Visit(Call call, int visit_user_id) => Show(call, call.Host(visit_user_id), MapIds.Home, isVisit: true);

    private static MapData Show(Call call, Call owner, int mapId, bool isVisit = false)
    {
        var map = owner.Map(mapId);
        call.Happened(new Shown(owner, mapId, isVisit));
        // what that has changed is part of the whole
        call.Withdraw("map_change");
        var data = call.Reply<MapData>("map_data");
        (data.MapId, data.FogData) = (mapId, Convert.ToBase64String(map.Fog));
        data.mapItems.AddRange(owner.Get<MapData>($"map_data.{mapId}").mapItems.Where(it => !StaysAway(it)));
        call.Reply("map_delete", new MapDelete
        {
            ItemIdLists = [.. owner.Get<MapDelete>($"map_delete.{mapId}").ItemIdLists ?? [], .. map.Items.Where(StaysAway).Select(static it => it.ItemId)],
        });

        // each of them, full-grown or not: the client may still remember those of another player's home
        call.Reply<InfiniteList>("infinite_list").Infinites.AddRange(map.Items
            .Where(it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE && call.Tables.Find<MapResourceConfig>(it.ResourceId) is { GrowsAgain: true })
            .Select(it => new Infinite { MapId = mapId, ItemId = it.ItemId, RepairTime = map.GrowsUntil(it.ItemId) }));
        return data;

        // whom the guest knows from home is not here as well
        bool StaysAway(MapItem thing) => isVisit && thing.ResourceType == (int)OBJECT_TYPE.ACTOR;
    }
}
