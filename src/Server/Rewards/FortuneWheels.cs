/*
 * Keeps one wheel per building and map, tells the client of it when the player enters, and turns
 * it for a price. The slices are dealt when a wheel is first needed, and again on a fresh entry
 * after it was turned. DrawIndex links the two paths: a turn sets it, and dealing sets it back to
 * NotTurned.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Wheels that turn for tickets. Each slice is as likely as any other. After a turn they stay as they are until the player comes again.</summary>
internal static class FortuneWheels
{
    private const string Key = "turntable_list";
    private const int Slices = 8, NotTurned = -1;

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        var wheels = call.Map(entered.MapId).Items.Where(it => (BuildType?)call.Tables.Find<MapBuildingConfig>(it.ResourceId)?.type == BuildType.Lottery);
        foreach (var building in wheels)
        {
            var wheel = WheelOf(call, entered.MapId, building);
            // A wheel that was not turned keeps its slices, so leaving and coming back does not
            // deal better ones.
            if (!entered.IsAgain && wheel.DrawIndex != NotTurned) LayOut(call, wheel, call.Tables.Find<MapBuildingConfig>(building.ResourceId)!);
            call.Reply<TurntableList>(Key).TurntableInfoes.Add(wheel);
        }
    }

    [ServerAction("draw")]
    public static void Draw(Call call, int map_id, int item_id)
    {
        var building = call.Map(map_id).Reach(item_id, OBJECT_TYPE.BUILD);
        var row = call.Tables.Find<MapBuildingConfig>(building.ResourceId)!;
        call.Require((BuildType)row.type == BuildType.Lottery, $"{item_id} is no wheel");
        var wheel = WheelOf(call, map_id, building);
        call.Take(row.turntable_cost_item, row.turntable_cost_count);
        // The slices stay as they are, prize included, so a further turn draws from the same ones
        // and only overwrites DrawIndex.
        wheel.DrawIndex = Random.Shared.Next(wheel.DrawInfoes.Count);
        var prize = wheel.DrawInfoes[wheel.DrawIndex];
        call.Award(prize.ItemId, prize.ItemNum);
        call.Happened(new Did(GoalKind.Buy, building.ResourceId));
        call.Reply<TurntableList>(Key).TurntableInfoes.Add(wheel);
    }

    private static TurntableInfo WheelOf(Call call, int mapId, MapItem building)
    {
        var wheel = call.Get<TurntableInfo>($"{Key}.{mapId}.{building.ItemId}");
        (wheel.MapId, wheel.ItemId) = (mapId, building.ItemId);
        // A new wheel has no slices yet. Dealing them here also sets DrawIndex to NotTurned, as 0
        // would mean the first slice.
        if (wheel.DrawInfoes.Count == 0) LayOut(call, wheel, call.Tables.Find<MapBuildingConfig>(building.ResourceId)!);
        return wheel;
    }

    private static void LayOut(Call call, TurntableInfo wheel, MapBuildingConfig row)
    {
        wheel.DrawInfoes.Clear();
        wheel.DrawIndex = NotTurned;
        StructIDNum[] prizes = [.. row.compose_item_id.Zip(row.compose_item_num, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count })];
        Random.Shared.Shuffle(prizes);
        // the piece is always there, others take turns
        StructIDNum[] slices = [.. call.PiecesFrom(row.id), .. prizes];
        // The pieces stand first, so the cut falls on the shuffled prizes: with one piece and ten
        // prizes, seven of the ten stay. Fewer than eight entries in all would throw here. The
        // second shuffle keeps the piece from always being the first slice.
        slices = slices[..Slices];
        Random.Shared.Shuffle(slices);
        wheel.DrawInfoes.AddRange(slices);
    }
}
