using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What changes in cooperatives by those whom the game plays: neighbours look for company, who helps rises, and now and then somebody moves on.</summary>
internal static class CrewLife
{
    /// <summary>A new cooperative has its first visitor while its founder still looks at it.</summary>
    private const int FirstVisit = 90, BetweenVisits = Calendar.Day, BetweenMoves = 9 * Calendar.Day;

    /// <summary>How often somebody of a post has helped before they get the next.</summary>
    private static readonly Dictionary<int, int> helpsToRise = new() { [4] = 10, [3] = 40 };

    [Hears]
    public static void OnHeartbeat(Call call, Heartbeat sign)
    {
        if (sign.Line != Line.Chat || call.Membership is not { } own) return;
        if (own.Crew > PlayedCrews.Count) call.LetNeighbourVisit(own.Crew);
        else call.LetSomebodyMoveOn(own.Crew);
    }

    extension(Call call)
    {
        /// <summary>Somebody has helped another member once more. Founders whom the game plays see that.</summary>
        public void HasHelped(CrewMember who)
        {
            who = who with { Helped = who.Helped + 1 };
            call.Rows<CrewMember>().Keep(who);
            if (!helpsToRise.TryGetValue(who.Post, out int enough) || who.Helped < enough || call.MembersOf(who.Crew)[0].UserId >= Accounts.FirstId) return;
            call.GivePost(who, who.Post - 1);
            if (who.UserId >= Accounts.FirstId) call.Answer(who.Crew, "risen");
        }

        /// <summary>A neighbour joins, or asks to.</summary>
        private void LetNeighbourVisit(int id)
        {
            if (!call.IsTime($"crew_visit.{id}", FirstVisit, BetweenVisits)) return;
            var (crew, asked) = (call.CrewOf(id), call.ApplicationsTo(id));
            var free = Neighbours.All.Where(it => it != Neighbours.Pip && call.LevelOf(it) >= crew.OpenLevel && !asked.Exists(letter => letter.UserId == it.UserId) && call.Of(it.UserId).IsFree).ToList();
            if (free.Count == 0 || crew.OpenType == Cooperatives.Closed || call.MembersOf(id).Count >= call.CrewRules.max_member) return;
            var visitor = call.Of(free[call.Throw(free.Count, id, call.Today)].UserId);
            if (crew.OpenType == Cooperatives.Open) visitor.Enter(crew);
            else visitor.Apply(crew);
        }

        /// <summary>Somebody of the lowest post goes where there is more room.</summary>
        private void LetSomebodyMoveOn(int id)
        {
            if (!call.IsTime($"crew_move.{id}", BetweenMoves, BetweenMoves)) return;
            var restless = call.PlayedMembersOf(id).FindAll(static it => it.Post == Cooperatives.Lowest);
            int other = Enumerable.Range(1, PlayedCrews.Count).Where(it => it != id).MinBy(it => call.MembersOf(it).Count);
            if (restless.Count == 0 || call.MembersOf(other).Count >= call.CrewRules.max_member) return;
            call.Of(restless[call.Throw(restless.Count, id, call.Today)].UserId).Enter(call.CrewOf(other));
        }

        /// <summary>Whether something is due that happens now and then. However long nobody was there, it happens once.</summary>
        /// <param name="first">Seconds until it happens for the first time.</param>
        private bool IsTime(string what, int first, int pause)
        {
            var next = call.Shared<KeptNumber>(what);
            bool isDue = next.Value != 0 && next.Value <= call.Now;
            if (next.Value == 0) next.Value = call.Now + first;
            else if (isDue) next.Value = call.Now + pause / 2 + call.Throw(pause, [call.Today, .. what]);
            return isDue;
        }
    }
}
