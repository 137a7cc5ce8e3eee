using Player;

namespace QuayMeadow.Game;

/// <summary>The message boards that the player has read, and what they have written there themselves.</summary>
public sealed partial class MessageBoardDataManager : SessionSingleton<MessageBoardDataManager>
{
    /// <summary>Kinds of letters: a ready sentence with a word in its gap, or whatever the player likes.</summary>
    public const int TemplateMessage = 1, FreeMessage = 2;

    private const int NpcMessage = -1, OwnPlace = 1, TakenDown = -1;
    private const string ClaimedStage = "praise_claim_reward";

    /// <summary>Boards that have been looked at. Pip has a letter on each of the others.</summary>
    private static readonly SeenIds opened = new("open_board_id");

    private readonly Dictionary<int, BoardMessageList> board_info_dic = [];
    private readonly Dictionary<int, BoardMessage> npc_messages = [];
    // by letter; lines of guestbooks have theirs here, too
    private readonly Dictionary<int, MessageLikeUserList> praise_user_info = [];
    private MessageBoardInfo? message_total_info;
    private MineLikeCount? mine_praise_info;

    /// <summary>There is a board on the map.</summary>
    public static bool shouldShowMsgBtn => MapManager.Instance.DictSceneObjData.Values.Any(static it => it.message_board_id != 0);

    // ---- What is known

    public bool IsHaveCurrentBoardInfo(int board_id) => board_info_dic.ContainsKey(board_id);
    public static bool IsShowNpcMessage(int board_id) => !opened.Contains(board_id);
    public static void SaveOpenBoardID(int board_id) => opened.Add(board_id);

    /// <summary>The letter in a place of the board; null for an empty one. Before the player has seen the board, Pip's is the first.</summary>
    public BoardMessage? GetCurrentBoardMessageByIndex(int board_id, int index)
    {
        bool has_npc = IsShowNpcMessage(board_id);
        if (has_npc && index == 0) return GetNpcMessageInfo(board_id);
        if (!board_info_dic.TryGetValue(board_id, out var board)) return index == 0 ? FindOwn(board_id) : null;
        // it lies over the player's own, and the others make room for it
        if (has_npc && !board.BoardMessages.Exists(static it => it.Index == OwnPlace)) index--;
        return board.BoardMessages.ElementAtOrDefault(index);
    }

    /// <summary>What the player has on a board.</summary>
    public BoardMessage? GetSelfMessage(int board_id) =>
        board_info_dic.GetValueOrDefault(board_id)?.BoardMessages.Find(static it => IsOwn(it)) ?? FindOwn(board_id);

    /// <summary>Seconds until a board shows other letters.</summary>
    public static int GetMessageBoardRefreshCD() => GlobalConfig.Number("message_board_refresh_cd");

    public static bool IsOwn(BoardMessage message) => message.UserId == NetworkManager.Instance.UserID;

    /// <summary>The kind of what the player has on a board; 0 for nothing.</summary>
    public int CurrentMessageState(int board_id) => GetSelfMessage(board_id)?.MessageType ?? 0;

    /// <summary>All that the player has on the boards; null until the server has told.</summary>
    public List<BoardMessage>? GetBoardMessageList() => message_total_info?.BoardMessages;

    public MessageLikeUserList? GetPraiseUserList(int message_id) => praise_user_info.GetValueOrDefault(message_id);

    public int GetMessageTotalPraiseNum() => message_total_info?.TotalLikeCount ?? 0;
    public int GetNewPraiseNum() => message_total_info?.NewLikeCount ?? 0;
    public int GetCurrentPraiseNum() => mine_praise_info?.Count ?? 0;

    /// <param name="old">likes that the player knows of</param>
    /// <param name="add">those since</param>
    public void GetOldPraiseAndAddNum(out int old, out int add) => (old, add) = (GetMessageTotalPraiseNum() - GetNewPraiseNum(), GetNewPraiseNum());

    /// <summary>What the next likes are for; after the last stage that one. Null when there are none at all.</summary>
    public MessageBoardRewardConfig? CurrentStageTarget(out bool is_max_lv)
    {
        var next = MessageBoardRewardConfig.GetRow((message_total_info?.RewardId ?? UtilsFunc.GetInt(ClaimedStage)) + 1);
        is_max_lv = next == null;
        return next ?? MessageBoardRewardConfig.config.Values.MaxBy(static it => it.id);
    }

    public bool IsCanClaimReward()
    {
        int likes = message_total_info == null && mine_praise_info == null ? UtilsFunc.GetInt(MainMenuMessageBoardBtn.ShownLikes)
            : Math.Max(GetCurrentPraiseNum(), GetMessageTotalPraiseNum());
        return CurrentStageTarget(out bool is_max_lv) is { } stage && !is_max_lv && likes >= stage.target_score;
    }

    // ---- What is asked of the server

    public static void RequestRefreshMessage(int board_id) => NetworkManager.Instance.Request("message_board_refresh", new() { { "board_id", board_id } });
    public static void RequestMessageTotalInfo() => NetworkManager.Instance.Request("message_board_info");
    public static void RequestPraiseUserList(int message_id) => NetworkManager.Instance.Request("message_board_like_user_list", new() { { "message_id", message_id } });

    /// <summary>Pip's letter is on nobody's server.</summary>
    public static void RequestPraiseLetter(int message_id, Action refused)
    {
        if (message_id != NpcMessage) NetworkManager.Instance.Request("message_board_like", new() { { "message_id", message_id } }, onFailed: refused);
    }

    public static void RequestDeleteMessage(int message_id, int board_id) =>
        NetworkManager.Instance.Request("message_board_delete", new() { { "message_id", message_id }, { "board_id", board_id } });

    public static void RequestSendMessage(int board_id, int type, string message, Action? sent = null, Action? refused = null) =>
        NetworkManager.Instance.Request("message_board_send", new() { { "board_id", board_id }, { "type", type }, { "content", message } }, sent, refused);

    /// <summary>Puts a letter up, unless the last one is too fresh. What it replaces is asked for first.</summary>
    /// <param name="sent">the board has it</param>
    /// <param name="refused">the board does not take it</param>
    public void SendMessage(int board_id, int type, string message, Action sent, Action? refused = null)
    {
        int pause = GlobalConfig.GetRow("mb_send_message_cd") is { } row ? GlobalConfig.Number(row) : 10;
        int wait = pause + UtilsFunc.GetInt(LastSendTime(board_id)) - TimeManager.Instance.GetServerTime();
        if (wait > 0) HUDController.Tell("messageboard.ui.title33", wait);
        else if (GetSelfMessage(board_id) == null) Send();
        else MessageConfirmView.Show(UtilsFunc.I18n("messageboard.ui.title6"), UtilsFunc.I18n("messageboard.ui.title26"), Send);

        void Send() => RequestSendMessage(board_id, type, message, sent, refused);
    }

    /// <summary>The next stage is shown at once, and this one again if the server knows better.</summary>
    /// <param name="claimed">the player has got the reward</param>
    public void RequestClaimReward(Action? claimed = null)
    {
        NetworkManager.Instance.Request("message_board_reward", null, claimed, RequestMessageTotalInfo);
        if (message_total_info == null) return;
        message_total_info.RewardId++;
        message_total_info.NewLikeCount = 0;
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_BOARD_TOTAL_INFO);
    }

    // ---- What the server tells

    [Reply("board_message_list", order: 1)]
    public void RpMessageBoardListInfo(BoardMessageList list)
    {
        if (IsHaveCurrentBoardInfo(list.BoardId)) SaveOpenBoardID(list.BoardId);
        board_info_dic[list.BoardId] = list;
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_BOARD_INFO);
    }

    [Reply("board_message", order: 2)]
    public void RpMessageBoardInfo(BoardMessage message)
    {
        if (board_info_dic.GetValueOrDefault(message.BoardId)?.BoardMessages is { } letters)
        {
            letters.RemoveAll(it => message.Index == TakenDown ? it.Id == message.Id : it.Index == OwnPlace);
            if (message.Index != TakenDown) letters.Add(message);
            letters.Sort(static (one, other) => one.Index.CompareTo(other.Index));
            SaveOpenBoardID(message.BoardId);
        }
        if (message_total_info?.BoardMessages is { } own)
        {
            own.RemoveAll(it => it.BoardId == message.BoardId);
            if (message.Index != TakenDown) own.Add(message);
            own.Sort(static (one, other) => one.BoardId.CompareTo(other.BoardId));
        }
        if (IsOwn(message) && message.Index == OwnPlace)
        {
            HUDController.Tell("messageboard.ui.title25");
            UtilsFunc.SetInt(LastSendTime(message.BoardId), TimeManager.Instance.GetServerTime());
        }
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_BOARD_INFO);
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_BOARD_TOTAL_INFO);
    }

    [Reply("message_board_info", order: 3)]
    public void RpMessageTotalInfo(MessageBoardInfo info)
    {
        message_total_info = info;
        if (info.NewLikeCount > 0) MessagePraiseShowView.Show();
        info.BoardMessages.Sort(static (one, other) => one.BoardId.CompareTo(other.BoardId));
        foreach (var own in info.BoardMessages)
        {
            if (board_info_dic.GetValueOrDefault(own.BoardId)?.BoardMessages is not { } letters) continue;
            int place = letters.FindIndex(it => it.Id == own.Id);
            if (place < 0) continue;
            own.Index = OwnPlace;
            letters[place] = own;
        }
        UtilsFunc.SetInt(ClaimedStage, info.RewardId);
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_BOARD_TOTAL_INFO);
    }

    [Reply("message_like_user_list", order: 4)]
    public void RpMessagePraiseUserInfo(MessageLikeUserList list)
    {
        foreach (var liker in list.MessageLikeUsers) FriendDataManager.Instance.RefreshUserBasicInfo(liker.UserId, liker);
        praise_user_info[list.Id] = list;
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_PRAISE_USER_INFO);
    }

    [Reply("mine_like_count", order: 5)]
    public void RpMessagePraiseTotalNum(MineLikeCount count)
    {
        mine_praise_info = count;
        EventManager.Instance.PostEvent(EventConfig.MESSAGE_PRAISE_UPDATE);
    }

    /// <summary>They belong to the map that the player leaves.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public static void CloseMessageBoardView()
    {
        foreach (var view in (LayoutType[])[LayoutType.MessageBoardView, LayoutType.MessageEditView, LayoutType.MessagePraiseShowView,
            LayoutType.MessageStatisticsView, LayoutType.MessageTemplateView, LayoutType.MessageConfirmView]) GUIManager.Instance.HideLayout(view);
    }

    private static string LastSendTime(int board_id) => $"mb_lastSendTime_{board_id}";

    private BoardMessage? FindOwn(int board_id) => message_total_info?.BoardMessages.Find(it => it.BoardId == board_id);

    /// <summary>What Pip has left on a board. Somebody likes it every other second from the moment in which the player sees it.</summary>
    private BoardMessage GetNpcMessageInfo(int board_id)
    {
        int now = TimeManager.Instance.GetServerTime();
        if (!npc_messages.TryGetValue(board_id, out var message))
            npc_messages[board_id] = message = new()
            {
                Id = NpcMessage, Index = OwnPlace, BoardId = board_id, CreatedAt = now, MessageType = FreeMessage,
                MessageContent = UtilsFunc.I18n(MessageBoardConfig.GetRow(board_id)?.npc_letter ?? ""),
                UserId = MapManager.NeighbourId, UserName = UtilsFunc.I18n(FriendDataManager.npc_name), Avatar = FriendDataManager.npc_avatar,
            };
        message.LikeCount = (now - message.CreatedAt) / 2 + (message.IsLike ? 1 : 0);
        return message;
    }
}
