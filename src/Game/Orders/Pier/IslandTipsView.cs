/*
 * Fills a fixed set of panels with the picture, texts and rewards of each island when the window
 * is shown.
 */
namespace QuayMeadow.Game;

/// <summary>Tells about all islands.</summary>
public sealed class IslandTipsView : LayoutBase
{
    /// <summary>The first one stands for island 1.</summary>
    public IslandTarget[] targets;

    [Record]
    public sealed class IslandTarget
    {
        public RawImage icon;
        public Label txt_name, txt_desc;
        public RawImage[] rewards;
    }

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.IslandTipsView);

    public override void OnShow()
    {
        foreach (var (i, target) in targets.Index())
        {
            // Panels count from 0 and islands from 1, so panel 2 shows island 3. A missing row is
            // logged and its panel left untouched, while the others are still filled.
            if (IslandConfig.GetRow(i + 1) is { } island) Fill(target, island);
            else Logger.LogError($"小岛ID不存在{i + 1}");
        }
    }

    private static void Fill(IslandTarget target, IslandConfig island)
    {
        target.icon.SetTexture(island.res_name);
        target.txt_name.Text = UtilsFunc.I18n(island.name);
        target.txt_desc.Text = UtilsFunc.I18n(island.desc);
        for (int i = 0; i < target.rewards.Length; i++)
        {
            // nobody knows what there is where nobody has been
            target.rewards[i].Node.Active = i < island.reward.Count && !IslandDataManager.IslockIsland(island.id);
            // Only a visible slot has a reward behind it: with 3 rewards and 4 slots, index 3
            // would lie past the end.
            if (target.rewards[i].Node.Active) target.rewards[i].SetTexture(new BagItemData(island.reward[i].id).icon);
        }
    }
}
