/*
 * Fills one cell of the friends' list and carries out what is tapped in it. SetData stores the
 * person and derives the visible buttons from FriendDataManager; the handlers, attached once in
 * OnCreate, read the stored person at the moment of the tap. That way a cell can be given somebody
 * else without being wired again.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Somebody in the friends' window, and what there is to do with them.</summary>
public sealed class FriendItem : Component
{
    public AvatarPicture picture;
    public Label tx_lv, tx_name;
    /// <summary>They need help, and the player knows how.</summary>
    public Node friend_tip;
    public Node btn_visit, btn_delete;
    /// <summary>One of these at a time; none for Pip.</summary>
    public Node btn_add, btn_accept, wait_reply, btn_send, not_send, send_success;

    private SocialUserList person = new();

    private static FriendDataManager Data => FriendDataManager.Instance;

    private int Id => person.UserId;

    /// <param name="person">who it is</param>
    /// <param name="can_part">a friendship or an application can be ended here</param>
    public void SetData(SocialUserList person, bool can_part)
    {
        bool is_pip = person.UserId == MapManager.NeighbourId;
        // Picture, level and name are set only for another person. The buttons below are worked
        // out at every call, because friendship and gifts change while the person stays the same.
        if (this.person != person)
        {
            this.person = person;
            picture.SetData(Id, person.Avatar);
            tx_lv.Text = $"{(is_pip ? FriendDataManager.npc_level : person.Level)}";
            tx_name.Text = UserNames.Of(Id, person.UserName);
            // Being shown is what marks an application as seen, once for each change of person.
            if (Data.IsAcceptFriend(Id)) Data.SeeApplication(Id);
        }
        bool is_friend = Data.IsFriend(Id), has_asked = Data.IsAcceptFriend(Id), is_asked = Data.IsAddFriend(Id), has_gift = Data.IsSendGiftToday(Id);
        friend_tip.Active = person.Help && FriendDataManager.IsFinishShopAndTrain();
        btn_accept.Active = !is_friend && has_asked;
        btn_add.Active = !is_friend && !has_asked && !is_asked;
        wait_reply.Active = !is_friend && is_asked;
        send_success.Active = !is_pip && is_friend && has_gift;
        // Example: a friend without a gift today gets btn_send while the player has gifts left and
        // not_send when there are none; once it is sent, only send_success remains.
        btn_send.Active = !is_pip && is_friend && !has_gift && Data.IsHaveGiftCanSend();
        not_send.Active = !is_pip && is_friend && !has_gift && !Data.IsHaveGiftCanSend();
        btn_delete.Active = !is_pip && can_part;
    }

    protected override void OnCreate()
    {
        EventListener.Get(picture.Node).onClick = _ => { if (Id != MapManager.NeighbourId) PlayerInfoView.Show(Id); };
        EventListener.Get(btn_visit).onClick = _ => Visit();
        EventListener.Get(btn_add).onClick = _ => Data.AddFriendApply(Id, "friend.add.2");
        EventListener.Get(btn_accept).onClick = _ => Data.AgreeFriendApply(Id);
        EventListener.Get(btn_send).onClick = _ => { if (!Input.IsSecondClick) Data.SendGift(Id); };
        EventListener.Get(not_send).onClick = static _ => HUDController.Tell("friend.help.tips4");
        EventListener.Get(btn_delete).onClick = _ => Part();
    }

    private void Visit()
    {
        MapManager.Instance.VisitMap(Id);
        GUIManager.Instance.HideLayout(LayoutType.FriendView);
    }

    /// <summary>
    /// What ends depends on the relation at the time of the tap: a friendship asks first, the
    /// player's own application is recalled at once, and whoever is left is refused as an
    /// applicant.
    /// </summary>
    private void Part()
    {
        int id = Id;
        if (Data.IsFriend(id)) FriendDeleteView.Show(id);
        else if (Data.IsAddFriend(id)) Data.RecallApply(id);
        else Data.RefuseApply(id);
    }
}
