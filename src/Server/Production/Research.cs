/*
 * Grows one plant at a time for the player, kept as the single "graduate_info" entry. Begin takes
 * gold and sets the end time and the work needed, Finish ends the waiting for a price, and Clear
 * spends energy on the ready plant until the work is done and its drop is given. Login and each of
 * these steps send the entry through Tell.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The potting shed: what grows nowhere else is grown there, one plant at a time.</summary>
internal static class Research
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => Tell(call);

    [ServerAction("graduate")]
    public static void Begin(Call call, int product_id)
    {
        var plant = call.PottedPlant;
        // A plant that is ready but not wholly cleared still fills the shed.
        call.Require(!plant.IsUnderWay(), $"{plant.ResourceId} is still in the shed");
        call.Require(call.Sheds.Any(shed => shed.compose_item_id.Contains(product_id)), $"No shed grows {product_id}");

        var recipe = call.Tables.Find<ItemComposeConfig>(product_id)!;
        call.Take(ItemIds.Gold, recipe.cost_num[0]);
        plant.ResourceId = product_id;
        plant.EndTime = call.Now + recipe.cost_time;
        plant.LeftCost = call.Tables.Find<MapResourceConfig>(product_id)!.cost;
        Tell(call);
    }

    [ServerAction("graduate_speed")]
    public static void Finish(Call call)
    {
        var plant = call.PottedPlant;
        call.Require(plant.IsUnderWay() && !plant.IsReady(call.Now), "Nothing grows in the shed");
        call.Take(call.Tables.Number("research_cool_speed_id"), call.Tables.Number("build_cool_speed_num"));
        // Ends the waiting only: LeftCost stays, so the plant still has to be cleared with energy.
        plant.EndTime = call.Now;
        Tell(call);
    }

    /// <summary>Clears the plant with the energy that there is. Too little leaves the rest of the work for another time.</summary>
    [ServerAction("graduate_mine")]
    public static void Clear(Call call)
    {
        var plant = call.PottedPlant;
        call.Require(plant.IsReady(call.ClientNow), "Nothing is ready in the shed");
        call.Require(call.Count(ItemIds.Energy) > 0, "The player is too tired");
        // With 30 left and 20 done by Work, 10 remain for a later call, and nothing drops yet.
        plant.LeftCost -= call.Work(call.Count(ItemIds.Energy), plant.LeftCost);
        if (!plant.IsUnderWay())
            call.DropFrom(call.Tables.Find<MapResourceConfig>(plant.ResourceId)!);
        Tell(call);
    }

    private static void Tell(Call call) => call.Reply("graduate_info", call.PottedPlant);

    extension(Call call)
    {
        private GraduateInfo PottedPlant => call.Get<GraduateInfo>("graduate_info");

        // A building without a row in the table gives null here and is left out.
        private IEnumerable<MapBuildingConfig> Sheds =>
            from item in call.Map(MapIds.Home).FinishedBuildings
            let row = call.Tables.Find<MapBuildingConfig>(item.ResourceId)
            where row?.type == (int)BuildType.Research
            select row;
    }
}
