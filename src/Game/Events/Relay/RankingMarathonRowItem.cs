namespace QuayMeadow.Game;

/// <summary>Boxes of a marathon, side by side.</summary>
public sealed class RankingMarathonRowItem : Component
{
    public RankingMarathonRewardItem[] rewards;

    /// <param name="row">from the top</param>
    /// <param name="count">how many boxes there are in all rows</param>
    /// <param name="page">has them</param>
    public void SetData(int row, int count, RankingMarathonRewardSubView page)
    {
        for (int i = 0; i < rewards.Length; i++)
        {
            int box = row * RankingMarathonRewardSubView.PerRow + i;
            rewards[i].Node.Active = box < count;
            if (box >= count) continue;
            rewards[i].SetData(box, page.IsOpen(box));
            EventListener.Get(rewards[i].Node).onClick = it => page.ShowHoldEffect(box, it);
        }
    }
}
