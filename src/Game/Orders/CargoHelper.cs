using Player;

namespace QuayMeadow.Game;

/// <summary>The friend who has loaded a place of a cargo, and the letter that thanks them.</summary>
public sealed class CargoHelper : Component
{
    public AvatarPicture picture;
    public FriendHelpItem effectItem;

    private OrderHelp place = new();
    private Action thank = static () => { };

    private static bool IsVisit => MapManager.Instance.is_current_visit;

    /// <summary>Nobody is seen where nobody has helped.</summary>
    /// <param name="place">the loaded place</param>
    /// <param name="thank">tells the server that they are thanked</param>
    public void SetData(OrderHelp place, Action thank)
    {
        (this.place, this.thank) = (place, thank);
        Node.Active = place is { ItemNum: 0, HelpUserId: not 0 };
        if (!Node.Active) return;
        picture.SetData(place.HelpUserId, place.Avatar);
        effectItem.SetData(IsVisit || place.SendNote ? FriendHelpItem.Letter.None : FriendHelpItem.Letter.Waits);
    }

    /// <summary>The player taps the place.</summary>
    public void Tap()
    {
        if (place.HelpUserId == 0) return;
        if (!IsVisit && !place.SendNote) SendThankNote();
        else if (!IsVisit) HUDController.Tell("friend.sended.gift");
        else if (place.HelpUserId != NetworkManager.Instance.UserID) HUDController.Tell("friend.help.tips3");
    }

    /// <summary>Thanks them, unless that is done.</summary>
    public void SendThankNote()
    {
        if (place.HelpUserId == 0 || place.SendNote) return;
        HUDController.Tell("friend.send.gift", UserNames.Of(place.HelpUserId, place.UserName));
        thank();
        effectItem.SetData(FriendHelpItem.Letter.Flies);
    }
}
