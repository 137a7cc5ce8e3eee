namespace QuayMeadow.Game;

/// <summary>A heading or a paragraph in a list of texts.</summary>
public sealed class UserAgreementItem : Component
{
    public Label lblTitle, lblValue;

    /// <summary>Takes the height that the text needs.</summary>
    public void SetData(string value, bool is_title)
    {
        lblTitle.Node.Active = is_title;
        lblValue.Node.Active = !is_title;
        LabelOf(is_title).Text = value;
        Node.Rect!.Height = HeightOf(value, is_title);
    }

    /// <summary>Fills a list with texts and shows its start. This is the model of its cells.</summary>
    public void Show(ListView list, IReadOnlyList<(string value, bool is_title)> texts)
    {
        Node.Active = false;
        list.getItemCountHandler = () => texts.Count;
        list.GetItemSizeHandler = index => HeightOf(texts[index].value, texts[index].is_title);
        list.updateItemHandler = (cell, index) => cell.Get<UserAgreementItem>()!.SetData(texts[index].value, texts[index].is_title);
        list.ReloadData();
        list.ResetPosition();
    }

    private int HeightOf(string value, bool is_title) => (int)LabelOf(is_title).HeightOf(value, Node.Rect!.Width);

    private Label LabelOf(bool is_title) => is_title ? lblTitle : lblValue;
}
