namespace QuayMeadow.Game;

/// <summary>What ending a waiting time costs: so many pieces of an item.</summary>
/// <param name="item_key">the global constant that names the item</param>
/// <param name="count_key">the one that says how many</param>
/// <param name="too_few">the text for who has not that many; {0} is its name</param>
internal sealed class SkipItem(string item_key, string count_key, string too_few)
{
    private const string TooFew = "ui.notinstorage.title", Lack = "<color=#C9022D>{0}</color>";

    /// <summary>Ends the voyage of a ship, a train or a trip boat.</summary>
    public static readonly SkipItem Wind = new("railway_ship_island_speed_id", "railway_ship_island_speed_num", "item_tips");

    /// <summary>Cools what is hot, and wakes what sleeps in a shed.</summary>
    public static SkipItem Ice(string item_key) => new(item_key, "build_cool_speed_num", TooFew);

    public int Skip_item_id => GlobalConfig.Number(item_key);
    public BagItemData Item => new(Skip_item_id);

    private int Skip_item_need => GlobalConfig.Number(count_key);
    private int Held => BagDataManager.Instance.GetItemCountById(Skip_item_id);

    public void Show(RawImage icon, Label count)
    {
        icon.SetTexture(Item.icon);
        ShowCount(count, Held, Skip_item_need);
    }

    /// <summary>On the button that takes so many of what the player has.</summary>
    /// <param name="enough">how the count looks when there are enough</param>
    public static void ShowCount(Label count, int held, int needed, string enough = "{0}")
    {
        bool lacks = held < needed;
        count.Text = string.Format(lacks ? Lack : enough, $"{held}/{needed}");
        // red is read on a button only with a light rim
        count.Outline = TextLook.Find(lacks ? "held" : "count")!.Outline;
    }

    public static void TellTooFew(int item) => HUDController.Tell(TooFew, new BagItemData(item).Name);

    /// <summary>Whether the player has enough; if not, tells so.</summary>
    public bool IsHeld()
    {
        if (Held >= Skip_item_need) return true;
        HUDController.Tell(too_few, Item.Name);
        return false;
    }
}
