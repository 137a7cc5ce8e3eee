/*
 * Plays the rift, a map entered with a key through a gate on the home island, against a server
 * whose clock the tests move. The constructor needs its order: connection, login, level and goods,
 * then the gate, which the tests for buying and entering tap. A usual path is BuyKey, then Arrive,
 * then Clear on things of the Undertow map, with results read from the client's managers and
 * requests sent straight to the server through Ask. The managers are singletons shared with the
 * game, so the properties fetch them anew at each use and stay right after a restart.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Behind the Tide Gate lies an island under the sea. A key opens it, and each time it is another one.</summary>
public sealed class RiftTests : IDisposable
{
    private const int Undertow = 300, FernHollow = 3, WayUp = 25001, CoralKey = 11010, Lock = 3600, HalfAnHour = 1800;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public RiftTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(17);
        game.Give(ItemIds.Gold, 6000);
        game.Give(ItemIds.Energy, 1000);
        GameFixture.Enter(FernHollow);      // a place for the first key
        GameFixture.EnterInPeace();
        game.Ask("gm", new() { { "gm", $"build {Rifts.Gate} 8 15" } });
        game.Build(Rifts.Gate);
    }

    private static RiftDataManager Rift => RiftDataManager.Instance;
    private static MapManager Map => MapManager.Instance;
    private static int Gold => PlayerDataManager.Instance.GetGoldNum();
    private static BuildGameObject Gate => Find(Rifts.Gate);
    /// <summary>
    /// Index 0 here is the place that the requests below call index 1. Reading it requires that the
    /// server has already described the place.
    /// </summary>
    private static Player.RiftKeyInfo Place => Rift.GetKeyList()[0].server_info!;

    /// <summary>
    /// Kinds are listed in the order of the object ids, so two lists are equal only when the same
    /// kinds come in the same order. Kinds that occur several times stay in the list, and its count
    /// is the number of things left.
    /// </summary>
    private static List<int> Resources => [.. Map.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.RESOURCE).OrderBy(static it => it.id).Select(static it => it.resource_id)];

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Who_needs_what_only_the_rift_has_is_led_to_its_gate()
    {
        const int TeaLeaf = 10200;
        Map.ItemTipsGoto(TeaLeaf);
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj == Gate);
        Assert.False(GUIManager.IsShow(LayoutType.ChapterView));
    }

    [Fact]
    public void A_key_opens_another_island_each_time_and_the_way_up_closes_it()
    {
        // refused, it costs nothing and can be tried again; paid for once though the answer is lost
        int gold = Gold;
        line.Faults.Enqueue(Fault.Refused);
        BuyKey();
        // An empty queue shows only that the fault has met a request; the steps after it give the
        // client time to deal with the refusal.
        Headless.Until(() => line.Faults.Count == 0);
        Headless.Step(40);
        Assert.Equal((gold, false, true), (Gold, Rift.IsRiftOpen(), GUIManager.IsShow(LayoutType.RiftView)));
        // The view stayed open after the refusal, so the button is tapped directly instead of
        // going through BuyKey and the gate again. The price of 500 must be gone exactly once,
        // although the first answer never arrives.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_gold_enter");
        Answer("btn_ok");
        GameFixture.Arrive(Undertow);
        MapSwitchTests.AssertSideBySide();
        Assert.Equal((gold - 500, false), (Gold, GUIManager.IsShow(LayoutType.RiftView)));

        // the player finds what the server knows of, and finds it again after the game was closed
        var first = Resources;
        // Only a thing outside the fog is picked. It is kept in a variable because its kind is
        // compared after the restart, when the map no longer holds it.
        var beside = Map.DictSceneObjData.Values.First(static it => it.type == OBJECT_TYPE.RESOURCE && it.GetFogGridType() == FogGridType.None);
        Clear(beside);
        game.Restart();
        game.Login();
        GameFixture.Enter(PlayerDataManager.Instance.Player!.CurrentMap);
        Assert.Equal((Undertow, first.Count - 1), (Map.CurMapId, Resources.Count));
        // Except compares sets of kinds. From 7, 7, 9 without one 7 nothing differs, and the
        // default supplies the expected 7; without the 9 the difference is 9 itself. Single fails
        // if more than one kind has vanished.
        Assert.Equal(beside.resource_id, first.Except(Resources).DefaultIfEmpty(beside.resource_id).Single());

        // out for good
        Find(WayUp).OnClick();
        Answer("btn_ok");
        GameFixture.Arrive(MapIds.Home);
        Headless.Until(static () => !Rift.IsRiftOpen());
        // Leaving must also remove what the client stored for this map, or the next island, which
        // has the same map id, would start with the old one's data.
        Assert.Equal((false, false), (Prefs.Has($"{NetworkManager.Instance.UserID}_RES_GROUP_MAP_{Undertow}"), Prefs.Has($"NPC_POS_X_{NetworkManager.Instance.UserID}_{Undertow}")));
        Assert.False(game.Ask("enter_map", new() { { "map_id", Undertow } }));

        // the gate stays shut for a while, and opens while somebody waits in front of it
        Gate.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RiftView));
        var view = GUIManager.Live<RiftView>()!;
        // The lock of 3600 seconds is offered for 6 gems, which fits one gem for 600 seconds, the
        // rate that the key test expects too.
        Assert.Equal((true, "6"), (view.canvas_locked.Active, view.speedup_gem_num.Text));
        game.Advance(Lock);
        Headless.Until(() => view.canvas_select_key.Active);

        // a new key has not washed up yet, one from the bag costs nothing
        Assert.True(Place.RefreshTime > TimeManager.Instance.GetServerTime());
        // Read again, because the first key has been paid for since the last reading.
        gold = Gold;
        game.Give(CoralKey, 1);
        // The key came into the bag while the view was open, so the view is told to read its state
        // anew before the button for the bag is tapped.
        view.Refresh([]);
        Headless.Step(5);
        Headless.Tap("btn_use_bag");
        GameFixture.Arrive(Undertow);
        Assert.Equal((gold, 0), (Gold, BagDataManager.Instance.GetItemCountById(CoralKey)));
        Assert.Equal(first.Count, Resources.Count);
        // As many things as on the first island, but not the same kinds in the same order.
        Assert.NotEqual(first, Resources);
        // an airship that is due waits for a map under the open sky
        game.Server.Clock.Advance(4 * Lock);
        GameFixture.Enter(Undertow);
        Headless.Step(60);
        Assert.Null(Map.GetAirShipBomb());
        // The due time is set and already past. Without this the missing airship would prove
        // nothing, as none might have been due.
        Assert.InRange(PlayerDataManager.Instance.NextAirShipTime, 1, game.Server.Clock.Now);
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// The time limit is tried from both sides: after 1740 seconds the reward is still given, after
    /// exactly 1800 it is not.
    /// </summary>
    [Theory]
    [InlineData(HalfAnHour - 60, true)]
    [InlineData(HalfAnHour, false)]
    public void Who_finds_the_way_up_in_time_is_rewarded(int after, bool rewarded)
    {
        BuyKey();
        GameFixture.Arrive(Undertow);
        // Despite its name the method returns a point in time, the arrival plus 1800 seconds.
        // Dividing by 10 leaves room for seconds that pass on the way: 1007 and 1005 both become
        // 100.
        Assert.Equal(TimeManager.Instance.GetServerTime() / 10, (Rift.GetRewardRemainTime() - HalfAnHour) / 10);
        var reward = RiftKeyConfig.GetRow(CoralKey)!.limited_reward[0];
        game.Advance(after);

        var exit = Map.DictSceneObjData.Values.Single(static it => it.resource_id == WayUp);
        // Works its way to the exit by clearing the visible thing nearest to it, looking again
        // after each one since the fog may have drawn back. The loop counts on something visible
        // being left; otherwise MinBy yields null and Clear fails.
        while (exit.IsInFog())
        {
            var next = Map.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.RESOURCE && !it.IsInFog())
                .MinBy(it => it.logic_pos.DistanceTo(exit.logic_pos))!;
            Clear(next);
        }
        // Waiting makes sense only where a reward is due, since the view would not come in the
        // other case. Once rewarded, the deadline is 0; when late, it keeps its value.
        if (rewarded) Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Assert.Equal((rewarded, rewarded), (GUIManager.IsShow(LayoutType.ClaimRewardsView), Rift.GetRewardRemainTime() == 0));
        Assert.True(Rift.IsRiftOpen());
    }

    [Fact]
    public void Keys_wash_up_in_time_or_for_gems()
    {
        game.Give(ItemIds.Gem, 100);
        int gems = PlayerDataManager.Instance.GetGemNum();
        Assert.True(game.Ask("rift_delete_key", new() { { "index", 1 } }));
        // The key is looked up after the delete, so the wait belongs to the key that now lies in
        // the place.
        int wait = RiftKeyConfig.GetRow(Place.KeyId)!.refresh_time;
        foreach (string early in (string[])["rift_open", "rift_delete_key"]) Assert.False(game.Ask(early, new() { { "index", 1 } }));
        Assert.True(game.Ask("rift_speed_key", new() { { "index", 1 } }));
        // Whole gems only, rounded down: a wait of 1500 seconds would cost 2.
        Headless.Until(() => PlayerDataManager.Instance.GetGemNum() == gems - wait / 600);
        // The key has arrived and no rift is open, so there is nothing to hurry, to leave or to
        // unlock.
        foreach (string wrong in (string[])["rift_speed_key", "rift_exit", "rift_speedup"]) Assert.False(game.Ask(wrong, new() { { "index", 1 } }));
        Assert.False(game.Ask("rift_open", new() { { "item_id", CoralKey } }));
        Assert.True(game.Ask("rift_delete_key", new() { { "index", 1 } }));
        game.Server.Clock.Advance(RiftKeyConfig.GetRow(Place.KeyId)!.refresh_time);
        // That the key can be thrown away again proves that its wait has run out without gems.
        Assert.True(game.Ask("rift_delete_key", new() { { "index", 1 } }));
    }

    /// <summary>
    /// Single demands exactly one such thing on the current map, so a missing or doubled building
    /// fails here at once.
    /// </summary>
    private static BuildGameObject Find(int building) => (BuildGameObject)Map.DictSceneObjData.Values.Single(it => it.resource_id == building).mBaseGameObject!;

    /// <summary>
    /// Returns when the purchase is confirmed, not when it is done. The caller waits for the
    /// arrival or for the fault.
    /// </summary>
    private static void BuyKey()
    {
        Gate.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RiftView));
        Headless.Step(40);
        Headless.Tap("btn_gold_enter");
        Answer("btn_ok");
    }

    /// <summary>
    /// Returns once the client has dropped the thing, so the next search of the map cannot find it
    /// again. The map id is fixed, which limits this to the rift.
    /// </summary>
    private static void Clear(BaseGameObjectData thing)
    {
        Map.RequestMine(Undertow, thing.id);
        Headless.Until(() => Map.GetGameObjectData(thing.id) == null);
    }

    private static void Answer(string button)
    {
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(40);
        Headless.Tap(button);
    }
}
