using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// An event's map that opens again for somebody who has been there. It has a coin of its own: targets pay it, prizes that the player
/// has already can be changed for it, and a shop takes it.
/// </summary>
internal static class ActivityRetro
{
    private const string TargetsKey = "retro_task_list", ShopKey = "retro_shop_list";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => Tell(call);

    [Hears]
    public static void OnBegan(Call call, EventBegan _) => Tell(call);

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        foreach (var again in call.RunningAgain())
        {
            foreach (var target in again.Targets.RetroTasks.Where(it => call.Tables.Find<RetroTaskTypeConfig>(it.TaskId) is { } row && row.Kind == deed.Kind
                && deed.IsAboutAny(row.Targets) && deed.IsOn(again.MapId)))
            {
                target.CurrentNum += deed.Count;
                call.Reply(TargetsKey, again.Targets);
            }
        }
    }

    /// <summary>What the player has earned and not taken waits among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (call.Again(deed.Run) is not { } again) return;
        if (again.Targets.RetroTasks.Sum(again.Take) is > 0 and var coins) call.GivePrize(again.Coin, coins);
        foreach (var item in again.TakeLast()) call.GivePrize(item.ItemId, item.ItemNum);
    }

    /// <param name="map_id">The event's map.</param>
    /// <param name="task_id">A target that is reached.</param>
    /// <param name="type">1: what there is for all targets together.</param>
    [ServerAction("retro_claim")]
    public static void Claim(Call call, int map_id, int task_id, int type)
    {
        var again = call.Require(map_id);
        if (type == 1)
        {
            var reward = again.TakeLast();
            call.Require(reward.Count > 0, $"Not all targets of {map_id} are reached, or their reward has been taken");
            call.Drop(DropOutType.ClaimRewards, reward);
        }
        else
        {
            int coins = again.Targets.RetroTasks.Where(it => it.TaskId == task_id).Sum(again.Take);
            call.Require(coins > 0, $"Target {task_id} is not reached, or its coins have been taken");
            call.Give(again.Coin, coins);
        }
        call.Reply(TargetsKey, again.Targets);
    }

    /// <param name="id">A row of the shop.</param>
    [ServerAction("retro_buy")]
    public static void Buy(Call call, int id)
    {
        var row = call.Tables.Find<RetroShopItemConfig>(id);
        call.Require(row != null, $"Nobody sells {id}");
        var again = call.Require(row.map_id);
        var bought = again.Shop.RetroShops.Find(it => it.ItemId == id)!;
        call.Require(bought.ItemNum < row.buy_count, $"{id} is sold out");
        call.Take(again.Coin, row.cost_num);
        bought.ItemNum++;
        call.Award(row.item_id, row.item_num);
        call.Reply(ShopKey, again.Shop);
    }

    extension(Call call)
    {
        /// <summary>What a task pays on such a map, where some things are worth coins.</summary>
        /// <param name="choices">For each building that the player has won before, with a | between them: 1 = coins, else they get another one.</param>
        public IEnumerable<(int Id, int Count)> Change(int mapId, IEnumerable<(int Id, int Count)> rewards, string choices)
        {
            if (call.OpenRunOn(mapId) is not { } run || call.Again(run) is not { } again) return rewards;
            var chosen = new Queue<string>(choices.Split('|'));
            return [.. rewards.Select(reward =>
            {
                int coins = reward.Count * call.Tables.Find<RetroActivityChangeConfig>(mapId)?.WorthOf(reward.Id) ?? 0;
                // there is an answer for each of them, also for what is worth nothing
                bool isChanged = call.Tables.Find<MapBuildingConfig>(reward.Id) == null
                    || call.FindsOn(mapId)?.Has(reward.Id) == true && chosen.TryDequeue(out var choice) && choice == "1";
                return isChanged && coins > 0 ? (again.Coin, coins) : reward;
            })];
        }

        private IEnumerable<SecondRun> RunningAgain() => call.RunningEvents.Select(call.Again).OfType<SecondRun>();

        private SecondRun Require(int mapId)
        {
            var again = call.OpenRunOn(mapId) is { } run ? call.Again(run) : null;
            call.Require(again != null, $"Map {mapId} is not open again");
            return again;
        }

        /// <summary>Null for the first time that the player is there, and for events without any of this.</summary>
        private SecondRun? Again(EventRun run) =>
            call.Tables.Find<RetroActivityTemplateConfig>(run.Event.map_id) is { } row && call.FindsOn(row.id)?.StartTime < run.Begins ? new(call, run, row) : null;
    }

    private static void Tell(Call call)
    {
        foreach (var again in call.RunningAgain())
        {
            call.Reply(TargetsKey, again.Targets);
            call.Reply(ShopKey, again.Shop);
        }
    }

    /// <summary>What a player has of one run. The client adds up what it hears, so each target and each offer is told, also those with nothing yet.</summary>
    private sealed class SecondRun
    {
        private readonly Call call;
        private readonly RetroTaskConfig row;

        public SecondRun(Call call, EventRun run, RetroActivityTemplateConfig template)
        {
            this.call = call;
            (MapId, Coin) = (template.id, template.currency_id);
            row = call.Tables.Find<RetroTaskConfig>(MapId) ?? new();
            (Targets, Shop) = (call.Get<Player.RetroTaskList>(run, TargetsKey), call.Get<RetroShopList>(run, ShopKey));
            Targets.MapId = MapId;
            foreach (var target in row.achieve_target.Where(it => !Targets.RetroTasks.Exists(known => known.TaskId == it.task_id)))
                Targets.RetroTasks.Add(new() { TaskId = target.task_id });
            foreach (var offer in call.Tables.All<RetroShopItemConfig>().Where(it => it.map_id == MapId && !Shop.RetroShops.Exists(known => known.ItemId == it.id)))
                Shop.RetroShops.Add(new() { ItemId = offer.id });
        }

        public int MapId { get; }

        public int Coin { get; }

        public Player.RetroTaskList Targets { get; }

        public RetroShopList Shop { get; }

        /// <returns>The coins of a target, once.</returns>
        public int Take(RetroTask target)
        {
            if (!row.CanClaim(target)) return 0;
            target.IsClaim = 1;
            return row.currency_num[row.achieve_target.FindIndex(it => it.task_id == target.TaskId)];
        }

        /// <returns>What there is for all targets together, once.</returns>
        public List<StructIDNum> TakeLast()
        {
            if (!row.CanClaimLast(Targets)) return [];
            Targets.LastRewardStatus = 1;
            return [.. call.Tables.Find<OrderRewardConfig>(row.last_reward)!.Contents];
        }
    }
}
