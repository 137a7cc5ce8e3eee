using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A task that is done. The player's own pays by itself, after they have had time to look at it.</summary>
public sealed class CoopTaskFinishPanel : Component
{
    private const float Rest = 2, FadeSeconds = 0.4f, LeaveSeconds = 0.5f, Faint = 0.1f;

    public RawImage icon;
    public Label tx_score_1, tx_coin_1, tx_desc;

    // the one that is being claimed
    private int own;

    /// <summary>The player's task is being claimed: the panel stays until it is, whatever is tapped meanwhile.</summary>
    public bool IsClaiming => own != 0;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public void SetData(CooperativeActivityTask task)
    {
        if (IsClaiming) return;
        var row = OrderCoopConfig.GetRow(task.ConfigId);
        icon.SetTexture(row?.GetIcon());
        tx_desc.Text = row?.GetDesc() ?? "";
        Data.GetSeasonTaskReward(row, out int score, out int coin);
        (tx_score_1.Text, tx_coin_1.Text) = (score.ToString(CultureInfo.InvariantCulture), coin.ToString(CultureInfo.InvariantCulture));
        if (!task.IsOwn()) return;
        own = task.Id;
        After(Rest, Claim);
    }

    protected override void OnDisable()
    {
        CancelCalls();
        Tween.Kill(Node);
        (own, Node.Scale, Node.GetOrAdd<CanvasGroup>().Alpha) = (0, System.Numerics.Vector2.One, 1);
    }

    private void Claim()
    {
        UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.CoopCoin), icon.Node.Position);
        Data.ReceiveAward(own);
        Tween.Fade(Node.GetOrAdd<CanvasGroup>(), Faint, FadeSeconds).Ease(Ease.Linear);
        Tween.Scale(Node, Faint, LeaveSeconds).OnDone(() => Node.Active = false);
    }
}
