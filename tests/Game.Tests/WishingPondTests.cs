/*
 * Throws things into the pond on the fair's map and checks what comes up, through the window and
 * by direct requests to the server. The constructor puts a faulty line between game and server,
 * logs in, waits for the fair, enters it and lifts the fog from the pond. A wish takes five things
 * in all. The window counts down what is thrown in while the bag stays as it was; the bag changes
 * once the treasure is taken. Gifts for repeated wishes are claimed by their index.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Wishes at the fair's pond.</summary>
public sealed class WishingPondTests : IDisposable
{
    private const int Fair = 100, Pond = 24006, Shell = 10087, Amber = 10093, Crystal = 10094, Pearl = 10095, Ticket = 13000, Clam = 24115;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public WishingPondTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(9);
        GameFixture.EnterInPeace();
        // The fair has to be on before its map is entered.
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {pond.logic_pos.FogTile.x} {pond.logic_pos.FogTile.y}" } }));
    }

    /// <summary>
    /// Looked up anew at each use, because a test leaves the map and comes back. It has to search
    /// in the fog too, as the constructor needs the pond's place to lift the fog there.
    /// </summary>
    private static BaseGameObjectData pond => MapManager.Instance.GetObjectDataByResourceID(Pond, find_in_fog: true, out _)!;
    private static WishingPondView View => GUIManager.Live<WishingPondView>()!;
    private static BagDataManager Bag => BagDataManager.Instance;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Five_shells_bring_up_a_pearl()
    {
        game.Give(Shell, 4);
        Open();
        for (int i = 0; i < 4; i++) View.PushItem(0);
        // Four shells are in the water by the window's count, but the bag still holds all four.
        Assert.Equal((0, 4), (View.items[0].cur_num, Bag.GetItemCountById(Shell)));
        View.PushItem(0);                                           // the last one is for sale
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(60);
        Headless.Tap("btn_ok");
        Headless.Until(static () => View.water.treasure.Active);
        View.PushItem(0);                                           // no room for more, and nothing is sold for it
        // The bag has the 4 given and the 1 bought. The sixth throw has changed nothing.
        Assert.Equal((5, 0), (Bag.GetItemCountById(Shell), Bag.GetItemCountById(Pearl)));

        // The first answer gets lost and the treasure is tapped twice, yet only one pearl may
        // arrive and only five shells may go.
        line.Faults.Enqueue(Fault.AnswerLost);
        Tap(View.water.treasure);
        Tap(View.water.treasure);
        Assert.Equal(0, View.items[0].cur_num);                     // at once
        Headless.Until(static () => Bag.GetItemCountById(Pearl) == 1);
        Assert.Equal((0, 1), (Bag.GetItemCountById(Shell), WishingPondDataManager.Instance.MissingCount(pond.id)));
        Headless.Until(static () => !View.water.treasure.Active);
    }

    [Fact]
    public void A_slow_hand_throws_in_one_thing_as_a_quick_one_does()
    {
        game.Give(Shell, 9);
        Open();
        Headless.Touch(Headless.PointOf(View.drag_items[0].Node));
        Headless.MoveTo(Headless.PointOf(View.drag_root));
        // The finger rests over the pond for 180 steps, and still just one shell leaves: 9 becomes
        // 8.
        Headless.Step(180);
        Headless.Release();
        Assert.Equal(8, View.items[0].cur_num);
    }

    /// <summary>
    /// Each row holds the things, their counts and the treasure, where 0 means the server refuses.
    /// The counts 6 and -1 add up to 5 and are refused all the same, so the sum alone does not
    /// decide.
    /// </summary>
    [Theory]
    [InlineData(new[] { Pearl }, new[] { 5 }, 10401)]               // the piece that is owned least
    [InlineData(new[] { Shell, Crystal }, new[] { 2, 3 }, Ticket)]  // just the right sum
    [InlineData(new[] { Amber }, new[] { 5 }, 13001)]
    [InlineData(new[] { Shell }, new[] { 4 }, 0)]
    [InlineData(new[] { Shell, Shell }, new[] { 6, -1 }, 0)]
    [InlineData(new[] { ItemIds.Clover }, new[] { 5 }, 0)]
    public void What_comes_up_depends_on_what_was_thrown_in(int[] things, int[] counts, int treasure)
    {
        foreach (int item in (int[])[Shell, Amber, Crystal, Pearl, ItemIds.Clover]) game.Give(item, 5);
        // With one each of 10400 and 10402, piece 10401 is the one owned least, which the first
        // row expects.
        foreach (int piece in (int[])[10400, 10402]) game.Give(piece, 1);
        Assert.Equal(treasure != 0, game.Ask("wishing", new()
        {
            { "item_id", pond.id }, { "map_id", Fair }, { "wish_item_ids", string.Join('|', things) }, { "wish_item_nums", string.Join('|', counts) },
        }));
        if (treasure != 0) Assert.True(Bag.GetItemCountById(treasure) > 0);
        // A wish takes its count from the five given, so two shells thrown leave 3; a refused wish
        // leaves 5.
        Assert.Equal(5 - (treasure == 0 ? 0 : counts[0]), Bag.GetItemCountById(things[0]));
    }

    [Fact]
    public void Who_keeps_wishing_gets_gifts_and_what_nobody_took_is_sent_after_them()
    {
        // 17 wishes of 5 shells use up all 85.
        game.Give(Shell, 85);
        for (int i = 0; i < 17; i++)
            Assert.True(game.Ask("wishing", new() { { "item_id", pond.id }, { "map_id", Fair }, { "wish_item_ids", Shell }, { "wish_item_nums", 5 } }));
        GameFixture.Enter();
        GameFixture.Enter(Fair);                                    // there is no fog any more
        Headless.Until(static () => Node.FindActive("hud_wishing_pond")?.Get<HudWishingPond>() is { prize.Active: true });
        Open();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Tap(View.gifts.rewards[3].icon.Node);                       // not yet
        Tap(View.gifts.rewards[0].icon.Node);
        // The tap on the gift at index 3 has claimed nothing, as 17 wishes are too few for it;
        // only index 0 is on the list.
        Headless.Until(() => WishingPondDataManager.Instance.ClaimedIndexs(pond.id) is [0]);
        Assert.Equal(3, Bag.GetItemCountById(Ticket));
        Assert.False(game.Ask("wishing_claim_reward", new() { { "item_id", pond.id }, { "map_id", Fair }, { "index", 0 } }));

        // Two weeks on, the next request brings the gifts nobody claimed as a prize.
        game.Server.Clock.Advance(2 * Calendar.Week);
        Assert.True(game.Ask("player"));
        Headless.Until(static () => Bag.GetPrizeCountByItemId(ItemIds.Gem) == 8);
    }

    [Fact]
    public void The_building_for_the_last_wish_is_seen_before_it_flies_away()
    {
        // 25 wishes of 5 shells; after these the gift at index 3 can be claimed.
        game.Give(Shell, 125);
        for (int i = 0; i < 25; i++)
            Assert.True(game.Ask("wishing", new() { { "item_id", pond.id }, { "map_id", Fair }, { "wish_item_ids", Shell }, { "wish_item_nums", 5 } }));
        // Rewards from the wishes may still be on show, and the later waits for the same window
        // would mistake them for the gift.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView), 120);
        Open();
        Tap(View.gifts.rewards[3].icon.Node);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Until(static () => Bag.GetPrizeCountByItemId(Clam) == 1);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// Calls the click handler itself, so the node's place on the screen does not matter, but a
    /// handler must be set.
    /// </summary>
    private static void Tap(Node node) => EventListener.Get(node).onClick!(node);

    private static void Open()
    {
        pond.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.WishingPondView));
        Headless.Step(30);
    }
}
