using Player;

namespace QuayMeadow.Game;

/// <summary>A slice of a wheel, with its prize.</summary>
public sealed class WheelSlice : Component
{
    /// <summary>Shines when the arrow stands on it.</summary>
    public Node reward_bg;

    public Node prize;
    public RawImage reward_icon;
    public Label reward_num;

    private int item, count;

    public void SetData(StructIDNum? reward)
    {
        reward_bg.Active = false;
        prize.Active = reward != null;
        if (reward == null) return;
        (item, count) = (reward.ItemId, reward.ItemNum);
        reward_icon.SetTexture(new BagItemData(item).icon);
        reward_num.Text = $"{count}";
        ItemTipsView.ShowWhileHeld(reward_icon.Node, item);
    }

    /// <summary>It is the player's.</summary>
    public void Fly()
    {
        HUDController.Tell("lottery1.won", new BagItemData(item).NameWithCount(count));
        Tween.Punch(prize, new(0.3f), 0.5f, vibrato: 2);
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(item), reward_icon.Node.Position, is_prize: item >= BagDataManager.BUILD_BEGIN);
    }
}
