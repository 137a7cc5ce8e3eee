/*
 * Counts the resources a player clears, by group, on maps that have a ResourceTaskConfig row, and
 * pays for each target and once more for the whole map. OnMined raises the counts, and Claim
 * checks them and marks what has been paid. Both work on one list per map, which is sent whole
 * after a change and when the player enters.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Some maps want to be cleared: so many of each group of resources. Who has done all of it is given something more.</summary>
internal static class ResourceTasks
{
    private const string Key = "resource_task_list";

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (call.Tables.Find<ResourceTaskConfig>(deed.MapId) != null)
            call.Reply(Key, call.Clearing(deed.MapId));
    }

    [Hears]
    public static void OnMined(Call call, Mined deed)
    {
        int group = call.Tables.Find<MapResourceConfig>(deed.ResourceId)?.group ?? 0;
        if (call.Tables.Find<ResourceTaskConfig>(deed.MapId)?.achieve_target.Find(it => it.group_id == group) is not { } target)
            return;
        var list = call.Clearing(deed.MapId);
        var task = list.Of(group);
        // The count stops at the target: with 10 wanted, an eleventh leaves it at 10.
        task.CurrentNum = Math.Min(task.CurrentNum + 1, target.count);
        call.Reply(Key, list);
    }

    /// <param name="group_id">The groups of all targets that have been reached, with a | between them.</param>
    /// <param name="map_id">Their map.</param>
    [ServerAction("resource_task_claim")]
    public static void Claim(Call call, string group_id, int map_id)
    {
        var row = call.Tables.Find<ResourceTaskConfig>(map_id);
        call.Require(row != null, $"Map {map_id} does not want to be cleared");
        var list = call.Clearing(map_id);
        foreach (var group in group_id.Split('|'))
        {
            // Groups are compared as text, so 07 does not match 7. The place found also picks the
            // reward, so reward must keep the order of achieve_target.
            int place = row.achieve_target.FindIndex(it => $"{it.group_id}" == group);
            call.Require(place >= 0, $"Map {map_id} has no target {group}");
            var task = list.Of(row.achieve_target[place].group_id);
            call.Require(task.IsDraw == 0 && task.CurrentNum >= row.achieve_target[place].count, $"Target {group} has no reward to be taken");
            // Marked before the next group is looked at, so 3|3 is refused at the second 3.
            task.IsDraw = 1;
            foreach (var item in call.RewardsOf(row.reward[place]))
                call.Award(item.ItemId, item.ItemNum);
        }
        // Every claim has to draw at least one undrawn target, so with unchanged targets this
        // holds only for the claim that draws the last one.
        if (row.achieve_target.TrueForAll(it => list.Of(it.group_id).IsDraw == 1))
        {
            list.LastDraw = 1;
            call.Drop(DropOutType.ClaimRewards, call.RewardsOf(row.last_reward));
        }
        call.Reply(Key, list);
    }

    extension(Call call)
    {
        private Player.ResourceTaskList Clearing(int mapId)
        {
            // Each map is kept under its own key, such as resource_task_list.7, but sent under the
            // plain one; MapId tells the client which map it is.
            var list = call.Get<Player.ResourceTaskList>($"{Key}.{mapId}");
            list.MapId = mapId;
            return list;
        }

        private IEnumerable<StructIDNum> RewardsOf(int bundle) => call.Tables.Find<OrderRewardConfig>(bundle)!.Contents;
    }

    /// <summary>
    /// A group nobody has cleared yet gets an entry with nothing counted or drawn.
    /// </summary>
    private static ResourceTask Of(this Player.ResourceTaskList list, int group)
    {
        if (list.ResourceTasks.Find(it => it.GroupId == group) is { } known)
            return known;
        var begun = new ResourceTask { GroupId = group };
        list.ResourceTasks.Add(begun);
        return begun;
    }
}
