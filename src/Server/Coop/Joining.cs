/*
 * Moves players into and out of cooperatives. The actions check the request first; each way in
 * ends in Enter and each way out in GoFrom, which change the CrewMember rows, tell the members and
 * raise JoinedCrew or LeavesCrew. An invitation or application is a CrewLetter that waits for
 * Accept or Agree. User ids below Accounts.FirstId are played by the game and skip the waits that
 * players have.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Somebody is now in a cooperative.</summary>
internal readonly record struct JoinedCrew(CrewMember Member);

/// <summary>Somebody is about to leave a cooperative, or is sent away.</summary>
internal readonly record struct LeavesCrew(CrewMember Member);

/// <summary>The ways into a cooperative, and out of it.</summary>
internal static class Joining
{
    [ServerAction("coop_join")]
    public static void Join(Call call, int coop_id)
    {
        // An open cooperative takes the player at once, a closed one refuses, and with any other
        // type the player only applies and waits for Agree.
        var crew = call.CrewOf(coop_id);
        call.RequireCanJoin(crew);
        // RequireCanJoin knows only the level that cooperatives need in general; this one may ask
        // for more.
        call.Require(crew.OpenType != Cooperatives.Closed && crew.OpenLevel <= call.Player.Level, "They do not take the player");
        if (crew.OpenType == Cooperatives.Open) call.Enter(crew);
        else call.Apply(crew);
    }

    [ServerAction("coop_invite")]
    public static void Invite(Call call, int invite_user_id)
    {
        var own = call.RequireMembership();
        // The second value is a Call for the invited user, so what is called on it reads and
        // changes their membership, not that of the inviter.
        var (crew, other) = (call.CrewOf(own.Crew), call.Of(invite_user_id));
        call.Require(call.RightsOf(own.Post).invite_and_agaree == 1, "This post invites nobody");
        call.RequireRoom(crew.Id);
        // IsFree can be true for a neighbour who still has a membership, if no real member is left
        // there. Enter then takes them out of the old one.
        if (!other.IsFree) throw new Refusal($"{invite_user_id} is in a cooperative", AnswerCode.HasCooperative);
        call.Require(!call.InvitedTo(crew.Id).Contains(invite_user_id), "They have been asked already");
        call.Require(invite_user_id != Neighbours.Pip.UserId && call.ProfileOf(invite_user_id)!.Level >= crew.OpenLevel, "They cannot join");
        // neighbours like company
        if (invite_user_id < Accounts.FirstId)
        {
            // A neighbour enters without a letter. A player gets one below, and their waiting
            // times are checked only when they accept.
            other.Enter(crew);
            return;
        }
        other.Deliver(CooperativeMessage.Invitation, crew.Id, call.UserId);
        call.TellInvited(crew.Id);
    }

    /// <summary>Answers an invitation.</summary>
    /// <param name="type">1 = yes.</param>
    [ServerAction("coop_accept")]
    public static void Accept(Call call, int msg_id, bool type)
    {
        // Asking for the id, the user and the kind together lets players answer only invitations
        // addressed to themselves.
        var letter = call.Rows<CrewLetter>().Find($"Id = {msg_id} AND UserId = {call.UserId} AND Kind = {CooperativeMessage.Invitation}") ?? throw new Refusal("Nobody invites the player any more", AnswerCode.CooperativeIsGone);
        if (type)
        {
            var crew = call.CrewOf(letter.Crew);
            // Checked again because the last place may have gone since the invitation. A refusal
            // here throws before the letter is removed, so the player can still answer it later.
            call.RequireCanJoin(crew);
            call.Enter(crew);
            call.TellOwnCrew();
        }
        call.Rows<CrewLetter>().Remove($"Id = {msg_id}");
        call.TellInvited(letter.Crew);
    }

    /// <summary>Answers who wants to join.</summary>
    /// <param name="type">1 = yes.</param>
    [ServerAction("coop_agree")]
    public static void Agree(Call call, int agree_user_id, bool type)
    {
        var own = call.RequireMembership();
        call.Require(call.RightsOf(own.Post).invite_and_agaree == 1, "This post lets nobody in");
        var other = call.Of(agree_user_id);
        // Only applications to the caller's own cooperative count, so nobody can be let into
        // another one or without having asked.
        var application = call.ApplicationsTo(own.Crew).Find(it => it.UserId == agree_user_id);
        call.Require(application != null, $"{agree_user_id} has not asked");
        if (type)
        {
            var crew = call.CrewOf(own.Crew);
            // whom the game plays has no waits
            if (agree_user_id < Accounts.FirstId) call.RequireRoom(crew.Id);
            else other.RequireCanJoin(crew);
            // Enter takes back all applications of the newcomer, this one included. That is why
            // only a refusal has to take it back itself.
            other.Enter(crew);
            other.Deliver(CooperativeMessage.Welcome, crew.Id, call.UserId);
        }
        else call.TakeBack(application);
    }

    /// <summary>Leaves, or sends somebody away.</summary>
    [ServerAction("coop_exit")]
    public static void Exit(Call call, int exit_user_id)
    {
        var own = call.RequireMembership();
        if (exit_user_id == call.UserId)
        {
            // Leave also sets the wait before the next cooperative; the path below for somebody
            // sent away calls GoFrom directly and sets none.
            call.Leave(own);
            call.TellOwnCrew();
            return;
        }
        var (theirs, other) = (call.RequireSayOver(exit_user_id, own, call.RightsOf(own.Post).kick_out), call.Of(exit_user_id));
        other.GoFrom(theirs);
        var attributes = other.Get<CooperativeAttributes>(Crews.Attributes);
        // The old entry goes first, so that each cooperative has one entry with the latest time.
        // RequireCanJoin adds kicked_interval to it: sent away at 1000 with an interval of 600,
        // the player is refused until 1599 and may join again at 1600.
        attributes.CooperativeAttributesKickeds.RemoveAll(it => it.CooperativeId == own.Crew);
        attributes.CooperativeAttributesKickeds.Add(new() { CooperativeId = own.Crew, KickedTime = call.Now });
        other.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_JOIN_COOL, attributes));
        other.Deliver(CooperativeMessage.SentAway, own.Crew, call.UserId);
    }

    /// <summary>The last member gives the cooperative up.</summary>
    [ServerAction("coop_dissolve")]
    public static void Dissolve(Call call)
    {
        var own = call.RequireMembership();
        // The caller is counted too, so 1 means that nobody else is there. GoFrom then finds no
        // heir and removes the cooperative.
        call.Require(call.MembersOf(own.Crew).Count == 1, "Others are still in it");
        call.Leave(own);
        call.TellOwnCrew();
    }

    /// <summary>
    /// The receiver need not be whoever sent the request: Invite, Agree and Exit also call these on
    /// the other user.
    /// </summary>
    extension(Call call)
    {
        /// <summary>Whether they are in no cooperative. Neighbours whom all players have left on their own would rather come along.</summary>
        public bool IsFree => call.Membership is not { } own || call.UserId < Accounts.FirstId && own.Crew > PlayedCrews.Count && call.RealMembersOf(own.Crew).Count == 0;

        /// <summary>The player is one of them from now on, and asks nobody else.</summary>
        public void Enter(Crew crew, int post = Cooperatives.Lowest)
        {
            // Must come before the new row is kept: GoFrom removes by user id alone and would
            // delete the new membership as well.
            if (call.Membership is { } before) call.GoFrom(before);
            var member = new CrewMember(call.UserId, crew.Id, post, call.Now);
            call.Rows<CrewMember>().Keep(member);
            call.MoveRequest(crew.Id);
            foreach (var application in call.Rows<CrewLetter>().Where($"UserId = {call.UserId} AND Kind = {CooperativeMessage.Application}")) call.TakeBack(application);
            call.TellMembers(crew.Id);
            call.Write(member, SOCKET_REQUEST_ID.COOP_JOIN);
            // Raised once the new row is stored, whereas LeavesCrew is raised while the old row is
            // still there.
            call.Happened(new JoinedCrew(member));
        }

        private void RequireCanJoin(Crew crew)
        {
            // Throws at the first rule that is broken and changes nothing, so callers run it
            // before Enter, which checks none of this itself.
            var (rules, attributes) = (call.CrewRules, call.Get<CooperativeAttributes>(Crews.Attributes));
            if (call.Membership != null) throw new Refusal($"{call.UserId} is in a cooperative", AnswerCode.HasCooperative);
            call.Require(call.Player.Level >= rules.min_level, "The player is too young for a cooperative");
            call.Require(attributes.NextJoinTime <= call.Now, "The player has just left another one");
            call.Require(!attributes.CooperativeAttributesKickeds.Exists(it => it.CooperativeId == crew.Id && it.KickedTime + rules.kicked_interval > call.Now), "They have sent the player away");
            call.RequireRoom(crew.Id);
        }

        private void RequireRoom(int crew)
        {
            // Counts before the newcomer is added: with max_member at 30, a cooperative of 29
            // takes one more and one of 30 refuses.
            if (call.MembersOf(crew).Count >= call.CrewRules.max_member) throw new Refusal("There is no room in the cooperative", AnswerCode.CooperativeIsFull);
        }

        private void Leave(CrewMember own)
        {
            var attributes = call.Get<CooperativeAttributes>(Crews.Attributes);
            // The wait is worked out from the exits before this one, so the first leaving passes
            // 0. Raising ExitTimes earlier would change the wait.
            attributes.NextJoinTime = call.Now + Cooperatives.WaitAfterLeaving(call.CrewRules, attributes.ExitTimes, own.Joined, call.Now);
            attributes.ExitTimes++;
            call.GoFrom(own);
        }

        /// <summary>The player is no longer one of them.</summary>
        private void GoFrom(CrewMember own)
        {
            // Listeners hear of it before anything is removed, so they still find the membership
            // and the cooperative.
            call.Happened(new LeavesCrew(own));
            // Has to precede the search for an heir, or a leaving founder, who has the lowest post
            // number, would be found as their own heir. If a neighbour and a player at post 2 and
            // a player at post 3 remain, the player at post 2 follows.
            call.Rows<CrewMember>().Remove($"UserId = {call.UserId}");
            call.MoveRequest(crew: 0);
            // at the same post players come before neighbours, who would never change anything
            if (call.MembersOf(own.Crew).MinBy(static it => (it.Post, it.UserId < Accounts.FirstId)) is { } heir)
            {
                // without a founder nobody could ever change anything
                if (own.Post == Cooperatives.Founder) call.Rows<CrewMember>().Keep(heir with { Post = Cooperatives.Founder });
                call.Write(own, SOCKET_REQUEST_ID.COOP_EXIT);
            }
            else
            {
                // Nobody is left, so the cooperative goes with its letters, its chat and the tasks
                // that belong to no user. Tasks with a user id stay.
                call.Rows<Crew>().Remove($"Id = {own.Crew}");
                call.Rows<CrewLetter>().Remove($"Crew = {own.Crew}");
                call.Rows<ChatLine>().Remove($"Crew = {own.Crew}");
                call.Rows<RegattaTask>().Remove($"Crew = {own.Crew} AND UserId = 0");
            }
            call.TellMembers(own.Crew, gone: call);
        }
    }
}
