using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A cooperative's week in the regatta.</summary>
/// <param name="Week">The number of the <see cref="RegattaWeek"/>.</param>
/// <param name="Division">The one that it is raced in.</param>
/// <param name="IsOver">All that follows is final.</param>
/// <param name="Place">In its group; 0 when nobody did anything.</param>
[Rows(key: $"{nameof(Crew)}, {nameof(Week)}", nameof(Week))]
internal sealed record CrewWeek(int Crew, int Week, int Division, bool IsOver = false, int Place = 0, int Score = 0, int Members = 0, int Chests = 0)
{
    public RegattaWeek Dates => new(Week);
}

/// <summary>The weekly regatta of cooperatives. What its members have done by now is looked up, what all others have is worked out from the clock.</summary>
internal static class Regattas
{
    /// <summary>Which beginning or end of a week a player's client knows of, and whether the player has ever been asked to row.</summary>
    private const string Told = "regatta_told", Asked = "regatta_asked";

    [ServerAction("coop_all_info")]
    public static void ShowAll(Call call)
    {
        var race = call.Race();
        call.TellRace(race);
        call.TellOwnTasks(race);
        call.TellSeason(race);
        call.TellScore(race);
        ShowDates(call);
    }

    /// <summary>Also for who is in no cooperative: the regatta's shop is open to them.</summary>
    [ServerAction("coop_activity_date")]
    public static void ShowDates(Call call)
    {
        call.Reply("cooperative_activity_date", RegattaWeek.At(call.Now).Dates);
        call.TellBought();
    }

    /// <summary>Whether the player rows with the cooperative.</summary>
    [ServerAction("change_join_tag")]
    public static void TakePart(Call call, bool v)
    {
        call.Player.IsJoinCoopActivity = v;
        call.Reply("player", call.Player);
        if (call.Membership == null) return;
        call.TellOwnCrew();
        call.TellRace(call.Race());
    }

    /// <summary>Everybody rows until their settings say no.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        var asked = call.Get<KeptNumber>(Asked);
        if (asked.Value == 0) (asked.Value, call.Player.IsJoinCoopActivity) = (1, true);
        call.Get<KeptNumber>(Told).Value = RegattaWeek.TurnsUntil(call.Now);
    }

    /// <summary>Who is there when a week begins or ends hears of it: tasks, divisions and prizes are others from then on.</summary>
    [Hears]
    public static void OnHeartbeat(Call call, Heartbeat sign)
    {
        int turn = RegattaWeek.TurnsUntil(call.Now);
        if (sign.Line != Line.Game || call.Get<KeptNumber>(Told) is var told && told.Value == turn) return;
        told.Value = turn;
        if (call.Membership != null) call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_ACTIVITY_REFRESH, new CooperativeActivityStart { IsStart = true }));
    }

    extension(Call call)
    {
        /// <summary>This week of the player's cooperative.</summary>
        public CrewWeek Race() => call.RaceOf(call.RequireMembership().Crew);

        /// <summary>The same while it can still be won.</summary>
        public CrewWeek RunningRace()
        {
            var race = call.Race();
            call.Require(!race.IsOver, "The regatta of this week is over");
            return race;
        }

        /// <summary>The same for who wants to take another task. What they have begun they may end, whatever their settings say.</summary>
        public CrewWeek RequireRace() => call.Player.IsJoinCoopActivity ? call.RunningRace() : throw new Refusal("The player does not take part", AnswerCode.NotTakingPart);

        public CoopRankDistributionConfig RulesOf(int division) => call.Tables.Find<CoopRankDistributionConfig>(division) ?? new();

        public CooperativeActivityConfig PrizesOf(RegattaWeek week) => call.Tables.Find<CooperativeActivityConfig>(week.ActivityId) ?? new();

        public void TellScore(CrewWeek race) => call.Reply("cooperative_score", new CooperativeScore { ActivityScore = call.AsOfNow(race).Score });

        private void TellRace(CrewWeek race)
        {
            var told = Show(call.AsOfNow(race));
            // when a week is over they are in the next one's division
            told.CurrentLevel = call.CrewOf(race.Crew).Division;
            told.IsJoin = call.Player.IsJoinCoopActivity;
            told.RankGroupReward = call.WonRace() != null;
            call.Reply("cooperative_activity", told);
        }

        /// <summary>Weeks of this season in which the cooperative did something.</summary>
        public void TellSeason(CrewWeek race) => call.Reply<CooperativeSeasonInfo>("cooperative_season_info").CooperativeActivities.AddRange(
            call.Rows<CrewWeek>().Where($"Crew = {race.Crew} AND Week >= {race.Dates.FirstOfSeason.Number} AND Place > 0 ORDER BY Week").Select(Show));
    }

    private static CooperativeActivity Show(CrewWeek race) => new()
    {
        ActivityId = race.Dates.ActivityId, CurrentLevel = race.Division, ActivityJoinNum = race.Members, ChestClaimedNum = race.Chests, ActivityScore = race.Score, IsJoin = true,
    };
}
