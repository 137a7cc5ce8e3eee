/*
 * Maps the name of a view to what it takes to open that view with data in it. Open looks the name
 * up in three tables: a building at home is put up if need be and tapped by Build, one at the fair
 * is tapped after On has changed the map, and the others run an action from examples. The small
 * properties below pick example data from the config tables and the data managers, and Tell sends
 * the server the developer's commands that Build and Travel depend on. Changes of map and
 * buildings take time, so these run as coroutines and the view appears after Open has returned.
 */
using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Opens views that tell of something as the game does, with an example of it. A building that opens one is put on the island
/// first, where it is missing; only a developer's server allows that.
/// </summary>
public static class ViewExamples
{
    /// <summary>
    /// Ids that the examples share. FairMap, TaskMap and TraderMap are maps, Bread is an item,
    /// Dairy a building, and Trader a resource_id that is looked for among the objects of
    /// TraderMap.
    /// </summary>
    private const int FairMap = 100, Bread = 10100, Dairy = 20005, TaskMap = 40, TraderMap = 2, Trader = 301;

    /// <summary>The buildings whose tap opens a view, by their rows: at home, and those that only the fair has.</summary>
    private static readonly Dictionary<string, int> at_home = new()
    {
        [nameof(CropsPlantView)] = BuildingIds.Field, [nameof(DecorateBuildingView)] = 21010, [nameof(GreetingCardView)] = 21002,
        [nameof(ItemComposeView)] = BuildingIds.Windmill, [nameof(ItemMeltView)] = 20024, [nameof(PanFriedView)] = 20029, [nameof(ResearchView)] = 20027, [nameof(TrimmingView)] = 21007,
    }, at_fair = new()
    {
        [nameof(LotteryView)] = 24001, [nameof(CandyHouseView)] = 24002, [nameof(MakeSnowmanView)] = 24003, [nameof(WishingPondView)] = 24006, [nameof(TargetingView)] = 24010,
        [nameof(TargetingVariantView)] = 24013, [nameof(TargetingQuestionView)] = 24014, [nameof(PuzzleView)] = 24020,
    };

    /// <summary>
    /// Each entry is an action and not a finished value, so the config tables and data managers are
    /// read when a view is opened and not when this class is first touched. Keys come from nameof
    /// and must equal the names that LayoutType.Named knows, because DeveloperLine asks there
    /// before it calls Open.
    /// </summary>
    private static readonly Dictionary<string, Action> examples = new()
    {
        // what the player gets, has or is asked
        [nameof(ClaimRewardsView)] = static () => ClaimRewardsView.Show(Things),
        [nameof(ClaimChestRewardsView)] = static () => ClaimChestRewardsView.Show(Things),
        [nameof(ItemExchangeView)] = static () => ItemExchangeView.Show([.. ItemRecycleConfig.config.Keys.Take(3).Select(static id => new StructIDNum { ItemId = id, ItemNum = 2 })]),
        [nameof(ItemTipsView)] = static () => ItemTipsView.Show(Bread, default),
        [nameof(DetailsView)] = static () => Show<DetailsView>(static view => view.SetData(Letter.id, Letter.details)),
        [nameof(CameraPhotoView)] = static () => Show<CameraPhotoView>(static view => view.SetData([.. ItemConfig.config.Values.First(static it => it.photo_image.Count == 2).photo_image])),
        [nameof(SpecialItemGetView)] = static () => SpecialItemGetView.Show(Piece, SpecialItemGetView.Piece),
        [nameof(SpecialItemShowView)] = static () => SpecialItemShowView.Show(Piece),
        [nameof(LoginFinalRewardView)] = static () => LoginFinalRewardView.Show(LoginFinalRewardView.OfSignIn, BuildingIds.CloverHouse),
        [nameof(BuyOrderItemView)] = static () => BuyOrderItemView.Show(Things, Nothing),
        [nameof(CostGemConfirmView)] = static () => CostGemConfirmView.Show(5, new BagItemData(Bread).Name, Nothing),
        [nameof(ConfirmView)] = static () => ConfirmView.Ask(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("Laboratory.delete"), Nothing),
        [nameof(MessageConfirmView)] = static () => MessageConfirmView.AskToDelete(Nothing),
        [nameof(HelpView)] = static () => HelpView.Show(UtilsFunc.I18n("co-op_help.tips")),
        [nameof(NoticeView)] = static () => Show<NoticeView>(static view => view.SetData(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("co-op_help.tips"))),

        // the shops
        [nameof(PaymentView)] = static () => PaymentView.Show(PaymentView.GoldPage),
        [nameof(GemChargeView)] = static () => GemChargeView.Show(GemChargeView.GemCostType.power),
        [nameof(GiftDetailView)] = static () => GiftDetailView.Show(Pack.id),
        [nameof(TestShopView)] = static () => TestShopView.Show(Pack.id),
        [nameof(BuyGiftView)] = static () => Offer(Pack.id),
        [nameof(RechargeGiftView)] = static () => Offer(Pack.id, Pack.id),
        [nameof(TripleGiftView)] = static () =>
        {
            // The view takes no argument and finds its offer in the data manager, so the data is
            // handed over first, in the form of a server's answer.
            var offer = PaymentContinueConfig.config.Values.First();
            TripleGiftDataManager.Instance.RpTripleGiftInfo(new() { Id = offer.id, GiftIds = offer.packs, EndTime = Tomorrow });
            GUIManager.Instance.ShowLayout(LayoutType.TripleGiftView);
        },
        [nameof(PiggyBankView)] = static () =>
        {
            // The view is shown without an argument, so the bank's data has to be in place before
            // it opens.
            SaveUp();
            PiggyBankView.Show();
        },
        [nameof(PiggyBankHelpView)] = static () =>
        {
            // The help view gets no argument either, hence the same preparation as for
            // PiggyBankView.
            SaveUp();
            GUIManager.Instance.ShowLayout(LayoutType.PiggyBankHelpView);
        },
        [nameof(ActivityBuyConfirmView)] = static () => ActivityBuyConfirmView.Show(ActivityShopItemConfig.config.Keys.First()),
        [nameof(AdsGiftView)] = static () => AdsGiftView.ShowChestBox(),
        [nameof(BusinessmanGoodsView)] = static () => BusinessmanGoodsView.Show(Market.GetMarketBlocksInfo()![0]),
        [nameof(BusinessmanPurchaseView)] = static () => BusinessmanPurchaseView.ShowRefresh(Market.GemsToRefresh),
        [nameof(BusinessmanSearchResultView)] = static () => Market.RequestSearch(BusinessmanMarketDataManager.GetConfigIDByItemID(BusinessmanMarketDataManager.TatalItem[0]), static () => BusinessmanSearchResultView.Show(is_search: true)),

        [nameof(OrderBoardItemRewardAnimView)] = static () =>
        {
            // Things[1] is the 250 gold. It is stored before the layout opens, because the layout
            // is given nothing itself.
            OrderBoardDataManager.Instance.OnRpItemRewards(new() { ItemRewards = { Things[1] } });
            GUIManager.Instance.ShowLayout(LayoutType.OrderBoardItemRewardAnimView);
        },

        // tasks and events
        [nameof(TaskView)] = static () => TaskView.Show(special: false, 0),
        [nameof(TaskActivityView)] = static () => TaskActivityView.Show(TaskMap),
        [nameof(TaskGotoBuildView)] = static () => Show<TaskGotoBuildView>(static view => view.UpdateData(MapIds.Home, Dairy, 1)),
        [nameof(BuildBuildingsView)] = static () => BuildBuildingsView.Show(MapManager.Instance.DictSceneObjData.Values.First(static it => it.type == OBJECT_TYPE.BUILD && it.status > 0 && MapBuildingConfig.GetRow(it.resource_id)!.IsBuiltInSteps)),
        [nameof(AchievementTipsView)] = static () => AchievementTipsView.Show(AchievementConfig.config.Keys.First()),
        [nameof(ActivityRetroItemShowView)] = static () => ActivityRetroItemShowView.Show(FairMap, Things, Nothing),
        [nameof(PanFriedClaimRewardView)] = static () => Show<PanFriedClaimRewardView>(static view => view.SetData(new() { ItemId = ItemPanFriedConfig.config.Keys.First(), State = (int)PanFriedState.CookEnd, Score = 10 })),
        [nameof(PassCountDownView)] = static () => PassCountDownView.Show(is_last_day: true),
        [nameof(PassUnlockView)] = static () => PassUnlockView.Show(_is_claim: false),
        [nameof(WishingPondHelpView)] = static () => WishingPondHelpView.Show(WishingPoolConfig.config.Values.First()),

        // the academy, boats and islands
        [nameof(AcademyUpgradeView)] = static () => Show<AcademyUpgradeView>(static view => view.SetData(BuildingIds.Windmill, null)),
        [nameof(AirshipBombView)] = static () => AirshipBombView.Show(is_fly_away: false),
        [nameof(IslandAllShipBusyView)] = static () => IslandAllShipBusyView.Show(Island.id, true),
        [nameof(IslandChooseView)] = static () => IslandChooseView.Show(Boat(away: false)),
        [nameof(IslandDispatchView)] = static () => IslandDispatchView.show(Island.id, Boat(away: false)),
        [nameof(IslandShipGoToIslandView)] = static () => IslandShipGoToIslandView.show(Boat(away: true)),
        [nameof(UnlockCostView)] = static () => UnlockCostView.ShowIsland(Island),

        // other people
        [nameof(MailDetailsView)] = static () => MailDetailsView.Show(MailDataManager.Instance.GetMails()[0].Id),
        [nameof(FriendDeleteView)] = static () => FriendDeleteView.Show(FriendDataManager.Instance.GetInfo()!.FriendLists[^1].UserId),
        [nameof(ChatHelpLogView)] = static () => ChatHelpLogView.Show(new() { ResourceHelpRecords = { new() { UserName = Member.UserName, Level = Member.Level, ItemId = Bread, ItemNum = 3 } } }),
        [nameof(CoopDivisionStateView)] = static () => CoopDivisionStateView.Show(CoopDataManager.Instance.GetMyCoopID()),
        [nameof(CoopKickView)] = static () => CoopKickView.Show(Member.UserId, Member.UserName),
        [nameof(CoopPurviewView)] = static () => CoopPurviewView.Show(Member),
        [nameof(CoopTaskConfirmView)] = static () => CoopTaskConfirmView.Show(CoopTaskStep.Start, CoopActivityDataManager.Instance.normal_task[0]),
        [nameof(CoopBuyConfirmView)] = static () => CoopBuyConfirmView.Show(CoopShopItemConfig.config.Keys.First()),
        [nameof(MessageBoardView)] = static () => MessageBoardView.Show(Board),
        [nameof(MessagePraiseShowView)] = static () =>
        {
            // All three likes count as new, so the view has something to tell; with NewLikeCount
            // at zero there would be no news in the data.
            MessageBoardDataManager.Instance.RpMessageTotalInfo(new() { TotalLikeCount = 3, NewLikeCount = 3 });
            MessagePraiseShowView.Show();
        },
        [nameof(MessageEditView)] = static () => MessageEditView.Show(Board),
        [nameof(MessageTemplateView)] = static () => MessageTemplateView.Show(Board),
        [nameof(MessageBoardAllTextView)] = static () => MessageBoardAllTextView.Show(new() { UserId = Member.UserId, UserName = Member.UserName, MessageType = MessageBoardDataManager.FreeMessage, MessageContent = UtilsFunc.I18n("Community_word_76") }),

        // on other maps
        [nameof(TraderView)] = static () => On(TraderMap, static () => TraderView.Show(MapManager.Instance.DictSceneObjData.Values.First(static it => it.resource_id == Trader).id)),
        [nameof(ResourceTaskView)] = static () => On(ResourceMap, static () => ResourceTaskView.Show(ResourceMap)),
    };

    /// <summary>
    /// Builds a new list at each read, so a view that changes its list leaves the next example as
    /// it was. The order matters: the order board's example takes the gold by its index, 1.
    /// </summary>
    private static List<StructIDNum> Things => [new() { ItemId = Bread, ItemNum = 30 }, new() { ItemId = ItemIds.Gold, ItemNum = 250 }, new() { ItemId = ItemIds.Gem, ItemNum = 5 }];
    /// <summary>
    /// Reckoned from the server's clock at each read, so an example offer still has a whole
    /// Calendar.Day to run when its view opens.
    /// </summary>
    private static int Tomorrow => TimeManager.Instance.GetServerTime() + Calendar.Day;
    /// <summary>
    /// The first item with a text in details. First throws when no row fits, here and in the
    /// properties below, so the tables must hold at least one such row.
    /// </summary>
    private static ItemConfig Letter => ItemConfig.config.Values.First(static it => it.details != "");
    /// <summary>
    /// The first id in the set of the first collection; that set must not be empty.
    /// </summary>
    private static int Piece => SpecialCollectionConfig.config.Values.First().set_ids[0];
    /// <summary>
    /// A pack with three gifts or more, so that the views of offers have several things to lay out.
    /// </summary>
    private static PaymentConfig Pack => PaymentConfig.config.Values.First(static it => it.Gifts.Count() > 2);
    private static BusinessmanMarketDataManager Market => BusinessmanMarketDataManager.Instance;
    private static IslandConfig Island => IslandConfig.config.Values.First();
    /// <summary>
    /// The ! takes for granted that GetMemberInfo finds a member. Examples that read its UserId or
    /// UserName throw when there is none.
    /// </summary>
    private static CooperativeMember Member => CoopDataManager.Instance.GetMemberInfo(1, is_self: true)!;
    private static int Board => MessageBoardConfig.config.Keys.First();
    /// <summary>
    /// Serves both as the map to travel to and as the key of the view's row, so the two cannot
    /// differ.
    /// </summary>
    private static int ResourceMap => ResourceTaskConfig.config.Keys.First();

    /// <summary>
    /// The names for which Open returns true, copied into a new collection at each read. A view
    /// that can be shown without an example is not among them.
    /// </summary>
    public static IEnumerable<string> Names => [.. at_home.Keys, .. examples.Keys, .. at_fair.Keys];

    /// <summary>False for a view that needs no example.</summary>
    public static bool Open(string view)
    {
        // The tables are asked in turn and the first that has the name decides. TryGetValue writes
        // the fair's row into the same variable building, and the lambda keeps that variable for
        // use after the journey.
        if (at_home.TryGetValue(view, out int building)) CoroutineManager.instance!.StartRoutine(Build(building));
        else if (at_fair.TryGetValue(view, out building)) On(FairMap, () =>
        {
            FogManager.Instance.ClearAllFog();
            // Buildings of the fair are not put up here, unlike those at home: the map must
            // already hold one of this row, or the index 0 throws.
            MapManager.Instance.GetBuildingBaseGameDataByResourceId(building)[0].mBaseGameObject!.CheckClick();
        });
        else if (examples.TryGetValue(view, out var open)) open();
        else return false;
        // True means that an example was found and begun, not that its view is open;
        // DeveloperLine.IsShown tells that.
        return true;
    }

    /// <summary>
    /// Runs the action at once, within this call, when the map is the current one. Otherwise Travel
    /// runs it later, so a caller must not count on its effects after On returns.
    /// </summary>
    private static void On(int map, Action then)
    {
        if (MapManager.Instance.CurMapId == map) then();
        else CoroutineManager.instance!.StartRoutine(Travel(map, then));
    }

    /// <summary>Where the map comes with an event, that is waited for in no time.</summary>
    private static IEnumerator Travel(int map, Action then)
    {
        // Read once, so that the test and the hours reckoned from it go by the same moment.
        int now = TimeManager.Instance.GetServerTime();
        // Only a map that a timed event names, and whose run is not on, needs the clock moved. The
        // one hour added carries it past the beginning: with five and a half hours to go, 5 + 1
        // asks for 6, where 5 would stop short. The "is var" matches whatever comes and only gives
        // the run a name.
        if (TimedEventConfig.config.Values.FirstOrDefault(it => it.map_id == map) is { } timed && Calendar.RunOf(timed, now) is var run && !run.IsOn(now))
            Tell($"hours {(run.Begins - now) / Calendar.Hour + 1}");
        // The switch is asked for in the callback and not on the next line, so that the map is
        // open to the player before the request to enter it goes out.
        Tell($"open {map}", () => MapChapterDataManager.Instance.RequestSwitchMap(map, isShowLoadingView: true));
        // Instance is read anew on each round, and null counts as not yet there. All three must
        // hold before the action may run: loading over, login finished, and the map the one asked
        // for. The last is needed because the old map can satisfy the first two before the switch
        // begins.
        while (MapManager.Instance is not { is_loading: false, IsLoginFinish: true } here || here.CurMapId != map)
        {
            // another event is over
            if (GUIManager.IsShow(LayoutType.ItemExchangeView)) GUIManager.Instance.HideLayout(LayoutType.ItemExchangeView);
            // Gives up the turn, so that the game can go on with the switch before the next look.
            yield return null;
        }
        // Only now are the objects of the new map there for the action to look up.
        then();
    }

    /// <summary>
    /// Looks for the building on the current map and does not travel, unlike On. A building that
    /// stands already is tapped without a word to the server.
    /// </summary>
    private static IEnumerator Build(int building)
    {
        var map = MapManager.Instance;
        if (map.GetGameObjectByResoureId(building).Count == 0)
        {
            var row = MapBuildingConfig.GetRow(building)!;
            // Starts from where the player stands and takes the building's own size from its row,
            // so that the place found can hold all of it.
            var place = map.GetCanPutPosition(map.CurPlayerGameobject!.GetLogicPosition(), 1, new(row.size_x, row.size_y));
            // For row 21010 and a place at 12, 7 the line reads "build 21010 12 7".
            Tell($"build {building} {place.x} {place.y}");
            // Waits for the building to appear and also for requests to be finished, so that the
            // tap does not fall into the middle of an exchange with the server.
            yield return Wait.Until(() => map.GetGameObjectByResoureId(building).Count > 0 && !NetworkManager.Instance.IsPosting());
        }
        // Asked for again, because the list read above was empty when the building had to be put
        // up first.
        map.GetGameObjectByResoureId(building)[0].mBaseGameObject!.CheckClick();
    }

    /// <summary>
    /// Puts the packs into the player's data as an offer and then shows GiftView, which reads them
    /// from there. The two examples differ only in the ids: one for BuyGiftView, the same id twice
    /// for RechargeGiftView.
    /// </summary>
    private static void Offer(params int[] packs)
    {
        PlayerDataManager.Instance.OnGiftData(new() { GiftIds = packs, EndTime = Tomorrow });
        GiftView.Show();
    }

    /// <summary>
    /// Fills the bank of the first row just to its Min. Both views of the piggy bank rely on this
    /// having run.
    /// </summary>
    private static void SaveUp()
    {
        var bank = PiggyBankConfig.config.Values.First();
        PiggyBankDataManager.Instance.RpPiggyBankData(new() { ConfigId = bank.id, Progress = bank.Min, EndTime = Tomorrow });
    }

    /// <summary>
    /// Sends one developer's command under the same "gm" request as csGMLayout. Without done
    /// nothing is called back, and the caller must watch for the effect itself, as Build does.
    /// </summary>
    private static void Tell(string line, Action? done = null) => NetworkManager.Instance.Request("gm", new() { { "gm", line } }, done);

    /// <summary>
    /// The first ship that is away by the server's clock, or the first idle one. Find gives null
    /// when no ship fits, and reading Id then throws, so the player must have a ship in the state
    /// asked for.
    /// </summary>
    private static int Boat(bool away) => IslandDataManager.Instance.GetShipsInfo()!.Find(it => away ? it.IsAway(TimeManager.Instance.GetServerTime()) : it.IsIdle)!.Id;

    /// <summary>
    /// For views that have no static Show of their own in use here: the layout is opened by its
    /// type and fill hands it the data.
    /// </summary>
    private static void Show<T>(Action<T> fill) where T : LayoutBase => GUIManager.Instance.ShowLayout(fill);

    /// <summary>
    /// The answer for views that ask something: pressing their button sets off nothing of the
    /// example's own.
    /// </summary>
    private static void Nothing() { }
}
