/*
 * Asks for confirmation before a friendship is ended: Show fills in the friend's name and ties the
 * deletion to the button, so nothing is deleted until it is tapped.
 */
namespace QuayMeadow.Game;

/// <summary>Asks before a friendship ends.</summary>
public sealed class FriendDeleteView : LayoutBase
{
    public Node btn_delete;
    public Label word;

    /// <param name="friend">whom the player wants to leave</param>
    public static void Show(int friend) => GUIManager.Instance.ShowLayout<FriendDeleteView>(view =>
    {
        // Without friend info the name falls back to an empty string, so UserNames.Of never gets
        // null here.
        view.word.Text = UtilsFunc.I18n("ui.friends.part.desc", UserNames.Of(friend, FriendDataManager.Instance.GetFriendInfoByID(friend)?.UserName ?? ""));
        EventListener.Get(view.btn_delete).onClick = _ =>
        {
            FriendDataManager.Instance.DeleteFriend(friend);
            view.Hide();
        };
    });
}
