namespace QuayMeadow.Game;

/// <summary>An item in the storehouse, with how many there are.</summary>
public sealed class BagLayoutUIItem : Component
{
    public RawImage icon;
    public Label lblCount;
    [Unbound] public int id;

    private int shown = -1;

    public void SetData(int ID)
    {
        id = ID;
        icon.SetTexture(ItemConfig.GetRow(ID)?.icon);
        int count = BagDataManager.Instance.GetItemCountById(ID);
        // asked at every movement of the list
        if (count != shown) lblCount.Text = $"{shown = count}";
    }
}
