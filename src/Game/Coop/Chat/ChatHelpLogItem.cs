/*
 * Fills one row of the help log from a single record: the giver's picture, level and name, then
 * the item's icon and how many were given.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Somebody who has given the player something.</summary>
public sealed class ChatHelpLogItem : Component
{
    public AvatarPicture avatar;
    public Label level, txtName, txtNum;
    public RawImage imgRes;

    public void SetData(ResourceHelpRecord gift)
    {
        avatar.SetData(gift.UserId, gift.Avatar);
        level.Text = $"{gift.Level}";
        txtName.Text = UserNames.Of(gift.UserId, gift.UserName);
        imgRes.SetTexture(ItemConfig.GetRow(gift.ItemId)?.icon);
        txtNum.Text = $"x{gift.ItemNum}";
    }
}
