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
            HashSet<int> traded = [.. TableSource.Read<OrderBusinessmanConfig>(read).Rows.Values.SelectMany(static it => ((OrderBusinessmanConfig)it.Row).special_gift_ids)];
            foreach (var (line, row) in TableSource.Read<ItemCollectionConfig>(read).Rows.Values)
                if (row is ItemCollectionConfig { house: 0 } set)
                    foreach (int piece in set.set_ids.Where(it => !traded.Contains(it)))
                        output.Problems.Add("content/tables/ItemCollection.json", line, $"{set.id} has no house, and no trader gives {piece}");
        });
    }
}
