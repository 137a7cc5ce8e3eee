/*
 * Checks three windows that tell the player about gains: the news of a level, the level-up window,
 * and the exchange of items that the server takes back. The constructor fills the tables by hand
 * with a few rows, on top of the emptied ones that the base class leaves, and the expected texts
 * follow from these rows alone. Records and drops are passed to the data managers as if the server
 * had sent them, and the windows open as a result.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class RewardWindowTests : RewardTest
{
    private const int Bakery = 20004, Well = 20030, Statue = 21007, Lamp = 20203;

    public RewardWindowTests()
    {
        MapBuildingConfig.Init();
        ItemRecycleConfig.Init();
        // Each entry of unlock is a level at which one more may be had, so the bakery comes at
        // level 3, twice more at 5 and once more at 8.
        Add(new() { id = Bakery, tag = 3, unlock = [3, 5, 5, 8] });
        Add(new() { id = Well, tag = 4, unlock = [5, 11] });
        Add(new() { id = Statue, tag = 4, unlock = [3, 5], price_type = ItemIds.Gem });
        Add(new() { id = Lamp, unlock = [5] });
        MapConfig.config.Add(2, new() { id = 2, type = (int)MapType.NORMAL, unlock = 9, final_task = 40204 });
        MapConfig.config.Add(3, new() { id = 3, type = (int)MapType.NORMAL, unlock = 10 });
        RoleLevelConfig.config.Add(4, new() { id = 4, energy_max = 100 });
        RoleLevelConfig.config.Add(5, new() { id = 5, energy_max = 100, reward_id = [1, 2, 3, 3, 10210], reward_count = [10, 500, 15, 20, 2] });
        RoleLevelConfig.config.Add(6, new() { id = 6, energy_max = 110, reward_id = [3], reward_count = [20] });
        RoleLevelConfig.config.Add(11, new() { id = 11, reward_id = [Well], reward_count = [1] });

        static void Add(MapBuildingConfig building) => MapBuildingConfig.config.Add(building.id, building);
    }

    /// <summary>
    /// The count tells the kind of news: 0 is a new building, a negative one says how many more of
    /// a known one, a positive one is handed over, and int.MinValue marks an island. At level 5 the
    /// statue, priced in gems, and the lamp, which has no tag, are passed over.
    /// </summary>
    [Theory]
    [InlineData(3, "20004:0 21007:0")]
    [InlineData(5, "20030:0 20004:-2 10210:2")]
    [InlineData(8, "20004:-1")]
    [InlineData(9, "2:-2147483648")]
    // the island before it is not done
    [InlineData(10, "")]
    // it is handed over, and need not be bought
    [InlineData(11, "20030:1")]
    public void A_level_brings_an_island_and_new_buildings_then_more_of_the_known_then_items(int level, string news) =>
        Assert.Equal(news, string.Join(' ', LevelNews.Of(level).Select(it => $"{it.id}:{it.count}")));

    [Fact]
    public void A_new_level_opens_its_window()
    {
        // The first record only sets the level to start from; the rise to 5 is what opens the
        // window.
        Me.RpPlayer(new() { Level = 4 });
        Me.RpPlayer(new() { Level = 5 });
        Headless.Step(30);
        // The "+2" is the bakery's count of -2 as the player reads it.
        foreach (string text in (string[])["5", "10", "500", "20", "barrage.new", "+2", "2"]) Assert.Contains(text, Headless.Draws);
        // This level raises energy_max from 100 to 110, whereas level 5 left it as it was.
        Me.RpPlayer(new() { Level = 6 });
        Headless.Step(30);
        Assert.Contains("ui.max.title", Headless.Draws);
        Assert.DoesNotContain("20", Headless.Draws);
        Headless.Tap("btnClose");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.LevelUpView) && GUIManager.IsShow(LayoutType.MainMenuView));
    }

    [Fact]
    public void What_the_server_takes_back_is_shown_by_what_it_became()
    {
        ItemRecycleConfig.config.Add(1, new() { id = 1, gold_num = 5, exp_num = 9 });
        ItemRecycleConfig.config.Add(2, new() { id = 2, exp_num = 10 });
        ItemRecycleConfig.config.Add(3, new() { id = 3, item_id = 10080, item_num = 2 });
        ItemRecycleConfig.config.Add(4, new() { id = 4, item_id = 10081, item_num = 3 });
        // Given amounts are listed with "+", then comes what they became: (2 + 3 + 4) * 5 = 45
        // gold, 1 * 10 experience, 4 * 2 = 8 of item 10080. Item 1 would also give experience but
        // counts for gold only; item 4 gets no row beside item 3, and 99 has no table row.
        Assert.Equal("2+3+4:45 1:10 4:8", Rows((1, 2), (1, 3), (1, 4), (2, 1), (3, 4), (4, 1), (99, 7)));
        // The empty exchange comes after a full one, so the rows of the first must have been
        // hidden again.
        Assert.Equal("", Rows());
        Assert.Contains("exchange.nothing", Headless.Draws);

        // Sends the items as a drop and reads the window back, taking only rows and texts that are
        // active.
        static string Rows(params (int id, int num)[] items)
        {
            var drops = new DropOut { Type = (int)DropOutType.ItemExchange };
            drops.ItemDrops.AddRange(items.Select(it => new StructIDNum { ItemId = it.id, ItemNum = it.num }));
            BagDataManager.Instance.OnMineOutput(drops);
            Headless.Step(30);
            var view = GUIManager.Live<ItemExchangeView>()!;
            return string.Join(' ',
                from row in new[] { view.gold_row, view.exp_row, view.other_row }
                where row.Node.ActiveInTree
                select $"{string.Join('+', row.text_given.Where(static it => it.Node.ActiveInTree).Select(static it => it.Text))}:{row.text_exchange_num.Text}");
        }
    }
}
