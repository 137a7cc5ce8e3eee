using Player;

namespace QuayMeadow.Shared;

/// <summary>A week's regatta, from Monday 00:00 to Sunday 12:00. Four of them are a season, and after thirteen seasons their rows come round again.</summary>
/// <param name="Number">It counts on for ever.</param>
public readonly record struct RegattaWeek(int Number)
{
    public const int Lasts = 6 * Calendar.Day + Calendar.Day / 2;

    private const int WeeksInSeason = 4, Seasons = 13, FirstMonday = 4 * Calendar.Day;

    /// <summary>The week that a time lies in, raced or over.</summary>
    public static RegattaWeek At(int time) => new((time - FirstMonday) / Calendar.Week);

    /// <summary>How many weeks have begun or ended by then, counted together.</summary>
    public static int TurnsUntil(int time) => At(time) is var week && time < week.Ends ? 2 * week.Number : 2 * week.Number + 1;

    public int Begins => FirstMonday + Number * Calendar.Week;

    public int Ends => Begins + Lasts;

    public RegattaWeek FirstOfSeason => new(Number - Number % WeeksInSeason);

    public RegattaWeek LastOfSeason => new(FirstOfSeason.Number + WeeksInSeason - 1);

    /// <summary>Its row in <see cref="CooperativeActivityConfig"/>.</summary>
    public int ActivityId => Number % (WeeksInSeason * Seasons) + 1;

    public int SeasonId => Number / WeeksInSeason % Seasons + 1;

    public CooperativeActivityDate Dates => new()
    {
        ActivityStartDate = Begins, ActivityEndDate = Ends, NextActivityStartDate = Begins + Calendar.Week, ActivityId = ActivityId, SeasonId = SeasonId,
        SeasonStartDate = FirstOfSeason.Begins, SeasonEndDate = LastOfSeason.Ends, NextSeasonStartDate = LastOfSeason.Begins + Calendar.Week,
    };
}
