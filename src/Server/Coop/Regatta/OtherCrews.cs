using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A cooperative somewhere in the world that players only meet in the regatta.</summary>
/// <param name="Rank">From 0 on: the whole world knows the first of them, and the others race in the groups of players.</param>
internal sealed record OtherCrew(int Id, string Name, string Badge, int Rank);

/// <summary>Who they are follows from their numbers. Nothing of them is kept.</summary>
internal static class OtherCrews
{
    /// <summary>So many are known all over the world.</summary>
    public const int Famous = 116;

    private const int First = 4, Members = 8, Descriptions = 8, FirstMember = 1_000_000, NumbersEach = 100;

    private static readonly string[] first =
        ["Salty", "Merry", "Quiet", "Rusty", "Lucky", "Sleepy", "Brave", "Windy", "Copper", "Amber", "Tiny", "Foggy", "Sunny", "Jolly"];

    private static readonly string[] second =
        ["Gulls", "Kettles", "Anchors", "Otters", "Biscuits", "Lanterns", "Pickles", "Teapots", "Barnacles", "Goats", "Puffins", "Herrings", "Paddles", "Muffins"];

    /// <summary>The best come first.</summary>
    public static IReadOnlyList<OtherCrew> All { get; } =
    [
        .. Enumerable.Range(0, first.Length * second.Length).Select(static i => new OtherCrew(
            First + i, $"{first[i % first.Length]} {second[(i + i / first.Length) % second.Length]}", $"1|{9 + i % 4}|{25 + i / 4 % 2}|0|0|{1 + i % 6}", i)),
    ];

    public static OtherCrew? Find(int crew) => crew >= First && crew < First + All.Count ? All[crew - First] : null;

    public static Neighbour? FindMember(int userId)
    {
        if (userId < FirstMember) return null;
        var (crew, place) = Math.DivRem(userId - FirstMember, NumbersEach);
        if (place >= Members || Find(crew) is not { } theirs) return null;
        int level = 8 + 16 * (All.Count - theirs.Rank) / All.Count + (crew + place * 5) % 9;
        // no two of a cooperative are called the same
        return new(userId, RankLists.Names[(crew * 5 + place * 3) % RankLists.Names.Length], Neighbours.FaceOf(crew + place), (Temper)(place % 4), level, level + 12);
    }

    extension(Call call)
    {
        /// <summary>Whom the player meets races where they do.</summary>
        public int DivisionOf(OtherCrew other) => other.Rank switch
        {
            < 12 => 5, < 30 => 4, < 55 => 3, < 85 => 2, < Famous => 1, _ => call.Membership is { } own ? call.CrewOf(own.Crew).Division : 1,
        };

        /// <summary>As everybody may see it; null for one that players can join.</summary>
        public Cooperative? DescribeOther(int crew)
        {
            if (Find(crew) is not { } other) return null;
            var told = new Cooperative
            {
                Id = crew, Name = other.Name, Description = call.Translate($"voice.crew.other.{1 + crew % Descriptions}"), BadgeAndFlag = other.Badge, CurrentLevel = call.DivisionOf(other),
                OpenType = Cooperatives.Closed, OpenLevel = call.CrewRules.min_level, Lang = "en", MemberCount = Members,
            };
            for (int place = 0; place < Members; place++)
            {
                var one = FindMember(FirstMember + NumbersEach * crew + place)!;
                told.CooperativeMembers.Add(new()
                {
                    UserId = one.UserId, UserName = one.Name, Level = call.LevelOf(one), Avatar = one.Avatar,
                    Purview = Math.Min(Cooperatives.Lowest, 1 + (place + 1) / 2), HelpCount = (crew + place * 7) % 30, IsJoinMatch = true,
                });
            }
            told.AverageLevel = (int)told.CooperativeMembers.Average(static it => it.Level);
            return told;
        }
    }
}
