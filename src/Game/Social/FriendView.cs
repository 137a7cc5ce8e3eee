/*
 * Shows the friends' window, one tab at a time. SelectPage stores the tab, sets what belongs to it
 * and calls Refresh, which reads the people from FriendDataManager and reloads the list. Data is
 * asked for on opening, every few seconds after that, and by the countdown of the recommended tab;
 * FRIEND_INFO_UPDATE then leads back to Refresh. OnHide ends the repeated work and brings back the
 * main menu that OnShow has hidden.
 */
using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>Friends, who wants to become one, and who needs help.</summary>
public sealed class FriendView : LayoutBase
{
    /// <summary>
    /// These numbers are the places in page_Go and also what GetFriendList takes, so the tabs must
    /// stand in this order.
    /// </summary>
    private const int Applications = 0, Friends = 1, Recommended = 2, AskHelp = 3, OthersAskHelp = 4, Cooperative = 5;

    /// <summary>Seconds until others are asked for once more; until the window looks whether somebody has asked or answered.</summary>
    private const int Patience = 5, LookAgain = 10;

    public Node btn_invite, gifts;
    public ToggleTag[] page_Go;
    /// <summary>On the tabs: how many have asked, and how many need help.</summary>
    public Label friend_message, help_num;
    public Label chest_num, gift_num, tx_time, tx_no_friend;
    public ListView friend_list;
    public CoopBadgeItem badge_item;

    /// <summary>
    /// Refresh passes each list through this one order, whichever tab it is for; SelectPage
    /// therefore clears it before another tab is filled.
    /// </summary>
    private readonly SteadyOrder<SocialUserList> order = new(static it => it.UserId);
    private List<SocialUserList> people = [];
    private int page_index;
    private Routine? count_down;
    private DelayedCall? looking;

    private static FriendDataManager Data => FriendDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.FriendView);

    public override void OnShow()
    {
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        Data.RequestInfo();
        EventListener.Get(btn_invite).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.FriendInviteView);
        EventListener.Get(gifts).onClick = static _ => HUDController.Tell("ui.friends.gifts");
        ToggleTag.OnTap(page_Go, SelectPage);
        friend_list.item_temp.Active = false;
        friend_list.getItemCountHandler = () => people.Count;
        // The tab is read whenever a cell is filled, so the same cells can offer parting on two
        // tabs and not on the others.
        friend_list.updateItemHandler = (cell, index) => cell.Get<FriendItem>()!.SetData(people[index], can_part: page_index is Applications or Friends);
        Listen(EventConfig.FRIEND_INFO_UPDATE, Refresh);
        looking = Every(LookAgain, Data.RequestInfo);
        // Comes last because it refreshes and scrolls the list, which needs the handlers set
        // above.
        SelectPage(Friends);
    }

    public override void OnHide()
    {
        StopRoutines();
        // Kept apart from the routines and so cancelled by itself; otherwise the closed window
        // would go on asking every 10 seconds.
        looking?.Cancel();
        Data.ForgetOldApplications();
        MainMenuView.Show(is_hide_tips: true);
    }

    public void SelectPage(int index)
    {
        page_index = index;
        order.Forget();
        ToggleTag.Select(page_Go, index);
        btn_invite.Active = index != Recommended;
        tx_time.Node.Active = index == Recommended;
        chest_num.Node.Active = gifts.Active = index is not (Applications or Recommended);
        // The old countdown stops before a new one may start, so tapping the recommended tab twice
        // does not leave two running.
        count_down?.Stop();
        if (index == Recommended) count_down = StartRoutine(CountDown());
        Refresh();
        friend_list.ResetPosition();
    }

    private static bool Exists(int page) => page switch
    {
        AskHelp or OthersAskHelp => FriendDataManager.IsFinishShopAndTrain(),
        Cooperative => CoopDataManager.Instance.IsHaveCoop(),
        _ => true,
    };

    private void Refresh()
    {
        for (int i = 0; i < page_Go.Length; i++) page_Go[i].obj.Parent!.Active = Exists(i);
        badge_item.SetData(CoopDataManager.Instance.GetBadgeAndFlagIDs());
        Count(friend_message, Data.GetInfo()?.ApplyFroms.Count ?? 0);
        Count(help_num, Data.GetFriendList(AskHelp).Count);
        chest_num.Text = UtilsFunc.I18n("friend.recourse.receive", $"{Data.ClaimGiftNumToday()}/{FriendConfig.Instance!.gift_cap}");
        gift_num.Text = $"{Data.GetInfo()?.GiftCount ?? 0}";

        // A full friends' list empties only the recommended tab, and the text below then gives
        // that reason instead of the usual one.
        bool has_room = page_index != Recommended || !Data.IsFull;
        people = has_room ? order.Of(Data.GetFriendList(page_index)) : [];
        friend_list.ReloadData();
        tx_no_friend.Node.Active = people.Count == 0;
        tx_no_friend.Text = UtilsFunc.I18n(has_room ? "friend.recourse.desc" : "friend.input.tips.1");
    }

    private static void Count(Label label, int count)
    {
        // The parent is switched, so whatever surrounds the number goes with it at zero.
        label.Node.Parent!.Active = count > 0;
        label.Text = $"{count}";
    }

    private IEnumerator CountDown()
    {
        // Starting from 0 lets the first request go out at once when the time is already up.
        for (int asked = 0; ; )
        {
            int now = TimeManager.Instance.GetServerTime(), left = (Data.GetInfo()?.RecommendTime ?? 0) - now;
            // While the server still gives no later time, this asks again only after Patience:
            // asked at 100, next at 105. The label shows zero meanwhile, not a negative time.
            if (left < 1 && now >= asked + Patience)
            {
                asked = now;
                Data.RequestInfo();
            }
            tx_time.Text = UtilsFunc.I18n("friend.recommend", UtilsFunc.formatH2M2S2Timer(Math.Max(0, left)));
            yield return Wait.Seconds(1);
        }
    }
}
