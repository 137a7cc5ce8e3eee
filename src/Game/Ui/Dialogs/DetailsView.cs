namespace QuayMeadow.Game;

/// <summary>Shows an item's letter: a picture and a text.</summary>
public sealed class DetailsView : LayoutBase
{
    public Label details_txt;
    public Image image;

    /// <param name="id">the item</param>
    /// <param name="details">key of the text</param>
    public void SetData(int id, string details)
    {
        details_txt.Text = UtilsFunc.I18n(details);
        image.SetSprite("sprite_envelope", $"I{id}");
    }
}
