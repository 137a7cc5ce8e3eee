using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Sets of special pieces. Each can be handed in a few times, for another reward each time.</summary>
internal static class SpecialCollections
{
    private const string Key = "special_collection_info";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply(Key, call.Get<SpecialCollectionInfo>(Key));

    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        if (call.Tables.All<SpecialCollectionConfig>().FirstOrDefault(it => it.set_ids.Contains(deed.ItemId)) is not { } set) return;
        var found = GroupOf(call, set.id).ItemTimes;
        if (found.Exists(it => it.ItemId == deed.ItemId)) return;
        found.Add(new() { ItemId = deed.ItemId, ItemNum = call.Now });
        call.Reply(Key, call.Get<SpecialCollectionInfo>(Key));
    }

    /// <param name="id">The set.</param>
    [ServerAction("sell_collection_special")]
    public static void HandIn(Call call, int id)
    {
        var set = call.Tables.Find<SpecialCollectionConfig>(id);
        call.Require(set?.IsWhole(call.Count) == true, $"Set {id} is not whole");
        var group = GroupOf(call, id);
        call.Require(group.SellCount < set.reward.Count, $"Set {id} has given all that it can");
        foreach (int piece in set.set_ids) call.Take(piece, 1);
        var reward = set.reward[group.SellCount++];
        call.Award(reward.ids, reward.nums);
        call.Happened(new Did(GoalKind.HandInSet, id));
        call.Reply(Key, call.Get<SpecialCollectionInfo>(Key));
    }

    private static SpecialCollectionGroup GroupOf(Call call, int set)
    {
        var groups = call.Get<SpecialCollectionInfo>(Key).SpecialCollectionGroups;
        var group = groups.Find(it => it.GroupId == set) ?? new() { GroupId = set };
        groups.AddOnce(group);
        return group;
    }

    extension(Call call)
    {
        /// <summary>What lies in a chest beside its other contents: of each set that it has, the piece that the player owns least.</summary>
        public IEnumerable<StructIDNum> PiecesIn(int chest) =>
            call.Tables.All<SpecialCollectionConfig>().Where(it => it.chest == chest).Select(it => new StructIDNum { ItemId = it.set_ids.MinBy(call.Count), ItemNum = 1 });
    }
}
