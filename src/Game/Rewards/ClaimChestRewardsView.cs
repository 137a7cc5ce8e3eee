using Player;

namespace QuayMeadow.Game;

/// <summary>A chest opens and shows what was in it.</summary>
public sealed class ClaimChestRewardsView : LayoutBase
{
    public Node btnClaim;
    public RewardItemEx[] rewards;
    /// <summary>Plays the opening.</summary>
    public AnimationHelper helper;

    public static void Show(List<StructIDNum> items) => GUIManager.Instance.ShowLayout<ClaimChestRewardsView>(view => view.SetData(items));

    public override void OnShow()
    {
        helper.Stop();
        EventListener.Get(btnClaim).onClick = Hide;
    }

    public void SetData(List<StructIDNum> items)
    {
        RewardItemEx.Fill(rewards, items);
        helper.Play();
    }
}
