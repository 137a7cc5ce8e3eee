/*
 * Shows the new likes and their givers as the data manager reports them, when it opens and again
 * on MESSAGE_BOARD_TOTAL_INFO.
 */
namespace QuayMeadow.Game;

/// <summary>Tells how many like what the player has written, and who.</summary>
public sealed class MessagePraiseShowView : LayoutBase
{
    public Node btn_confirm;
    public Label tx_praise_num, tx_praise_member;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.MessagePraiseShowView);

    public override void OnShow()
    {
        EventListener.Get(btn_confirm).onClick = Hide;
        Listen(EventConfig.MESSAGE_BOARD_TOTAL_INFO, Refresh);
        Refresh();
    }

    public void Refresh()
    {
        var data = MessageBoardDataManager.Instance;
        tx_praise_num.Text = $"+{data.GetNewPraiseNum()}";
        tx_praise_member.Text = data.NewPraiseMemberName();
        // Stored with each refresh and not on confirm, and after both labels have been filled.
        UtilsFunc.SetInt("message_board_praise", data.GetMessageTotalPraiseNum());
    }
}
