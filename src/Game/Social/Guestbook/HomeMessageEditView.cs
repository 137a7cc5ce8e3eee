/*
 * Trims and checks one text, then sends it as a message when the map is a visited island, or as
 * the player's own introduction at home.
 */
namespace QuayMeadow.Game;

/// <summary>Writes a line for somebody else's guestbook, or what heads the player's own.</summary>
public sealed class HomeMessageEditView : WritingView
{
    public Node obj_ensure_btn;
    public InputField inputField;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.HomeMessageEditView);

    public override void OnShow()
    {
        EventListener.Get(obj_ensure_btn).onClick = _ => ClickEnsureBtn();
        // Starts empty on each opening, so an introduction is written anew, not edited.
        inputField.Text = "";
    }

    private void ClickEnsureBtn()
    {
        string text = inputField.Text.Trim();
        bool is_visit = MapManager.Instance.is_current_visit;
        // The first failing check gives its notice and nothing is sent; a text weighing exactly
        // the limit still passes.
        if (text == "") HUDController.Tell("messageboard.ui.title9");
        else if (CoopDataManager.Instance.IsHaveFitterWorld(text)) HUDController.Tell("messageboard.ui.title8");
        else if (Guestbook.Weight(text) > (is_visit ? HomeMessageBoardDataManager.max_message_words_num : HomeMessageBoardDataManager.max_words_num)) HUDController.Tell("homelike.desc18");
        else if (is_visit) HomeMessageBoardDataManager.Instance.SetSendMessages(text, Sent, Refused);
        else HomeMessageBoardDataManager.SetIntroduce(text, Sent, Refused);
    }
}
