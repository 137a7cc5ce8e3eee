/*
 * Keeps, for each map, how the player has turned its mirrors, and opens what an eye guards once
 * light ends there. Entering a map that has a LaserConfig row sends the kept list, and Turn
 * changes one entry of it. Open joins that list with the map's items and traces the beam itself,
 * so the client only names the eye.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Light that is led from a lamp over mirrors into an eye. What the eye sees opens something.</summary>
internal static class Mirrors
{
    private const string Key = "laser_info_list";

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (call.Tables.Find<LaserConfig>(entered.MapId) != null) call.Reply(Key, call.TurnedOn(entered.MapId));
    }

    /// <param name="direct">How it is to stand. Any way is a few taps away, and none costs anything.</param>
    [ServerAction("mirror_revolve")]
    public static void Turn(Call call, int map_id, int item_id, int direct)
    {
        var mirror = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        call.Require(call.Tables.Find<LaserConfig>(map_id)?.KindOf(mirror.ResourceId) == LaserObjType.Column, $"{item_id} is no mirror");
        call.Require(direct is >= (int)LaserDirect.Forward and <= (int)LaserDirect.Right, $"A mirror cannot face {direct}");
        var turned = call.TurnedOn(map_id).LaserInfoes;
        // One entry per mirror must remain: LaserPieces takes the first match, so an older entry
        // left in front would hide the new direction.
        turned.RemoveAll(it => it.ItemId == item_id);
        var now = new LaserInfo { ItemId = item_id, Direct = direct };
        turned.Add(now);
        call.Reply(Key, new LaserInfoList { MapId = map_id, LaserInfoes = { now } });
    }

    /// <param name="item_id">The eye that the light reaches.</param>
    [ServerAction("get_laser_reward")]
    public static void Open(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var eye = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var steps = new List<LaserStep>();
        LaserBeam.Trace(call.LaserPieces(map), steps);
        // Only the last step counts. The pattern also fails on an empty list, so a beam that never
        // starts is refused like one that ends elsewhere.
        call.Require(steps is [.., { Result: LaserCastResult.Solved } end] && end.From == item_id, $"No light reaches {item_id}");
        var row = call.Tables.Find<MapBuildingConfig>(eye.ResourceId)!;
        // Winning changes the things listed in change_id, so when none of them is on the map there
        // is nothing to win again.
        call.Require(map.Items.Any(it => row.change_id.Contains(it.ResourceId)), $"{item_id} has opened everything");
        call.Win(map, eye);
    }

    extension(Call call)
    {
        /// <summary>The mirrors that the player has turned.</summary>
        private LaserInfoList TurnedOn(int mapId)
        {
            var turned = call.Get<LaserInfoList>(mapId, Key);
            turned.MapId = mapId;
            return turned;
        }

        // A mirror without an entry in the kept list makes Find return null, and its row's
        // FacingOf decides. Things of kind None are left out, and a map without a row gives no
        // pieces.
        private List<LaserPiece> LaserPieces(PlayerMap map)
        {
            var row = call.Tables.Find<LaserConfig>(map.Id);
            var turned = call.TurnedOn(map.Id).LaserInfoes;
            return row == null ? [] :
            [
                ..
                from thing in map.Items
                let kind = row.KindOf(thing.ResourceId)
                where kind != LaserObjType.None
                select new LaserPiece(thing.ItemId, new(thing.X, thing.Y), kind,
                    (LaserDirect?)turned.Find(it => it.ItemId == thing.ItemId)?.Direct ?? row.FacingOf(thing.ResourceId), !map.IsClear(thing)),
            ];
        }
    }
}
