/*
 * Hangs a sign over the pond, for a gift before a wish, and opens WishingPondView on a tap.
 */
namespace QuayMeadow.Game;

/// <summary>The Wishing Pond.</summary>
[Building(BuildType.WishingPond)]
public sealed class BuildWishingPondObject : BuildGameObject
{
    public BuildWishingPondObject()
    {
        AddSign(HudWishingPond.ShowGift, () => HasGift);
        AddSign(HudWishingPond.ShowWish, () => !HasGift && CanWish);
    }

    private WishingPoolConfig? Row => WishingPoolConfig.GetRow(m_data.resource_id);

    /// <summary>
    /// Two gifts reached and one claimed gives 2 &gt; 1, so the sign shows; without a row the
    /// comparison with null is false.
    /// </summary>
    private bool HasGift => Row?.GiftsAt(WishingPondDataManager.Instance.MissingCount(GetID())) > (WishingPondDataManager.Instance.ClaimedIndexs(GetID())?.Length ?? 0);
    private bool CanWish => Row is { } row && row.cost_ids.Sum(BagDataManager.Instance.GetItemCountById) >= row.cost_count;

    public override void OnClick() => WishingPondView.Show(m_data.resource_id, GetID());
}
