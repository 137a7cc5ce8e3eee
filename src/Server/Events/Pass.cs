using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The pass of a season: stars for whatever players do, levels for stars, rewards for levels.</summary>
internal static class Pass
{
    private const string Key = "battle_pass";
    private const int Event = 9, StarsOfOrder = 10;

    /// <param name="config_id">The level's row; 0 = all that the player has reached.</param>
    [ServerAction("battle_pass_reward")]
    public static void Claim(Call call, int config_id)
    {
        var pass = call.RunningPass();
        int level = config_id == 0 ? 0 : pass.Season.LevelOf(config_id);
        call.Require(level >= 0 && level <= pass.Record.PassLevel, $"The level of {config_id} is not reached");
        var (rewards, marks) = pass.Take(config_id == 0 ? Enumerable.Range(1, pass.Record.PassLevel) : [level]);
        call.Require(marks.Count > 0, "There is nothing left to take");
        call.Award(rewards);
        if (config_id == 0) Tell(call, pass, marks);
        else call.Reply("battle_pass_reward", marks[0]);
    }

    /// <param name="level">How many.</param>
    [ServerAction("battle_pass_buy_level")]
    public static void BuyLevels(Call call, int level)
    {
        var pass = call.RunningPass();
        call.Require(level > 0 && level <= pass.Season.MostLevel(pass.IsPaid) - pass.Record.PassLevel, $"{level} levels are not for sale");
        call.Take(ItemIds.Gem, level * call.Tables.Number("bp_pay_level"));
        call.GiveStars(level * pass.Season.StarsOfLevel);
    }

    [Hears]
    public static void OnSpent(Call call, Spent deed)
    {
        if (deed.ItemId == ItemIds.Energy) call.GiveStars(deed.Count);
    }

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind == GoalKind.FillOrder) call.GiveStars(StarsOfOrder);
    }

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => TellAll(call);

    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        if (deed.Run.Event.id == Event) TellAll(call);
    }

    /// <summary>However long ago it was: what the player has reached and not taken is among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        if (call.PassOf(deed.Run) is not { } pass) return;
        var (rewards, _) = pass.Take(Enumerable.Range(1, pass.Record.PassLevel));
        foreach (var prize in rewards.GroupBy(static it => it.ItemId, static it => it.ItemNum)) call.GivePrize(prize.Key, prize.Sum());
    }

    extension(Call call)
    {
        /// <summary>Buys the pass, the top pass, or the way from the one to the other.</summary>
        public void TakePass(PaymentConfig offer)
        {
            var pass = call.RunningPass();
            var (before, after) = offer.id switch
            {
                PassSeason.Pass => (0, 1),
                PassSeason.TopPass => (0, PassSeason.Top),
                _ => (1, PassSeason.Top),
            };
            call.Require(pass.Record.IsPay == before, $"{offer.id} is not for who has {pass.Record.IsPay}");
            pass.Record.IsPay = after;
            call.GiveStars(offer.offer_num * pass.Season.StarsOfLevel);
            if (pass.Season.BuildingOf(offer) is var building and not 0) call.Drop(DropOutType.ClaimRewards, [new StructIDNum { ItemId = building, ItemNum = 1 }]);
        }

        private SeasonPass RunningPass()
        {
            var pass = call.FindPass();
            call.Require(pass != null, "No season runs");
            return pass;
        }

        /// <returns>Whether the client has a window to open about the season: when it is new, and when it ends soon.</returns>
        public bool HasSeasonNews()
        {
            if (call.FindPass() is not { Record.FinishTime: var ends }) return false;
            var (told, warning) = (call.Get<Greetings>("greetings"), PassSeason.WarningAt(ends - call.Now));
            bool isNew = told.Season != ends;
            if (!isNew && warning <= told.Warning) return false;
            (told.Season, told.Warning) = (ends, isNew ? 0 : warning);
            return true;
        }

        /// <summary>A season keeps the dates with which the player has begun it, whatever the calendar says since.</summary>
        private SeasonPass? FindPass() =>
            call.Get<ToldEvents>("told_events").Events.Find(it => it.Id == Event && it.Begins <= call.Now && call.Now < it.Ends) is { } told
                && call.Programme.FirstOrDefault(static it => it.id == Event) is { } timed ? call.PassOf(new(timed, told.Begins, told.Ends)) : null;

        private SeasonPass? PassOf(EventRun run)
        {
            if (run.Event.id != Event || call.Tables.All<BattlePassConfig>().ToList() is not { Count: > 0 } seasons) return null;
            // it begins some days before the four weeks that count
            var row = seasons[Calendar.SeasonOf(run.Begins + Calendar.Week) % seasons.Count];
            var pass = new SeasonPass(new(row, call.Tables.Find<BattlePassRewardConfig>), call.Get<BattlePass>(run, Key));
            (pass.Record.ConfigId, pass.Record.FinishTime) = (row.id, run.Ends);
            pass.CountLevel();
            return pass;
        }

        private void GiveStars(int count)
        {
            if (call.FindPass() is not { } pass) return;
            pass.Record.PassExp += count;
            pass.CountLevel();
            Tell(call, pass, []);
        }
    }

    private static void TellAll(Call call)
    {
        if (call.FindPass() is { } pass) Tell(call, pass, pass.Record.BattlePassRewards);
    }

    /// <param name="marks">Those that the client does not know.</param>
    private static void Tell(Call call, SeasonPass pass, IEnumerable<BattlePassReward> marks)
    {
        var (held, told) = (pass.Record, call.Reply<BattlePass>(Key));
        (told.ConfigId, told.PassLevel, told.PassExp, told.IsPay, told.FinishTime) = (held.ConfigId, held.PassLevel, held.PassExp, held.IsPay, held.FinishTime);
        foreach (var mark in marks) told.BattlePassRewards.AddOnce(mark);
    }
}

/// <summary>What a player has of one season's pass.</summary>
internal sealed record SeasonPass(PassSeason Season, BattlePass Record)
{
    public bool IsPaid => Record.IsPay > 0;

    public void CountLevel() => Record.PassLevel = Season.LevelAt(Record.PassExp, IsPaid);

    /// <summary>Takes what these levels still pay.</summary>
    /// <returns>The rewards, and the levels' marks that have changed.</returns>
    public (List<StructIDNum> Rewards, List<BattlePassReward> Marks) Take(IEnumerable<int> levels)
    {
        var known = Record.BattlePassRewards.ToDictionary(static it => it.ConfigId);
        List<StructIDNum> rewards = [];
        List<BattlePassReward> marks = [];
        foreach (int level in levels)
        {
            if (Season.RewardOf(level) is not { } row) continue;
            int id = Season.IdOf(level);
            var mark = known.GetValueOrDefault(id);
            bool takes_free = mark is not { FreeReceived: true }, takes_paid = IsPaid && mark is not { PayReceived: true };
            if (!takes_free && !takes_paid) continue;
            if (mark == null) Record.BattlePassRewards.Add(mark = new() { ConfigId = id });
            if (takes_free) rewards.AddRange(row.Free);
            if (takes_paid) rewards.AddRange(row.Paid);
            mark.FreeReceived = true;
            mark.PayReceived |= takes_paid;
            marks.Add(mark);
        }
        return (rewards, marks);
    }
}
