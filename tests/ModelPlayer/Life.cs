using QuayMeadow.Server;

namespace QuayMeadow.ModelPlayer;

/// <summary>What a day has come to.</summary>
internal sealed record Day(int Number, Purse Purse, int Energy, int Orders, int Deeds, Dictionary<string, int> Exp, Dictionary<string, int> Gold, Dictionary<string, int> Food, Dictionary<string, int> Waits);

/// <summary>Plays as somebody does who comes three times a day, for a quarter of an hour, and knows what they want.</summary>
internal sealed class Life : IDisposable
{
    private const int Minute = 60, Hour = 60 * Minute, RoundTime = 2 * Minute, LeftToCook = 6;

    private static readonly int[] hours = [8, 14, 20];

    private readonly Session session;
    private readonly Builder builder;
    private readonly Rewards rewards;
    private readonly Farm farm;
    private readonly Workshops workshops;
    private readonly Trader trader;
    private readonly Sailor sailor;
    private readonly Explorer explorer;

    public Life(string content)
    {
        session = new Session(content);
        rewards = new Rewards(session);
        builder = new Builder(session, rewards);
        farm = new Farm(session, builder);
        workshops = new Workshops(session);
        trader = new Trader(session);
        sailor = new Sailor(session);
        explorer = new Explorer(session, rewards);
    }

    public IReadOnlyList<string> Refused => session.Diary.Refused;

    public IEnumerable<Day> Play(int days)
    {
        for (int day = 1; day <= days; day++)
        {
            session.Diary.BeginDay();
            builder.NewDay();
            for (int visit = 0; visit < hours.Length; visit++)
            {
                session.Wait((day - 1) * 24 * Hour + hours[visit] * Hour - session.Passed);
                // the first half hour tells how everything goes
                Visit(visit, day == 1 && visit == 0 ? 15 : 6);
            }
            var diary = session.Diary;
            yield return new(day, Purse.Of(session.Look), diary.Energy, diary.Orders, diary.Deeds, new(diary.Exp), new(diary.Gold), new(diary.Food), new(diary.Waits));
        }
    }

    /// <returns>how long the server needs to settle all that has gone on meanwhile</returns>
    public TimeSpan StayAway(int days)
    {
        session.Wait(days * 24 * Hour);
        session.Do("enter_map", ("map_id", OpenMaps.Home));
        return session.Took;
    }

    public void Dispose() => session.Dispose();

    private void Visit(int visit, int rounds)
    {
        session.Do("enter_map", ("map_id", OpenMaps.Home));
        trader.BeginVisit(visit);
        for (int round = 1; round <= rounds; round++)
        {
            Round(round == rounds ? hours[(visit + 1) % hours.Length] - hours[visit] : 0);
            if (round < rounds) session.Wait(RoundTime);
        }
        builder.Complain(Think());
        trader.Complain();
        explorer.Complain();
    }

    /// <param name="away">hours until the next visit; 0 = the player stays</param>
    private void Round(int away)
    {
        rewards.Listen();
        farm.Collect();
        workshops.Collect();
        rewards.Take(builder);
        explorer.Discover();
        explorer.Clear(Think);
        builder.Build();
        builder.Buy(Think());
        trader.Trade(Think());
        sailor.Sail();
        workshops.Extend();
        workshops.Work(Think());
        workshops.Cook(Think(), LeftToCook);
        farm.Feed();
        farm.Sow(Think(), away == 0 ? RoundTime : (away + 24) % 24 * Hour);
    }

    private Plan Think()
    {
        var plan = new Plan(session.Look);
        builder.Think(plan);
        rewards.Think(plan);
        farm.Think(plan);
        sailor.Think(plan);
        trader.Think(plan);
        return plan;
    }
}
