/*
 * Shows one letter from the data manager's list as a row of MessageStatisticsView. The view calls
 * SetData with a row number, and the row asks it back whether it is unfolded and how high it is,
 * since that state lives in the view. A tap on the background runs Fold, which requests the likers
 * if needed and has the view toggle the row. On MESSAGE_PRAISE_USER_INFO the view reloads its
 * rows, and SetData fills the inner list.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>One of the player's own letters. A tap unfolds it and shows who likes it.</summary>
public sealed class MessageSelfItem : Component
{
    public Label tx_praise_num, tx_message;
    /// <summary>What is seen of it only when it is unfolded.</summary>
    public Node expand_mode;
    public Node btn_location, btn_editor, btn_delete;
    /// <summary>Nobody has found it yet.</summary>
    public Node no_praise;
    /// <summary>Somebody likes it whom the player has not seen.</summary>
    public Node new_praise_tips;
    /// <summary>As high as the item.</summary>
    public Node rect_bg;
    public ListView praise_member_list;

    private MessageStatisticsView main_view = null!;
    private BoardMessage message_info = new();
    private int index;

    private static MessageBoardDataManager Data => MessageBoardDataManager.Instance;

    /// <summary>
    /// Empty both when nobody likes the letter and when no list is held yet; Fold asks the data
    /// manager itself to tell the two apart.
    /// </summary>
    private List<MessageLikeUser> Likers => Data.GetPraiseUserList(message_info.Id)?.MessageLikeUsers ?? [];

    public void SetData(int index, MessageStatisticsView main_view)
    {
        (this.index, this.main_view, message_info) = (index, main_view, Data.GetBoardMessageList()![index]);
        expand_mode.Active = main_view.IsExpanded(index);
        new_praise_tips.Active = message_info.NewLike > 0;
        rect_bg.Rect!.SizeDelta = rect_bg.Rect.SizeDelta with { Y = main_view.SizeOf(index) };
        tx_praise_num.Text = MessageBoardDataManager.PraiseNumFormat(message_info.LikeCount);
        tx_message.Text = MessageBoardDataManager.GetOmitString(MessageBoardDataManager.GetMessageText(message_info), MessageBoardDataManager.max_desc_length);
        // A folded row needs no likers, so its inner list is left as it was.
        if (!expand_mode.Active) return;
        no_praise.Active = Likers.Count == 0;
        praise_member_list.ReloadData();
    }

    /// <summary>
    /// The handlers are set once and read the fields when they run, so a cell that is given another
    /// letter needs no new ones.
    /// </summary>
    protected override void OnCreate()
    {
        praise_member_list.item_temp.Active = false;
        praise_member_list.getItemCountHandler = () => Likers.Count;
        praise_member_list.updateItemHandler = (cell, place) => cell.Get<MessagePraiseMemberItem>()!.SetData(Likers[place], main_view);
        EventListener.Get(rect_bg).onClick = _ => Fold();
        EventListener.Get(btn_location).onClick = _ =>
        {
            MapManager.Instance.GotoMessageBoardById(message_info.BoardId);
            main_view.Hide();
        };
        EventListener.Get(btn_delete).onClick = _ => MessageConfirmView.AskToDelete(() => MessageBoardDataManager.RequestDeleteMessage(message_info.Id, -1));
        EventListener.Get(btn_editor).onClick = _ =>
        {
            if (message_info.MessageType == MessageBoardDataManager.FreeMessage) MessageEditView.Show(message_info.BoardId);
            else if (message_info.MessageType == MessageBoardDataManager.TemplateMessage) MessageTemplateView.Show(message_info.BoardId);
        };
    }

    private void Fold()
    {
        // Likers are requested on unfolding, if there are new likes or no list is held. With a
        // list held and NewLike at 2, the first unfolding asks and sets it to 0; the next one asks
        // for nothing.
        if (!main_view.IsExpanded(index) && (message_info.NewLike > 0 || Data.GetPraiseUserList(message_info.Id) == null))
        {
            MessageBoardDataManager.RequestPraiseUserList(message_info.Id);
            message_info.NewLike = 0;
            new_praise_tips.Active = false;
        }
        main_view.Toggle(index);
    }
}
