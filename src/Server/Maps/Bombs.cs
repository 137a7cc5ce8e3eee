/*
 * Spends a bomb on resources that the client says it hit. Explode checks the claimed hits against
 * the bomb's power, has Pay take the price, and then clears through Mining's Clearable and WorkOn,
 * going past Work, which would take energy. Login and level-ups also check whether poppers have
 * become available, and the client is told of that once.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Bombs clear what would have cost energy. The client aims them; how much they can do and what they cost is decided here.</summary>
internal static class Bombs
{
    /// <param name="bomb_id">Which kind of bomb.</param>
    /// <param name="bomb_area_ids">What it hits.</param>
    /// <param name="bomb_area_nums">The energy that it saves on each of them.</param>
    /// <param name="bomb_delete">A barrel that goes up with it; 0 = none.</param>
    [ServerAction("bomb")]
    public static void Explode(Call call, int map_id, int bomb_id, int[] bomb_area_ids, int[] bomb_area_nums, int bomb_delete = 0)
    {
        var map = call.Map(map_id);
        var bomb = call.Tables.All<BombConfig>().FirstOrDefault(it => it.type == bomb_id);
        call.Require(bomb != null, $"There is no bomb {bomb_id}");
        call.Require(bomb_area_ids.Length == bomb_area_nums.Length && bomb_area_ids.Distinct().Count() == bomb_area_ids.Length, "The hits cannot be read");
        // Summed as long, so huge hits fail the comparison instead of overflowing an int. With a
        // power of 8, hits of 3, 0 and 5 pass, as used is 8; nothing but zeros does not.
        call.Require(bomb_area_nums.All(hit => hit >= 0) && bomb_area_nums.Sum(hit => (long)hit) is var used && used > 0 && used <= bomb.power, $"A bomb of {bomb.power} cannot do that");

        Pay(call, map, bomb, bomb_delete);
        foreach (var (id, hit) in bomb_area_ids.Zip(bomb_area_nums).Where(it => it.Second > 0))
        {
            // Looked up when its turn comes, so it is checked against the map as earlier hits left
            // it.
            var target = call.Clearable(map, id);
            // A hit of 5 on something with 2 left does 2.
            call.WorkOn(map, target, Math.Min(hit, target.LeftCost));
            if (target.LeftCost <= 0)
                call.Happened(new Did(GoalKind.Blast, target.ResourceId));
        }
    }

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => UnlockPoppers(call);

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => UnlockPoppers(call);

    private static void Pay(Call call, PlayerMap map, BombConfig bomb, int barrelId)
    {
        if (Airships.Drops(bomb))
        {
            call.PayAirship(map, bomb);
            return;
        }
        if (bomb.cost_id == ItemIds.Popper)
        {
            call.Take(ItemIds.Popper, 1);
            return;
        }
        // Any other bomb needs a barrel on the map, which it uses up; on Fern Hollow the barrel is
        // the whole price.
        var barrel = map.Reach(barrelId, OBJECT_TYPE.BUILD);
        call.Require((BuildType?)call.Tables.Find<MapBuildingConfig>(barrel.ResourceId)?.type == BuildType.Bomb_Static, $"{barrelId} does not explode");
        if (map.Id != MapIds.FernHollow)
            call.Take(bomb.cost_id, bomb.cost_num);
        map.Remove(barrel);
    }

    private static void UnlockPoppers(Call call)
    {
        var once = call.Get<Player.SingleUse>("single_use");
        if (once.BombUnlock == 1 || call.Tables.Find<MapBuildingConfig>(BuildingIds.Popper) is not { } popper || call.Player.Level < popper.unlock.FirstOrDefault())
            return;
        once.BombUnlock = 1;
        call.Reply("single_use", once);
    }
}
