namespace QuayMeadow.Game;

/// <summary>What a bundle of rewards holds, side by side.</summary>
public sealed class GiftTipItemsViewItem : Component
{
    /// <summary>Each with its number on it.</summary>
    public RawImage[] imgIcon;
    public Label[] txtNum;

    /// <param name="id">a row of the rewards table</param>
    public void SetData(int id)
    {
        var rewards = OrderRewardConfig.GetRow(id);
        int count = rewards?.item_reward_ids.Length ?? 0;
        for (int i = 0; i < imgIcon.Length; i++)
        {
            imgIcon[i].Node.Active = i < count;
            if (i >= count) continue;
            imgIcon[i].SetTexture(new BagItemData(rewards!.item_reward_ids[i]).icon);
            txtNum[i].Text = $"x{rewards.item_reward_nums[i]}";
        }
    }
}
