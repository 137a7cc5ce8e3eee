using Player;

namespace QuayMeadow.Game;

/// <summary>A chest opens and shows what was in it.</summary>
public sealed class ClaimChestRewardsView : LayoutBase
{
    public Node btnClaim;
    public RewardItemEx[] rewards;
    /// <summary>Plays the opening.</summary>
    public AnimationHelper helper;

    /// <param name="items">what was in it</param>
    /// <param name="then">runs when the player has taken it</param>
    public static void Show(List<StructIDNum> items, Action? then = null) => GUIManager.Instance.ShowLayout<ClaimChestRewardsView>(view => view.SetData(items, then));

    public override void OnShow() => helper.Stop();

    public void SetData(List<StructIDNum> items, Action? then = null)
    {
        EventListener.Get(btnClaim).onClick = _ =>
        {
            Hide();
            then?.Invoke();
        };
        RewardItemEx.Fill(rewards, items, tell: true);
        helper.Play();
    }
}
