using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A mural in pieces. What the player clears brings them to light; the last one in its place opens the way behind the wall.</summary>
internal static class Murals
{
    private const string Key = "puzzle";

    /// <summary>Stands for a piece where there is none.</summary>
    private const int None = -1;

    [Hears]
    public static void OnEntered(Call call, Entered entered) => Collect(call, entered.MapId);

    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        if (deed.ItemId == ItemIds.MuralPiece) Collect(call, call.Player.CurrentMap);
    }

    /// <param name="place_ids">Pieces that the player has laid where they belong.</param>
    /// <param name="is_complete">1: with them the picture is whole, and the client has lifted the fog.</param>
    [ServerAction("puzzle")]
    public static void Place(Call call, int map_id, int item_id, int[] place_ids, int is_complete = 0)
    {
        var map = call.Map(map_id);
        var wall = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var row = RowOn(call, map_id);
        call.Require(row != null && (BuildType)call.Tables.Find<MapBuildingConfig>(wall.ResourceId)!.type == BuildType.Puzzle, $"{item_id} is no mural");
        var mural = call.Get<Puzzle>(map_id, Key);
        call.Require(place_ids.All(mural.Gots.Contains), "The player has not found that piece");
        mural.Places = [.. mural.Places.Union(place_ids)];
        bool complete = mural.Places.Length == row.PieceCount;
        call.Require(complete == (is_complete == 1), $"{mural.Places.Length} of {row.PieceCount} pieces are in their places");
        Tell(call, mural);
        if (!complete) return;
        call.Drop(DropOutType.Won, call.Tables.Find<OrderRewardConfig>(row.drop_out_id)!.Contents);
        call.Win(map, wall);
    }

    /// <summary>Pieces do not stay in the bag: each is another part of the picture.</summary>
    private static void Collect(Call call, int mapId)
    {
        if (RowOn(call, mapId) is not { } row) return;
        var mural = call.Get<Puzzle>(mapId, Key);
        int[] missing = [.. Enumerable.Range(0, row.PieceCount).Except(mural.Gots)];
        int found = call.Count(ItemIds.MuralPiece);
        call.Take(ItemIds.MuralPiece, found);
        if (mural.Gots.Length == 0) found += row.init_count;
        Random.Shared.Shuffle(missing);
        mural.Gots = [.. mural.Gots, .. missing.Take(found)];
        Tell(call, mural);
    }

    /// <summary>Of an empty list the client hears nothing, and a bare wall would have the pieces of the last fair.</summary>
    private static void Tell(Call call, Puzzle mural) => call.Reply(Key, new Puzzle { Gots = mural.Gots, Places = mural.Places.Length > 0 ? mural.Places : [None] });

    private static PuzzleConfig? RowOn(Call call, int mapId) =>
        call.Tables.FindMap(mapId)?.Objects.FirstOrDefault(static it => it.puzzle_id != 0) is { } wall ? call.Tables.Find<PuzzleConfig>(wall.puzzle_id) : null;
}
