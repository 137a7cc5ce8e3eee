namespace QuayMeadow.Game;

/// <summary>What ending a waiting time costs: so many pieces of an item.</summary>
/// <param name="item_key">the global constant that names the item</param>
internal sealed class IceCost(string item_key)
{
    private const string TooFew = "<color=#C9022D>{0}</color>";

    public BagItemData Item => new(GlobalConfig.Number(item_key));

    private static int Needed => GlobalConfig.Number("build_cool_speed_num");
    private int Held => BagDataManager.Instance.GetItemCountById(Item.Id);

    public void Show(RawImage icon, Label count)
    {
        icon.SetTexture(Item.icon);
        string text = $"{Held}/{Needed}";
        count.Text = Held < Needed ? string.Format(TooFew, text) : text;
    }

    /// <summary>Whether the player has enough; if not, tells so.</summary>
    public bool IsHeld()
    {
        // a price that nobody knows cannot be paid
        if (Needed > 0 && Held >= Needed) return true;
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("ui.notinstorage.title"), "no_enough", false);
        return false;
    }
}
