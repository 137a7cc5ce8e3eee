/*
 * Draws one phrase for the grids of MessageTemplateView, with Gap passed in for the missing word
 * and one of two looks for chosen or not.
 */
namespace QuayMeadow.Game;

/// <summary>A ready sentence, or a word for one.</summary>
public sealed class MessagePhraseItem : Component
{
    private const string Gap = "_______";

    public Node active, inactive;
    public Label text;

    public void SetData(MessageBoardTemplateConfig phrase, bool is_chosen)
    {
        active.Active = is_chosen;
        inactive.Active = !is_chosen;
        text.Text = UtilsFunc.I18n(phrase.word, Gap);
    }
}
