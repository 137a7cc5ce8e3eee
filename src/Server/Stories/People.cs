using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Somebody on an island has what they asked for. They ask once.</summary>
[Rows(key: $"{nameof(UserId)}, {nameof(Map)}, {nameof(Person)}")]
internal sealed record ContentPerson(int UserId, int Map, int Person);

/// <summary>
/// Stories bring people to an island, move them and take them away. The client stages that; who stays is kept here, if a story that
/// the player has begun is about them.
/// </summary>
internal static class People
{
    private const int Waits = 1;

    /// <param name="item_id">What the client calls them on its map. Who is there already only moves.</param>
    [ServerAction("create_npc")]
    public static void Stay(Call call, int map_id, int x, int y, int npc_id, int rotate, int item_id)
    {
        var map = call.Map(map_id);
        call.RequireInStory(map_id, npc_id);
        call.Require(item_id is > 0 and < PlayerMap.FirstNewId, $"Nobody may be called {item_id}");
        var person = map.Find(item_id) ?? new MapItem { ItemId = item_id, ResourceId = npc_id, ResourceType = (int)OBJECT_TYPE.ACTOR };
        call.Require(IsPerson(person, npc_id), $"{item_id} is somebody else");
        Place(call, map, person, x, y, rotate);
        // nobody is on an island twice
        foreach (var same in map.Items.Where(it => it != person && IsPerson(it, npc_id)).ToList()) map.Remove(same);
        map.Keep(person);
    }

    /// <param name="item_id">Nobody, when they had only come for the length of a story.</param>
    [ServerAction("delete_npc")]
    public static void Leave(Call call, int map_id, int npc_id, int item_id)
    {
        var map = call.Map(map_id);
        call.RequireInStory(map_id, npc_id);
        if (map.Find(item_id) is not { } person)
            return;
        call.Require(IsPerson(person, npc_id), $"{item_id} is somebody else");
        map.Remove(person);
    }

    /// <param name="status">1: they wait for goods.</param>
    [ServerAction("npc_change")]
    public static void Ask(Call call, int map_id, int item_id, int status, int x, int y, int rotate)
    {
        var map = call.Map(map_id);
        var person = map.Find(item_id);
        call.Require(status == Waits && person != null && IsPerson(person, person.ResourceId), $"There is nobody {item_id} on map {map_id} who could ask");
        call.RequireInStory(map_id, person.ResourceId);
        call.Require(call.Rows<ContentPerson>().Count($"UserId = {call.UserId} AND Map = {map_id} AND Person = {person.ResourceId}") == 0, $"{person.ResourceId} has what they asked for");
        Place(call, map, person, x, y, rotate);
        person.Status = status;
        map.Change(person);
    }

    [Hears]
    public static void OnHandedIn(Call call, HandedIn deed) => call.Rows<ContentPerson>().Keep(new(call.UserId, deed.MapId, deed.PersonId));

    extension(Call call)
    {
        /// <summary>Whether somebody has asked for goods, and waits no longer.</summary>
        public bool HasBeenHelped(PlayerMap? map, int person) =>
            call.Tables.StorySteps.Any(it => it.Asks == person && call.HasHeard(it.Story.id)) && map?.Items.Any(it => IsPerson(it, person) && it.Status == Waits) == false;
    }

    private static void RequireInStory(this Call call, int map, int person) =>
        call.Require(call.Tables.All<StoryConfig>().Any(it => it.map_id == map && it.npc_ids.Contains(person) && (call.HasHeard(it.id) || call.IsHearing(it.id))),
            $"No story brings {person} to map {map}");

    private static bool IsPerson(MapItem item, int row) => item.ResourceType == (int)OBJECT_TYPE.ACTOR && item.ResourceId == row;

    private static void Place(Call call, PlayerMap map, MapItem person, int x, int y, int rotate)
    {
        call.Require(map.Contains(new Cell(x, y)), $"{x}, {y} is not on map {map.Id}");
        person.X = x;
        person.Y = y;
        person.Rotate = rotate;
    }
}
