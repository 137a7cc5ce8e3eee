/*
 * Looks for pieces of sets that no source hands out, and leaves alone a set that has a house or a
 * chest. For the others it gathers the ids that traders give, or that the rewards of islands
 * bring. Whatever remains of set_ids without them becomes one problem per piece on the set's line.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds pieces of sets that nobody gives: the set would never be whole.</summary>
internal static class CollectionChecks
{
    public static Step Step(Source[] sources)
    {
        Source[] read = [.. sources.Where(static it => it.IsIn("tables"))];
        return new Step("collections", read, output =>
        {
            HashSet<int> traded = [.. RowsOf<OrderBusinessmanConfig>().SelectMany(static it => it.Row.special_gift_ids)];
            foreach (var (line, set) in RowsOf<ItemCollectionConfig>())
                if (set.house == 0) Tell("ItemCollection", line, set.set_ids.Except(traded), $"{set.id} has no house, and no trader gives");

            // The way leads over two tables: an island with reward_drop_list 7 leads to
            // OrderReward 7, and if that gives 31 and 32, a set of 31 and 33 is told to lack 33.
            var boxes = RowsOf<IslandConfig>().Select(static it => it.Row.reward_drop_list).ToHashSet();
            HashSet<int> brought = [.. RowsOf<OrderRewardConfig>().Where(it => boxes.Contains(it.Row.id)).SelectMany(static it => it.Row.item_reward_ids)];
            foreach (var (line, set) in RowsOf<SpecialCollectionConfig>())
                if (set.chest == 0) Tell("SpecialCollection", line, set.set_ids.Except(brought), $"{set.id} has no chest, and no boat brings home");

            IEnumerable<(int Line, T Row)> RowsOf<T>() => TableSource.Read<T>(read).Rows.Values.Select(static it => (it.Line, (T)it.Row));

            void Tell(string table, int line, IEnumerable<int> pieces, string why)
            {
                foreach (int piece in pieces) output.Problems.Add($"content/tables/{table}.json", line, $"{why} {piece}");
            }
        });
    }
}
