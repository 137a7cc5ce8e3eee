using Player;

namespace QuayMeadow.Game;

/// <summary>Shows what an action dropped in the way that the server asks for.</summary>
internal static class DropOuts
{
    private static UIItemAnimationManager Icons => UIItemAnimationManager.Instance;

    [DropOut(DropOutType.Mine)]
    public static void Mine(List<StructIDNum> drops) => Icons.PlayDrops(drops, false, is_mine: true);

    /// <summary>A story may wait for just this chest; else a special piece from it is celebrated.</summary>
    [DropOut(DropOutType.Chest)]
    public static void OpenChest(List<StructIDNum> drops)
    {
        int chest = Icons.cache_chest_id;
        bool awaited = StoryDataManager.Instance.Awaited.Is(TapTarget.Chest, chest);
        int piece = awaited ? 0 : drops.Find(static it => SpecialCollectionDataManager.Instance.IsSpecialItem(it.ItemId))?.ItemId ?? 0;
        if (piece != 0) SpecialCollectionDataManager.Instance.AddNewSpecialID(piece);
        Icons.PlayDrops(drops, true, awaited ? () => StoryDataManager.Instance.OnDone(TapTarget.Chest, chest) : piece != 0 ? () => SpecialItemGetView.Show(piece, SpecialItemGetView.Piece) : null);
    }

    [DropOut(DropOutType.ClaimRewards, DropOutType.CandyStore, DropOutType.AchievementRewards)]
    public static void Claim(List<StructIDNum> drops) => ClaimRewardsView.Show(drops);

    [DropOut(DropOutType.ClaimRewardsDelay2)]
    public static void ClaimLater(List<StructIDNum> drops) => ClaimRewardsView.Show(drops, 2f);

    [DropOut(DropOutType.ClaimRewardsAllInPrize)]
    public static void ClaimPrizes(List<StructIDNum> drops) => ClaimRewardsView.Show(drops, true);

    [DropOut(DropOutType.ItemExchange)]
    public static void Exchange(List<StructIDNum> drops) => ItemExchangeView.Show(drops);
}
