/*
 * Keeps what passes between a cooperative and players as `CrewLetter` rows, and pushes news of
 * them to those concerned. `Apply` and `Deliver` write letters about the player whose call it is,
 * `SendAll` writes one row for the whole crew, and `Show` gathers what a player may read.
 * Applications also stand in the crew's chat, where the letter's id ties the line shown to its
 * later removal by `TakeBack`. Old questions are filtered out by `OldestQuestion` when read, not
 * deleted.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What somebody hears of a cooperative, or has asked of it.</summary>
/// <param name="UserId">Whose it is; 0 = all members'.</param>
/// <param name="Sender">Who has caused it.</param>
[Rows(key: nameof(Id), $"{nameof(UserId)}, {nameof(Kind)}", $"{nameof(Crew)}, {nameof(Kind)}")]
internal sealed record CrewLetter(int Id, int UserId, int Kind, int Crew, int Sender, int Time, string Text);

/// <summary>Applications, invitations and letters to all members. The first two are forgotten when nobody answers.</summary>
internal static class CrewLetters
{
    [ServerAction("coop_msg_info")]
    public static void Show(Call call)
    {
        // Somebody without a cooperative still has letters of their own, such as invitations, so a
        // membership with crew 0 stands in for the query.
        var own = call.Membership ?? new(call.UserId, Crew: 0, Cooperatives.Lowest, Joined: 0);
        // AND binds tighter than OR, so the crew, kind and joining time limit only letters to all:
        // members see those written since they joined. The last condition lets kinds up to
        // `Invitation` age, while higher ones stay. The id settles the order within one second.
        var letters = call.Rows<CrewLetter>().Where($"""
            (UserId = {call.UserId} OR Crew = {own.Crew} AND Kind = {CooperativeMessage.ToAll} AND Time >= {own.Joined}) AND (Time > {call.OldestQuestion} OR Kind > {CooperativeMessage.Invitation})
            ORDER BY Time DESC, Id DESC LIMIT {call.CrewRules.max_show}
            """);
        call.Reply<CooperativeMessageList>("cooperative_message_list").CooperativeMessages.AddRange(
            from letter in letters
            let crew = call.CrewOf(letter.Crew)
            select new CooperativeMessage
            {
                Id = letter.Id, MsgType = letter.Kind, CooperativeId = crew.Id, FromUserId = letter.Sender, CreatedAt = letter.Time, CoopName = crew.Name, Message = letter.Text,
                BadgeAndFlag = crew.Badge, UserName = call.ProfileOf(letter.Sender)?.Name ?? "",
            });
    }

    [ServerAction("coop_send_all")]
    public static void SendAll(Call call, string msg)
    {
        var own = call.RequireMembership();
        // The text is muted first, so the checks for emptiness and length below apply to what is
        // really kept.
        var (crew, text) = (call.CrewOf(own.Crew), call.Muted(msg));
        call.Require(call.RightsOf(own.Post).send_all_mail == 1, "This post writes to nobody");
        // The wait belongs to the crew, not to the writer: with `message_cool` at 600 and a letter
        // at 1000, nobody there writes again before 1600.
        call.Require(crew.WroteToAll + call.CrewRules.message_cool <= call.Now, "They have just heard something");
        call.Require(text != "" && text.Length <= call.CrewRules.max_message, "No message is that long");
        // One row with `UserId` 0 serves all members; `Show` finds it by crew and kind.
        call.Rows<CrewLetter>().Keep(new(call.NewId<CrewLetter>(), UserId: 0, CooperativeMessage.ToAll, crew.Id, call.UserId, call.Now, text));
        call.Rows<Crew>().Keep(crew with { WroteToAll = call.Now });
        // Carries the same moment that was just kept in `WroteToAll`.
        call.TellCrew(crew.Id, SOCKET_REQUEST_ID.COOP_MESSAGE_COOL, new CooperativeSendAllTime { CooperativeId = crew.Id, NextSendTime = call.Now });
        call.TellCrew(crew.Id, SOCKET_REQUEST_ID.COOP_NEW_MESSAGE, new CooperativeNewMessage { UserId = call.UserId, NewCount = 1 });
    }

    /// <summary>
    /// Compared with `&gt;`, so the limit itself is already too old: at time 1000 with
    /// `apply_aging` 100, a question from 900 is gone and one from 901 still counts.
    /// </summary>
    extension(Call call)
    {
        /// <summary>What was asked before has been forgotten.</summary>
        private int OldestQuestion => call.Now - call.CrewRules.apply_aging;

        public List<CrewLetter> ApplicationsTo(int crew) => call.Rows<CrewLetter>().Where($"Crew = {crew} AND Kind = {CooperativeMessage.Application} AND Time > {call.OldestQuestion} ORDER BY Time");

        public int[] InvitedTo(int crew) =>
            [.. call.Rows<CrewLetter>().Where($"Crew = {crew} AND Kind = {CooperativeMessage.Invitation} AND Time > {call.OldestQuestion}").Select(static it => it.UserId).Distinct()];

        // Sends the whole list of those with an open invitation, not just a change to it.
        public void TellInvited(int crew) =>
            call.TellCrew(crew, SOCKET_REQUEST_ID.COOP_INVITE_LIST, new CooperativeInvitedUserIdList { CooperativeId = crew, UserIds = call.InvitedTo(crew) });

        /// <summary>The player hears of something, at once if they are there.</summary>
        public void Deliver(int kind, int crew, int from)
        {
            // `call` is that of the receiver, `from` the one who caused it. Removing the earlier
            // letter first leaves one of each kind per player and crew, so a repeated invitation
            // gets a new time instead of piling up.
            call.Rows<CrewLetter>().Remove($"UserId = {call.UserId} AND Crew = {crew} AND Kind = {kind}");
            call.Rows<CrewLetter>().Keep(new(call.NewId<CrewLetter>(), call.UserId, kind, crew, from, call.Now, ""));
            call.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_NEW_MESSAGE, new CooperativeNewMessage { UserId = from, NewCount = 1 }));
        }

        /// <summary>The player asks to be let in.</summary>
        public void Apply(Crew crew)
        {
            // Age is not asked here, so a forgotten application is found as well and cleared away
            // below. Asked at 1000 with `apply_interval` 300, the player may ask again from 1300.
            var last = call.Rows<CrewLetter>().Find($"UserId = {call.UserId} AND Crew = {crew.Id} AND Kind = {CooperativeMessage.Application}");
            call.Require(last == null || last.Time + call.CrewRules.apply_interval <= call.Now, "They have been asked already");
            // Takes the old line out of the members' chat too, before the new one appears under
            // another id.
            if (last != null) call.TakeBack(last);
            var application = new CrewLetter(call.NewId<CrewLetter>(), call.UserId, CooperativeMessage.Application, crew.Id, call.UserId, call.Now, "");
            call.Rows<CrewLetter>().Keep(application);
            call.TellCrew(crew.Id, SOCKET_REQUEST_ID.COOP_APPLY, call.Show(application), Line.Chat);
        }

        /// <summary>An application is answered, or no longer meant.</summary>
        public void TakeBack(CrewLetter application)
        {
            call.Rows<CrewLetter>().Remove($"Id = {application.Id}");
            call.TellCrew(application.Crew, SOCKET_REQUEST_ID.COOP_DELETE_APPLY_INFO, new CoopMsgDelete { Id = application.Id }, Line.Chat);
        }

        /// <summary>As members see it in their chat.</summary>
        public Chats Show(CrewLetter application)
        {
            // Needs a profile for the applicant. Used for a new application and again when a
            // member's chat catches up, so both show the same line.
            var who = call.ProfileOf(application.UserId)!;
            return new() { Id = application.Id, UserId = who.UserId, Type = (int)SOCKET_REQUEST_ID.COOP_APPLY, CreateTime = application.Time, UserName = who.Name, Avatar = who.Avatar };
        }
    }
}
