/*
 * Leads a pan through Prepare, StartCook and CookEnd, and back to Prepare. Begin takes the
 * ingredients and starts the fire, TakeOff records where the marker stood and the time taken, and
 * Serve turns these into portions, experience and points. BeginAgain goes from CookEnd back to
 * StartCook for gems. Each of these steps gets its pan from PanOf, which refuses it in a wrong
 * state, so steps out of order fail.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The player has taken a dish that the jury gives so many points.</summary>
internal readonly record struct Fried(int Points);

/// <summary>A pan fries one dish at a time. How well it is done depends on when the player takes it off the fire.</summary>
internal static class PanFry
{
    [ServerAction("pan_fried_start")]
    public static void Begin(Call call, int building_id, int map_id, int item_id)
    {
        var pan = PanOf(call, map_id, building_id, PanFriedState.Prepare);
        var row = call.Tables.Find<MapBuildingConfig>(call.Map(map_id).Reach(building_id, OBJECT_TYPE.BUILD).ResourceId)!;
        var recipe = call.Tables.Find<ItemComposeConfig>(item_id);
        call.Require(
            recipe != null && row.compose_item_id.Contains(item_id) && call.Tables.Find<ItemConfig>(item_id)!.unlock <= call.Player.Level,
            $"{building_id} does not fry {item_id}");
        // Nothing is taken until the pan's state, the recipe, the building and the player's level
        // have passed.
        foreach (var (item, count) in Composing.CostOf(recipe, call.Tables.Find<ItemConfig>))
            call.Take(item, count);

        (pan.ItemId, pan.ResetTimes) = (item_id, 0);
        PutOnFire(pan);
    }

    /// <param name="score_index">Where the marker stood.</param>
    /// <param name="milliseconds">That the player took.</param>
    /// <param name="mac">See <see cref="TokenSeal"/>.</param>
    [ServerAction("pan_fried_save")]
    public static void TakeOff(Call call, int building_id, int map_id, int score_index, int milliseconds, string mac)
    {
        var pan = PanOf(call, map_id, building_id, PanFriedState.StartCook);
        // Rate later uses the stored score_index as an index into this same table, so it must be
        // in range before it is kept.
        call.Require(
            score_index >= 0 && score_index < call.Tables.Numbers("steak_cooked_score_levels").Length && milliseconds >= 0,
            $"No marker stands at {score_index} after {milliseconds} ms");
        call.Require(mac == TokenSeal.Of(call.TokenKey, building_id, map_id, score_index, milliseconds), "Somebody else has cooked this");
        (pan.State, pan.Score, pan.Milliseconds) = ((int)PanFriedState.CookEnd, score_index, milliseconds);
    }

    [ServerAction("pan_fried_receive")]
    public static void Serve(Call call, int building_id, int map_id)
    {
        var pan = PanOf(call, map_id, building_id, PanFriedState.CookEnd);
        var (levelScore, points) = Rate(call, pan);
        var dish = new StructIDNum { ItemId = pan.ItemId, ItemNum = PanFrying.Portions(levelScore) };
        List<StructIDNum> meal = [dish];
        // No experience, no entry: the meal then holds the dish alone.
        if (PanFrying.Exp(points) is > 0 and var exp)
            meal.Add(new() { ItemId = ItemIds.Exp, ItemNum = exp });
        call.Drop(DropOutType.ClaimRewards, meal);
        call.Happened(new Did(GoalKind.Make, dish.ItemId, dish.ItemNum));
        call.Happened(new Fried(points));
        // Ends the round: a second Serve is refused until another dish has been fried.
        pan.State = (int)PanFriedState.Prepare;
    }

    [ServerAction("pan_fried_reset")]
    public static void BeginAgain(Call call, int building_id, int map_id)
    {
        var pan = PanOf(call, map_id, building_id, PanFriedState.CookEnd);
        var dish = call.Tables.Find<ItemPanFriedConfig>(pan.ItemId)!;
        // Checked before the price is looked up by ResetTimes: the first reset costs
        // reset_cost_gem[0], the second reset_cost_gem[1].
        call.Require(PanFrying.MayReset(dish, Rate(call, pan).Points, pan.ResetTimes), $"{pan.ItemId} is done");
        call.Take(ItemIds.Gem, dish.reset_cost_gem[pan.ResetTimes]);
        pan.ResetTimes++;
        PutOnFire(pan);
    }

    /// <summary>
    /// Pans of all maps share one list, so those of the entered map are picked out.
    /// </summary>
    [Hears]
    public static void Show(Call call, Entered entered) =>
        call.Reply<PanFriedDataList>("pan_fried_data_list").PanFriedDatas.AddRange(AllPans(call).Where(it => it.MapId == entered.MapId));

    private static List<PanFriedData> AllPans(Call call) => call.Get<PanFriedDataList>("pan_fried_data_list").PanFriedDatas;

    /// <summary>The pan as it will be told, if it is what the player takes it for.</summary>
    private static PanFriedData PanOf(Call call, int mapId, int buildingId, PanFriedState state)
    {
        var building = call.Map(mapId).Reach(buildingId, OBJECT_TYPE.BUILD);
        call.Require(
            building.Status == 0 && call.Tables.Find<MapBuildingConfig>(building.ResourceId)!.type == (int)BuildType.PanFried, $"{buildingId} is no pan");
        var pan = AllPans(call).Find(it => it.MapId == mapId && it.BuildingId == buildingId);
        if (pan == null)
            AllPans(call).Add(pan = new PanFriedData { MapId = mapId, BuildingId = buildingId });
        call.Require(pan.State == (int)state, $"{buildingId} is not at {state}");
        // Put into the reply before the caller changes it: callers set their fields on this same
        // object and do not reply with it again.
        call.Reply("pan_fried_data", pan);
        return pan;
    }

    /// <summary>
    /// ResetTimes is left alone, since it counts the resets of one dish: Begin sets it to 0,
    /// BeginAgain adds 1.
    /// </summary>
    private static void PutOnFire(PanFriedData pan) => (pan.State, pan.Score, pan.Milliseconds) = ((int)PanFriedState.StartCook, 0, 0);

    /// <summary>
    /// Score is a position, not a value: with levels 10, 20 and 30, a Score of 1 gives 20. The
    /// level score alone sets the portions; the points also depend on the dish and the time.
    /// </summary>
    private static (int LevelScore, int Points) Rate(Call call, PanFriedData pan)
    {
        int levelScore = call.Tables.Numbers("steak_cooked_score_levels")[pan.Score];
        return (levelScore, PanFrying.Points(levelScore, call.Tables.Find<ItemPanFriedConfig>(pan.ItemId)!, pan.Milliseconds));
    }
}
