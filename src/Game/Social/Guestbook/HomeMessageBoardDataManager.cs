using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>The guestbook of the island that is shown, as far as it was leafed through.</summary>
public sealed class HomeMessageBoardDataManager : SessionSingleton<HomeMessageBoardDataManager>
{
    /// <summary>How much has room: in the player's introduction, and in a line for somebody else.</summary>
    public const int max_words_num = Guestbook.HeaviestIntroduction, max_message_words_num = Guestbook.HeaviestLine;

    private readonly List<SocialLikeMessage> message_list = [];
    // by owner: when the player wrote there last
    private readonly Dictionary<int, int> send_dic = [];
    private int del_num, shown_owner;
    private bool has_begun_anew;

    /// <summary>Whose guestbook it is.</summary>
    public static int UseId => MapManager.Instance.is_current_visit ? MapManager.Instance.current_visit_user_id : NetworkManager.Instance.UserID;

    /// <summary>The player's own line first, then those that are liked most, then the newest.</summary>
    public SocialLikeMessage? GetMessagesInIndex(int index) => message_list.ElementAtOrDefault(index);
    public int GetMessageNum() => message_list.Count;
    public bool IsHaveMyMessage() => message_list is [var first, ..] && IsOwn(first);
    public static bool IsOwn(SocialLikeMessage message) => message.FromUserId == NetworkManager.Instance.UserID;

    /// <summary>Seconds until the player may write here again; none when it is not above 0.</summary>
    public int GetIntervalTime() => send_dic.TryGetValue(UseId, out int last) ? Guestbook.Wait + last - TimeManager.Instance.GetServerTime() : 0;

    /// <param name="is_compel">from its first page on; else the next one</param>
    public void GetMessages(bool is_compel)
    {
        // what is shown stays until the server has told, but not on another island
        if (shown_owner != UseId) message_list.Clear();
        shown_owner = UseId;
        int count = is_compel ? 0 : message_list.Count;
        if (count == 0) del_num = 0;
        if (count + del_num > Guestbook.MostLines) TellEnd();
        else NetworkManager.Instance.Request("social_get_messages", new() { { "to_user_id", UseId }, { "count", count } }, () =>
        {
            if (!is_compel && message_list.Count == count) TellEnd();
            // nothing is told of an empty book
            if (is_compel && !has_begun_anew) BeginAnew();
            has_begun_anew = false;
        });
    }

    public void SetSendMessages(string message, Action sent, Action refused)
    {
        NetworkManager.Instance.Request("social_send_messages", new() { { "to_user_id", UseId }, { "message", message } }, sent, refused);
        GetMessages(is_compel: true);
    }

    public static void SetIntroduce(string introduction, Action sent, Action refused) =>
        NetworkManager.Instance.Request("social_edit_introduction", new() { { "introduction", introduction } }, sent, refused);

    public void DelMessages(int id)
    {
        Request("social_del_messages", id, refused: Reload);
        del_num += message_list.RemoveAll(it => it.Id == id);
        EventManager.Instance.PostEvent(EventConfig.HOME_MESSAGE_BOARD);
    }

    /// <summary>Likes a line, or does so no longer. It is shown at once.</summary>
    public void LikeMessages(SocialLikeMessage message)
    {
        message.IsLike = !message.IsLike;
        message.LikeCount += message.IsLike ? 1 : -1;
        if (MessageBoardDataManager.Instance.GetPraiseUserList(message.Id)?.MessageLikeUsers is { } likers)
        {
            var own = PlayerDataManager.Instance.Player!;
            likers.RemoveAll(it => it.UserId == own.UserId);
            if (message.IsLike) likers.Insert(0, new() { UserId = own.UserId, UserName = own.UserName, Avatar = own.Avatar });
        }
        Request("social_like_messages", message.Id, refused: Reload);
    }

    /// <summary>Those who like a line come as those of a letter do.</summary>
    public static void RequestPraiseUserList(int message_id) => Request("social_messages_user_list", message_id);

    [Reply("social_like_message_list", order: 1)]
    public void RefreshAddMessages(SocialLikeMessageList page)
    {
        // the player has sailed on
        if (NetworkManager.Instance.GetCurRequestField("to_user_id") is { } asked && asked != UseId.ToString(CultureInfo.InvariantCulture)) return;
        if (page.SocialLikeMessages.Count == 0)
        {
            TellEnd();
            return;
        }
        if (NetworkManager.Instance.GetCurRequestField("count") == "0") BeginAnew();
        foreach (var message in page.SocialLikeMessages)
        {
            bool is_own = IsOwn(message);
            if (is_own) send_dic[UseId] = message.CreatedTime;
            // the own line comes first of all; on a later page it is one that has been deleted here
            if (is_own && message_list.Count > 0) continue;
            message_list.RemoveAll(it => it.Id == message.Id);
            message_list.Add(message);
        }
        Sort();
        EventManager.Instance.PostEvent(EventConfig.HOME_MESSAGE_BOARD);
    }

    private void BeginAnew()
    {
        has_begun_anew = true;
        message_list.Clear();
        EventManager.Instance.PostEvent(EventConfig.HOME_MESSAGE_BOARD);
    }

    private void Sort()
    {
        var ranked = message_list.OrderByDescending(IsOwn).ThenByDescending(static it => it.LikeCount).ToList();
        int first = IsOwn(ranked[0]) ? Guestbook.Loved + 1 : Guestbook.Loved;
        message_list.Clear();
        message_list.AddRange([.. ranked.Take(first), .. ranked.Skip(first).OrderByDescending(static it => it.CreatedTime)]);
    }

    /// <summary>The server knows better.</summary>
    private void Reload() => GetMessages(is_compel: true);

    private static void Request(string action, int message_id, Action? refused = null) =>
        NetworkManager.Instance.Request(action, new() { { "message_id", message_id } }, onFailed: refused);

    private static void TellEnd() => HUDController.Tell("homelike.desc6");
}
