/*
 * Fills a list cell with the picture and shortened name of a person who likes a message, and
 * passes taps on the picture to the board view.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Somebody who likes a line of the guestbook.</summary>
public sealed class HomeMessagePraiseMemberItem : Component
{
    public AvatarPicture raw_avatar;
    public Label tx_name;

    public void SetData(MessageLikeUser user_info, HomeMessageBoardView main_view)
    {
        raw_avatar.SetData(user_info.UserId, user_info.Avatar);
        tx_name.Text = MessageBoardDataManager.GetOmitString(UserNames.Of(user_info.UserId, user_info.UserName), MessageBoardDataManager.max_name_length);
        // Replaced on each SetData, so the tap follows the person now shown.
        EventListener.Get(raw_avatar.Node).onClick = _ => main_view.ShowTips(user_info.UserId, raw_avatar.Node);
    }
}
