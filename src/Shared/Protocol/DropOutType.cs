namespace QuayMeadow.Shared;

/// <summary>How the server wants drops to be shown. The client's features claim one each.</summary>
public enum DropOutType
{
    Chest = 1, Mine, ClaimRewards, ItemExchange, CandyStore, RiftRewards, SnowManRewards, ClaimRewardsDelay2, ClaimRewardsAllInPrize,
    AchievementRewards, CoopResHelpReward, TripleGiftFinalReward, Won,
}
