using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A cooperative, and what its members have agreed on.</summary>
/// <param name="Reserve">Posts up to this one may reserve tasks.</param>
/// <param name="ShowsStatistics">Members see each other's week.</param>
/// <param name="TasksDone">Since it was founded: they unlock parts of its badge.</param>
/// <param name="WroteToAll">When a message has last gone to all members.</param>
[Rows(key: nameof(Id), nameof(Name) + " COLLATE NOCASE")]
internal sealed record Crew(
    int Id, string Name, string Description, int OpenType, int OpenLevel, string Lang, string Badge, int Reserve, bool ShowsStatistics,
    int Division = 1, int TasksDone = 0, int WroteToAll = 0);

/// <param name="Post">1 is the highest.</param>
/// <param name="Helped">How often they have helped others of the cooperative.</param>
[Rows(key: nameof(UserId), nameof(Crew))]
internal sealed record CrewMember(int UserId, int Crew, int Post, int Joined, int Helped = 0);

/// <summary>Cooperatives as everybody may see them.</summary>
internal static class Crews
{
    public const string Attributes = "cooperative_attributes";

    [ServerAction("coop_self_info")]
    public static void ShowOwn(Call call)
    {
        call.TellOwnCrew();
        if (call.Membership is not { } own) return;
        call.Reply("coop_help_list", call.CargoRequestsIn(own.Crew));
        call.Reply("resource_help_list", call.RequestsIn(own.Crew));
        call.Reply<CoopMsgList>("coop_msg_list").Chats.AddRange(call.ApplicationsTo(own.Crew).Select(call.Show));
    }

    [ServerAction("coop_coop_info")]
    public static void Show(Call call, int coop_id) => call.Reply("cooperative", call.DescribeOther(coop_id) ?? call.Describe(call.CrewOf(coop_id)));

    /// <param name="condition">An id or the beginning of a name; empty for those that would take the player.</param>
    [ServerAction("coop_search")]
    public static void Search(Call call, string condition = "")
    {
        int id = int.TryParse(condition.TrimStart('#'), out int number) ? number : 0;
        var found = condition == ""
            ? call.Rows<Crew>().Where($"""
                OpenType <> {Cooperatives.Closed} AND OpenLevel <= {call.Player.Level}
                AND (SELECT count(*) FROM CrewMember WHERE Crew = Crew.Id) < {call.CrewRules.max_member} ORDER BY random() LIMIT {call.CrewRules.recommend_num}
                """)
            : call.Rows<Crew>().Where($"""
                Id = {id} OR Name COLLATE NOCASE >= {condition} AND Name COLLATE NOCASE < {condition + char.ConvertFromUtf32(0x10FFFF)}
                ORDER BY Id = {id} DESC, Name LIMIT {call.CrewRules.max_show}
                """);
        call.Reply<CooperativeSearchList>("cooperative_search_list").Cooperatives.AddRange(found.Select(it => call.Outline(it, call.ProfilesIn(it.Id))));
    }

    /// <summary>Guests see whose flag flies over the hall.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (!shown.IsVisit) return;
        call.Reply("cooperative", shown.Owner.Membership is { } theirs ? call.Outline(call.CrewOf(theirs.Crew), call.ProfilesIn(theirs.Crew)) : new Cooperative());
    }

    extension(Call call)
    {
        public CooperativeConfig CrewRules => call.Tables.Find<CooperativeConfig>(1)!;

        /// <summary>Null for who is in no cooperative.</summary>
        public CrewMember? Membership => call.Rows<CrewMember>().Find($"UserId = {call.UserId}");

        public CrewMember RequireMembership()
        {
            var own = call.Membership;
            call.Require(own != null, "The player is in no cooperative");
            return own;
        }

        public Crew CrewOf(int id) => call.Rows<Crew>().Find($"Id = {id}") ?? throw new Refusal($"There is no cooperative {id}", AnswerCode.CooperativeIsGone);

        /// <summary>Who leads comes first, then who has been there longest.</summary>
        public List<CrewMember> MembersOf(int crew) => call.Rows<CrewMember>().Where($"Crew = {crew} ORDER BY Post, Joined, UserId");

        public bool IsCrewmate(int userId) => call.Membership is { } own && call.Rows<CrewMember>().Find($"UserId = {userId}")?.Crew == own.Crew;

        public CooperativePurviewConfig RightsOf(int post) => call.Tables.Find<CooperativePurviewConfig>(post) ?? new();

        /// <summary>Somebody of the player's cooperative who stands below them.</summary>
        /// <param name="posts">Those that the player's own post may decide on.</param>
        public CrewMember RequireSayOver(int userId, CrewMember own, int[] posts)
        {
            var other = call.Rows<CrewMember>().Find($"UserId = {userId} AND Crew = {own.Crew}");
            call.Require(other != null && own.Post < other.Post && posts.Contains(other.Post), "This post has no say over them");
            return other;
        }

        /// <summary>The player's own cooperative, or that there is none.</summary>
        public void TellOwnCrew()
        {
            call.Reply("cooperative", call.Membership is { } own ? call.Describe(call.CrewOf(own.Crew)) : new Cooperative());
            call.Reply(Attributes, call.Get<CooperativeAttributes>(Attributes));
        }

        /// <summary>Something that all members hear, the player as well.</summary>
        public void TellCrew(int crew, SOCKET_REQUEST_ID id, object message, Line line = Line.Game)
        {
            foreach (var member in call.RealMembersOf(crew)) call.Of(member.UserId).Pushes.Add(new(id, message, line));
        }

        /// <summary>Those with a client to hear something.</summary>
        public List<CrewMember> RealMembersOf(int crew) => call.Rows<CrewMember>().Where($"Crew = {crew} AND UserId >= {Accounts.FirstId}");

        /// <summary>Somebody has come, gone or got another post.</summary>
        /// <param name="gone">Who has to hear that they are no longer in it.</param>
        public void TellMembers(int crew, Call? gone = null)
        {
            var list = call.ListMembers(crew);
            call.TellCrew(crew, SOCKET_REQUEST_ID.COOP_MEMBER_LIST, list);
            gone?.Pushes.Add(new(SOCKET_REQUEST_ID.COOP_MEMBER_LIST, list));
        }

        public CooperativeMemberList ListMembers(int crew)
        {
            var list = new CooperativeMemberList { CooperativeId = crew };
            list.CooperativeMembers.AddRange(call.ShowMembers(crew, call.ProfilesIn(crew)));
            return list;
        }

        private Dictionary<int, Profile> ProfilesIn(int crew) =>
            call.FindProfiles($"UserId IN (SELECT UserId FROM CrewMember WHERE Crew = {crew})").ToDictionary(static it => it.UserId);

        private Cooperative Describe(Crew crew)
        {
            var profiles = call.ProfilesIn(crew.Id);
            var told = call.Outline(crew, profiles);
            told.CooperativeMembers.AddRange(call.ShowMembers(crew.Id, profiles));
            told.InvitedUserIds = call.InvitedTo(crew.Id);
            return told;
        }

        /// <summary>All but the members.</summary>
        private Cooperative Outline(Crew crew, Dictionary<int, Profile> profiles) => new()
        {
            Id = crew.Id, Name = crew.Name, Description = call.DescriptionOf(crew), OpenType = crew.OpenType, OpenLevel = crew.OpenLevel, Lang = crew.Lang, BadgeAndFlag = crew.Badge,
            Reserve = crew.Reserve, StatisticsDisplay = crew.ShowsStatistics, CurrentLevel = crew.Division, SendAllMessageTime = crew.WroteToAll,
            MemberCount = profiles.Count, AverageLevel = profiles.Count == 0 ? 0 : (int)profiles.Values.Average(static it => it.Level), IsFriend = profiles.Keys.Any(call.IsFriend),
        };

        private IEnumerable<CooperativeMember> ShowMembers(int crew, Dictionary<int, Profile> profiles) =>
            from member in call.MembersOf(crew)
            let profile = profiles[member.UserId]
            let real = member.UserId >= Accounts.FirstId
            select new CooperativeMember
            {
                UserId = member.UserId, Level = profile.Level, Purview = member.Post, HelpCount = member.Helped, Avatar = profile.Avatar, JoinTime = member.Joined, UserName = profile.Name,
                Help = real && call.AsksForHelp(member.UserId), IsJoinMatch = !real || call.Of(member.UserId).Player.IsJoinCoopActivity,
            };
    }
}
