using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Chests drift between the islands: a bottle that is free, and an ornate box for gems.</summary>
internal static class SeaChests
{
    private const string Bottles = "bottles_taken";

    /// <param name="c">such as <see cref="PierChest.Bought"/></param>
    [ServerAction("pier_claim_chest")]
    public static void Take(Call call, int chest_id, int c)
    {
        var pier = call.Get<Player.Pier>(Pier.Key);
        var chest = pier.Chests.Find(it => it.Id == chest_id);
        var row = call.Tables.Find<IslandChestConfig>(chest?.ConfigId ?? 0);
        call.Require(chest != null && row != null && chest.Drifts(row, call.Now), $"Chest {chest_id} does not drift by");
        chest.Count = row.cost.Count == 0 ? ++call.OfToday(Bottles).Count : chest.TakenToday(call.Now) + 1;
        chest.ClaimTime = call.Now;

        var taken = new PierChest { Id = chest.Id, ConfigId = chest.ConfigId, Count = chest.Count, ClaimTime = chest.ClaimTime };
        if (c != PierChest.LeftAlone)
        {
            call.Require(c == PierChest.Bought || row.cost.Count == 0, "It is not free");
            foreach (var cost in row.cost) call.Take(cost.id, cost.num);
            taken.Rewards.AddRange(call.Tables.Find<OrderRewardConfig>(Random.Shared.GetItems(row.reward, 1)[0])!.Contents);
            foreach (var item in taken.Rewards) call.Award(item.ItemId, item.ItemNum);
        }
        call.Reply(Pier.Key, new Player.Pier { Id = pier.Id, Chests = { taken } });
    }

    /// <summary>One of each kind drifts near every pier. A bottle is told as never taken once there is another: a client goes by that.</summary>
    public static void LetDrift(Call call, Player.Pier pier)
    {
        foreach (var row in call.Tables.All<IslandChestConfig>())
        {
            var chest = pier.Chests.Find(it => it.ConfigId == row.id);
            if (chest == null) pier.Chests.Add(new PierChest { Id = row.id, ConfigId = row.id });
            else if (row.cost.Count == 0 && call.ClientNow - chest.ClaimTime >= row.interval && call.OfToday(Bottles).Count < row.max) (chest.ClaimTime, chest.Count) = (0, 0);
        }
    }
}
