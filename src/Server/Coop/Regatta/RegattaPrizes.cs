using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Whoever has finished a task is paid for that week once, where they did it: also when they have left since, or come back much later.</summary>
internal static class RegattaPrizes
{
    /// <summary>Places in the world ranking that pay something.</summary>
    private const int LastInWorld = 20;

    /// <summary>Steps of the replay before the last one.</summary>
    private const int Steps = 5;

    /// <summary>The last week that the player was paid for.</summary>
    private const string Paid = "regatta_paid";

    /// <summary>The cooperative's group. While a prize waits it is the group that it was won in, and the prize is paid.</summary>
    [ServerAction("coop_rank_group")]
    public static void ShowGroup(Call call)
    {
        var race = call.Race();
        if (call.WonRace() is { } won)
        {
            call.Pay(won);
            if (won.Crew == race.Crew) call.Answer(won.Crew, won.Place <= RegattaResults.LastToRise ? "won" : "raced");
            race = won;
        }
        var log = call.LogOf(race);
        call.Reply<CooperativeRankGroupInfo>("cooperative_rank_group_info").CooperativeRankGroups.AddRange(
            call.GroupOf(race, log, Math.Min(call.Now, race.Dates.Ends)).Select(it => call.Describe(it, race.Division)).OfType<CooperativeRankGroup>());
        call.TellScore(race);
        if (!race.IsOver) return;
        call.Reply<CooperativeRankGroupScoreLogs>("cooperative_rank_group_score_logs").cooperative_rank_group_score_log.AddRange(
            from step in Enumerable.Range(1, Steps)
            from one in call.GroupOf(race, log, race.Dates.Begins + RegattaWeek.Lasts / (Steps + 1) * step)
            select new CooperativeRankGroupScoreLog { CooperativeId = one.Crew, ActivityScore = one.Score });
    }

    /// <summary>Who is in no cooperative any more sees no regatta: their prize lies with the others.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        while (call.Membership == null && call.WonRace() is { } won)
        {
            var (place, chests) = call.PrizeOf(won);
            foreach (var item in place.Concat(chests.SelectMany(static it => it))) call.GivePrize(item.ItemId, item.ItemNum);
            call.Settle(won);
        }
    }

    extension(Call call)
    {
        /// <summary>The cooperative's race is over, and the player has yet to see what it has brought.</summary>
        public bool HasWonRace() => call.Membership != null && call.WonRace() != null;

        /// <summary>The first week that the player has yet to be paid for. Who has rowed for several cooperatives in it belongs to the one that they did most for.</summary>
        public CrewWeek? WonRace()
        {
            int now = RegattaWeek.At(call.Now) is var week && week.Ends <= call.Now ? week.Number : week.Number - 1;
            var done = call.Rows<RegattaTask>().Where($"UserId = {call.UserId} AND Week > {call.Get<KeptNumber>(Paid).Value} AND Week <= {now} AND Score > 0 ORDER BY Week");
            if (done.Count == 0) return null;
            int crew = done.Where(it => it.Week == done[0].Week).GroupBy(static it => it.Crew).MaxBy(static it => it.Sum(static task => task.Score))!.Key;
            return call.Finish(call.Rows<CrewWeek>().Find($"Crew = {crew} AND Week = {done[0].Week}")!);
        }

        /// <summary>The client shows what there was once it has shown the race.</summary>
        private void Pay(CrewWeek won)
        {
            var (place, chests) = call.PrizeOf(won);
            var told = call.Reply<CooperativeRankGroupReward>("cooperative_rank_group_reward");
            told.OldLevel = won.Division;
            told.CoopRankGroupRewards.AddRange(place);
            foreach (var chest in chests)
            {
                var opened = new CooperativeRankGroupRewardChest();
                opened.CoopRankChestRewards.AddRange(chest);
                told.CooperativeRankGroupRewardChests.Add(opened);
            }
            call.Award([.. place, .. chests.SelectMany(static it => it)]);
            call.Settle(won);
        }

        /// <summary>What each member gets: for the place, and in the chests.</summary>
        private (List<StructIDNum> Place, List<List<StructIDNum>> Chests) PrizeOf(CrewWeek won)
        {
            var prizes = call.PrizesOf(won.Dates);
            var place = call.Contents(prizes.rank_group.Find(it => it.index == won.Place)?.reward ?? 0);
            // those of tasks that nobody was there to claim
            place.Add(new() { ItemId = ItemIds.CoopCoin, ItemNum = call.TakenIn(won.Week).Where(static it => it.State == RegattaTasks.Done).Sum(it => call.RewardOf(it).Coins) });
            if (won.Dates == won.Dates.LastOfSeason && call.WorldPlaceOf(won) is > 0 and <= LastInWorld and var rank && prizes.rank_global.FindLast(it => it.index <= rank) is { } best)
                place.Add(new() { ItemId = call.Tables.Number("coop_activity_rank_global_reward"), ItemNum = best.reward });
            return (
                [.. place.GroupBy(static it => it.ItemId).Select(static it => new StructIDNum { ItemId = it.Key, ItemNum = it.Sum(static part => part.ItemNum) }).Where(static it => it.ItemNum > 0)],
                [.. prizes.target.Take(won.Chests).Select(it => call.Contents(it.reward))]);
        }

        private void Settle(CrewWeek won) => call.Get<KeptNumber>(Paid).Value = won.Week;

        private List<StructIDNum> Contents(int reward) => [.. call.Tables.Find<OrderRewardConfig>(reward)?.Contents ?? []];
    }
}
