/*
 * Turns a typed number into a friend application. OnShow empties the field and shows the player's
 * own number; Confirm checks the entry and either tells one problem or applies, handing over Hide
 * as the callback.
 */
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>Asks somebody whose number the player knows.</summary>
public sealed class FriendInviteView : LayoutBase
{
    public Node btn_confirm;
    public InputField name_input;
    /// <summary>The player's own number, for the others.</summary>
    public Label tx_own;

    public override void OnShow()
    {
        EventListener.Get(btn_confirm).onClick = _ => Confirm();
        name_input.Text = "";
        tx_own.Text = UtilsFunc.I18n("ui.friends.own", NetworkManager.Instance.UserID);
    }

    private void Confirm()
    {
        var friends = FriendDataManager.Instance;
        // The first match wins: "12a" does not parse and gives tips.2, so id is looked up only
        // when it is a real number.
        string? problem = !int.TryParse(name_input.Text, CultureInfo.InvariantCulture, out int id) ? "friend.input.tips.2"
            : friends.IsFriend(id) ? "friend.input.tips.4"
            : friends.IsAddFriend(id) ? "friend.input.tips.3"
            : id == NetworkManager.Instance.UserID ? "friend.input.tips.7"
            : null;
        if (problem != null) HUDController.Tell(problem);
        else friends.AddFriendApply(id, "friend.input.tips.6", WhileOpen(Hide));
    }
}
