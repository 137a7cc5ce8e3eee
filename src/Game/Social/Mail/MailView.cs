/*
 * Shows the mailbox with two tabs, one for letters and one for friends' notes of thanks. OnShow
 * ties events to RefreshMailList and RefreshClover, fills both tabs, picks one and starts a tick
 * each second that drops letters whose time is over. Collecting notes runs from Collect through
 * the server's answer to CloverFlyEffect and ends in EndEffect. During that time is_play_effect
 * keeps a second request from starting and holds back the redrawing of the notes.
 */
namespace QuayMeadow.Game;

/// <summary>The mailbox: letters, and friends' notes of thanks with their clovers.</summary>
public sealed class MailView : LayoutBase
{
    private const string Full = "friend.letter.tips";
    private const float FoldSeconds = 0.5f;

    public Node btn_help;
    public ToggleTag[] tgls;
    public Node obj_mail_root, obj_clover_get_root;

    public ListView lv_mail;
    public Node lbl_empty;

    public Node btnCollect, btnGoto, no_letters;
    /// <summary>The first note, with the others below it.</summary>
    public Node lettersTrans;
    public AvatarPicture iconPlayer;
    public Label txtDesc, txtLetterNum, txtCloverNum;
    public Node transClover;

    /// <summary>
    /// What the cells of lv_mail read by index. RefreshMailList replaces it before ReloadData, so
    /// that the count and the rows come from the same list.
    /// </summary>
    private List<Player.Mail> mails = [];
    private DelayedCall? ticking;
    // clovers are on their way
    private bool is_play_effect;

    public enum TglType { Auto, Mail, CloverGet }

    private static List<Player.Note> Notes => FriendDataManager.Instance.GetNotes();

    /// <param name="tgl_type">Auto for where something waits</param>
    public static void Show(TglType tgl_type) => GUIManager.Instance.ShowLayout<MailView>(view => view.SelectTgl(tgl_type));

    public override void OnShow()
    {
        Listen(EventConfig.MAIN_MENU_MAIL_RED_NODE_REFRESH, RefreshMailList);
        Listen(EventConfig.PLAYER_INFO_UPDATE, RefreshMailList);
        Listen(EventConfig.FRIEND_THANKS_INFO_UPDATE, RefreshClover);
        Listen(EventConfig.BAG_INFO_UPDATE, RefreshClover);
        EventListener.Get(btn_help).onClick = static _ => HelpView.Show(UtilsFunc.I18n("mail.help"));
        EventListener.Get(tgls[0].obj).onClick = _ => SelectTgl(TglType.Mail);
        EventListener.Get(tgls[1].obj).onClick = _ => SelectTgl(TglType.CloverGet);
        EventListener.Get(btnCollect).onClick = _ => Collect();
        EventListener.Get(btnGoto).onClick = _ => GotoCloverHouse();
        lv_mail.item_temp.Active = false;
        lv_mail.getItemCountHandler = () => mails.Count;
        lv_mail.updateItemHandler = (cell, index) => cell.Get<MailItem>()!.SetData(mails[index]);
        is_play_effect = false;
        RefreshMailList();
        RefreshClover();
        SelectTgl(TglType.Auto);
        // letters that run out leave while the player looks on
        ticking = Every(1, MailDataManager.Instance.RemoveOutDateMails);
    }

    /// <summary>
    /// Each OnShow starts a new tick and keeps only that one in the field, so the old one has to be
    /// cancelled here while it can still be reached.
    /// </summary>
    public override void OnHide() => ticking?.Cancel();

    public void SelectTgl(TglType tgl_type)
    {
        // Letters go before notes. With 3 notes and an unread letter Auto opens Mail; with 3 notes
        // and no letter waiting it opens CloverGet; without notes it is Mail in either case.
        if (tgl_type == TglType.Auto) tgl_type = Notes.Count == 0 || MailDataManager.Instance.UnclaimedOrUnreadExist() ? TglType.Mail : TglType.CloverGet;
        // Turns the type into an index of tgls: Mail is 1 and gives 0, CloverGet is 2 and gives 1.
        // The order of the enum and of the tabs must therefore agree, and Auto must be resolved
        // before this line, or the index would be -1.
        ToggleTag.Select(tgls, tgl_type - TglType.Mail);
        obj_mail_root.Active = tgl_type == TglType.Mail;
        obj_clover_get_root.Active = tgl_type == TglType.CloverGet;
    }

    private void RefreshMailList()
    {
        mails = MailDataManager.Instance.GetMails();
        lv_mail.ReloadData();
        lbl_empty.Active = mails.Count == 0;
        tgls[0].NewFlag.Active = MailDataManager.Instance.UnclaimedOrUnreadExist();
    }

    private void RefreshClover()
    {
        tgls[1].NewFlag.Active = Notes.Count > 0;
        // The flag and the number of clovers stand before the check below, so they stay current
        // even while clovers fly.
        txtCloverNum.Text = $"{BagDataManager.Instance.GetItemCountById(ItemIds.Clover)}/{FriendConfig.Instance!.currency_cap}";
        // the notes that are being emptied are still seen
        if (is_play_effect) return;
        btnCollect.Active = lettersTrans.Active = txtLetterNum.Node.Active = Notes.Count > 0;
        no_letters.Active = Notes.Count == 0;
        if (Notes is not [var first, ..]) return;
        // CloverFlyEffect shrinks this node to 0. Without setting it back, the next notes would be
        // active but invisible.
        lettersTrans.Scale = new(1);
        txtLetterNum.Text = UtilsFunc.I18n("friend.letter.title4", Notes.Count);
        iconPlayer.SetData(first.UserId, first.Avatar);
        txtDesc.Text = UtilsFunc.I18n("friend.letter.title2", UserNames.Of(first.UserId, first.UserName));
    }

    private void Collect()
    {
        if (is_play_effect) return;
        // Reaching the cap is enough to refuse: with a cap of 50, 50 clovers stop here, while 49
        // let the request go out for all the notes.
        if (BagDataManager.Instance.GetItemCountById(ItemIds.Clover) >= FriendConfig.Instance!.currency_cap)
        {
            HUDController.Tell(Full);
            return;
        }
        is_play_effect = true;
        // Taken before the request, because the list may have changed by the time the answer
        // comes, and the flight needs the number that was collected.
        int count = Notes.Count;
        NetworkManager.Instance.Request("batch_claim_note", null, () => CloverFlyEffect(count), EndEffect);
    }

    private void CloverFlyEffect(int count)
    {
        // With the window closed nothing flies and EndEffect is not called; is_play_effect then
        // stays set until the next OnShow clears it.
        if (!isShow) return;
        Tween.Scale(lettersTrans, 0, FoldSeconds).Ease(Ease.OutSine);
        UIItemAnimationManager.Instance.PlayItemFlyRewards(ItemIds.Clover, count, lettersTrans.Position, transClover.Position, EndEffect);
    }

    /// <summary>
    /// Reached after the flight and also when the request fails, so that the notes can be collected
    /// again either way. The flag is cleared first, since RefreshClover would otherwise stop
    /// halfway.
    /// </summary>
    private void EndEffect()
    {
        is_play_effect = false;
        if (isShow) RefreshClover();
    }

    private void GotoCloverHouse()
    {
        Journey.Instance.To(MapIds.Home, static () => TaskDataManager.Instance.GotoBuilding(BuildingIds.CloverHouse));
        Hide();
    }
}
