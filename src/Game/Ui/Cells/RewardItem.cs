namespace QuayMeadow.Game;

/// <summary>A cell with an item, how many there are, and sometimes what it is.</summary>
public class RewardItem : Component
{
    public RawImage imgIcon;
    public Label txtNum;
    /// <summary>Only in large cells.</summary>
    public Label? txtDesc;

    /// <param name="id">the item</param>
    /// <param name="num">how many</param>
    /// <param name="click">gets the item and this cell; null keeps what a click did before</param>
    public void SetData(int id, int num, Action<BagItemData, Node>? click)
    {
        var item = new BagItemData(id);
        imgIcon.SetTexture(item.icon);
        txtNum.Text = $"x{num}";
        txtDesc?.Text = item.Desc;
        if (click != null) EventListener.Get(Node).onClick = _ => click(item, Node);
    }
}
