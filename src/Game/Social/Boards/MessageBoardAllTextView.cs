/*
 * Shows one letter with its writer, and leads to the writer's island. SetData keeps the letter,
 * and the click handlers from OnShow read it only when clicked; so they follow whichever letter
 * was set last, and without one no visit starts.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A whole letter, and the way to whoever has written it.</summary>
public sealed class MessageBoardAllTextView : LayoutBase
{
    public AvatarPicture avatar;
    public Label tx_name, tx_message;
    public TipsItemAnimation visit_tips;
    public Node btn_visit;

    private BoardMessage? message_info;

    public static void Show(BoardMessage? message_info) => GUIManager.Instance.ShowLayout<MessageBoardAllTextView>(view => view.SetData(message_info));

    public void SetData(BoardMessage? message)
    {
        message_info = message;
        if (message == null) return;
        // For an own letter the name and picture come from the player's present data, not from
        // those stored with the letter.
        var me = MessageBoardDataManager.IsOwn(message) ? PlayerDataManager.Instance.Player : null;
        tx_message.Text = MessageBoardDataManager.GetMessageText(message);
        tx_name.Text = me?.UserName ?? UserNames.Of(message.UserId, message.UserName);
        avatar.SetData(message.UserId, me?.Avatar ?? message.Avatar);
    }

    public override void OnShow()
    {
        visit_tips.Node.Active = false;
        // The way to the island is offered only for somebody else's letter.
        EventListener.Get(avatar.Node).onClick = _ => visit_tips.Node.Active = message_info != null && !MessageBoardDataManager.IsOwn(message_info);
        EventListener.Get(btn_visit).onClick = _ =>
        {
            if (message_info == null) return;
            MapManager.Instance.VisitMap(message_info.UserId);
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.MessageBoardView);
        };
    }
}
