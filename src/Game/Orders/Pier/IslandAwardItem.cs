namespace QuayMeadow.Game;

/// <summary>Something that a trip may bring. The ring around it tells how likely that is, and while it is held a word does.</summary>
public sealed class IslandAwardItem : Component
{
    private const float Seconds = 0.5f;

    public RawImage icon;
    public Image ProRing;
    /// <summary>For poor, fair and good chances.</summary>
    public Sprite[] RingColor;
    /// <summary>The laboratory has a part in it.</summary>
    public Node obj_buffing_indicator;

    private int item_id, overProb;

    /// <summary>Shows what an island has, and in the last of four cells the Captain's Box.</summary>
    /// <param name="cells">three or four</param>
    /// <param name="island">the island</param>
    /// <param name="odds">percent for each cell</param>
    /// <param name="is_buffed">the laboratory has made them better</param>
    public static void Fill(IslandAwardItem[] cells, IslandConfig island, int[] odds, bool is_buffed)
    {
        for (int i = 0; i < cells.Length; i++)
            cells[i].showItem(i < island.reward.Count ? island.reward[i].id : Trips.CaptainsBox, odds[i], is_buffed);
    }

    public void showItem(int item, int probability, bool is_buffed)
    {
        (item_id, overProb) = (item, probability);
        icon.SetTexture(new BagItemData(item).icon);
        obj_buffing_indicator.Active = is_buffed;
        ProRing.Sprite = RingColor[Math.Clamp(Grade - 1, 0, RingColor.Length - 1)];
        Tween.Kill(ProRing);
        Tween.Fill(ProRing, Math.Min(1, probability / 100f), Seconds);
    }

    protected override void OnCreate() => ItemTipsView.ShowWhileHeld(Node, () => item_id, () => Words);

    /// <summary>0 for no chance at all, 4 for a certain one.</summary>
    private int Grade => overProb == 0 ? 0 : 1 + IslandDataManager.pro_value.Count(it => overProb >= it);

    private string Words
    {
        get
        {
            string chance = UtilsFunc.I18n($"wharf.text.probability{Grade}");
            return item_id == Trips.CaptainsBox ? chance : $"{chance}\n{UtilsFunc.I18n("wharf.text.account", BagDataManager.Instance.GetItemCountById(item_id))}";
        }
    }
}
