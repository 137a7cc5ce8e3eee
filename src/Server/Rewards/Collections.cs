using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Sets of pieces. Who has all of one hands them in for its reward.</summary>
internal static class Collections
{
    /// <param name="id">The set.</param>
    [ServerAction("sell_collection")]
    public static void HandIn(Call call, int id)
    {
        call.Require(call.StandsAtHome(BuildingIds.CurioCabinet), "The player has no Curio Cabinet");
        var set = call.Tables.Find<ItemCollectionConfig>(id);
        call.Require(set?.Copies(call.Count) > 0, $"Set {id} is not whole");
        foreach (int piece in set.set_ids) call.Take(piece, 1);
        call.Award(set.Rewards);
        call.Happened(new Did(GoalKind.HandInSet, id));
    }

    extension(Call call)
    {
        /// <summary>What a house gives beside its other prizes: of each set that it has, the piece that the player owns least.</summary>
        public IEnumerable<StructIDNum> PiecesFrom(int house) =>
            call.Tables.All<ItemCollectionConfig>().Where(it => it.house == house).Select(it => new StructIDNum { ItemId = it.Rarest(call.Count), ItemNum = 1 });
    }
}
