using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>The player's friends, who wants to become one, what they have sent, and what is known of people whose islands were shown.</summary>
public sealed class FriendDataManager : SessionSingleton<FriendDataManager>
{
    /// <summary>Pip, who is everybody's friend and no player.</summary>
    public const int npc_avatar = 18002, npc_level = 99;
    public const string npc_name = "npc.name.214";

    private const int NoteTaken = 2;
    private const string Agree = "agree_user_id";

    private static readonly SeenIds seen_applications = new("friend_apply");

    private readonly Dictionary<int, SocialUserList> playerList = [];
    // by owner; 0 is the player
    private readonly Dictionary<int, SocialLike> visit_info_dic = [];
    private readonly List<Note> noteLists = [];
    private readonly RequestGate gate = new();
    private List<SocialUserList> friend_list = [], apply_list = [], ask_help_list = [];
    private Social? _info;
    private SocialUserInfo? visit_info;

    /// <summary>How many have asked to be a friend whom the player has not seen yet.</summary>
    public int NewApplications => _info?.ApplyFroms.Count(static it => !seen_applications.Contains(it.UserId)) ?? 0;
    public static bool is_have_new => Instance.NewApplications > 0;

    private IEnumerable<SocialUserList> Everybody =>
        _info == null ? [] : [.. _info.FriendLists, .. _info.ApplyToes, .. _info.ApplyFroms, .. _info.HelpLists, .. _info.RecommendLists];

    /// <summary>Nobody can help before there is something to load.</summary>
    public static bool IsFinishShopAndTrain() => RailwayDataManager.Instance.IsOpen || OrderMerchantShipDataManager.Instance.IsOpen;

    /// <summary>Whose island it is; 0 for the player's own.</summary>
    private static int ShownOwner => MapManager.Instance.is_current_visit ? MapManager.Instance.current_visit_user_id : 0;

    private static FriendConfig Rules => FriendConfig.Instance!;

    // ---- What is known

    /// <summary>Null until the server has told.</summary>
    public Social? GetInfo() => _info;

    /// <param name="index">tab of the friends' window</param>
    public List<SocialUserList> GetFriendList(int index) => index switch
    {
        0 => Fresh(apply_list),
        1 => friend_list,
        2 => _info?.RecommendLists ?? [],
        3 => ask_help_list,
        4 => _info?.HelpLists ?? [],
        5 => GetCoopMemberList,
        _ => [],
    };

    /// <summary>The others of the player's cooperative.</summary>
    public List<SocialUserList> GetCoopMemberList =>
    [
        .. from it in CoopDataManager.Instance.GetClubInfo()?.CooperativeMembers ?? []
           where it.UserId != NetworkManager.Instance.UserID
           select new SocialUserList
           {
               UserId = it.UserId, UserName = it.UserName, Avatar = it.Avatar, Level = it.Level, SendGift = it.SendGift, SendGiftTime = it.SendGiftTime, Help = it.Help,
           },
    ];

    /// <summary>Anybody who has ever stood in one of the lists.</summary>
    public SocialUserList? GetFriendInfoByID(int id) => playerList.GetValueOrDefault(id);

    public bool IsFriend(int id) => Has(_info?.FriendLists, id);

    /// <summary>The player has asked them.</summary>
    public bool IsAddFriend(int id) => Has(_info?.ApplyToes, id);

    /// <summary>They have asked the player.</summary>
    public bool IsAcceptFriend(int id) => Has(_info?.ApplyFroms, id);

    public void SeeApplication(int id) => seen_applications.Add(id);
    public void ForgetOldApplications()
    {
        if (_info != null) seen_applications.KeepOnly(_info.ApplyFroms.Select(static it => it.UserId));
    }

    /// <summary>There is room for no more friends.</summary>
    public bool IsFull => _info != null && _info.FriendLists.Count(static it => it.UserId != MapManager.NeighbourId) >= Rules.friend_cap;

    public bool IsHaveGiftCanSend() => _info is { GiftCount: > 0 };
    public bool IsSendGiftToday(int id) => _info?.FriendLists.Find(it => it.UserId == id)?.SendGift ?? false;

    /// <summary>Those of Pip do not count.</summary>
    public int ClaimGiftNumToday() => GetGiftLists().Count(static it => it.IsClaimed && it.UserId != MapManager.NeighbourId);
    public List<SocialGiftList> GetGiftLists() => _info?.SocialGiftLists ?? [];

    /// <summary>Letters of thanks whose clovers wait.</summary>
    public List<Note> GetNotes() => noteLists;

    /// <summary>Who was looked at last.</summary>
    public SocialUserInfo? GetVisitInfo() => visit_info;
    public AchievementInfo? GetVisitAchievementInfo(int ach_id) => visit_info?.AchievementInfoes.Find(it => it.AchId == ach_id);

    /// <summary>Likes and owner of the island that is shown.</summary>
    public SocialLike? GetPraiseInfo() => GetPraiseInfo(ShownOwner);

    /// <summary>As the owner's island was shown last.</summary>
    /// <param name="id">0 for the player's own</param>
    public SocialLike? GetPraiseInfo(int id) => visit_info_dic.GetValueOrDefault(id == NetworkManager.Instance.UserID ? 0 : id);

    /// <summary>Lets a record call somebody as their island has, when it was shown last.</summary>
    /// <param name="id">who it is</param>
    /// <param name="record">in a list of players, of members or of those who like a message</param>
    public void RefreshUserBasicInfo(int id, object record)
    {
        // the player's own stands under 0: nobody needs to tell them who they are
        if (!visit_info_dic.TryGetValue(id, out var known)) return;
        switch (record)
        {
            case SocialUserList person:
                (person.UserName, person.Avatar, person.Level) = (known.UserName, known.Avatar, known.Level);
                break;
            case CooperativeMember member:
                (member.UserName, member.Avatar, member.Level) = (known.UserName, known.Avatar, known.Level);
                break;
            case MessageLikeUser liker:
                (liker.UserName, liker.Avatar) = (known.UserName, known.Avatar);
                break;
        }
    }

    // ---- What is asked of the server

    public void RequestInfo() => NetworkManager.Instance.Request("social_info");

    /// <summary>Asks somebody to be a friend. One question at a time: until it is answered, others are not heard.</summary>
    /// <param name="id">whom</param>
    /// <param name="told">that the question is on its way. Whoever has asked the player at the same moment is a friend already</param>
    /// <param name="done">they have been asked</param>
    public void AddFriendApply(int id, string told, Action? done = null)
    {
        if (IsAcceptFriend(id)) HUDController.Tell("friend.input.tips.5");
        else Ask("social_apply", "apply_user_id", id, () =>
        {
            if (!IsFriend(id)) HUDController.Tell(told);
            done?.Invoke();
        });
    }

    /// <summary>Says yes to somebody who has asked.</summary>
    public void AgreeFriendApply(int id) => Ask("social_agree", Agree, id);

    public void DeleteFriend(int id) => Delete(id, "friend", static () => HUDController.Tell("friend.delete.success"));
    public void RecallApply(int id) => Delete(id, "apply_to");
    public void RefuseApply(int id) => Delete(id, "apply_from");

    public void SendGift(int id) => Request("social_give_gift", "gift_user_id", id, () => HUDController.Tell("friend.gift.tips1", _info?.GiftCount ?? 0));

    /// <param name="id">who has sent it</param>
    /// <param name="done">it is the player's</param>
    /// <param name="refused">it is still there</param>
    /// <returns>whether it was asked for; else there have been enough today</returns>
    public bool ClaimGift(int id, Action done, Action refused)
    {
        if (id == MapManager.NeighbourId || ClaimGiftNumToday() < Rules.gift_cap)
        {
            Request("social_claim_gift", "gift_user_id", id, done, refused);
            return true;
        }
        HUDController.Tell("friend.add.tips4");
        return false;
    }

    public void PraiseFriend(int id, Action? done = null, Action? refused = null) => Request("social_like", "like_user_id", id, done, refused);

    /// <param name="id">whose island; 0 for the player's own</param>
    public void GetPariseInfoFormSever(int id) => Request("social_like_info", "like_user_id", id == 0 ? NetworkManager.Instance.UserID : id);
    public void VisitMapFriendInfo(int id) => Request("social_user_info", "other_user_id", id);

    // ---- What the server tells

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskAtHome(int map_id)
    {
        if (map_id != MapIds.Home) return;
        Instance.RequestInfo();
        Instance.GetPariseInfoFormSever(0);
    }

    [Reply("social", order: 1)]
    public void RpFriendInfo(Social info)
    {
        if (_info is { } before && info.FriendLists.FindAll(it => !Has(before.FriendLists, it.UserId)) is { Count: > 0 } friends)
            HUDController.Tell("friend.add.1", string.Join(", ", friends.Select(static it => UserNames.Of(it.UserId, it.UserName))));
        _info = info;
        foreach (var one in Everybody)
        {
            playerList[one.UserId] = one;
            RefreshUserBasicInfo(one.UserId, one);
        }
        Sort(info);
        EventManager.Instance.PostEvent(EventConfig.FRIEND_INFO_UPDATE);
    }

    /// <summary>It may come when another island is shown already than the one that was asked for.</summary>
    [Reply("social_like", order: 1)]
    public void RpFriendPraiseInfo(SocialLike info) =>
        KeepPraise(int.TryParse(NetworkManager.Instance.GetCurRequestField("like_user_id"), CultureInfo.InvariantCulture, out int asked) ? asked : ShownOwner, info);

    [Push(SOCKET_REQUEST_ID.SOCIAL_LIKE)]
    public void OnPraised(SocialLike own) => KeepPraise(0, own);

    [Reply("social_user_info", order: 2)]
    public void RpFriendBasicInfo(SocialUserInfo info)
    {
        visit_info = info;
        EventManager.Instance.PostEvent(EventConfig.FRIEND_PERSON_INFO);
    }

    [Reply("note_list", order: 3)]
    public void RpThanksLetter(NoteList list)
    {
        foreach (var note in list.Notes)
        {
            noteLists.RemoveAll(it => it.Id == note.Id);
            if (note.NoteRewardStatus != NoteTaken) noteLists.Add(note);
        }
        EventManager.Instance.PostEvent(EventConfig.FRIEND_THANKS_INFO_UPDATE);
    }

    /// <summary>A refusal shows how things really stand, and why.</summary>
    [ServerError(AnswerCode.SomebodyWasQuicker, AnswerCode.UnknownUser, AnswerCode.AskedAlready, AnswerCode.OwnListIsFull, AnswerCode.TheirListIsFull,
        AnswerCode.NotNeeded, AnswerCode.EnoughForToday)]
    public void FriendError(int code)
    {
        EventManager.Instance.PostEvent(EventConfig.FRIEND_INFO_UPDATE);
        HUDController.Tell(code switch
        {
            AnswerCode.SomebodyWasQuicker => "friend.help.tips3",
            AnswerCode.UnknownUser => "friend.input.tips.2",
            AnswerCode.AskedAlready => "friend.input.tips.5",
            AnswerCode.OwnListIsFull => "friend.add.tips1",
            AnswerCode.TheirListIsFull => "friend.add.tips2",
            AnswerCode.NotNeeded => "friend.add.tips3",
            _ => "friend.help.tips5",
        });
        // nothing can come of it any more
        if (code == AnswerCode.TheirListIsFull && int.TryParse(NetworkManager.Instance.GetCurRequestField(Agree), CultureInfo.InvariantCulture, out int asked)) RefuseApply(asked);
    }

    private void KeepPraise(int owner, SocialLike info)
    {
        visit_info_dic[owner == NetworkManager.Instance.UserID ? 0 : owner] = info;
        EventManager.Instance.PostEvent(EventConfig.FRIEND_INFO_UPDATE);
    }

    /// <summary>Pip first, then those who got a gift today, then the others.</summary>
    private void Sort(Social info)
    {
        friend_list =
        [
            .. info.FriendLists.OrderByDescending(static it => it.UserId == MapManager.NeighbourId).ThenByDescending(static it => it.SendGift)
                .ThenByDescending(static it => it.SendGift ? it.SendGiftTime : 0).ThenBy(static it => it.AddTime),
        ];
        ask_help_list = [.. info.FriendLists.Where(static it => it.Help).OrderBy(static it => it.AddTime)];
        apply_list = [.. info.ApplyFroms.OrderByDescending(static it => it.AddTime), .. info.ApplyToes.OrderByDescending(static it => it.AddTime)];
    }

    /// <summary>Those that nobody has answered for long are forgotten.</summary>
    private static List<SocialUserList> Fresh(List<SocialUserList> applications)
    {
        applications.RemoveAll(static it => TimeManager.Instance.GetServerTime() - it.AddTime > Rules.apply_aging);
        return applications;
    }

    private static bool Has(List<SocialUserList>? list, int id) => list?.Exists(it => it.UserId == id) ?? false;

    private void Ask(string action, string field, int id, Action? done = null)
    {
        if (_info == null || gate.IsBusy) return;
        if (IsFull) HUDController.Tell("friend.input.tips.1");
        else gate.Request(action, new() { { field, id } }, done);
    }

    private static void Delete(int id, string type, Action? done = null) =>
        NetworkManager.Instance.Request("social_delete", new() { { "delete_user_id", id }, { "type", type } }, done);

    private static void Request(string action, string field, int user_id, Action? done = null, Action? refused = null) =>
        NetworkManager.Instance.Request(action, new() { { field, user_id } }, done, refused);
}
