/*
 * Plays through the building shop as a finger would: it opens the list, drags cells onto the map,
 * presses the buttons and compares what the view shows with what the market data and the
 * configuration tables say. The constructor resets the static page memory of MarketView, since it
 * would otherwise carry over from one test to the next. Most steps run through Open, Cell, PointOf
 * and Finger. Open waits for the view, Cell needs a live view, and PointOf turns a node into the
 * screen point that Finger touches. Engine frames pass only when a Headless call steps them, so a
 * check after a change has to follow enough steps.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The building shop, with the game's own buildings.</summary>
public sealed class MarketTests : IDisposable
{
    private const int Field = 20018, Fence = 20200, Bunkhouse = 20002, Station = 29015, Land = 0, Huts = 3, Decorations = 4;

    /// <summary>
    /// Field initializers run in the order they are written, and before the constructor body, so
    /// the player is logged in by the time the map is entered.
    /// </summary>
    private readonly GameFixture game = new GameFixture().Login();
    private readonly MapManager map = GameFixture.Enter();

    private static MarketDataManager Market => MarketDataManager.Instance;
    /// <summary>
    /// Looked up afresh at each use: null while no shop is live, and never a view that was closed
    /// before.
    /// </summary>
    private static MarketView? Shop => GUIManager.Live<MarketView>();

    /// <summary>Each test finds the shop as a new program does.</summary>
    public MarketTests() => MarketView.last_tgl_index = MarketView.last_tag_index = 0;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// A drag that is mostly vertical (5 across, 200 along) must leave the hand empty, while one
    /// that first goes 400 sideways must take the building out of the list.
    /// </summary>
    [Fact]
    public void What_is_dragged_out_is_placed_where_the_finger_goes()
    {
        Open(Fence);
        Assert.Equal(Fence, Cell(0).building_id);
        // Taken while the shop is open, because the cell can no longer be asked once dragging has
        // closed the view.
        var cell = PointOf(Cell(0).handle.Node);

        // along the list it only scrolls
        Finger(cell, cell + new Vector2(5, 200));
        Assert.Null(Hand.CurEditingObj);

        // Of the places that would take a fence, the one nearest to a standing fence is chosen, so
        // the expected tile is known before the finger moves.
        var fence = map.GetBuildingBaseGameDataByResourceId(Fence)[0].logic_pos;
        var free = GameFixture.PlacesFor(Fence).MinBy(it => it.DistanceTo(fence));
        var place = map.Logic2WorldPos(free.x + 0.5f, free.y + 0.5f);
        // The camera stands two units to the left, which puts the place right of the screen's
        // middle. It has to move before WorldToScreen is called below, or the finger would end at
        // the wrong point.
        CameraController.Instance!.MoveCameraTo(place.X - 2, place.Y);
        Finger(cell, cell + new Vector2(400, 0), Camera.Main!.WorldToScreen(place));
        Assert.Equal((Fence, free), (Hand.CurEditingObj!.GetConfigID(), Hand.CurEditingObj.GetLogicPosition()));
        Headless.Step(30);
        Assert.Null(Shop);
        // The shop has gone, but the main menu must not come back while a building is still in the
        // hand.
        Assert.False(GUIManager.IsShow(LayoutType.MainMenuView));
    }

    /// <summary>
    /// Goes through the reasons for a refusal one after another: a tap without a drag, a taken
    /// tile, a tile in half fog, and no fitting ground at all. Each leaves its own tip.
    /// </summary>
    [Fact]
    public void Who_taps_in_place_of_dragging_or_finds_no_room_is_told_what_to_do()
    {
        Open(Fence);
        var cell = PointOf(Cell(0).handle.Node);
        Finger(cell);
        Assert.EndsWith(UtilsFunc.I18n("ui.market.drag"), Tip());

        var taken = map.GetBuildingBaseGameDataByResourceId(Fence)[0].logic_pos;
        var place = map.Logic2WorldPos(taken.x + 0.5f, taken.y + 0.5f);
        CameraController.Instance!.MoveCameraTo(place.X - 2, place.Y);
        Finger(cell, cell + new Vector2(400, 0), Camera.Main!.WorldToScreen(place));
        Headless.Step(30);
        // Sets the tile directly, so the refusal doesn't depend on where exactly the finger let
        // go.
        Hand.CurEditingObj!.PreviewLogicPos(taken);
        Finger(PointOf(csConsoleLayout.Instance.btn_ok.Node));
        Assert.Equal(UtilsFunc.I18n("ui.place.taken"), Tip());
        // Walks the tile indices from 0 up to width times height and takes the first in half fog.
        // First throws if the map has none.
        Hand.CurEditingObj.PreviewLogicPos(map.Index2Pos(Enumerable.Range(0, map.GetMapWidth() * map.GetMapHeight()).First(it => FogManager.Instance.FogOver(map.Index2Pos(it)) == FogGridType.Half)));
        Finger(PointOf(csConsoleLayout.Instance.btn_ok.Node));
        Assert.Equal(UtilsFunc.I18n("ui.place.fog"), Tip());
        // Back on the taken tile, so that pressing ok is refused for want of room once more, and
        // the outline beside it can be looked for.
        Hand.CurEditingObj.PreviewLogicPos(taken);
        Finger(PointOf(csConsoleLayout.Instance.btn_ok.Node));
        // there is room beside, and a tap there takes it along
        Headless.Step(30);
        var room = Node.FindActive("RoomOutline")!.Position;
        Finger(Camera.Main.WorldToScreen(new(room.X + 0.88f, room.Y)));
        Assert.True(Hand.CurEditingObj.UpdateBlockGridRender(false));

        // none of the open ground is as large as a station
        Hand.CancelBuilding();
        Hand.PreCreatBuilding(Station, Host.ScreenSize / 2, isPrize: false);
        Headless.Step(30);
        Finger(PointOf(csConsoleLayout.Instance.btn_ok.Node));
        Assert.Equal(UtilsFunc.I18n("ui.place.full"), Tip());

        // Takes the last tip found under the front panel as the newest. At least one must be
        // there, or the index throws.
        static string Tip()
        {
            List<hud_tips_info> tips = [];
            GUIManager.Instance.HUDController.FrontPanel.InChildren(tips);
            return tips[^1].lblTips.Text;
        }
    }

    /// <summary>
    /// With nothing in the list of news the shop has to begin with the field, both on the first
    /// visit and after toggle 0 was selected and the shop left.
    /// </summary>
    [Fact]
    public void New_players_see_what_they_can_build_not_the_windmill_that_stands_already()
    {
        MarketView.Show(0);
        Headless.Step(30);
        Assert.Empty(Market.GetMarketIdsByType(MarketDataManager.NewList));
        Assert.Equal(Field, Cell(0).building_id);

        // also who has looked for news and left
        Shop!.OnSelectTgl(0);
        Shop.Hide();
        Headless.Step(30);
        Open(0);
        Assert.Equal(Field, Cell(0).building_id);
    }

    /// <summary>
    /// The camera starts far off at the origin, so the walk to the shop has to bring it to fitting
    /// ground by itself.
    /// </summary>
    [Fact]
    public void Who_is_led_to_the_shop_sees_ground_beside_it_that_is_large_enough()
    {
        CameraController.Instance!.MoveCameraTo(0, 0);
        Assert.True(TaskDataManager.Instance.TaskGoto(new(TaskGotoType.Market, Bunkhouse)));
        Headless.Advance(1);
        Assert.Contains(GameFixture.PlacesFor(Bunkhouse), it =>
        {
            // Dividing by the screen size gives fractions. The middle of some place must lie in
            // the right half, short of the edge at 0.9, and between 0.2 and 0.8 of the height.
            var middle = Camera.Main!.WorldToScreen(map.Logic2WorldPos(it.x + 1, it.y + 1)) / Host.ScreenSize;
            return middle.X is > 0.5f and < 0.9f && middle.Y is > 0.2f and < 0.8f;
        });
    }

    [Fact]
    public void The_escape_key_closes_the_shop_and_does_not_ask_to_leave_the_game()
    {
        Open(Fence);
        EventManager.Instance.PostEvent(EventConfig.EVENT_ESCAPE);
        Headless.Step(30);
        Assert.Null(Shop);
        Assert.False(GUIManager.IsShow(LayoutType.ConfirmView));
    }

    /// <summary>
    /// The first two rows belong together: four fields count at the start, so "4/6" leaves room and
    /// shows the price 5. Two more make "6/6", and the cell names the next level instead. The third
    /// building isn't open yet, so it has no count at all.
    /// </summary>
    [Theory]
    [InlineData(Field, 1, 0, "5", "4/6", true)]
    [InlineData(Field, 1, 2, "1 more at level 2", "6/6", false)]
    [InlineData(20203, 1, 0, "Opens at level 4", "", false)]
    public void A_cell_tells_the_price_or_why_there_is_none(int building, int level, int more, string says, string count, bool usable)
    {
        if (level > 1) game.RiseTo(level);
        // Puts the copies straight onto the map without buying them, so only the count changes.
        for (int i = 0; i < more; i++) map.CreateMapGameObject(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = building }, null);
        Headless.Step(30);
        Open(building);
        // Indices without a live cell give null and are passed over before Cell would fail on
        // them.
        var cell = Enumerable.Range(0, 20).Where(static it => Shop!.gv_market.GetItemByIndex(it) != null).Select(Cell).First(it => it.building_id == building);
        // Single also checks that exactly one of the three labels is visible; two at once, or
        // none, would throw.
        var shown = new[] { cell.lbl_cost, cell.lbl_lock, cell.lbl_max }.Single(it => it.Node.ActiveInTree);
        Assert.Equal((says, count, usable), (shown.Text, cell.lbl_count.Node.Active ? cell.lbl_count.Text : "", cell.handle.Enabled));
    }

    /// <summary>Whoever has bought all that they may would own more fields than the shop counts: "14/10".</summary>
    [Fact]
    public void Levels_allow_the_land_that_they_give()
    {
        var land = MapBuildingConfig.config.Values.Where(static it => it.tag == MarketDataManager.Land).ToList();
        // Without a single row of land the query below would find nothing and pass for no reason.
        Assert.NotEmpty(land);
        // Pairs each reward with its count and compares that with how far the limit rises at the
        // same level. If a level gave 2 fields while the limit went from 10 to 11, then 1 < 2 and
        // the level would be listed.
        var cramped = from level in RoleLevelConfig.config.Values
                      from gift in level.reward_id.Zip(level.reward_count)
                      from row in land
                      where gift.First == row.id && BuildingShop.Limit(row, level.id) - BuildingShop.Limit(row, level.id - 1) < gift.Second
                      select $"level {level.id} gives {row.id}";
        Assert.Empty(cramped);
    }

    /// <summary>
    /// Two fences in the bag replace the price by "Ready to place: 2". The toggle at index 4 stays
    /// hidden until the bag holds something that no ordinary page lists.
    /// </summary>
    [Fact]
    public void What_lies_in_the_bag_is_free_and_what_no_page_has_is_found_on_one_of_its_own()
    {
        game.Give(Fence, 2);
        Open(Fence);
        Assert.Equal("Ready to place: 2", Cell(0).lbl_max.Text);
        Assert.False(Shop!.toggle[4].obj.Active);
        Shop.Hide();
        Headless.Step(30);

        game.Give(20168, 1);
        Open(0);
        Assert.True(Shop!.toggle[4].obj.Active);
        Shop.OnSelectTgl(4);
        Assert.Equal(20168, Cell(0).building_id);
    }

    /// <summary>
    /// Two marks are told apart here: opening the page clears the first, while the "always new" one
    /// stays as long as more can be built.
    /// </summary>
    [Fact]
    public void A_new_level_marks_what_can_be_built_until_the_player_has_looked()
    {
        Assert.False(Market.GetMarketNewTagByType(Land));
        game.RiseTo(2);
        Assert.Equal((true, false), (Market.GetMarketNewTagByType(Land), Market.GetMarketNewTagByType(Decorations)));
        Headless.Step(60);
        Open(Field);
        // the field that the level has brought lies in the bag, but there is room for more
        Assert.Equal((false, true, false), (Market.GetMarketNewTagByType(Land), Market.IsMarketAlwaysNewTagByType(Land), Cell(0).new_flag.Active));
        // At level 2 the comparison with the level is false, so no mark is expected for the huts.
        Assert.Equal(Market.GetMarketIdsByType(Huts).Contains(Bunkhouse) && PlayerDataManager.Instance.Player!.Level > 2, Market.IsMarketAlwaysNewTagByType(Huts));
    }

    [Fact]
    public void The_shop_opens_where_it_was_left_and_dots_lead_to_what_can_be_seen()
    {
        Open(Fence);
        Shop!.Hide();
        Headless.Step(30);
        // Gives as much experience as the row of level 8 asks for in total, so that many buildings
        // open at once.
        game.Give(ItemIds.Exp, RoleLevelConfig.GetRow(8)!.exp_sum);
        Headless.Step(60);
        Open(0);
        // Turns toggle and tag back into a market type: toggle 1 with tag 0 is 2 - 2 + 0 = 0, and
        // toggle 3 with tag 1 is 6 - 2 + 1 = 5.
        Assert.Contains(Fence, Market.GetMarketIdsByType(2 * MarketView.last_tgl_index - 2 + MarketView.last_tag_index));

        // potted trees stand far below the fences
        Shop.OnSelectTgl(3);
        Headless.Step(2);
        // Only live cells are looked at, so a marked one is found only if the list has scrolled to
        // it.
        Assert.Contains(Enumerable.Range(0, 40).Where(static it => Shop.gv_market.GetItemByIndex(it) != null).Select(Cell), static it => it.new_flag.Active);
    }

    /// <summary>
    /// The limits come in steps, one max_num for each unlock, and the last of them is the largest
    /// number of copies. If it were 8, price would need 8 entries.
    /// </summary>
    [Fact]
    public void Everything_in_the_shop_has_a_price_for_each_copy()
    {
        var sold = Enumerable.Range(0, MarketDataManager.NewList).SelectMany(Market.GetMarketIdsByType).Select(id => MapBuildingConfig.GetRow(id)!).ToList();
        Assert.All(sold, it => Assert.NotEmpty(it.unlock));
        Assert.All(sold.Where(static it => it.max_num.Length > 0), it => Assert.Equal((it.unlock.Length, it.max_num[^1]), (it.max_num.Length, it.price.Length)));
        Assert.True(sold.Count(static it => it.tag is 5 or 6) >= 20);
    }

    private static MapCameraController Hand => MapCameraController.instance!;

    /// <summary>
    /// Waits until the view is live and its opening animation is over; before that the cells may
    /// still be moving. Passing 0 asks for no particular building.
    /// </summary>
    private static void Open(int building)
    {
        MarketView.Show(building);
        Headless.Until(static () => Shop is { is_open_animate: false });
    }

    /// <summary>
    /// The index is the position in the list, not a building id. It fails if no cell is live there.
    /// </summary>
    private static MarketUIItem Cell(int index) => Shop!.gv_market.GetItemByIndex(index)!.Get<MarketUIItem>()!;

    /// <summary>
    /// A snapshot: once the list scrolls or the view moves, the point has to be asked for again.
    /// </summary>
    private static Vector2 PointOf(Node node) => Camera.OfUi!.WorldToScreen(new(node.Position.X, node.Position.Y));

    /// <summary>
    /// Without further points it is a tap, since the finger is lifted where it came down.
    /// </summary>
    private static void Finger(Vector2 from, params Vector2[] way)
    {
        Headless.Touch(from);
        foreach (var point in way) Headless.MoveTo(point);
        Headless.Release();
    }
}
