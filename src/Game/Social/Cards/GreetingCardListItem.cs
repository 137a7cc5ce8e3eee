namespace QuayMeadow.Game;

/// <summary>A sentence that can be chosen for a greeting card.</summary>
public sealed class GreetingCardListItem : Component
{
    public Node selected;
    public Label lbl_main;

    public void SetData(string text, bool isSelect)
    {
        selected.Active = isSelect;
        lbl_main.Text = UtilsFunc.I18n(text);
    }
}
