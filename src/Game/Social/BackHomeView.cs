/*
 * Shows the state of the visited island and turns clicks into requests or other views. OnShow
 * wires the buttons and subscribes to data events; Refresh then draws everything anew from the
 * data managers, and the view keeps no copy. The owner is read through visit_id at the time of
 * use, so the handlers stay right when the guest moves on to another island. Pip is an exception
 * in several places: no profile, no parting, no medals and no invitation.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What lies over another player's island, in place of the main menu: whose it is, and what a guest can do.</summary>
public sealed class BackHomeView : LayoutBase
{
    // nobody comes to part
    private const float HeartSeconds = 1.4f, PartScale = 0.75f;

    public Node btn_back_home, btn_friend_main;
    public ChatMenuButton btn_chat;
    /// <summary>Asks the owner to be a friend, or parts.</summary>
    public Node btn_friend;
    public Label friend_word;
    /// <summary>To what they need help with.</summary>
    public Node btn_ship, btn_train;
    /// <summary>Asks the owner to join the player's cooperative.</summary>
    public Node btn_coop;
    public Image coop_plate;
    public CoopBadgeItem badgeItem;
    /// <summary>Likes the island; afterwards there is how many do.</summary>
    public Node btn_praise, liked, effect_heart;
    public Node owner, medal_bg;
    public AvatarPicture avatar;
    public Label tx_lv, tx_name, tx_praise;
    public RawImage[] medals;
    public Image friend_icon;
    /// <summary>On the button for strangers, and for friends.</summary>
    public Sprite[] friend_sprite;

    public override bool IsStaticDepth => true;

    private static FriendDataManager Data => FriendDataManager.Instance;
    private static CoopDataManager Coop => CoopDataManager.Instance;

    /// <summary>Another one when the guest goes on from island to island: the view stays open then.</summary>
    private static int visit_id => MapManager.Instance.current_visit_user_id;

    private static bool IsPip => visit_id == MapManager.NeighbourId;

    public override void OnShow()
    {
        effect_heart.Active = false;
        EventListener.Get(btn_back_home).onClick = static _ => MapManager.Instance.BackHome();
        EventListener.Get(avatar.Node).onClick = _ => { if (!IsPip) PlayerInfoView.Show(visit_id); };
        EventListener.Get(btn_friend_main).onClick = static _ => FriendView.Show();
        EventListener.Get(btn_friend).onClick = _ => ChangeFriendship();
        EventListener.Get(btn_praise).onClick = _ => Praise();
        EventListener.Get(liked).onClick = static _ => HUDController.Tell("friend.praise.tips2");
        EventListener.Get(btn_coop).onClick = _ => Invite();
        EventListener.Get(btn_ship).onClick = static _ => LookAt(BuildMerchantShipGameObject.build_id);
        EventListener.Get(btn_train).onClick = static _ => LookAt(BuildTrainStationGameObject.build_id);
        foreach (string change in (string[])[EventConfig.FRIEND_INFO_UPDATE, EventConfig.FRIEND_PERSON_INFO, EventConfig.SHIP_INFO_UPDATE, EventConfig.RAILWAY_INFO_UPDATE, EventConfig.COOMPERATIVE_INFO_UPDATE])
            Listen(change, Refresh);
        foreach (string change in btn_chat.RefreshAfter) Listen(change, btn_chat.Refresh);
        btn_chat.Refresh();
        Refresh();
    }

    private void Refresh()
    {
        btn_ship.Active = OrderMerchantShipDataManager.Instance.IsHaveAskHelp();
        btn_train.Active = RailwayDataManager.Instance.IsHaveAskHelp();
        bool is_friend = Data.IsFriend(visit_id);
        friend_icon.Sprite = friend_sprite[is_friend ? 1 : 0];
        // Pip gets the friends' word whatever IsFriend says; the icon and the size go by IsFriend
        // alone.
        friend_word.Text = UtilsFunc.I18n(IsPip || is_friend ? "ui.friends.friends" : "friend.ask");
        btn_friend.Scale = is_friend ? new(PartScale) : Vector2.One;
        ShowCooperative();
        var info = Data.GetPraiseInfo();
        // Without praise info the owner's panel and both praise nodes are hidden, and the labels
        // below are left alone; with it, IsLike chooses between the two nodes.
        owner.Active = info != null;
        btn_praise.Active = info is { IsLike: false };
        liked.Active = info is { IsLike: true };
        ShowMedals();
        if (info == null) return;
        avatar.SetData(visit_id, info.Avatar);
        tx_lv.Text = $"{(IsPip ? FriendDataManager.npc_level : info.Level)}";
        tx_name.Text = UserNames.Of(visit_id, info.UserName);
        tx_praise.Text = UtilsFunc.I18n("friend.praise.tips3", info.LikeCount);
    }

    private void ShowMedals()
    {
        // the answer to another question may come first
        int[] worn = !IsPip && Data.GetVisitInfo() is { Medals: { } all } card && card.UserId == visit_id ? all : [];
        medal_bg.Active = worn.Length > 0;
        // Goes by the slots, not by the medals: with 3 slots and 2 medals the third is hidden, and
        // a fourth medal would not be shown.
        for (int i = 0; i < medals.Length; i++)
        {
            medals[i].Node.Active = i < worn.Length;
            if (i < worn.Length) medals[i].SetTexture(MedalConfig.GetRow(worn[i])?.icon);
        }
    }

    private void ShowCooperative()
    {
        btn_coop.Active = Coop.IsHaveCoop() && !Coop.IsCoopMember(visit_id) && !IsPip;
        // Grey stands for a refusal that Invite will explain: both ask WhyNotInvite.
        coop_plate.SetGreyColor(WhyNotInvite() != "");
        badgeItem.SetData(Coop.GetBadgeAndFlagIDs());
    }

    /// <summary>
    /// Gives the text key of the first obstacle, or "" when there is none; only one is told even if
    /// several hold.
    /// </summary>
    private static string WhyNotInvite()
    {
        if (!Coop.IsCanInviteMember()) return "Community_word_130";
        if (Coop.CoopIsFull()) return "Community_word_144";
        if (Coop.IsInvitByOther(visit_id)) return "ui.coop.invited";
        // An owner of level 12 is refused where OpenLevel is 15, and 15 is enough. If either side
        // is unknown, the comparison with null is false, and the level is no obstacle.
        return Data.GetPraiseInfo()?.Level < Coop.GetClubInfo()?.OpenLevel ? "Community_word_141" : "";
    }

    private static void Invite()
    {
        if (WhyNotInvite() is not "" and var reason) HUDController.Tell(reason);
        else CoopInviteView.Show();
    }

    /// <summary>
    /// The order matters: Pip is sorted out first, so he can never be parted from here, and a
    /// request goes out only when none of the three cases before it holds.
    /// </summary>
    private void ChangeFriendship()
    {
        int id = visit_id;
        if (IsPip) HUDController.Tell("friend.delete.npc");
        else if (Data.IsFriend(id)) FriendDeleteView.Show(id);
        else if (Data.IsAddFriend(id)) HUDController.Tell("friend.input.tips.3");
        else Data.AddFriendApply(id, "friend.input.tips.6");
    }

    private void Praise()
    {
        // Hidden at once, so that a second tap cannot send another like while the first is on its
        // way. Refresh, given as the last argument, sets the button again from IsLike.
        btn_praise.Active = false;
        Data.PraiseFriend(visit_id, () =>
        {
            HUDController.Tell("friend.praise.tips1");
            effect_heart.Active = true;
            After(HeartSeconds, () => effect_heart.Active = false);
        }, Refresh);
    }

    private static void LookAt(int building)
    {
        // Nothing happens when the map has no such building or there is no camera controller.
        if (MapManager.Instance.GetGameObjectData(building) is { } there) CameraController.Instance?.TweenCameraPos(there, null);
    }
}
