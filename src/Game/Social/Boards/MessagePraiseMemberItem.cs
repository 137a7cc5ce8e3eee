/*
 * Fills a cell with the face and shortened name of one liker, and has the statistics view open its
 * tips where the face is when it is tapped.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Somebody who likes what the player has written.</summary>
public sealed class MessagePraiseMemberItem : Component
{
    public AvatarPicture avatar;
    public Label tx_name;

    public void SetData(MessageLikeUser user_info, MessageStatisticsView main_view)
    {
        avatar.SetData(user_info.UserId, user_info.Avatar);
        tx_name.Text = MessageBoardDataManager.GetOmitString(UserNames.Of(user_info.UserId, user_info.UserName), MessageBoardDataManager.max_name_length);
        EventListener.Get(avatar.Node).onClick = _ => main_view.ShowTips(user_info.UserId, avatar.Node.Position);
    }
}
