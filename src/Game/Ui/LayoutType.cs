/*
 * Gives views fixed numbers; no member is assigned a value, so each one's number is its place in
 * the list. LayoutNames parses a class name into a member and gets the name back with ToString, so
 * a member has to be spelled exactly like its LayoutBase class. Inserting, removing or moving a
 * member shifts the numbers of those after it. If a member is renamed, its class is no longer
 * found here and gets a number from 1000 on. Those are handed out in order of first request, so
 * they can differ between runs and do not suit saved data.
 */
namespace QuayMeadow.Game;

/// <summary>All views: each names its class and its layout file. The order is fixed, tables and patches know the numbers.</summary>
public enum LayoutType
{
    // 0
    LoginView, SwitchSceneView, MainMenuView, BagView, MarketView, CropsPlantView, CropsHarvestView, CropsInfoView, CropsTipsInfoView,
    /// <summary>
    /// Ten members follow each mark, so this one is 9. LoginView is 0, which is also what a
    /// LayoutType holds that nobody has set.
    /// </summary>
    ItemComposeView,
    // 10
    AnimalInfoView, PoultryyardFullView, PoultryyardInfoView, ItemMeltView, LoginRewardView, TaskView, OrderBoardView,
    OrderBoardItemRewardAnimView, BuyOrderItemView, GemChargeView,
    // 20
    PaymentView, ChapterView, TraderView, TaskGotoBuildView, ItemCollectionView, MerchantShipView, ConfirmView, TaskActivityView,
    BuildBuildingsView, LevelUpView,
    // 30
    PrizeClaimView, NPCTalkView, NPCAssistantView, ResearchView, ResearchSpeedUpView, LanguageSwitchView, AirshipBombView, TargetingView,
    CostGemConfirmView, SettingView,
    // 40
    ClaimRewardsView, LoginFinalRewardView, UserAgreementView, BuyGiftView, ClaimChestRewardsView, NoticeView, RenameView,
    ItemExchangeView, DecorateBuildingView, RateView,
    // 50
    TargetingVariantView, BackHomeView, RankingView, RankingTargetView, PanFriedView, PanFriedClaimRewardView, RiftView, NpcTaskView,
    /// <summary>
    /// Names are parsed with regard to case: NpcTaskView, and NPCTalkView further up, are each
    /// found only as written.
    /// </summary>
    IslandOverviewView, IslandTipsView,
    // 60
    IslandChooseView, IslandDispatchView, IslandShipGoToIslandView, UnlockCostView, LaboratoryView, EnergyPotInfoView,
    AcademyOverviewView, AcademyUpgradeView, RailwayView, HelpView,
    // 70
    ItemTipsView, IslandInfoView, IslandAllShipBusyView, MainIsland3DView, AdsGiftView, AdsPreparingView, BusinessmanMarketView,
    BusinessmanGoodsView, MarketHireBusinessmanView, BusinessmanSearchView,
    // 80
    BusinessmanSearchResultView, BusinessmanRefrushTimeView, BusinessmanPurchaseView, MakeSnowmanView, LotteryView, RechargeGiftView,
    CandyHouseView, CalendarView, SubscriptionLoginTipsView, SubscriptionView,
    // 90
    SubscribeSuccessView, GiftDetailView, PassBattleView, PassUnlockView, PassBuyView, PassAdvanceShowView, PassStageAwardView,
    PassGetRewardView, PassBuyLevelView, PassCountDownView,
    // 100
    SpecialCollectionView, SpecialItemShowView, SpecialItemGetView, SpecialStarTipsView, AvatarChooseView, AchievementView,
    AchievementActivityView, AchievementTipsView, AdventureView, PlayerInfoView,
    // 110
    PlayerInfoMedalView, FriendView, FriendInviteView, FriendDeleteView, MailView, MailDetailsView, CloverHouseView, CloverHouseTipsView,
    LoadingView, CooperativeView,
    // 120
    CoopPurviewView, CoopKickView, CoopLanguageView, CoopSendMessView, CoopExitView, CoopInviteView, CoopBadgeTipView, ChatView,
    /// <summary>
    /// The marks are only comments and set nothing: counted from 120, ChatHelpView is 128 and
    /// ChatEmojiView 129.
    /// </summary>
    ChatHelpView, ChatEmojiView,
    // 130
    ChatHelpLogView, CameraView, CameraPhotoView, CoopActivityView, CoopDivisionView, CoopActivityTargetRewardView, CoopTaskConfirmView,
    CoopTaskLogView, CoopShopView, CoopBuyConfirmView,
    // 140
    CoopSeasonDataView, CoopWorldRankView, CoopDivisionStateView, CoopReserveSetView, CoopActivityHelpView, CoopDivisionChangeView,
    MessageBoardView, MessageStatisticsView, MessagePraiseShowView, MessageEditView,
    // 150
    MessageTemplateView, MessageConfirmView, MessageBoardAllTextView, ActivityShopView, ActivityBuyConfirmView, ActivityFeedBackView,
    ActivityFeedBackStatView, PuzzleView, HomeMessageBoardView, HomeMessageEditView,
    // 160
    ThumbUpBrandView, DetailsView, TargetingQuestionView, WishingPondView, WishingPondHelpView, TrimmingView, TrimmingHelpView,
    GreetingCardView, GreetingCardNameEditView, ActivitySignInRewardView,
    // 170
    ResourceTaskView, PiggyBankView, PiggyBankHelpView, TripleGiftView, PaintingView, PaintingHelpView, PaintingQuitView,
    /// <summary>
    /// After 179 the last row runs from 180 to 183, so a member added behind TestShopView becomes
    /// 184 and leaves the others alone.
    /// </summary>
    PaintingConfirmView, PaintingResetView, ActivityRetroItemShowView,
    // 180
    ActivityRetroShopView, InputUserView, InputUserGotoView, TestShopView,
}
