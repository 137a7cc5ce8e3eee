using Player;

namespace QuayMeadow.Game;

/// <summary>The player's cooperative, others that they have looked at, and what they hear of them. <see cref="Membership"/> decides who is in which.</summary>
public sealed partial class CoopDataManager : SessionSingleton<CoopDataManager>
{
    /// <summary>Seconds until what has come with the new membership is asked for.</summary>
    private const float Settling = 0.1f;

    /// <summary>Messages that the player has read.</summary>
    private static readonly SeenIds seen_messages = new("coop_message");

    private Membership membership;
    // how many the socket has brought
    private int member_lists;
    private CooperativeSearchList? search_info;
    private CooperativeMessageList? message_info;
    private CooperativeAttributes? join_cool_info;
    private CooperativeAvatar? avatar_info;
    private List<CooperativeMessage> apply_list = [];

    private static CooperativeConfig Rules => CooperativeConfig.instance!;
    private static int Me => NetworkManager.Instance.UserID;
    private static int Now => TimeManager.Instance.GetServerTime();

    // ---- What is known

    /// <param name="is_self">the player's own, else the one that they looked at last</param>
    public Cooperative? GetClubInfo(bool is_self = true) => is_self ? membership.Own : membership.Other;

    /// <summary>That of the player whose island is shown.</summary>
    public Cooperative? GetVisitCoop() => membership.Visited;

    /// <summary>The next island is somebody else's.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearVisitCoopInfo() => membership = membership with { Visited = null };

    /// <summary>Newest first; null until the server has told.</summary>
    public CooperativeMessageList? GetMessageList() => message_info;
    public List<Cooperative>? GetSearchList() => search_info?.Cooperatives;

    public bool IsHaveCoop() => membership.IsMember;
    public int GetMyCoopID() => membership.Own?.Id ?? 0;
    public int GetMyCoopDivision() => Math.Max(1, membership.Own?.CurrentLevel ?? 0);

    /// <summary>The one that the player looks at is their own.</summary>
    public bool IsCheckSelfCoop() => membership is { Own: { } own, Other: { } other } && own.Id == other.Id;

    public CooperativeMember? GetMemberInfo(int index, bool is_self) => GetClubInfo(is_self)?.CooperativeMembers.ElementAtOrDefault(index);
    public CooperativeMember? GetMemberInfoByID(int user_id) => Find(membership.Own, user_id);

    /// <summary>Also of the cooperative that the player looked at last.</summary>
    public CooperativeMember? GetMemberInfo(int user_id) => GetMemberInfoByID(user_id) ?? Find(membership.Other, user_id);
    public CooperativeMember? GetMyselfMemberInfo() => GetMemberInfoByID(Me);
    public bool IsCoopMember(int user_id) => GetMemberInfoByID(user_id) != null;

    public bool IsInvitByOther(int user_id) => membership.Own?.InvitedUserIds?.Contains(user_id) ?? false;

    /// <summary>Whoever leaves as the last one gives it up.</summary>
    public bool IsDissolveClub() => membership.Own?.CooperativeMembers.Count == 1;
    public bool IsShowSticBtn() => membership.Own?.StatisticsDisplay ?? false;

    /// <summary>Something has come that the player has not read.</summary>
    public bool new_message { get; private set; }
    public void ClearNewMessage() => new_message = false;
    public static void SeeMessage(int id) => seen_messages.Add(id);

    // ---- What the server tells

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskAtHome()
    {
        if (PlayerDataManager.Instance.Player?.Level < Rules.min_level) return;
        Instance.RequestSelfCoopInfo();
        Instance.GetMessageInfo();
    }

    [Reply("cooperative", order: 1)]
    public void RpCooperativeInfo(Cooperative info)
    {
        Sort(info.CooperativeMembers);
        Become(membership.After(info, Me, MapManager.Instance.is_current_visit));
    }

    [Push(SOCKET_REQUEST_ID.COOP_MEMBER_LIST)]
    public void RefrushMemberList(CooperativeMemberList list)
    {
        member_lists++;
        Sort(list.CooperativeMembers);
        Become(membership.After(list, Me));
    }

    /// <summary>It has no room for who may reserve tasks and who sees the results: that is asked for.</summary>
    [Push(SOCKET_REQUEST_ID.COOP_BASIC_INFO)]
    public void RefrushBasicInfo(CooperativeBaseInfo info) => ChangeOwn(info.Id, own =>
    {
        (own.Name, own.Description, own.OpenType, own.OpenLevel, own.Lang, own.BadgeAndFlag) = (info.Name, info.Description, info.OpenType, info.OpenLevel, info.Lang, info.BadgeAndFlag);
        RequestSelfCoopInfo();
    });

    [Push(SOCKET_REQUEST_ID.COOP_INVITE_LIST)]
    public void RefrushCoopInviteUser(CooperativeInvitedUserIdList list) => ChangeOwn(list.CooperativeId, own => own.InvitedUserIds = list.UserIds);

    [Push(SOCKET_REQUEST_ID.COOP_MESSAGE_COOL)]
    public void RefrushSendAllTime(CooperativeSendAllTime time) => ChangeOwn(time.CooperativeId, own =>
    {
        own.SendAllMessageTime = time.NextSendTime;
        GetMessageInfo();
    });

    [Push(SOCKET_REQUEST_ID.COOP_NEW_MESSAGE)]
    public void RefrushNewMessage(CooperativeNewMessage news)
    {
        if (news.UserId != Me) GetMessageInfo();
    }

    [Reply("cooperative_search_list", order: 2)]
    public void RpSearchInfo(CooperativeSearchList list)
    {
        search_info = list;
        EventManager.Instance.PostEvent(EventConfig.COOMPERATIVE_SEARCH_INFO);
    }

    /// <summary>The player's own applications only tell how long they have to wait.</summary>
    [Reply("cooperative_message_list", order: 2)]
    public void RpMessageInfo(CooperativeMessageList list)
    {
        var messages = list.CooperativeMessages;
        apply_list = messages.FindAll(static it => it.MsgType == CooperativeMessage.Application && Now - it.CreatedAt < Rules.apply_aging);
        messages.RemoveAll(it => apply_list.Contains(it) || it.MsgType == CooperativeMessage.Invitation && IsHaveCoop() && it.CooperativeId == GetMyCoopID());
        messages.Sort(static (one, other) => other.CreatedAt.CompareTo(one.CreatedAt));
        message_info = list;
        new_message |= messages.Exists(static it => !(it.MsgType == CooperativeMessage.ToAll && it.FromUserId == Me) && !seen_messages.Contains(it.Id));
        EventManager.Instance.PostEvent(EventConfig.COOMPERATIVE_MESSAGE_INFO);
    }

    [Reply("cooperative_avatar", order: 1)]
    public void RefreshCoopAvatar(CooperativeAvatar info) => avatar_info = info;

    [Reply("cooperative_attributes", order: 3)]
    [Push(SOCKET_REQUEST_ID.COOP_JOIN_COOL)]
    public void RefrushJoinCoolInfo(CooperativeAttributes info) => join_cool_info = info;

    [ServerError(AnswerCode.HasCooperative, AnswerCode.CooperativeIsGone, AnswerCode.CooperativeIsFull)]
    public void DisposeError(int err)
    {
        HUDController.Tell(err switch
        {
            AnswerCode.HasCooperative => "Community_word_131",
            AnswerCode.CooperativeIsGone => "Community_word_152",
            _ => "Community_word_153",
        });
        if (err == AnswerCode.CooperativeIsGone) GetMessageInfo();
    }

    private static CooperativeMember? Find(Cooperative? club, int user_id) => club?.CooperativeMembers.Find(it => it.UserId == user_id);

    /// <summary>The most experienced first.</summary>
    private static void Sort(List<CooperativeMember> members) => members.Sort(static (one, other) => (-one.Level, one.Purview).CompareTo((-other.Level, other.Purview)));

    private void Become((Membership state, MembershipChange change) next)
    {
        (membership, var change) = next;
        foreach (var member in membership.Own?.CooperativeMembers ?? []) FriendDataManager.Instance.RefreshUserBasicInfo(member.UserId, member);
        if (change.HasFlag(MembershipChange.Lost))
        {
            ChatDataManager.Instance.Clear();
            CoopActivityDataManager.Instance.ClearOldCoopInfo();
            if (new_message) GetMessageInfo();
            new_message = false;
        }
        if (change.HasFlag(MembershipChange.Joined))
        {
            NetworkManager.Instance.ConnectChat();
            CoopActivityDataManager.Instance.RequestCoopAllInfo();
            CoopActivityDataManager.Instance.RequestTaskListInfo();
        }
        if (change.HasFlag(MembershipChange.TakenIn))
        {
            RequestSelfCoopInfo();
            TimerManager.Instance.DelayCallFunc(static _ => Instance.GetMessageInfo(), Settling);
        }
        if (change.HasFlag(MembershipChange.Shown)) EventManager.Instance.PostEvent(EventConfig.COOMPERATIVE_INFO_UPDATE);
    }

    /// <summary>What is told of another cooperative has come too late.</summary>
    private void ChangeOwn(int id, Action<Cooperative> change)
    {
        if (membership.Own is not { Id: not 0 } own || own.Id != id) return;
        change(own);
        EventManager.Instance.PostEvent(EventConfig.COOMPERATIVE_INFO_UPDATE);
    }
}
