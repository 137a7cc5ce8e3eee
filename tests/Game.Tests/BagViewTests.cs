/*
 * Tests the bag window with its bubble of tips, and some small parts that show items. Open empties
 * the first tab, puts in a known number of tomatoes and taps the first cell, so the bubble stands
 * open on them when a test begins. Sales are taken off the count at once and settled by the
 * server's answer, and the tests look at both moments. The last tests build a single part with
 * Part and fill it directly, without opening a window.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Game.AssetBundles;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class BagViewTests : IDisposable
{
    private const int Tomato = 10032, Potato = 10033, Price = 2;

    private readonly GameFixture game = new GameFixture().Login();

    private static BagView View => GUIManager.Live<BagView>()!;
    private static BagLayoutUITips Tips => View.objTips;
    private static int Held => BagDataManager.Instance.GetItemCountById(Tomato);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Builds the layout straight under the root, so the part can be tested without the window that
    /// normally holds it.
    /// </summary>
    private static T Part<T>(string layout) where T : Component =>
        AssetBundleManager.LoadAssetSync<Template>("layout", layout)!.Build(Node.Root).Get<T>()!;

    /// <summary>Opens the bag with nothing but tomatoes in its first tab, and taps them.</summary>
    private void Open(int tomatoes)
    {
        // The ids are copied to an array because the sales inside the loop change the bag that is
        // being listed.
        foreach (int id in BagDataManager.Instance.GetItemIDsByType(0).ToArray())
            game.Ask("sell_item", new() { { "item_id", id }, { "count", BagDataManager.Instance.GetItemCountById(id) } });
        game.Give(Tomato, tomatoes);
        GUIManager.Instance.ShowLayout(LayoutType.BagView);
        Headless.Step(20);
        // Only tomatoes are left in the tab, so the first cell must be theirs.
        Headless.Tap("cell_0");
    }

    [Fact]
    public void Sells_as_many_as_chosen()
    {
        Open(7);
        int gold = PlayerDataManager.Instance.GetGoldNum();
        // The bubble starts at half of what is held, rounded down: 7 / 2 = 3. Two steps up and one
        // down give 4, for a price of 8.
        Assert.Equal("x3", Tips.lblSellNum.Text);
        Headless.Tap("btnAdd");
        Headless.Tap("btnAdd");
        Headless.Tap("btnReduce");
        Assert.Equal(("x4", $"{4 * Price}"), (Tips.lblSellNum.Text, Tips.lblSellPrice.Text));
        Headless.Tap("btnSell");
        // Checked before the server has answered: the 4 tomatoes are already gone and the bubble
        // is closed, while the gold is still to come.
        Assert.Equal((3, false), (Held, Tips.Node.Active));
        Headless.Until(() => PlayerDataManager.Instance.GetGoldNum() != gold);
        Assert.Equal((3, gold + 4 * Price), (Held, PlayerDataManager.Instance.GetGoldNum()));
        Assert.Equal("3", View.gvItems.GetItemByIndex(0)!.Get<BagLayoutUIItem>()!.lblCount.Text);
    }

    [Fact]
    public void A_refused_sale_gives_the_items_back()
    {
        Open(7);
        Headless.Hold("btnAdd", 2);
        Assert.Equal("x7", Tips.lblSellNum.Text);
        // Sells 2 behind the open bubble, which goes on offering 7. The tap then takes 7 from the
        // 5 left, so the count stands at -2 until the refusal gives the 7 back.
        game.Ask("sell_item", new() { { "item_id", Tomato }, { "count", 2 } });
        Headless.Tap("btnSell");
        Assert.Equal(-2, Held);
        Headless.Until(() => Held == 5);
    }

    [Theory]
    [InlineData(1, 0, "x1", false, false)]
    [InlineData(7, 0, "x3", true, true)]
    [InlineData(7, 9, "x7", true, false)]
    [InlineData(7, -9, "x1", false, true)]
    public void Counts_from_one_to_all(int held, int more, string shown, bool less, bool further)
    {
        Open(held);
        // Starts from the half that the bubble chose itself. With 7 held, 3 + 9 = 12 is cut to 7
        // and 3 - 9 = -6 is raised to 1. With 1 held the half is 0, and x1 is shown all the same.
        if (more != 0) Tips.SetSellNum(held / 2 + more);
        Assert.Equal((shown, less, further), (Tips.lblSellNum.Text, Tips.btnReduce.HitTarget, Tips.btnAdd.HitTarget));
    }

    [Fact]
    public void The_tap_that_closes_the_tips_still_does_what_it_was_meant_for_but_beside_the_window_no_more()
    {
        Open(1);
        // A point in the corner, outside the window. With the bubble open, this tap closes the
        // bubble and leaves the bag alone.
        Headless.Tap(new Vector2(4, 4));
        Headless.Step(30);
        Assert.Equal((true, false), (GUIManager.IsShow(LayoutType.BagView), Tips.Node.Active));
        Headless.Tap("cell_0");
        Assert.True(Tips.Node.Active);
        // The bubble is open again here, yet one tap is enough to close the bag.
        Headless.Tap("btn_close");
        Headless.Step(30);
        Assert.False(GUIManager.IsShow(LayoutType.BagView));
    }

    [Fact]
    public void Letters_open_instead_of_tips()
    {
        // Has to be set before Open, whose tap on the cell decides between bubble and letter.
        ItemConfig.GetRow(Tomato)!.details = "ui.letter.title";
        Open(1);
        Assert.False(Tips.Node.Active);
        Assert.True(GUIManager.IsShow(LayoutType.DetailsView));
    }

    [Fact]
    public void The_back_key_closes_the_bubble_then_the_bag_and_asks_nothing()
    {
        Open(1);
        Headless.Back();
        Assert.Equal((false, true), (Tips.Node.Active, GUIManager.IsShow(LayoutType.BagView)));
        Headless.Back();
        Headless.Step(30);
        Assert.Equal((false, false), (GUIManager.IsShow(LayoutType.BagView), GUIManager.IsShow(LayoutType.ConfirmView)));
        // With bubble and bag gone there is nothing left to close, and only now does the key lead
        // to a question.
        EventManager.Instance.PostEvent(EventConfig.EVENT_ESCAPE);
        Assert.True(GUIManager.IsShow(LayoutType.ConfirmView));
    }

    [Fact]
    public void Tips_tell_what_is_missing_to_make_an_item()
    {
        var tips = Part<StuffTipsItem>("ItemTips");
        tips.SetData(Tomato);
        string maker = UtilsFunc.I18n(TaskDataManager.Instance.GetOutputBuilding(Tomato)![0].name);
        Assert.Equal(UtilsFunc.I18n("item.desc.building", maker), tips.lblDesc.Text);
        // An id counted from BUILD_BEGIN stands for something else than an item of that number.
        // This one has to lead to the name of item 10032, the tomato.
        tips.SetData(BagDataManager.BUILD_BEGIN + 3);
        Assert.Equal(UtilsFunc.I18n("item.name.10032"), tips.lblName.Text);
    }

    [Theory]
    [InlineData(0, 5, "5")]
    [InlineData(3, 2, "2/3")]
    public void Ingredients_tell_what_is_needed(int needed, int held, string shown)
    {
        SettingConfig.Instance.Init();
        var cell = Part<StuffUIItem>("StuffCell");
        (cell.DemandNum, cell.CurrentNum) = (needed, held);
        Assert.Equal(shown, cell.lbl_nums.Text);
        // Compared in both directions: 2 of 3 must have the colour of lack, and 5 with nothing
        // needed must not.
        Assert.Equal(needed > held, cell.lbl_nums.Colour == SettingConfig.Instance.LackColor);
    }

    [Fact]
    public void Bundles_of_rewards_fill_as_many_places_as_they_need()
    {
        OrderRewardConfig.Init();
        // A made-up row under the key -1 keeps the test apart from the real rewards. Its two items
        // must fill the first two of four places and leave the others hidden.
        OrderRewardConfig.config[-1] = new() { id = -1, item_reward_ids = [Tomato, Potato], item_reward_nums = [2, 30] };
        var tips = Part<GiftTipItemsViewItem>("GiftTips");
        tips.SetData(-1);
        Assert.Equal([true, true, false, false], tips.imgIcon.Select(it => it.Node.Active));
        Assert.Equal(["x2", "x30"], tips.txtNum.Take(2).Select(it => it.Text));
    }
}
