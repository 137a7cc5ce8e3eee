using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A cooperative with its members, and the ways into it and out of it.</summary>
public sealed class CooperativeInfoItem : Component
{
    public CoopBadgeItem badge_item;
    public Label club_name, club_desc, open_type, open_lv, tx_language, tx_member, tx_id;
    public ListView member_list;
    /// <summary>For members, as far as their post allows it.</summary>
    public Node btn_exit, btn_edit, btn_message;
    public Node btn_join;
    /// <summary>What it has won in the regatta, and for members its shop.</summary>
    public Node btn_rank, btn_shop;
    /// <summary>Grey as long as a tap on the button only tells why not.</summary>
    public Image img_message, img_join;

    private CooperativeView main_view;
    private int id;

    private static CoopDataManager Data => CoopDataManager.Instance;

    private Cooperative Club => Find(id) ?? new();
    private bool IsOwn => id == Data.GetMyCoopID();

    /// <summary>The player's own, or the one that they look at, if it is that one.</summary>
    public static Cooperative? Find(int id) => ((Cooperative?[])[Data.GetClubInfo(), Data.GetClubInfo(false)]).FirstOrDefault(it => it?.Id == id);

    /// <param name="view">whose page this is</param>
    /// <param name="id">a cooperative that the server has told of</param>
    public void SetData(CooperativeView view, int id)
    {
        (main_view, this.id) = (view, id);
        Refresh();
        member_list.ResetPosition();
    }

    public void Refresh()
    {
        var club = Club;
        badge_item.SetData(club.BadgeAndFlag, coop_division: club.CurrentLevel);
        club_name.Text = club.Name;
        club_desc.Text = club.Description;
        open_type.Text = Data.SetOpenType(club.OpenType);
        open_lv.Text = club.OpenLevel.ToString(CultureInfo.InvariantCulture);
        tx_language.Text = Data.SetLanguageStr(club.Lang);
        tx_member.Text = CooperativeItem.Count(club.CooperativeMembers.Count);
        tx_id.Text = string.Create(CultureInfo.InvariantCulture, $"#{club.Id}");
        RefreshButtons();
        member_list.ReloadData();
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_exit).onClick = static _ => CoopExitView.Show();
        EventListener.Get(btn_edit).onClick = _ => main_view.Edit();
        EventListener.Get(btn_message).onClick = static _ =>
        {
            if (!Data.TellWaitForLetter()) GUIManager.Instance.ShowLayout(LayoutType.CoopSendMessView);
        };
        EventListener.Get(btn_join).onClick = _ => Join();
        EventListener.Get(btn_rank).onClick = _ => CoopDivisionStateView.Show(id);
        EventListener.Get(btn_shop).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CoopShopView);
        member_list.item_temp.Active = false;
        member_list.getItemCountHandler = () => Club.CooperativeMembers.Count;
        member_list.updateItemHandler = (cell, index) => cell.Get<CoopMemberItem>()!.SetData(Club.CooperativeMembers[index], main_view.tipsItem, IsOwn);
    }

    /// <summary>Waits end while the player looks on.</summary>
    protected override void OnEnable() => Every(1, RefreshButtons);

    protected override void OnDisable() => CancelCalls();

    private void RefreshButtons()
    {
        var rights = Data.GetSettingRights();
        btn_exit.Active = IsOwn;
        btn_edit.Active = IsOwn && rights.MayEdit;
        btn_message.Active = IsOwn && rights.send_all_mail == 1;
        btn_join.Active = !IsOwn;
        btn_shop.Active = IsOwn;
        img_message.SetGreyColor(Data.SendAllMessageCool() > 0);
        img_join.SetGreyColor(WhyNotJoin().text != "" || Data.SendCoopApplyCool(id) > 0);
    }

    /// <summary>What keeps the player out, and for how many seconds. No text when nothing does.</summary>
    private (string text, int wait) WhyNotJoin()
    {
        var club = Club;
        if (Data.IsHaveCoop()) return ("Community_word_68", 0);
        if (Data.JoinCoopCoolById(id) is > 0 and var banned) return ("Community_word_156", banned);
        if (Data.GetJoinWaitCool() is > 0 and var cool) return ("Community_word_150", cool);
        if (club.OpenType == Cooperatives.Closed) return ("Community_word_140", 0);
        if (club.CooperativeMembers.Count >= CooperativeConfig.instance!.max_member) return ("Community_word_144", 0);
        return (PlayerDataManager.Instance.Player!.Level < club.OpenLevel ? "Community_word_142" : "", 0);
    }

    private void Join()
    {
        var (reason, wait) = WhyNotJoin();
        if (reason != "")
        {
            Tell(reason, wait);
            return;
        }
        bool is_open = Club.OpenType == Cooperatives.Open;
        Data.SendJoinClubApply(id, is_open);
        // tells how long the player has to wait before they ask again
        if (!is_open) Data.GetMessageInfo();
    }

    private static void Tell(string text, int wait) => HUDController.Tell(text, UtilsFunc.FormatH2M2S2Trim(wait, -1));
}
