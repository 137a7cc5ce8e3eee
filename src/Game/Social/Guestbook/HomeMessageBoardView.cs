/*
 * Shows the guestbook of the current island: its owner on top, the lines in a folding list below.
 * OnShow wires the list and the events, then requests the first page; HomeMessageBoardDataManager
 * holds the lines and posts HOME_MESSAGE_BOARD, which leads to Refresh. The cells call back into
 * SizeOf, IsOpen, Toggle and ShowTips, so the fold state outlives the reuse of a cell. On the
 * player's own island the same window also clears the mark for new messages.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The guestbook of an island: who lives there, and what guests have written.</summary>
public sealed class HomeMessageBoardView : LayoutBase
{
    public const int min_size = 140, max_size = 410;

    public Node write_note_btn, pull_down_btn, no_praise;
    /// <summary>The player has a face that they have not seen yet.</summary>
    public Node tack_tip_btn;
    public AvatarPicture avatar;
    public Label exp_txt, name_txt, signature_txt, write_note_btn_txt;
    public Image write_note_image;
    public ListView lvItems;
    /// <summary>What can be done about somebody in the book.</summary>
    public Node tip_obj;
    public Node tip_mask, home_to_jump_btn, delete_btn;

    private FoldingRows rows = null!;

    private static HomeMessageBoardDataManager Data => HomeMessageBoardDataManager.Instance;
    private static bool IsVisit => MapManager.Instance.is_current_visit;

    public override void OnShow()
    {
        tip_obj.Active = pull_down_btn.Active = lvItems.item_temp.Active = false;
        EventListener.Get(avatar.Node).onClick = static _ => { if (!IsVisit) AvatarChooseView.Show(); };
        EventListener.Get(tip_mask).onClick = _ => tip_obj.Active = false;
        EventListener.Get(write_note_btn).onClick = static _ => Write();
        EventListener.Get(pull_down_btn).onClick = _ =>
        {
            pull_down_btn.Active = false;
            Data.GetMessages(is_compel: false);
        };
        // Made at the first opening and kept; it must exist before its SizeOf is handed to the
        // list.
        rows ??= new(lvItems, min_size, max_size);
        lvItems.getItemCountHandler = static () => Data.GetMessageNum();
        lvItems.GetItemSizeHandler = rows.SizeOf;
        lvItems.updateItemHandler = (cell, index) => cell.Get<HomeLetterItem>()!.SetData(Data.GetMessagesInIndex(index)!, this, index);
        // Offers the next page only at the end of the list, and not for an empty book or one that
        // has reached MostLines.
        lvItems.SlideToBottomHandler = at_end => pull_down_btn.Active = at_end && Data.GetMessageNum() is > 0 and < Guestbook.MostLines;
        Listen(EventConfig.HOME_MESSAGE_BOARD, Refresh);
        Listen(EventConfig.FRIEND_INFO_UPDATE, ShowNews);
        Listen(EventConfig.PLAYER_INFO_UPDATE, ShowOwner);
        Listen(EventConfig.MESSAGE_PRAISE_USER_INFO, () => lvItems.ReloadData());
        // The result is not needed, as the first page is requested next anyway. Clearing the mark
        // now keeps ShowNews from requesting it again for the same news.
        HasRead();
        Data.GetMessages(is_compel: true);
        ShowOwner();
        Refresh();
        lvItems.ResetPosition();
    }

    public int SizeOf(int index) => rows.SizeOf(index);
    public bool IsOpen(int index) => rows.IsOpen(index);
    public void Toggle(int index) => rows.Toggle(index);

    /// <summary>Offers a visit to somebody, and to take away what they have written.</summary>
    /// <param name="user_id">who</param>
    /// <param name="at">their face</param>
    /// <param name="message">null for somebody who only likes a line</param>
    public void ShowTips(int user_id, Node at, SocialLikeMessage? message = null)
    {
        bool is_own = user_id == NetworkManager.Instance.UserID;
        // No visit to oneself, nor to the owner of the island already shown.
        home_to_jump_btn.Active = !is_own && user_id != HomeMessageBoardDataManager.UseId;
        // Guests may delete only their own line, the owner any line. Example: a guest who taps
        // another guest's face is offered the visit but no deletion.
        delete_btn.Active = message != null && (is_own || !IsVisit);
        // With nothing to offer, as for the player's own face among the likers, the tip does not
        // open.
        if (!home_to_jump_btn.Active && !delete_btn.Active) return;
        EventListener.Get(home_to_jump_btn).onClick = _ =>
        {
            MapManager.Instance.VisitMap(user_id);
            Hide();
        };
        EventListener.Get(delete_btn).onClick = _ =>
        {
            Data.DelMessages(message!.Id);
            tip_obj.Active = false;
        };
        tip_obj.Position = at.Position;
        tip_obj.Active = true;
    }

    public override void OnHide() => rows.FoldAll();

    private static void Write()
    {
        if (IsVisit && Data.IsHaveMyMessage()) HUDController.Tell("homelike.desc3");
        else if (IsVisit && Data.GetIntervalTime() is > 0 and var wait) HUDController.Tell("homelike.desc4", wait);
        else HomeMessageEditView.Show();
    }

    /// <summary>The owner has seen what is new.</summary>
    /// <returns>Whether there was anything.</returns>
    private static bool HasRead()
    {
        // On a visit this stops before the mark is touched, so the player's own news stays unread.
        // Missing info counts as nothing new.
        if (IsVisit || FriendDataManager.Instance.GetPraiseInfo() is not { IsNewMessage: true } own) return false;
        own.IsNewMessage = false;
        return true;
    }

    private void ShowNews()
    {
        // The mark is cleared before the request, so the next friend update does not load the book
        // again unless new messages were reported.
        if (HasRead()) Data.GetMessages(is_compel: true);
        ShowOwner();
    }

    private void ShowOwner()
    {
        var (info, own) = (FriendDataManager.Instance.GetPraiseInfo(), PlayerDataManager.Instance.Player!);
        bool is_npc = MapManager.Instance.IsVisitNPC();
        // At home the player's own data is used, on the neighbour's island fixed values. For
        // anybody else whose info is not there yet, level 0 stands for unknown and leaves the
        // level text blank.
        var (name, level, face) = !IsVisit ? (own.UserName, own.Level, own.Avatar) : is_npc ? ("", FriendDataManager.npc_level, FriendDataManager.npc_avatar)
            : info == null ? ("", 0, 0) : (info.UserName, info.Level, info.Avatar);
        tack_tip_btn.Active = !IsVisit && MainMenuExpObj.have_new_avatar;
        avatar.SetData(HomeMessageBoardDataManager.UseId, face);
        name_txt.Text = UserNames.Of(HomeMessageBoardDataManager.UseId, name);
        exp_txt.Text = level == 0 ? "" : $"{level}";
        // Without info, or with an empty introduction, a standard text appears; the neighbour has
        // one of their own.
        signature_txt.Text = info is { Introduction: not "" } ? info.Introduction : UtilsFunc.I18n(is_npc ? "homelike.desc21" : "homelike.desc5");
        write_note_btn_txt.Text = UtilsFunc.I18n(IsVisit ? "homelike.desc1" : "homelike.desc2");
    }

    private void Refresh()
    {
        // Rows are open by index, and after a change another message may stand at that index, so
        // all are folded before the reload.
        rows.FoldAll();
        no_praise.Active = Data.GetMessageNum() == 0;
        write_note_image.SetGreyColor(Data.IsHaveMyMessage());
        lvItems.ReloadData();
    }
}
