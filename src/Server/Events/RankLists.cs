/*
 * Ranks a contest's players and computed rivals in one list, best score first. The two actions
 * send the group's list or a page of the world's, while Rankings uses the same lists to find the
 * player's place. Players come from the kept ContestScore rows. Rivals get their names and scores
 * worked out anew from their ids at each call, so a rival bears the same name in a list and at
 * home.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Who stands where in a contest: players, and rivals whom the game plays.</summary>
internal static class RankLists
{
    private const int Page = 20;

    /// <summary>People from all over the world.</summary>
    public static readonly string[] Names =
    [
        "Agnes", "Barnaby", "Clara", "Dietmar", "Elin", "Farid", "Greta", "Hugo", "Iris", "Joost",
        "Kaja", "Leopold", "Mirabel", "Nils", "Odette", "Pavel", "Ruth", "Stellan", "Thea", "Victor",
        "Amaru", "Bettina", "Chidi", "Daria", "Emre", "Fleur", "Gwen", "Haruto", "Ilse", "Jamila",
        "Kofi", "Lucia", "Mateo", "Noor", "Otis", "Priya", "Rafael", "Saoirse", "Tomasz", "Yuki",
    ];

    /// <summary>
    /// Picked by position, as Names is, so reordering or resizing either list renames rivals. A
    /// world rival with id 1001 leaves 2 when divided by 3, takes boat 333 % 12 = 9 and number 10 +
    /// 143 % 90 = 63: "Sou'wester 63".
    /// </summary>
    private static readonly string[] boats = ["Heron", "Puffin", "Driftwood", "Nutshell", "Marigold", "Second Wind", "Old Boots", "Teaspoon", "Barnacle", "Sou'wester", "Kipper", "Maybe"];

    [ServerAction("rank_group")]
    public static void ShowGroup(Call call)
    {
        var contest = call.ShownContest();
        // The pattern also fails when there is no contest at all.
        call.Require(contest is { Row.disable_group: false }, "No contest has a group for the player");
        call.Reply<RankList>("rank_list_group").RankLists.AddRange(call.GroupOf(contest));
    }

    /// <param name="offset">How many the client has already.</param>
    [ServerAction("rank_global")]
    public static void ShowWorld(Call call, int offset)
    {
        var contest = call.ShownContest();
        call.Require(contest != null && offset >= 0, "There is no such list");
        // Places are set on the whole list before it is cut, so offset 20 gives those with
        // RankIndex 20 to 39. An offset past the end gives an empty list.
        call.Reply<RankList>("rank_list_global").RankLists.AddRange(call.WorldOf(contest).Skip(offset).Take(Page));
    }

    /// <summary>A rival, as a guest finds them at home.</summary>
    public static Neighbour? Find(int userId) => Rivals.Is(userId) ? new(userId, NameOf(userId), 18003 + userId % 6, (Temper)(userId % 4), 9 + userId % 9, 22 + userId % 11) : null;

    /// <summary>Those around the player have names of their own; in the world some are called after their boats.</summary>
    private static string NameOf(int rival) => rival < Rivals.FirstInWorld ? Names[rival - Rivals.First]
        : (rival % 3) switch
        {
            0 => Names[rival / 3 % Names.Length],
            1 => $"{Names[rival / 3 % Names.Length]} {(char)('A' + rival / 7 % 26)}.",
            _ => $"{boats[rival / 3 % boats.Length]} {10 + rival / 7 % 90}",
        };

    extension(Call call)
    {
        /// <summary>The player's own level when the contest began.</summary>
        public int LevelIn(Contest contest) => call.ScoreIn(contest).Level;

        /// <summary>The best first.</summary>
        public List<RankInfo> GroupOf(Contest contest) => call.Rank(contest, Rivals.First, Rivals.Count, call.LevelIn(contest), [call.ScoreIn(contest)]);

        // Players below enter_group_score are left out, so PlaceIn can give -1 here; in the group
        // the player is always present.
        public List<RankInfo> WorldOf(Contest contest) => call.Rank(contest, Rivals.FirstInWorld, Rivals.CountInWorld, Rivals.LevelOfWorld,
            call.Rows<ContestScore>().Where($"Contest = {contest.Row.id} AND Begins = {contest.Run.Begins} AND Score >= {contest.Row.enter_group_score}"));

        // Counts from 0, and is -1 for a player who is not in the list.
        public int PlaceIn(List<RankInfo> ranked) => ranked.FindIndex(it => it.UserId == call.UserId);

        // Until Rankings.Count has kept a row, this stands in with the current score and level and
        // saves nothing. Count writes the level it reads here back into the row, so a player who
        // began at 12 still has 12 after rising to 15.
        private ContestScore ScoreIn(Contest contest) =>
            call.Rows<ContestScore>().Find($"Contest = {contest.Row.id} AND Begins = {contest.Run.Begins} AND UserId = {call.UserId}")
            ?? new(contest.Row.id, contest.Run.Begins, call.UserId, contest.Record.Score, call.Player.Level);

        /// <summary>Of those with as many points players come first.</summary>
        private List<RankInfo> Rank(Contest contest, int firstRival, int rivals, int level, List<ContestScore> players)
        {
            int diligence = Rivals.Diligence(contest.Row, level);
            // The sort is stable, so players must stay in front of the rivals in Concat for a tie
            // to go their way.
            List<RankInfo> ranked =
            [
                .. players.Select(it => new RankInfo { UserId = it.UserId, UserName = call.ProfileOf(it.UserId)?.Name ?? "", Score = it.Score })
                    .Concat(Enumerable.Range(firstRival, rivals).Select(it => new RankInfo { UserId = it, Score = Rivals.ScoreOf(it, contest.Row, contest.Run, diligence, call.Now) }))
                    .OrderByDescending(static it => it.Score),
            ];
            foreach (var (place, one) in ranked.Index())
            {
                one.RankIndex = place;
                if (Rivals.Is(one.UserId)) one.UserName = NameOf(one.UserId);
            }
            return ranked;
        }
    }
}
