using Player;

namespace QuayMeadow.Game;

/// <summary>What the next level of a building takes. Red is what the player lacks.</summary>
public sealed class AcademyUpgradeResouce : Component
{
    public RawImage[] icons;
    public Label[] nums;

    /// <summary>Those that the bag lacks, with all that is needed of them.</summary>
    public List<StructIDNum> need_item { get; } = [];

    /// <param name="_upgradeNeedId">a row of the academy's needs</param>
    public void setData(int _upgradeNeedId)
    {
        clearResouce();
        var needs = AcademyNeedsConfig.GetRow(_upgradeNeedId)!;
        for (int i = 0; i < Math.Min(icons.Length, needs.item_id.Length); i++)
        {
            var (item, count) = (needs.item_id[i], needs.item_num[i]);
            bool lacks = BagDataManager.Instance.GetItemCountById(item) < count;
            if (lacks) need_item.Add(new StructIDNum { ItemId = item, ItemNum = count });
            icons[i].Node.Active = true;
            icons[i].SetTexture(new BagItemData(item).icon);
            nums[i].Text = lacks ? string.Format(BuffManager.RedFormat, count) : $"{count}";
            ItemTipsView.ShowWhileHeld(icons[i].Node, item);
        }
    }

    public void clearResouce()
    {
        need_item.Clear();
        foreach (var icon in icons) icon.Node.Active = false;
    }
}
