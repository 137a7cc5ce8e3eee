using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Friendships and applications. Both sides keep theirs, so that each is told with one message; the other one hears of a change with the
/// next answer that they get.
/// </summary>
internal static class Friends
{
    /// <summary>Seconds until somebody whom the game plays says yes: the player still looks at the window.</summary>
    private const int Answer = 30;

    private const int Recommended = 6, RecommendedPlayers = 3, RecommendedFor = 4 * Calendar.Hour;

    [ServerAction("social_info")]
    public static void Show(Call call) => call.TellFriends();

    [ServerAction("social_apply")]
    public static void Apply(Call call, int apply_user_id)
    {
        if (apply_user_id is 0 || apply_user_id == call.UserId || !call.IsKnown(apply_user_id)) throw new Refusal($"There is no user {apply_user_id} to ask", AnswerCode.UnknownUser);
        var other = call.Of(apply_user_id);
        if (call.IsFriend(apply_user_id) || Has(call.Social().ApplyToes, other)) throw new Refusal("They have been asked already", AnswerCode.AskedAlready);
        call.RequireRoom(other);
        if (Has(call.Social().ApplyFroms, other))
        {
            // each has asked the other before hearing of it
            call.Befriend(other);
            call.TellFriends();
            return;
        }
        call.Require(Math.Max(call.Social().ApplyToes.Count, other.Social().ApplyFroms.Count) < call.FriendRules.friend_cap, "So many have not been answered yet");
        call.Ask(other);
        call.TellFriends();
    }

    [ServerAction("social_agree")]
    public static void Agree(Call call, int agree_user_id)
    {
        var other = call.Of(agree_user_id);
        call.Require(Has(call.Social().ApplyFroms, other), $"{agree_user_id} has not asked");
        call.RequireRoom(other);
        call.Befriend(other);
        call.TellFriends();
    }

    /// <summary>Ends a friendship, takes an application back, or refuses one.</summary>
    [ServerAction("social_delete")]
    public static void Delete(Call call, int delete_user_id, string type)
    {
        call.Require(delete_user_id != Neighbours.Pip.UserId, "Pip is everybody's friend");
        var other = call.Of(delete_user_id);
        var (own, theirs) = type switch
        {
            "friend" => (call.Social().FriendLists, other.Social().FriendLists),
            "apply_to" => (call.Social().ApplyToes, other.Social().ApplyFroms),
            "apply_from" => (call.Social().ApplyFroms, other.Social().ApplyToes),
            _ => throw new Refusal($"There is no \"{type}\" to be deleted"),
        };
        // what is gone already is told all the same: the client did not know
        Remove(own, other);
        Remove(theirs, call);
        other.HasNews(call.Now);
        call.TellFriends();
    }

    /// <summary>The curious want to know the player: each day while nobody else does, and now and then later.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        var social = call.Social();
        if (deed.Who.Temper != Temper.Curious || call.IsFriend(deed.Who.UserId) || social.ApplyFroms.Count > 0 || social.ApplyToes.Count > 0) return;
        if (social.FriendLists.Count == 1 || call.Throw(deed.Who, deed.Day, "ask", 4) == 0) call.Of(deed.Who.UserId).Ask(call);
    }

    /// <summary>Whoever looks at the window finds friends with gifts and thanks, and somebody who waits for an answer.</summary>
    [Hears]
    public static void Begin(Call call, LoggedIn deed)
    {
        if (!deed.IsNew || !call.Options.Plenty) return;
        Neighbours.OnLogin(call, deed);
        foreach (var one in Neighbours.All.Skip(1))
        {
            var other = call.Of(one.UserId);
            if (one.Temper == Temper.Curious) other.Ask(call);
            if (one.Temper is not (Temper.Helpful or Temper.Generous)) continue;
            call.Befriend(other);
            call.ReceiveGift(one.UserId, call.Now);
            other.ThankFor(new OrderHelp { HelpUserId = call.UserId });
        }
    }

    private static bool Has(List<SocialUserList> list, Call other) => list.Exists(it => it.UserId == other.UserId);

    private static void Remove(List<SocialUserList> list, Call other) => list.RemoveAll(it => it.UserId == other.UserId);

    private static void Add(List<SocialUserList> list, Call other)
    {
        // one that has run out may still stand there
        Remove(list, other);
        list.Add(new SocialUserList { UserId = other.UserId, AddTime = other.Now });
    }

    extension(Call call)
    {
        public FriendConfig FriendRules => call.Tables.Find<FriendConfig>(1)!;

        public bool IsFriend(int userId) => call.Social().FriendLists.Exists(it => it.UserId == userId);

        /// <summary>Friends, applications and gifts, as they stand today.</summary>
        public Social Social()
        {
            var social = call.Get<Social>("social");
            if (social.FriendLists.Count == 0) social.FriendLists.Add(new SocialUserList { UserId = Neighbours.Pip.UserId, AddTime = call.Now });
            if (call.HasCome(social.GiftRefreshTime)) call.BeginDayOfGifts(social);
            int oldest = call.Now - call.FriendRules.apply_aging;
            social.ApplyToes.RemoveAll(it => it.AddTime < oldest);
            social.ApplyFroms.RemoveAll(it => it.AddTime < oldest);
            return social;
        }

        /// <summary>Tells how things stand with everybody, as they are called and look by now.</summary>
        public void TellFriends()
        {
            var social = call.Social();
            call.HasHeard();
            call.HearAnswers(social);
            if (social.RecommendTime <= call.Now) call.Recommend(social);
            social.RecommendLists.RemoveAll(it => call.IsFriend(it.UserId));
            // whom a stranger can help, too
            social.HelpLists.Clear();
            social.HelpLists.AddRange(Neighbours.All.Where(it => !call.IsFriend(it.UserId)).Select(static it => new SocialUserList { UserId = it.UserId }));
            foreach (var one in (IEnumerable<SocialUserList>)[.. social.FriendLists, .. social.HelpLists]) one.Help = call.AsksForHelp(one.UserId);
            social.HelpLists.RemoveAll(static it => !it.Help);
            foreach (var one in (IEnumerable<SocialUserList>)[.. social.FriendLists, .. social.ApplyToes, .. social.ApplyFroms, .. social.RecommendLists, .. social.HelpLists])
            {
                if (call.ProfileOf(one.UserId) is { } profile) (one.UserName, one.Avatar, one.Level) = (profile.Name, profile.Avatar, profile.Level);
            }
            call.Reply("social", social);
            call.TellNotes();
        }

        /// <summary>People whom the game plays say yes.</summary>
        private void HearAnswers(Social social)
        {
            foreach (var asked in social.ApplyToes.ToList())
            {
                var other = call.Of(asked.UserId);
                int answers = asked.AddTime + Answer;
                if (!other.IsPlayedByGame || call.HasFullList()) continue;
                if (answers <= call.Now)
                {
                    call.Befriend(other);
                    continue;
                }
                call.HasNews(answers);
                // the window that shows whom to ask looks again at this time
                social.RecommendTime = Math.Min(social.RecommendTime, answers);
            }
        }

        private void Recommend(Social social)
        {
            var players = call.Rows<Profile>().Where($"UserId BETWEEN {Accounts.FirstId} AND {Accounts.LastId} ORDER BY LastSeen DESC LIMIT {50}").Select(static it => it.UserId);
            var neighbours = Neighbours.All.Select(static it => it.UserId).Shuffle();
            social.RecommendTime = call.Now + RecommendedFor;
            social.RecommendLists.Clear();
            social.RecommendLists.AddRange(players.Where(IsStranger).Take(RecommendedPlayers).Concat(neighbours.Where(IsStranger)).Take(Recommended)
                .Select(static it => new SocialUserList { UserId = it }));

            bool IsStranger(int id) => id != call.UserId && !social.FriendLists.Concat(social.ApplyToes).Concat(social.ApplyFroms).Any(it => it.UserId == id);
        }

        private void Ask(Call other)
        {
            Add(call.Social().ApplyToes, other);
            Add(other.Social().ApplyFroms, call);
            other.HasNews(call.Now);
        }

        private void Befriend(Call other)
        {
            foreach (var (one, another) in (ReadOnlySpan<(Call, Call)>)[(call, other), (other, call)])
            {
                Remove(one.Social().ApplyToes, another);
                Remove(one.Social().ApplyFroms, another);
                Add(one.Social().FriendLists, another);
            }
            other.HasNews(call.Now);
        }

        /// <summary>Pip takes nobody's place, and people whom the game plays know as many as they like.</summary>
        private void RequireRoom(Call other)
        {
            if (call.HasFullList()) throw new Refusal("The player has enough friends", AnswerCode.OwnListIsFull);
            if (other.HasFullList()) throw new Refusal($"{other.UserId} has enough friends", AnswerCode.TheirListIsFull);
        }

        private bool HasFullList() => !call.IsPlayedByGame && call.Social().FriendLists.Count > call.FriendRules.friend_cap;

        private bool IsPlayedByGame => !Accounts.Exist(call.Database, call.UserId);
    }
}
