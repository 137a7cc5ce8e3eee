using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A building has come a step further. With its last one its status is 0.</summary>
internal readonly record struct Built(int MapId, MapItem Building);

/// <summary>Somebody on a map has got what they had asked for.</summary>
internal readonly record struct HandedIn(int MapId, int PersonId);

/// <summary>Buildings come to stand step by step, each paid with goods.</summary>
internal static class Construction
{
    /// <param name="status">The step that the player pays: one that is done already is not paid twice.</param>
    [ServerAction("upgrade")]
    public static void Build(Call call, int map_id, int item_id, int status)
    {
        var map = call.Map(map_id);
        var building = map.Reach(item_id, OBJECT_TYPE.BUILD);
        var row = call.Tables.Find<MapBuildingConfig>(building.ResourceId)!;
        call.Require(status > 0 && building.Status == status && row.IsBuiltInSteps, $"{item_id} has no step {status} to pay");
        var steps = StepsOf(call, map, row);
        call.Pay(steps.CostOf(status));

        building.Status = steps.After(status);
        map.Change(building);
        Reward(call, steps.RewardOf(status));
        if (building.Status == 0)
            Finish(call, map, building, row);
        call.Happened(new Built(map_id, building));
    }

    [ServerAction("npc_turn_in")]
    public static void HandIn(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var person = map.Reach(item_id, OBJECT_TYPE.ACTOR);
        call.Require(person.Status > 0, $"{person.ResourceId} asks for nothing");
        var row = call.Tables.Find<NPCConfig>(person.ResourceId)!;
        call.Pay(row.item_cost);

        person.Status = 0;
        map.Change(person);
        Reward(call, row.get_exp);
        call.Happened(new HandedIn(map_id, person.ResourceId));
    }

    /// <summary>All of this kind that stand at home, without what their steps take.</summary>
    public static void FinishAll(Call call, int building)
    {
        var home = call.Map(MapIds.Home);
        foreach (var item in home.Items.Where(it => it.ResourceId == building && it.Status != 0).ToList())
            Finish(call, home, item);
    }

    /// <summary>One building, without what its steps take.</summary>
    public static void Finish(Call call, PlayerMap map, MapItem building)
    {
        building.Status = 0;
        map.Change(building);
        call.Happened(new Built(map.Id, building));
    }

    extension(Call call)
    {
        /// <summary>Whether a building of a kind stands finished on the home island.</summary>
        public bool StandsAtHome(int building) => call.Map(MapIds.Home).FinishedBuildings.Any(it => it.ResourceId == building);

        /// <summary>Takes the goods that a step of work costs.</summary>
        public void Pay(int cost)
        {
            var row = call.Tables.Find<MapBuildingCostConfig>(cost);
            call.Require(row != null, $"There is no cost {cost}");
            foreach (var (item, count) in row.cost_ids.Zip(row.cost_nums))
                call.Take(item, count);
        }
    }

    public static BuildingSteps StepsOf(Call call, PlayerMap map, MapBuildingConfig row)
    {
        var finished = map.FinishedBuildings.Count(it => it.ResourceId == row.id);
        var entered = call.KnownMap(map.Id)?.EnterLevel ?? call.Player.Level;
        return BuildingSteps.Of(row, finished, BuildingSteps.Level(row, entered, call.Tables.Numbers("upgrade_cost_by_level")));
    }

    private static void Reward(Call call, int exp)
    {
        if (exp > 0)
            call.Drop(DropOutType.Mine, [new StructIDNum { ItemId = ItemIds.Exp, ItemNum = exp }]);
    }

    /// <summary>What it kept under fog is free now; some buildings were only the way to something else.</summary>
    public static void Finish(Call call, PlayerMap map, MapItem building, MapBuildingConfig row)
    {
        List<MapItem> free = row.unlock_fog == 0
            ? [.. map.UnbuiltAmong(row.change_id)]
            : call.Tables.Find<MapResourceConfig>(row.TurnsInto) == null ? [building] : [];
        foreach (var keeper in free)
            map.OpenFog(keeper);
        call.Transform(map, building, row.change_id, row.change_to_id, row.chest_model_id);
    }
}
