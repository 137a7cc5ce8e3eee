using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>What members of the cooperative say, what happens among them, and what they ask each other for.</summary>
public sealed class ChatDataManager : SessionSingleton<ChatDataManager>
{
    private const string LastOpened = "CHAT_LAST_OPEN_TIMESTAMP", LastAsked = "LAST_RES_HELP_TIME", NextAsked = "LAST_RES_CD_TIME";

    private readonly List<Chats> chatList = [], systemList = [];
    private readonly List<ResourceHelp> resHelpList = [];
    private List<CoopHelp> helpList = [];
    private readonly List<StructChatInfo> notices = [];
    private readonly List<StructChatInfo> shown = [];
    private readonly Listening listening = new();
    // the first second that no line of the player's has
    private int next_line;
    private bool is_stale, checkedResHelpLogAfterLogin;

    /// <summary>Where the goods have left that the player gives: their reward comes from there.</summary>
    private Vector3 cloverPosition;

    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static int Me => NetworkManager.Instance.UserID;
    private static int Now => TimeManager.Instance.GetServerTime();
    private static int OpenFor => GlobalConfig.Number(GlobalConfig.GetRow("help_info_time"));

    public override void Init() => listening.To(EventConfig.BUFF_INFO_UPDATE, OnBuffListUpdate);

    public override void Destroy() => listening.Stop();

    // ---- What is known

    /// <summary>Newest first. The list is the caller's own: it does not change under who reads it.</summary>
    public List<StructChatInfo> GetChatList()
    {
        if (resHelpList.Exists(IsOver))
        {
            // the player sees who has helped
            if (GetMyHelpInfo() is { } own && IsOver(own)) RequestHelpResLog();
            resHelpList.RemoveAll(IsOver);
            is_stale = true;
        }
        foreach (var (kind, notice) in ChatNotice.All.Index())
        {
            if (notice.Occasion(Now) is not (> 0 and var occasion) || UtilsFunc.GetInt(notice.Marker) >= occasion) continue;
            UtilsFunc.SetInt(notice.Marker, occasion);
            notices.Add(new(Now, ChatRow.Notice, position: kind));
            is_stale = true;
        }
        return [.. Shown];
    }

    /// <summary>The list as it was at a time, for who reads older lines.</summary>
    /// <param name="missNewMsg">there are newer ones</param>
    public List<StructChatInfo> GetChatListByStartTimestamp(int startTimestamp, out bool missNewMsg)
    {
        int first = Math.Max(0, Shown.FindIndex(it => it.createTime <= startTimestamp));
        missNewMsg = first != 0;
        return Shown[first..];
    }

    /// <summary>How much has come since the player looked last.</summary>
    public int GetNewMessageCount()
    {
        int last = UtilsFunc.GetInt(LastOpened), count = Shown.FindIndex(it => it.createTime <= last);
        return count < 0 ? Shown.Count : count;
    }

    /// <summary>The player has seen everything up to here.</summary>
    public static void SeeUpTo(int time) => UtilsFunc.SetInt(LastOpened, time);

    /// <summary>What the player asks for now.</summary>
    public ResourceHelp? GetMyHelpInfo() => resHelpList.Find(static it => it.UserId == Me);
    public int GetMyLastHelpTime() => GetMyHelpInfo()?.CreateTime ?? UtilsFunc.GetInt(LastAsked);

    /// <summary>When the player may ask again.</summary>
    public int GetHelpRefreshTime() => GetMyHelpInfo()?.CdTime ?? UtilsFunc.GetInt(NextAsked);

    /// <summary>What the player may ask the others for.</summary>
    /// <param name="type">as in the table of items</param>
    public static List<int> GetCanHelpItemIds(int type) =>
    [
        .. from row in ItemOrderConfig.config.Values
           where row.coop_help == 1
           let item = ItemConfig.GetRow(row.id)!
           where item.type == type && item.unlock <= PlayerDataManager.Instance.Player!.Level
           select row.id,
    ];

    /// <summary>A buff has shortened the wait for the next request. Now that it is over, what is left takes its full time again.</summary>
    public void OnBuffListUpdate(object[] args)
    {
        if (args is not [LaboratoryDataManager.DirtyBuffs, List<Buff> over]) return;
        int end = GetHelpRefreshTime();
        foreach (var buff in over)
            if (LaboratoryConfig.GetRow(buff.BuffId) is { type: (int)BuffType.TimeReduce } row && row.target.Contains(Cooperatives.Hall)) end = Buffs.Rescaled(end, buff.EndTime, row.Factor);
        UtilsFunc.SetInt(NextAsked, end);
        GetMyHelpInfo()?.CdTime = end;
    }

    private List<StructChatInfo> Shown
    {
        get
        {
            if (is_stale) Fill();
            return shown;
        }
    }

    // ---- What is asked of the server

    /// <returns>false while the line is down, and for who says too much at once: nobody would hear it</returns>
    public bool RequestSendChat(string msg) => Send(SOCKET_REQUEST_ID.CHAT, msg);

    public void RequestSendEmoji(string name) => Send(SOCKET_REQUEST_ID.COOP_CHAT_EMOJI, name);
    public void RequestResHelp(int res_id) => NetworkManager.Instance.Request("coop_resource_apply", new() { { "resource_id", res_id } });
    public void RequestHelpResLog() => NetworkManager.Instance.Request("coop_resource_help_record");

    /// <summary>Gives somebody a piece of what they have asked for.</summary>
    /// <param name="player_id">whom</param>
    /// <param name="res_id">the item</param>
    /// <param name="from">where it leaves</param>
    public void RequestHelpOther(int player_id, int res_id, Vector3 from)
    {
        cloverPosition = from;
        NetworkManager.Instance.Request("coop_resource_help", new() { { "help_user_id", player_id }, { "resource_id", res_id } }, static () =>
        {
            TimerManager.Instance.DelayCallFunc(static _ => FlyReward(ItemIds.Exp), 0.3f);
            TimerManager.Instance.DelayCallFunc(static _ => FlyReward(ItemIds.Gold), 0.6f);
        });
    }

    /// <summary>Asks once who has given what, when the player's request is done.</summary>
    public void CheckHelpResLog()
    {
        if (checkedResHelpLogAfterLogin || GetMyHelpInfo() != null) return;
        checkedResHelpLogAfterLogin = true;
        RequestHelpResLog();
    }

    /// <summary>Notices are read once.</summary>
    public void ClearSysChatInfos()
    {
        notices.Clear();
        Changed();
    }

    /// <summary>The player has left: nobody reads this in the next cooperative.</summary>
    public void Clear()
    {
        chatList.Clear();
        systemList.Clear();
        helpList.Clear();
        resHelpList.Clear();
        notices.Clear();
        checkedResHelpLogAfterLogin = false;
        Changed();
    }

    // ---- What the server tells

    /// <summary>After each connection the last lines come again.</summary>
    [Push(SOCKET_REQUEST_ID.CHAT)]
    [Push(SOCKET_REQUEST_ID.COOP_CHAT_EMOJI)]
    [Push(SOCKET_REQUEST_ID.COOP_JOIN)]
    [Push(SOCKET_REQUEST_ID.COOP_EXIT)]
    [Push(SOCKET_REQUEST_ID.COOP_PROMOTION)]
    [Push(SOCKET_REQUEST_ID.COOP_DEMOTION)]
    [Push(SOCKET_REQUEST_ID.COOP_MODIFY_SETTINGS)]
    public void RpSingleChatMsg(Chats line)
    {
        if (!Coop.IsHaveCoop()) return;
        Put(chatList, line);
        if (line.Type == (int)SOCKET_REQUEST_ID.COOP_EXIT)
        {
            helpList.RemoveAll(it => it.UserId == line.UserId);
            resHelpList.RemoveAll(it => it.UserId == line.UserId);
        }
        Changed();
    }

    [Reply("chats_list", order: 1)]
    public void RpDualChatMsg(ChatsList list) => PutAll(chatList, list.Chats);

    [Push(SOCKET_REQUEST_ID.COOP_APPLY)]
    public void RpSingleSysChatMsg(Chats application) => PutAll(systemList, [application]);

    /// <summary>Some that wait for an answer: others stay.</summary>
    [Reply("coop_msg_list", order: 3)]
    public void RpDualSysChatMsg(CoopMsgList list) => PutAll(systemList, list.Chats);

    [Push(SOCKET_REQUEST_ID.COOP_DELETE_APPLY_INFO)]
    public void RpDeleteSysChatMsg(CoopMsgDelete answered)
    {
        systemList.RemoveAll(it => it.Id == answered.Id);
        Changed();
    }

    [Reply("coop_help_list", order: 2)]
    [Push(SOCKET_REQUEST_ID.COOP_HELP)]
    public void RpHelpMsg(CoopHelpList list)
    {
        helpList = list.CoopHelps;
        Changed();
    }

    [Reply("resource_help_list", order: 2)]
    [Push(SOCKET_REQUEST_ID.COOP_RES_HELP)]
    public void RpResHelpMsg(ResourceHelpList list)
    {
        // the server's times know already which buffs are over
        LaboratoryDataManager.Instance.GetCurActiveBuffs();
        foreach (var request in list.ResourceHelps)
        {
            bool is_open = request.HelpedNum < (ItemOrderConfig.GetRow(request.ResourceId)?.coop_help_num ?? 0);
            // it keeps its place: somebody may be about to tap it
            int place = resHelpList.FindIndex(it => it.UserId == request.UserId);
            if (place < 0) resHelpList.Add(request);
            else resHelpList[place] = request;
            if (!is_open) resHelpList.Remove(request);
            if (request.UserId != Me) continue;
            // what others have given is in the bag
            NetworkManager.Instance.Request("package");
            UtilsFunc.SetInt(LastAsked, request.CreateTime);
            UtilsFunc.SetInt(NextAsked, request.CdTime);
            if (!is_open) checkedResHelpLogAfterLogin = false;
        }
        Changed();
    }

    [DropOut(DropOutType.CoopResHelpReward)]
    public static void ShowCloverEffect(List<StructIDNum> rewards)
    {
        foreach (var reward in rewards) FlyReward(reward.ItemId);
    }

    [Reply("resource_help_record_list", order: 4)]
    public static void RpResHelpLogList(ResourceHelpRecordList list) => ChatHelpLogView.Show(list);

    private static void FlyReward(int item) => UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(item), Instance.cloverPosition);

    private static bool IsOver(ResourceHelp request) => request.CreateTime + OpenFor < Now;

    private bool Send(SOCKET_REQUEST_ID type, string content)
    {
        if (Cooperatives.IsTooFast(next_line - Now, GlobalConfig.Number("chat_line_limit")))
        {
            HUDController.Tell("chat.toofast");
            return false;
        }
        if (!NetworkManager.Instance.SendChatProto(SOCKET_REQUEST_ID.CHAT, new Chats { UserId = Me, CurrentPosition = Coop.GetMyselfPurview(), ChatsContent = content, Type = (int)type })) return false;
        next_line = Math.Max(next_line, Now) + 1;
        return true;
    }

    private static void Put(List<Chats> list, Chats line)
    {
        // the same line is nearly always one of the last
        int known = list.FindLastIndex(it => IsSame(it, line));
        if (known >= 0) list[known] = line;
        else list.Add(line);
    }

    /// <summary>Nobody says two things in one second.</summary>
    private static bool IsSame(Chats a, Chats b) => (a.UserId, a.CreateTime) == (b.UserId, b.CreateTime);

    private void PutAll(List<Chats> list, List<Chats> lines)
    {
        foreach (var line in lines) Put(list, line);
        Changed();
    }

    private void Changed()
    {
        is_stale = true;
        EventManager.Instance.PostEvent(EventConfig.CHAT_INFO_UPDATE);
    }

    private void Fill()
    {
        is_stale = false;
        shown.Clear();
        foreach (var line in chatList) shown.Add(Row(line));
        if (Coop.IsHaveCoop() && Coop.IsCanInviteMember())
        {
            string text = UtilsFunc.I18n("Community_word_112", Coop.GetClubInfo()!.Name);
            shown.AddRange(systemList.Select(it => new StructChatInfo(it.CreateTime, ChatRow.Application, it.UserId, it.UserName, 0, it.Avatar, text)));
        }
        // who has left no longer needs anything
        foreach (var help in helpList)
            if (Coop.GetMemberInfoByID(help.UserId) is { } who) shown.Add(new(help.CreateTime, ChatRow.Help, who.UserId, who.UserName, who.Purview, who.Avatar, UtilsFunc.I18n("Community_word_86")));
        foreach (var help in resHelpList)
            if (Coop.GetMemberInfoByID(help.UserId) is { } who)
                shown.Add(new(help.CreateTime, ChatRow.Goods, who.UserId, who.UserName, who.Purview, who.Avatar, UtilsFunc.I18n("Community_word_79"), help.ResourceId, help.HelpedNum));
        shown.AddRange(notices);
        // those of one second stay as they came
        var sorted = shown.Index().OrderByDescending(static it => it.Item.createTime).ThenByDescending(static it => it.Index).Select(static it => it.Item).ToList();
        shown.Clear();
        shown.AddRange(sorted);
    }

    private static StructChatInfo Row(Chats line)
    {
        var (row, text) = (SOCKET_REQUEST_ID)line.Type switch
        {
            SOCKET_REQUEST_ID.CHAT => (ChatRow.Text, line.ChatsContent),
            SOCKET_REQUEST_ID.COOP_CHAT_EMOJI => (ChatRow.Emoji, line.ChatsContent),
            SOCKET_REQUEST_ID.COOP_JOIN => (ChatRow.Text, UtilsFunc.I18n("Community_word_87")),
            SOCKET_REQUEST_ID.COOP_EXIT => (ChatRow.Text, UtilsFunc.I18n("Community_word_88")),
            SOCKET_REQUEST_ID.COOP_PROMOTION => (ChatRow.Text, UtilsFunc.I18n("Community_word_85", line.ChatsContent, Coop.SetPurviewType(line.Position))),
            SOCKET_REQUEST_ID.COOP_DEMOTION => (ChatRow.Text, UtilsFunc.I18n("Community_word_138", line.ChatsContent, Coop.SetPurviewType(line.Position))),
            SOCKET_REQUEST_ID.COOP_MODIFY_SETTINGS => (ChatRow.Text, UtilsFunc.I18n("Community_word_75")),
            _ => (ChatRow.Empty, ""),
        };
        return new(line.CreateTime, row, line.UserId, line.UserName, line.CurrentPosition, line.Avatar, text);
    }
}
