using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What a player has in one run of a contest.</summary>
internal sealed record Contest(EventRun Run, RankActivityConfig Row, RankActivityInfo Record);

/// <summary>How far a player has come in a contest: all of them are ranked.</summary>
/// <param name="Begins">Of that run.</param>
/// <param name="Level">The player's when it began: rivals are as good as that.</param>
[Rows(key: $"{nameof(Contest)}, {nameof(Begins)}, {nameof(UserId)}")]
internal sealed record ContestScore(int Contest, int Begins, int UserId, int Score, int Level);

/// <summary>
/// The contests that go with events, one after the other. What the player has reached belongs to that run. One that is over stays the
/// one that the client is told of until its window has been open: meanwhile the next one counts.
/// </summary>
internal static class Rankings
{
    private const string Key = "rank_activity_info", Over = "ended_contest";

    [ServerAction("rank_info")]
    public static void Tell(Call call)
    {
        if (call.ShownContest() is not { } contest)
        {
            call.Reply(Key, new RankActivityInfo());
            return;
        }
        contest.Record.HasMarathonReward = (RankActivityType)contest.Row.type == RankActivityType.Marathon && contest.Reached.Any();
        if (!contest.Record.IsEnd) contest.Record.GroupRank = contest.Row.disable_group ? 0 : call.PlaceIn(call.GroupOf(contest));
        var told = contest.Record;
        (told.GroupPlace, told.GlobalPlace, told.AwaitsLook) = (contest.Row.disable_group ? 0 : told.GroupRank + 1, told.IsEnd ? told.GlobalRank + 1 : 0, told.IsEnd);
        call.Reply(Key, told);
        call.TellOrders(contest);
    }

    /// <summary>The player has closed the window of a contest that is over: what was not taken there is handed to them.</summary>
    [ServerAction("rank_seen")]
    public static void See(Call call)
    {
        var left = call.Leave();
        if (left.Count > 0) call.Show(left);
        else Tell(call);
    }

    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        if (call.ContestOf(deed.Run) is { } contest) call.Count(contest, call.Options.Plenty ? contest.Row.target[contest.Row.target.Count / 2].target_point : 0);
        Tell(call);
    }

    /// <summary>However long ago it was: the places are those of its last moment.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (call.ContestOf(deed.Run) is { } contest)
        {
            // nobody has come to see how the last one ended
            foreach (var prize in call.Leave()) call.GivePrize(prize.ItemId, prize.ItemNum);
            call.Count(contest, call.PointsLeftIn(contest));
            call.WriteOfLateOrder(contest);
            contest.Record.IsEnd = true;
            if (contest.Record.Score >= contest.Row.enter_group_score)
            {
                (contest.Record.GroupRank, contest.Record.GlobalRank) = (call.PlaceIn(call.GroupOf(contest)), call.PlaceIn(call.WorldOf(contest)));
                (contest.Record.HasGroupReward, contest.Record.HasGlobalReward) = (call.GroupReward(contest) != 0, call.WorldReward(contest) != 0);
            }
            if (contest.IsOwed) (call.Ended.Id, call.Ended.Begins, call.Ended.Ends) = (deed.Run.Event.id, deed.Run.Begins, deed.Run.Ends);
        }
        Tell(call);
    }

    /// <summary>What its shop takes counts when it is found: spending it costs nobody their place.</summary>
    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        if (call.RunningRow is { show_shop: not 0 } row && row.shop_cost_item_id == deed.ItemId) call.Score(deed.Count);
    }

    [Hears]
    public static void OnFried(Call call, Fried deed)
    {
        if (call.RunningRow is { type: (int)RankActivityType.Targets, show_shop: 0 }) call.Score(deed.Points);
    }

    extension(Contest contest)
    {
        /// <summary>The places of the targets whose rewards the player can take.</summary>
        public IEnumerable<int> Reached => Enumerable.Range(0, contest.Row.target.Count)
            .Where(i => contest.Row.target[i].target_point <= contest.Record.Score && contest.Record.TargetClaimedIds?.Contains(i) != true);

        /// <summary>Something is left to be taken.</summary>
        public bool IsOwed => contest.Record.HasGroupReward || contest.Record.HasGlobalReward || contest.Reached.Any();
    }

    extension(Call call)
    {
        /// <summary>A contest is over, and the player has yet to see which place they have won.</summary>
        public bool HasWonPlace() => call.EndedContest() is { Record: { HasGroupReward: true } or { HasGlobalReward: true } };

        public Contest? RunningContest() => call.RunningEvents.Select(call.ContestOf).FirstOrDefault(static it => it != null);

        /// <summary>The one that the client knows of.</summary>
        public Contest? ShownContest() => call.EndedContest() ?? call.RunningContest();

        /// <summary>The player comes by points in the contest that runs.</summary>
        public void Score(int points)
        {
            if (call.RunningContest() is not { } contest) return;
            call.Count(contest, points);
            Tell(call);
        }

        // PERF: asked at whatever the player gains, so it reads nothing that is the player's
        public RankActivityConfig? RunningRow =>
            call.RunningEvents.Select(it => call.Tables.Find<RankActivityConfig>(it.Event.rank_activity_id)).FirstOrDefault(static it => it != null);

        /// <summary>The one that is over and has not been looked at.</summary>
        private Contest? EndedContest() =>
            call.Programme.FirstOrDefault(it => it.id == call.Ended.Id) is { } timed ? call.ContestOf(new(timed, call.Ended.Begins, call.Ended.Ends)) : null;

        private ToldEvent Ended => call.Get<ToldEvent>(Over);

        private Contest? ContestOf(EventRun run)
        {
            if (call.Tables.Find<RankActivityConfig>(run.Event.rank_activity_id) is not { } row) return null;
            var record = call.Get<RankActivityInfo>(run, Key);
            (record.RankActivityId, record.EndTime) = (row.id, run.Ends);
            return new(run, row, record);
        }

        private void Count(Contest contest, int points)
        {
            contest.Record.Score += points;
            if (contest.Row.show_shop != 0) contest.Record.ShopScore = contest.Record.Score;
            call.Rows<ContestScore>().Keep(new(contest.Row.id, contest.Run.Begins, call.UserId, contest.Record.Score, call.LevelIn(contest)));
        }

        /// <returns>Whatever the player has not taken of the contest that is over. From now on the next one is told of.</returns>
        private List<StructIDNum> Leave()
        {
            if (call.EndedContest() is not { } contest) return [];
            (call.Ended.Id, call.Ended.Begins, call.Ended.Ends) = (0, 0, 0);
            return [.. call.TakeAll(contest).GroupBy(static it => it.ItemId, static it => it.ItemNum).Select(static it => new StructIDNum { ItemId = it.Key, ItemNum = it.Sum() })];
        }
    }
}
