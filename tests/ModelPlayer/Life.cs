/*
 * Simulates a player's life on one session, shared by the helper objects, each of which handles
 * one side of the game. Play goes through days of three visits, PlayOn through one unbroken
 * sitting; both are iterators, so the game moves only while the caller enumerates, and they yield
 * a Day as a summary. Both lead to Round, which sends the helpers out in a fixed order and has
 * Think draw up a new plan before the steps that need one. The session must stay undisposed until
 * the enumeration is over.
 */
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>What a day has come to, or ten minutes of an evening.</summary>
internal sealed record Day(int Number, Purse Purse, int Energy, int Orders, int Deeds, Dictionary<string, int> Exp, Dictionary<string, int> Gold, Dictionary<string, int> Food, Dictionary<string, int> Outings, Dictionary<string, int> GivenEnergy, Dictionary<string, int> GivenGems, Dictionary<string, int> Waits, int[] Tasks);

/// <summary>Plays as somebody does who comes three times a day, for a quarter of an hour, and knows what they want.</summary>
internal sealed class Life : IDisposable
{
    /// <summary>
    /// Times are in seconds. Pace limits clearing in a round of PlayOn; the rounds of a visit have
    /// no such limit.
    /// </summary>
    private const int Minute = 60, Hour = 60 * Minute, RoundTime = 2 * Minute, LeftToCook = 6, Pace = 2;

    private static readonly int[] hours = [8, 14, 20];

    private readonly Session session;
    private readonly Builder builder;
    private readonly Rewards rewards;
    private readonly Farm farm;
    private readonly Workshops workshops;
    private readonly Trader trader;
    private readonly Sailor sailor;
    private readonly Explorer explorer;
    private readonly Scholar scholar;
    private readonly Shopper shopper;
    private readonly Vendor vendor;
    private readonly Diver diver;
    private readonly Wanderer wanderer;
    private readonly Fairgoer fairgoer;
    private readonly Contestant contestant;
    private readonly Presents presents;
    private readonly Rower rower;

    public Life(string content)
        : this(new Session(content))
    {
    }

    private Life(Session session)
    {
        this.session = session;
        // Rewards must exist before the builder, the explorer and the shopper, and the explorer
        // before the diver and the fairgoer, since they are handed over here.
        rewards = new Rewards(session);
        builder = new Builder(session, rewards);
        farm = new Farm(session, builder);
        workshops = new Workshops(session);
        trader = new Trader(session);
        sailor = new Sailor(session);
        explorer = new Explorer(session, rewards);
        scholar = new Scholar(session);
        shopper = new Shopper(session, rewards);
        vendor = new Vendor(session);
        diver = new Diver(session, explorer);
        wanderer = new Wanderer(session);
        fairgoer = new Fairgoer(session, explorer);
        contestant = new Contestant(session);
        presents = new Presents(session);
        rower = new Rower(session);
    }

    /// <summary>A life that ended yesterday evening, so that somebody else can go on with it today.</summary>
    /// <param name="data">the game's folder: what <c>./play --data</c> names</param>
    public static Life ToGoOnWith(string content, string data, int days)
    {
        // An existing database is refused before anything is created, so a player who is already
        // there is not played over.
        string file = Path.Combine(data, "server", "server.db");
        if (File.Exists(file)) throw new IOException($"{data} already holds a player");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        // Starts at the beginning of the day that lies so many days back: with 3 days, play covers
        // the three days before today and ends yesterday evening.
        return new(new Session(content, file, Calendar.DayOf(new ServerClock().Now) * Calendar.Day - days * Calendar.Day));
    }

    public IReadOnlyList<string> Refused => session.Diary.Refused;

    public IEnumerable<Day> Play(int days)
    {
        for (int day = 1; day <= days; day++)
        {
            session.Diary.BeginDay();
            builder.LookForRoom();
            for (int visit = 0; visit < hours.Length; visit++)
            {
                // Waits up to a fixed point counted from the start, so time spent in earlier
                // visits does not add up. The second visit of day 2 begins at 24 + 14 = 38 hours,
                // less what has passed.
                session.Wait((day - 1) * 24 * Hour + hours[visit] * Hour - session.Passed);
                // the first half hour tells how everything goes
                Visit(visit, day == 1 && visit == 0 ? 15 : 6);
            }
            yield return Sum(day);
        }
    }

    /// <summary>Plays as somebody does who has just found the game and cannot stop.</summary>
    /// <returns>each ten minutes, by the minute in which they end</returns>
    public IEnumerable<Day> PlayOn(int minutes)
    {
        session.Do("enter_map", ("map_id", MapIds.Home));
        trader.BeginVisit(null);
        for (int minute = 1; minute <= minutes; minute++)
        {
            // Sections begin at minutes 1, 11, 21 and end at 10, 20, 30. Minutes after the last
            // full ten are played but not reported.
            if (minute % 10 == 1)
            {
                session.Diary.BeginDay();
                builder.LookForRoom();
            }
            Round(0, Pace);
            session.Wait(Minute);
            if (minute % 10 != 0) continue;
            builder.Complain(Think());
            trader.Complain();
            yield return Sum(minute);
        }
    }

    /// <returns>how long the server needs to settle all that has gone on meanwhile</returns>
    public TimeSpan StayAway(int days)
    {
        session.Wait(days * 24 * Hour);
        session.Do("enter_map", ("map_id", MapIds.Home));
        return session.Took;
    }

    public void Dispose() => session.Dispose();

    private Day Sum(int number)
    {
        var diary = session.Diary;
        // Copies the diary's dictionaries, so that a Day already handed out stays as it is when
        // the diary goes on.
        return new(number, Purse.Of(session.Look), diary.Energy, diary.Orders, diary.Deeds, new(diary.Exp), new(diary.Gold), new(diary.Food), new(diary.Outings), new(diary.GivenEnergy), new(diary.GivenGems), new(diary.Waits), [.. rewards.Open.Order()]);
    }

    private void Visit(int visit, int rounds)
    {
        session.Do("enter_map", ("map_id", MapIds.Home));
        trader.BeginVisit(visit);
        for (int round = 1; round <= rounds; round++)
        {
            // Only the last round knows that the player leaves. The gaps are 6, 6 and, from 20 to
            // 8 o'clock, -12, which Round turns into 12.
            Round(round == rounds ? hours[(visit + 1) % hours.Length] - hours[visit] : 0);
            // There is no wait after the last round: 6 rounds last 10 minutes, and 15 last 28.
            if (round < rounds) session.Wait(RoundTime);
        }
        builder.Complain(Think());
        trader.Complain();
        explorer.Complain();
    }

    /// <param name="away">hours until the next visit; 0 = the player stays</param>
    /// <param name="pace">things that are cleared</param>
    private void Round(int away, int pace = int.MaxValue)
    {
        // Whatever waits to be taken comes in first, so that the later steps can spend it.
        rewards.Listen();
        farm.Collect();
        workshops.Collect();
        presents.Take();
        rewards.Take(builder);
        contestant.Compete();
        rower.Row();
        scholar.Grow();
        diver.Dive();
        wanderer.Wander();
        fairgoer.Visit();
        explorer.Discover();
        // Clear gets the method and not a finished plan, so it can have the plan redrawn as the
        // stock changes. The steps below call Think again for the same reason: each may use up
        // what the last plan counted on.
        explorer.Clear(Think, pace);
        builder.Build();
        builder.Buy(Think());
        trader.Trade(Think());
        vendor.Sell(Think());
        shopper.Shop(Think());
        sailor.Sail();
        scholar.Study(Think());
        workshops.Extend();
        workshops.Work(Think());
        workshops.Cook(Think(), LeftToCook);
        farm.Feed();
        // Tells Sow how long crops may take: a round when the player stays, otherwise the hours
        // away, where -12 becomes (-12 + 24) % 24 = 12.
        farm.Sow(Think(), away == 0 ? RoundTime : (away + 24) % 24 * Hour);
    }

    private Plan Think()
    {
        // The order is the priority. A plan assigns what is in store or on its way to whoever asks
        // first, so moving a line changes who has to wait for new goods.
        var plan = new Plan(session.Look);
        builder.Think(plan);
        rewards.Think(plan);
        farm.Think(plan);
        sailor.Think(plan);
        rower.Think(plan);
        trader.Think(plan);
        return plan;
    }
}
