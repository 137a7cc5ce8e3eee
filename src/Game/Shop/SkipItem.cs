namespace QuayMeadow.Game;

/// <summary>What ending a waiting time costs: so many pieces of an item.</summary>
/// <param name="item_key">the global constant that names the item</param>
/// <param name="count_key">the one that says how many</param>
internal sealed class SkipItem(string item_key, string count_key)
{
    private const string TooFew = "<color=#C9022D>{0}</color>";

    /// <summary>Ends the voyage of a ship, a train or a trip boat.</summary>
    public static readonly SkipItem Wind = new("railway_ship_island_speed_id", "railway_ship_island_speed_num");

    /// <summary>Cools what is hot, and wakes what sleeps in a shed.</summary>
    public static SkipItem Ice(string item_key) => new(item_key, "build_cool_speed_num");

    public BagItemData Item => new(GlobalConfig.Number(item_key));

    private int Needed => GlobalConfig.Number(count_key);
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
