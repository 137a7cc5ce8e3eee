namespace QuayMeadow.Game;

/// <summary>A picture that can be chosen for a greeting card.</summary>
public sealed class GreetingCardIconItem : Component
{
    public Node img_selected;
    public RawImage img_icon;

    /// <param name="picture">null for an empty place</param>
    /// <param name="selected">it is on the card</param>
    /// <param name="choose">a tap on it</param>
    public void SetData(GreetingCardConfig.sub_icon_list? picture, bool selected, Action choose)
    {
        img_selected.Active = selected;
        if (picture == null) img_icon.SetTexture();
        else img_icon.SetTexture(picture.bundle_name, picture.asset_name);
        EventListener.Get(Node).onClick = _ => { if (picture != null) choose(); };
    }
}
