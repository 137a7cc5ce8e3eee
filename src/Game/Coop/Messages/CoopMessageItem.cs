/*
 * Fills one cell of the message list from a CooperativeMessage. SetData first settles two facts on
 * which the rest hangs: who sent a letter to all members, and whether the message is an invitation
 * that waits for an answer. WordsOf then picks heading and body by message type, and AgeOf words
 * the time since it was created. Each call sets all texts, visibilities and click handlers anew,
 * so a cell can be reused for another message without keeping anything of the last one.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Something that the player hears of a cooperative.</summary>
public sealed class CoopMessageItem : Component
{
    private const float BesideAnswers = 640, Alone = 1070;

    public CoopBadgeItem badgeItem;
    public Label tx_club_name, open_type, tx_desc, tx_time;
    /// <summary>Behind what the player has written themselves.</summary>
    public Node blue_bg;
    /// <summary>They answer an invitation.</summary>
    public Node btn_accept, btn_look, btn_refuse;

    private static CoopDataManager Data => CoopDataManager.Instance;

    /// <param name="message">what is told</param>
    /// <param name="view">where this stands</param>
    public void SetData(CooperativeMessage message, CooperativeView view)
    {
        // Looked up for letters to all members alone; null for other types, and also when the
        // member is not found. A null sender makes is_own false and the tap on the cell do
        // nothing.
        var sender = message.MsgType == CooperativeMessage.ToAll ? Data.GetMemberInfoByID(message.FromUserId) : null;
        bool is_own = sender?.UserId == NetworkManager.Instance.UserID;
        badgeItem.SetData(message.BadgeAndFlag);
        tx_club_name.Text = message.CoopName;
        tx_time.Text = UtilsFunc.I18n("Community_word_139", AgeOf(TimeManager.Instance.GetServerTime() - message.CreatedAt));
        bool is_question = message.MsgType == CooperativeMessage.Invitation;
        (open_type.Text, tx_desc.Text) = WordsOf(message, sender);
        // without answers there is room for a long letter
        tx_desc.Node.Rect!.SizeDelta = tx_desc.Node.Rect.SizeDelta with { X = is_question ? BesideAnswers : Alone };
        blue_bg.Active = is_own;
        btn_accept.Active = btn_look.Active = btn_refuse.Active = is_question;
        EventListener.Get(Node).onClick = _ => { if (sender != null && !is_own) view.tipsItem.SetData(sender, Node, is_own_coop: true); };
        // The second argument is the answer: 1 accepts, 0 refuses.
        EventListener.Get(btn_accept).onClick = _ => Data.AgreeClubApply(message.Id, 1);
        EventListener.Get(btn_refuse).onClick = _ => Data.AgreeClubApply(message.Id, 0);
        EventListener.Get(btn_look).onClick = _ => view.LookAt(message.CooperativeId, message.Id);
    }

    private static (string heading, string body) WordsOf(CooperativeMessage message, CooperativeMember? sender)
    {
        // Worked out before the type is known, so the player's data must be loaded whatever the
        // message is.
        string player = UserNames.Of(NetworkManager.Instance.UserID, PlayerDataManager.Instance.Player!.UserName), club = Markup.Plain(message.CoopName);
        return message.MsgType switch
        {
            CooperativeMessage.Application => (UtilsFunc.I18n("Community_word_133"), UtilsFunc.I18n("Community_word_112", Markup.Plain(Data.GetClubInfo()?.Name ?? ""))),
            CooperativeMessage.Invitation => (UtilsFunc.I18n("Community_word_91"), UtilsFunc.I18n("Community_word_111", player, club)),
            CooperativeMessage.ToAll when sender != null => ($"{UserNames.Of(sender.UserId, sender.UserName)} - {Data.SetPurviewType(sender.Purview)}", Markup.Plain(message.Message)),
            CooperativeMessage.ToAll => (UtilsFunc.I18n("Community_word_135"), Markup.Plain(message.Message)),
            CooperativeMessage.Welcome => (UtilsFunc.I18n("Community_word_100"), UtilsFunc.I18n("Community_word_136", player, club)),
            CooperativeMessage.SentAway => (UtilsFunc.I18n("Community_word_13"), UtilsFunc.I18n("Community_word_106", club, UserNames.Of(message.FromUserId, message.UserName))),
            _ => ("", ""),
        };
    }

    /// <summary>
    /// 45 seconds give the fixed text, as does a negative age when CreatedAt lies ahead of the
    /// server's clock; 1800 are formatted with 1, and 3600 already with 2.
    /// </summary>
    private static string AgeOf(int seconds) =>
        seconds < 60 ? UtilsFunc.I18n("Community_word_145") : UtilsFunc.FormatH2M2S2Trim(seconds, seconds < 3600 ? 1 : 2);
}
