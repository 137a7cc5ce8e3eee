using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The season's ranking of all cooperatives, in hundredths of a point.</summary>
internal static class RegattaWorld
{
    /// <summary>What the best do in a week, and what each after them does of what the one before does.</summary>
    private const double Best = 16_000, Next = 0.97;

    [ServerAction("coop_rank_global")]
    public static void Show(Call call)
    {
        var race = call.Race();
        call.TellSeason(race);
        Regattas.ShowDates(call);
        call.Reply("cooperative_rank_global_info", Describe(call.WorldIn(race.Dates, call.AsOfNow(race))));
        call.Reply("cooperative_rank_global_info_old", Describe(call.WorldIn(new(race.Dates.FirstOfSeason.Number - 1))));
    }

    /// <summary>How often a cooperative was among the first three of its group.</summary>
    [ServerAction("coop_match_info")]
    public static void ShowBestPlaces(Call call, int coop_id)
    {
        const int OnPodium = 3;
        var weeks = OtherCrews.Find(coop_id) is { } other
            ? from division in Enumerable.Range(1, call.DivisionOf(other))
              from place in Enumerable.Range(1, OnPodium)
              select new CooperativeActivityReview { Level = division, Rank = place, Count = 1 + (coop_id * 7 + division * 5 + place * 3) % 6 }
            : from race in call.Rows<CrewWeek>().Where($"Crew = {coop_id} AND Place BETWEEN 1 AND {OnPodium}")
              group race by (race.Division, race.Place) into same
              select new CooperativeActivityReview { Level = same.Key.Division, Rank = same.Key.Place, Count = same.Count() };
        call.Reply<CooperativeActivityReviews>("cooperative_activity_reviews").cooperative_activity_review.AddRange(weeks);
    }

    extension(Call call)
    {
        /// <summary>From 1 on; 0 for a cooperative that there is no more.</summary>
        public int WorldPlaceOf(CrewWeek race) => call.WorldIn(race.Dates).FindIndex(it => it.CooperativeId == race.Crew) + 1;

        /// <summary>As it is now, or was in the end.</summary>
        /// <param name="own">What the player's cooperative has done in a week that is not over.</param>
        private List<CooperativeRankGlobal> WorldIn(RegattaWeek week, CrewWeek? own = null)
        {
            var (first, last) = (week.FirstOfSeason, week.LastOfSeason);
            var scores = call.Rows<CrewWeek>().Where($"Week >= {first.Number} AND Week <= {last.Number}")
                .ToLookup(static it => it.Crew, it => call.WorthOf(it.Crew == own?.Crew && it.Week == own.Week ? own : it));
            var crews = call.Rows<Crew>().Where($"Id IN (SELECT Crew FROM CrewWeek WHERE Week >= {first.Number} AND Week <= {last.Number})")
                .Select(it => new CooperativeRankGlobal { CooperativeId = it.Id, Name = it.Name, BadgeAndFlag = it.Badge, CoopLevel = it.Division, SeasonScore = scores[it.Id].Sum() });
            var others = OtherCrews.All.Take(OtherCrews.Famous)
                .Select(it => new CooperativeRankGlobal
                {
                    CooperativeId = it.Id, Name = it.Name, BadgeAndFlag = it.Badge, CoopLevel = call.DivisionOf(it), SeasonScore = call.SeasonOf(it, first),
                });
            return [.. crews.Concat(others).OrderByDescending(static it => it.SeasonScore)];
        }

        /// <summary>A good place is worth more the higher the division.</summary>
        private int WorthOf(CrewWeek race) => race.Score + 100 * race.Division * (call.PrizesOf(race.Dates).rank_group.Find(it => it.index == race.Place)?.rank_score ?? 0);

        private int SeasonOf(OtherCrew crew, RegattaWeek first)
        {
            double score = 0;
            for (int number = first.Number; number <= first.LastOfSeason.Number; number++)
            {
                double done = Math.Clamp((double)(call.Now - new RegattaWeek(number).Begins) / RegattaWeek.Lasts, 0, 1);
                score += done * (75 + call.Throw(50, crew.Id, number)) / 100;
            }
            return (int)(score * Best * Math.Pow(Next, crew.Rank));
        }
    }

    private static CooperativeRankGlobalInfo Describe(List<CooperativeRankGlobal> ranking)
    {
        var told = new CooperativeRankGlobalInfo();
        told.CooperativeRankGlobals.AddRange(ranking);
        return told;
    }
}
