using Player;

namespace QuayMeadow.Game;

/// <summary>A letter as one reads it on a board.</summary>
public sealed class MessageBoardSheet : Component
{
    public Label tx_letter, tx_name, tx_praise_num;
    /// <summary>To be liked, or liked by the player.</summary>
    public Node heart_grey, heart_red;

    public void SetData(BoardMessage message)
    {
        string writer = MessageBoardDataManager.IsOwn(message) ? PlayerDataManager.Instance.Player!.UserName : UserNames.Of(message.UserId, message.UserName);
        tx_letter.SetTextWithEllipsis(MessageBoardDataManager.GetMessageText(message));
        tx_name.Text = MessageBoardDataManager.GetOmitString(writer, MessageBoardDataManager.max_name_length);
        tx_praise_num.Text = MessageBoardDataManager.PraiseNumFormat(message.LikeCount);
        heart_grey.Active = !message.IsLike;
        heart_red.Active = message.IsLike;
    }
}
