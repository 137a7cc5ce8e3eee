/*
 * Checks what the main menu's buttons show as time passes, buffs end, chests open and server
 * messages come in. Most tests show the menu first and step some frames, because Buttons needs a
 * live MainMenuView. State is then often written straight into the data managers, as an answer
 * from the server would do, and read back from the labels and nodes after further steps.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>What the buttons around the main menu tell by themselves.</summary>
public sealed class MenuButtonTests : IDisposable
{
    /// <summary>
    /// Lighthouse and Sandbar are map ids; Chests is the total that the chest button must show.
    /// </summary>
    private const int Lighthouse = 3, Sandbar = 40, Chests = 6;

    private readonly GameFixture game = new GameFixture().Login();

    private static MenuButtons Buttons => GUIManager.Live<MainMenuView>()!.buttons;

    private static TaskActivityView? Window => GUIManager.Live<TaskActivityView>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Two buffs end in 90 and in 30 seconds, and the label follows the nearer end. After 40
    /// seconds the short one is gone and about 50 are left, of which the frames in between have
    /// used one: "0:49". Another 60 end both, and the whole node disappears.
    /// </summary>
    [Fact]
    public void Buffs_count_down_to_the_next_end_and_go_one_by_one()
    {
        MainMenuView.Show(true);
        int now = TimeManager.Instance.GetServerTime();
        LaboratoryDataManager.Instance.RpLaboratoryBuffList(new() { Buffs = { new() { Id = 1, BuffId = 1, EndTime = now + 90 }, new() { Id = 2, BuffId = 2, EndTime = now + 30 } } });
        Headless.Step(40);
        var tips = Buttons.Node.InChildren<MainMenuBuffTips>()!;
        Assert.Equal(2, tips.buffs.Count(static it => it.ActiveInTree));
        Assert.Equal("0:30", TimeOf(tips));

        Headless.Tap("btn_buffs");
        Headless.Step(30);
        Assert.True(tips.IsExpand);

        game.Advance(40);
        Headless.Step(2);
        Assert.Single(tips.buffs, static it => it.ActiveInTree);
        Assert.Equal("0:49", TimeOf(tips));
        game.Advance(60);
        Headless.Step(2);
        Assert.False(tips.Node.Active);

        static string TimeOf(MainMenuBuffTips tips) => tips.Node.Find("face/time")!.Get<Label>()!.Text;
    }

    /// <summary>
    /// The second tap comes 8 frames after the first and must not undo it, so the state is checked
    /// after each tap. The 40 frames before each round separate it from the last one.
    /// </summary>
    [Fact]
    public void A_double_click_switches_once()
    {
        MainMenuView.Show(true);
        foreach (bool on in (bool[])[true, false])
        {
            Headless.Step(40);
            for (int click = 0; click < 2; click++)
            {
                Headless.Tap("btn_simple");
                Headless.Step(8);
                Assert.Equal(on, MapManager.Instance.IsSimpleShowModel);
            }
        }
    }

    [Fact]
    public void The_one_task_of_an_island_that_is_there_for_a_week_opens_from_the_menu()
    {
        game.RiseTo(10);
        GameFixture.EnterInPeace();
        game.WaitForEvent(Sandbar);
        GameFixture.Enter(Sandbar);
        MainMenuView.Show(true);
        Headless.Step(30);
        Assert.NotNull(Buttons.Node.InChildren<EventTaskMenuButton>());
        Headless.Tap("btn_activity_info");
        Headless.Until(static () => Window != null);
        Assert.Equal(8, Window!.lv_tasks.getItemCountHandler!());

        // The window is closed before the week passes, and the menu is shown again afterwards so
        // that it builds its buttons from the refreshed maps.
        Window.Hide();
        game.Server.Clock.Advance(Shared.Calendar.Week);
        game.Ask("refresh_map");
        MainMenuView.Show(true);
        Headless.Step(30);
        Assert.Null(Buttons.Node.InChildren<EventTaskMenuButton>());
    }

    /// <summary>
    /// The count must rise from 0/6 to 1/6 without leaving the map or reopening the menu.
    /// </summary>
    [Fact]
    public void A_Beacon_Chest_counts_as_soon_as_it_is_open()
    {
        var map = GameFixture.Enter(Lighthouse);
        MainMenuView.Show(true);
        Headless.Step(30);
        var button = Buttons.Node.InChildren<MainMenuSpecialBoxButton>()!;
        Assert.Equal($"0/{Chests}", button.txtProgress.Text);
        game.Give(Shared.ItemIds.Energy, 1000);
        var chest = map.DictSceneObjData.Values.First(static it => it.chest_id == MapManager.SpecialChest);
        while (chest.GetLock() is { } first) Clear(first);
        See(chest);
        Assert.True(game.Ask("receive_chest", new() { { "map_id", Lighthouse }, { "item_id", chest.id } }));
        Headless.Step(30);
        Assert.Equal($"1/{Chests}", button.txtProgress.Text);

        // Works from the outside in: whatever locks the thing is cleared first, by the same
        // method, and only then the thing itself. Mining goes on in portions of 100 until the map
        // no longer holds this very object under its id.
        void Clear(BaseGameObjectData thing)
        {
            while (thing.GetLock() is { } first) Clear(first);
            See(thing);
            while (map.GetGameObjectData(thing.id) == thing) Assert.True(game.Ask("mine", new() { { "map_id", Lighthouse }, { "item_id", thing.id }, { "mine_power", 100 } }));
        }

        // Lifts the fog from the tile on which the thing stands, which has to come before mining
        // or opening it.
        void See(BaseGameObjectData thing) => game.Ask("gm", new() { { "gm", $"fog {thing.logic_pos.FogTile.x} {thing.logic_pos.FogTile.y}" } });
    }

    /// <summary>
    /// The end is set 60 seconds ahead and 61 are passed, so the sign must go by the clock alone,
    /// without word from the server.
    /// </summary>
    [Fact]
    public void Being_a_VIP_is_seen_at_the_energy_until_it_ends()
    {
        MainMenuView.Show(true);
        Headless.Step(30);
        var bar = Buttons.Node.Parent!.InChildren<MainMenuPowerObj>()!;
        PlayerDataManager.Instance.Player!.VipEndTime = TimeManager.Instance.GetServerTime() + 60;
        Headless.Step(2);
        Assert.True(bar.objVipEnergySign.Active);
        game.Advance(61);
        Headless.Step(2);
        Assert.False(bar.objVipEnergySign.Active);
    }

    /// <summary>
    /// Counts the updates. The first message makes 1, and the answer to the question that follows
    /// makes 2. The second message makes 3, with no request under way after 120 frames. Only after
    /// another 1800 frames does an answer bring the fourth.
    /// </summary>
    [Fact]
    public void After_a_contest_the_server_is_asked_what_comes_next_but_not_all_the_time()
    {
        MainMenuView.Show(true);
        Headless.Step(30);
        int told = 0;
        EventManager.Instance.RegisterEvent(EventConfig.RANK_ACTIVITY_INFO_UPDATE, _ => told++);
        TellOfOver();
        Headless.Until(() => told == 2);
        // a server that knows of nothing newer
        TellOfOver();
        Headless.Step(120);
        Assert.Equal((3, false), (told, NetworkManager.Instance.IsPosting()));
        Headless.Step(30 * 60);
        Headless.Until(() => told == 4);

        // The contest ended one second ago, so it is over as soon as the message is read.
        static void TellOfOver() => RankingDataManager.Instance.RpSingleInfo(new() { RankActivityId = 3, EndTime = TimeManager.Instance.GetServerTime() - 1 });
    }

    /// <summary>
    /// An unknown gift id must make Show return false, and must not close the menu on the way.
    /// </summary>
    [Fact]
    public void A_gift_that_this_version_does_not_know_leaves_the_menu_there()
    {
        MainMenuView.Show(true);
        Headless.Step(30);
        PlayerDataManager.Instance.OnGiftData(new() { GiftIds = [999_999], EndTime = TimeManager.Instance.GetServerTime() + 60 });
        Assert.False(GiftView.Show());
        Assert.True(MainMenuView.IsOpen);
    }

    /// <summary>
    /// Two of each of seven goods are needed and five of the first are held, so six kinds are
    /// missing. The window has fewer places than that and fills them all, yet the price must cover
    /// all six.
    /// </summary>
    [Fact]
    public void Everything_that_is_missing_is_paid_also_what_finds_no_place_in_the_window()
    {
        int[] goods = [10100, 10101, 10102, 10103, 10104, 10105, 10106];
        game.Give(goods[0], 5);
        BuyOrderItemView.Show([.. goods.Select(static id => new Player.StructIDNum { ItemId = id, ItemNum = 2 })], static () => { });
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BuyOrderItemView));
        var view = GUIManager.Live<BuyOrderItemView>()!;
        Assert.Equal($"{goods.Skip(1).Sum(static id => 2 * new BagItemData(id).GemCost())}", view.lbl_cost_gem.Text);
        Assert.True(view.tex_cost_item.Length < goods.Length - 1 && view.tex_cost_item.All(static it => it.Node.Active));
    }
}
