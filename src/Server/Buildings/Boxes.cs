/*
 * Hands out the present of an unfinished building once, and keeps for each map a list of the
 * buildings already claimed. Entering a map sends that list; Claim checks it, adds to it and then
 * drops the contents.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Buildings that hold a present for the first who looks. What is finished has none any more.</summary>
internal static class Boxes
{
    [Hears]
    public static void OnEntered(Call call, Entered entered) => call.Reply("box_building_claimed", ClaimedOn(call, entered.MapId));

    [ServerAction("claim_box_building")]
    public static void Claim(Call call, int map_id, int item_id)
    {
        var box = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        var present = call.Tables.Find<OrderRewardConfig>(call.Tables.Find<MapBuildingConfig>(box.ResourceId)!.box_drop_list_id);
        var claimed = ClaimedOn(call, map_id);
        // No reward row, a Status of 0 or an earlier claim refuses it. A missing list means that
        // nothing has been claimed yet.
        call.Require(present != null && box.Status != 0 && claimed.ItemIdLists?.Contains(item_id) != true, $"{item_id} holds nothing");

        claimed.ItemIdLists = [.. claimed.ItemIdLists ?? [], item_id];
        call.Reply("box_building_claimed", claimed);
        call.Drop(DropOutType.Mine, present.Contents);
    }

    private static BoxBuildingClaimed ClaimedOn(Call call, int mapId) => call.Get<BoxBuildingClaimed>($"box_building_claimed.{mapId}");
}
