namespace QuayMeadow.Game;

/// <summary>A bar that fills up, with a reward at each step. What is reached can be taken with a tap.</summary>
public sealed class RewardBar : Component
{
    public Slider progress;
    public RewardStep[] rewards;

    /// <param name="reached">how far the player has come</param>
    /// <param name="steps">where each reward lies, and what it is</param>
    /// <param name="claimed">places of those that are taken</param>
    /// <param name="take">gets the place of the one that the player takes, and what to call when it is refused</param>
    public void SetData(int reached, IReadOnlyList<(int At, int Item, int Count)> steps, int[]? claimed, Action<int, Action> take)
    {
        int most = Math.Max(1, steps.LastOrDefault().At);
        progress.Value = Math.Min(1, (float)reached / most);
        for (int i = 0; i < rewards.Length; i++)
        {
            var reward = rewards[i];
            reward.Node.Active = i < steps.Count;
            if (i >= steps.Count) continue;
            var ((at, item, count), step) = (steps[i], i);
            bool is_taken = claimed?.Contains(i) == true;
            var rect = reward.Node.Rect!;
            rect.AnchorMin = rect.AnchorMax = new((float)at / most, 0.5f);
            reward.SetData(item, count, at, reached >= at, is_taken);
            EventListener.Get(reward.icon.Node).onClick = icon =>
            {
                if (reached < at || is_taken) return;
                is_taken = true;
                take(step, () => is_taken = false);
                // a building is worth a look
                if (item >= BagDataManager.BUILD_BEGIN) ClaimRewardsView.Show([new() { ItemId = item, ItemNum = count }], allInPrize: true);
                else UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(item), icon.Position);
            };
        }
    }
}
