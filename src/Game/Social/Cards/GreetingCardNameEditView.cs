/*
 * Edits the signature of the draft it is given: Show fills the field with the present name, and
 * only a confirmed name that passes both checks is written back, announced by
 * GREETING_CARD_INFO_SET and followed by Hide.
 */
namespace QuayMeadow.Game;

/// <summary>Who signs a greeting card.</summary>
public sealed class GreetingCardNameEditView : LayoutBase
{
    private const int MAX_NAME_LENGTH = 20;

    public Node btn_confirm;
    public InputField inputField;

    public static void Show(GreetingCardTemp card) => GUIManager.Instance.ShowLayout<GreetingCardNameEditView>(view => view.SetData(card));

    private void SetData(GreetingCardTemp card)
    {
        inputField.Text = card.player_name;
        EventListener.Get(btn_confirm).onClick = _ => OnConfirm(card);
    }

    private void OnConfirm(GreetingCardTemp card)
    {
        string name = inputField.Text;
        // Twenty characters still pass. A refusal leaves the window open and the draft as it was.
        if (name.Length > MAX_NAME_LENGTH) HUDController.Tell("greetingcard.ui.tips02");
        else if (CoopDataManager.Instance.IsHaveFitterWorld(name)) HUDController.Tell("greetingcard.ui.tips01");
        else
        {
            card.player_name = name;
            EventManager.Instance.PostEvent(EventConfig.GREETING_CARD_INFO_SET);
            Hide();
        }
    }
}
