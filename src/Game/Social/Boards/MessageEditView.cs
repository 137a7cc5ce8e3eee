/*
 * Lets the player write or change a free letter for one board. SetData wires the buttons and fills
 * the field; ClickEnsureBtn turns away blank text and text the word filter catches, each with its
 * own message, before SendMessage gets it.
 */
namespace QuayMeadow.Game;

/// <summary>A letter for a board, in the player's own words.</summary>
public sealed class MessageEditView : WritingView
{
    public Node obj_ensure_btn, obj_close_btn, obj_mask;
    public InputField inputField;

    private int _boardId;

    public static void Show(int boardId) => GUIManager.Instance.ShowLayout<MessageEditView>(view => view.SetData(boardId));

    public void SetData(int boardId)
    {
        _boardId = boardId;
        EventListener.Get(obj_mask).onClick = EventListener.Get(obj_close_btn).onClick = _ => CloseView();
        EventListener.Get(obj_ensure_btn).onClick = _ => ClickEnsureBtn();
        inputField.Limit = PublicTexts.LongestLetter;
        // A letter made from a template starts with an empty field, because its content is a pair
        // of ids and not text to edit.
        inputField.Text = MessageBoardDataManager.Instance.GetSelfMessage(boardId) is { MessageType: MessageBoardDataManager.FreeMessage } own ? own.MessageContent : "";
    }

    private void CloseView()
    {
        Hide();
        MainMenuView.Show(is_hide_tips: false);
    }

    private void ClickEnsureBtn()
    {
        string text = inputField.Text;
        if (string.IsNullOrWhiteSpace(text)) HUDController.Tell("messageboard.ui.title9");
        else if (CoopDataManager.Instance.IsHaveFitterWorld(text)) HUDController.Tell("messageboard.ui.title8");
        else MessageBoardDataManager.Instance.SendMessage(_boardId, MessageBoardDataManager.FreeMessage, text, Sent, Refused);
    }
}
