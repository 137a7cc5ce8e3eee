/*
 * Plays the Curio Cabinet in a headless game: pieces are put in the bag, whole sets are handed in
 * by a request or by a tap, and then the bag, the gold and the window are compared. xUnit makes a
 * new instance for each test, so each one starts with its own logged-in fixture, raised and
 * brought into the map by the constructor. The last test turns to two houses, whose prizes depend
 * on what the bag holds.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The sets of the Curio Cabinet, and the houses that give their pieces.</summary>
public sealed class ItemCollectionTests : IDisposable
{
    private const int Feathers = 2, Buttons = 3, SweetHouse = 24002, FullShelves = 12;

    private readonly GameFixture game = new GameFixture().Login();

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static ItemCollectionView View => GUIManager.Live<ItemCollectionView>()!;

    public ItemCollectionTests()
    {
        game.RiseTo(9);
        GameFixture.EnterInPeace();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_whole_set_is_handed_in_once_for_each_copy()
    {
        var set = ItemCollectionConfig.GetRow(Feathers)!;
        foreach (int piece in set.set_ids) game.Give(piece, 2);
        Assert.False(HandIn(Feathers));                         // nowhere to put them
        var cabinet = game.Build(BuildingIds.CurioCabinet);
        Headless.Until(static () => HasBubble);
        cabinet.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ItemCollectionView));
        Headless.Step(30);
        var shelf = Shelf(set);
        // Two copies of each piece make two whole sets, hence x2. After the first hand-in one set
        // is left and the label is hidden.
        Assert.Equal(("x2", true), (shelf.lbl_have_nums.Text, shelf.lbl_have_nums.Node.Active));

        int gold = Me.GetGoldNum(), energy = Me.GetCurPower();
        HandInByTap(set);
        // One copy is taken for one reward: of 2 copies of the first piece 1 is left.
        Assert.Equal((1, gold + set.reward_nums[0]), (Count(set.set_ids[0]), Me.GetGoldNum()));
        Assert.InRange(Me.GetCurPower(), energy + 20, energy + 25);    // a picnic is eaten at once
        Assert.False(Shelf(set).lbl_have_nums.Node.Active);
        HandInByTap(set);
        Assert.False(Shelf(set).btn_claim.Active);
        Headless.Until(static () => !HasBubble);
        // The two hand-ins have counted one each.
        Assert.Equal(2, AchievementDataManager.Instance.GetAchievementInfo(FullShelves)!.Progress);
    }

    [Fact]
    public void A_set_that_lacks_a_piece_stays_with_the_player()
    {
        var set = ItemCollectionConfig.GetRow(Feathers)!;
        game.Build(BuildingIds.CurioCabinet);
        // The first piece is left out, so the set is not whole however many there are of the
        // others. The request below lowers the cached counts from 3 to 2 at once, and the refusal
        // has to bring them back to 3.
        foreach (int piece in set.set_ids[1..]) game.Give(piece, 3);
        // what the player saw at once is taken back
        Assert.False(game.Ask("sell_collection", new() { { "id", Feathers } }, [.. set.set_ids[1..].Select(static it => BagDataManager.Instance.UpdateBagCache(it, -1))]));
        Assert.False(HandIn(99));
        Assert.Equal([0, 3, 3], set.set_ids.Select(Count));
    }

    [Fact]
    public void Each_house_gives_the_piece_that_is_owned_least()
    {
        int[] feathers = ItemCollectionConfig.GetRow(Feathers)!.set_ids, buttons = ItemCollectionConfig.GetRow(Buttons)!.set_ids;
        // The feathers are owned 2, 1 and 2 times, so feathers[1] is the one to expect. Of the
        // buttons the first is owned once, which makes it buttons[1], of which none was given.
        game.Give(feathers[0], 2);
        game.Give(feathers[1], 1);
        game.Give(feathers[2], 2);
        game.Give(buttons[0], 1);
        game.RiseTo(10);
        game.Build(BuildingIds.CloverHouse);
        game.Give(ItemIds.Clover, CloverRules.Price);
        Player.LuckyDrawList? eggs = null;
        // The handler keeps the list that comes with the answer, so it has to be registered before
        // the draw is asked for.
        NetworkManager.Instance.RegisterProto("lucky_draw_list", typeof(Player.LuckyDrawList), data => eggs = (Player.LuckyDrawList)data, 5);
        Assert.True(game.Ask("lucky_draw", new() { { "index", 0 } }));
        Assert.Equal((6, feathers[1]), (eggs!.DrawInfoes.Count, Assert.Single(eggs.DrawInfoes, it => feathers.Contains(it.ItemId)).ItemId));

        var house = game.Build(SweetHouse);
        Headless.Until(() => BuildCandyHouseGameObject.IsReady(house.id));
        var sweets = MapBuildingManager.Instance.GetCandyData(house.id)!.PoolItems;
        Assert.Equal((6, buttons[1]), (sweets.Count, Assert.Single(sweets, it => buttons.Contains(it.ItemId)).ItemId));
    }

    private static bool HasBubble => Node.FindActive("hud_collection_info") != null;

    private static int Count(int item) => BagDataManager.Instance.GetItemCountById(item);

    private bool HandIn(int set) => game.Ask("sell_collection", new() { { "id", set } });

    private static ItemCollectionSetItem Shelf(ItemCollectionConfig set) => Find<ItemCollectionSetItem>(View.lv_sets.Node).Find(it => it.lbl_name.Text == UtilsFunc.I18n(set.name))!;

    private static List<T> Find<T>(Node parent) where T : Component
    {
        List<T> found = [];
        parent.InChildren(found);
        return found;
    }

    private static void HandInByTap(ItemCollectionConfig set)
    {
        var button = Shelf(set).btn_claim;
        // Calls the click handler itself, then waits until no request is under way, so that the
        // caller compares the state after the answer.
        EventListener.Get(button).onClick!(button);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
    }
}
