/*
 * Tests how buildings are bought, moved, stored, sold and claimed on the map, and what becomes of
 * them when the server refuses or answers late. The client shows a change at once and the server
 * confirms it later; Settle waits for that, and the faulty line can turn an answer into a refusal.
 * Show puts a new building into the hand, Lift takes up one that stands, and Drag carries what is
 * in the hand. The helpers turn cells into points on the screen, and some move the camera on the
 * way, so a point is good only until the next such move.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The player arranges the island with a finger, and the server agrees or does not.</summary>
public sealed class PlacingTests : IDisposable
{
    private const int Fence = 20200, FencePrice = 5, Field = 20018, Stove = 20024;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    /// <summary>
    /// Not readonly, because a restart of the game brings a new map that has to be fetched again.
    /// </summary>
    private MapManager map;

    public PlacingTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        map = GameFixture.Enter();
        // Lets the requests of entering finish, so that a fault queued by a test meets the request
        // it is meant for.
        Settle();
    }

    private static MapCameraController Hand => MapCameraController.instance!;
    private static int Gold => PlayerDataManager.Instance.GetGoldNum();
    private static int Stored => BagDataManager.Instance.GetItemCountById(Fence);

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_day_of_building_moving_storing_and_selling_is_still_so_the_next_day()
    {
        int gold = Gold;
        // Asks for room for three in a row, so that the fences that follow the first have
        // somewhere to stand.
        Show(Fence, FreeCell(3));
        Headless.Tap("btn_ok");
        // Checked without Settle: the price is taken at the tap, before the answer.
        Assert.Equal(gold - FencePrice, Gold);
        // the next one is at hand already, beside the first; a tap to be sure does not buy it
        Headless.Tap("btn_ok");
        Assert.Equal(gold - FencePrice, Gold);
        Headless.Step(60);
        Headless.Tap("btn_ok");
        Headless.Tap("btn_cancel");
        Settle();
        // The two newest are at the end of the list; those before them stood on the island
        // already.
        var fences = map.GetBuildingBaseGameDataByResourceId(Fence)[^2..];
        Assert.All(fences, it => Assert.True(it.id >= 1_000_000));
        Assert.Equal(1, fences[0].logic_pos.DistanceTo(fences[1].logic_pos));
        Assert.Equal(gold - 2 * FencePrice, Gold);

        var goal = FreeCell(1);
        Lift(fences[0]);
        Drag(fences[0], goal);
        Headless.Tap("btn_ok");
        Settle();
        Assert.Equal(goal, fences[0].mBaseGameObject!.ServerLogicPos);
        var (stands, elsewhere) = (fences[0].mBaseGameObject!.Node.Position, FreeCell(1));
        Lift(fences[0]);
        Drag(fences[0], elsewhere);
        Headless.Tap("btn_cancel");
        // Cancelling must undo three things: the cell, the place of the picture, and the claim on
        // the ground where the fence was held last.
        Assert.Equal((goal, stands, BlockType.None), (fences[0].logic_pos, fences[0].mBaseGameObject!.Node.Position, MapGridDataManager.Instance.GetGridBlockType(elsewhere.x, elsewhere.y)));

        Lift(fences[1]);
        Headless.Tap("btn_store");
        // with several of a kind the next one is at hand
        Assert.Equal((MapInputStatus.Editing, Fence), (Hand.InputStatus, Hand.CurEditingObj!.GetConfigID()));
        Headless.Tap("btn_cancel");
        Settle();
        Assert.Equal(1, Stored);

        Lift(fences[0]);
        Sell();
        Settle();
        // Two fences bought for 5 each and one sold for 2: gold - 10 + 2. The fence in store has
        // brought nothing.
        Assert.Equal((gold - 2 * FencePrice + 2, false), (Gold, map.GetSelectObjGridRenderer()!.Node.Active));
        Assert.Empty(Headless.Errors);

        // Taken before the restart and compared after a new login, so it is the server's memory
        // that is tested and not the client's.
        var left = Everything();
        game.Restart();
        game.Login();
        map = GameFixture.Enter();
        Assert.Equal(left, Everything());
        Assert.Equal(1, Stored);
    }

    [Theory]
    [InlineData("build")]
    [InlineData("bag")]
    [InlineData("move")]
    [InlineData("pack_up")]
    [InlineData("sell_building")]
    public void What_the_server_refuses_is_as_it_was(string action)
    {
        // With fences in the bag, Show takes one from there instead of buying it. They are given
        // before the state is noted, so that they belong to it.
        if (action == "bag") game.Give(Fence, 2);
        var fence = map.GetBuildingBaseGameDataByResourceId(Fence)[0];
        var before = (Everything(), Gold, Stored);
        var goal = FreeCell(1);
        // Queued last, right before the action, so that the refusal meets that action's request.
        line.Faults.Enqueue(Fault.Refused);
        switch (action)
        {
            case "build" or "bag":
                Show(Fence, goal);
                Headless.Tap("btn_ok");
                // After a purchase the next fence is in the hand already; it has to be put away,
                // or the hand would not be empty at the end.
                Headless.Tap("btn_cancel");
                break;
            case "move":
                Lift(fence);
                Drag(fence, goal);
                Headless.Tap("btn_ok");
                break;
            case "pack_up":
                Lift(fence);
                // Dragged first, so that the refusal has to bring back the old place as well as
                // the fence.
                Drag(fence, goal);
                Headless.Tap("btn_store");
                Headless.Tap("btn_cancel");
                break;
            default:
                Lift(fence);
                Sell();
                break;
        }
        Settle();
        // Proves that the refusal was used up. Otherwise an action that sent nothing would pass
        // for one that was undone.
        Assert.Empty(line.Faults);
        Assert.Equal(before, (Everything(), Gold, Stored));
        Assert.Equal((MapInputStatus.Normal, 0), (Hand.InputStatus, Hand.currentBuildingCount));
        Assert.Equal(BlockType.None, MapGridDataManager.Instance.GetGridBlockType(goal.x, goal.y));
        // and the same can be tried again
        Headless.Step(30);
        // Lift itself asserts that the fence comes into the hand.
        Lift(map.GetBuildingBaseGameDataByResourceId(Fence)[0]);
    }

    [Fact]
    public void An_answer_that_comes_late_does_not_take_a_building_out_of_the_hand()
    {
        var fence = map.GetBuildingBaseGameDataByResourceId(Fence)[0];
        var (first, second) = (FreeCell(1), FreeCell(2));
        Lift(fence);
        Drag(fence, first);
        Headless.Tap("btn_ok");
        // Taken up again directly and not by Lift, whose hold and 30 steps would give the answer
        // time to arrive first. The answer to the first move then comes while the fence is held
        // over the second cell.
        Hand.EditorBuilding(fence);
        fence.mBaseGameObject!.PreviewLogicPos(second);
        Settle();
        // The answer may only change the place the server knows; the fence in the hand stays where
        // the player holds it, and cancelling leads back to the confirmed place.
        Assert.Equal((second, first), (fence.logic_pos, fence.mBaseGameObject.ServerLogicPos));

        Headless.Tap("btn_cancel");
        Assert.Equal(first, fence.logic_pos);
    }

    [Fact]
    public void Prizes_go_into_the_bag_or_find_a_place()
    {
        const int Wheat = 10030;
        game.Ask("gm", new() { { "gm", $"prize {Wheat} 12" } });
        game.Ask("gm", new() { { "gm", $"prize {Fence} 1" } });
        // Counted after the prizes were won and before they are claimed: they wait in a list of
        // their own and are not in the bag yet.
        int gold = Gold, wheat = BagDataManager.Instance.GetItemCountById(Wheat), fences = map.GetBuildingCountByResourceId(Fence);
        Headless.Step(60);
        Headless.Tap("btn_prize");
        Headless.Step(30);
        Headless.Tap("btnClaim");
        Settle();
        Assert.Equal(wheat + 12, BagDataManager.Instance.GetItemCountById(Wheat));

        Headless.Step(30);
        Headless.Tap("btnClaim");
        Headless.Step(30);
        // A building cannot go into the bag like the wheat: claiming puts it into the hand, and
        // its place is confirmed like that of a purchase, but without a price.
        Hand.CurEditingObj!.PreviewLogicPos(FreeCell(1));
        Headless.Tap("btn_ok");
        Settle();
        Assert.Equal((gold, fences + 1), (Gold, map.GetBuildingCountByResourceId(Fence)));
        Assert.Empty(BagDataManager.Instance.GetPrizes());
    }

    [Fact]
    public void During_a_story_a_building_that_is_dropped_where_it_cannot_stand_finds_room_beside()
    {
        var taken = map.GetBuildingBaseGameDataByResourceId(Fence)[0].logic_pos;
        Show(Fence, FreeCell(1));
        var preview = Hand.CurEditingObj!;
        preview.PreviewLogicPos(taken);
        // Set only after the preview lies on the taken cell, so that the tap is what has to find
        // room during the story.
        StoryDataManager.Instance.is_story_playing = true;
        Headless.Tap(PointOf(taken));
        var room = preview.GetLogicPosition();
        Headless.Tap("btn_ok");
        Settle();
        // Compared with where the preview went by itself, not with a cell worked out here.
        Assert.Equal(room, map.GetBuildingBaseGameDataByResourceId(Fence)[^1].logic_pos);
    }

    [Fact]
    public void A_large_building_goes_with_its_middle_to_where_it_is_carried_or_the_player_taps()
    {
        const int Station = 29015;
        // A building's position is its corner and not its middle. Carried to (12, 16) this one
        // must therefore report (8, 15), and after the tap at (9, 18) it must report (5, 17).
        Cell half = new(4, 1), first = new(12, 16), second = new(9, 18);
        Hand.PreCreatBuilding(Station, PointOf(first), isPrize: false);
        Headless.Step(30);
        var station = Hand.CurEditingObj!;
        Assert.Equal(first - half, station.GetLogicPosition());

        // Middle and not PointOf, because the camera must stay where it is for the tap to mean
        // another cell.
        Headless.Tap(Middle(second));
        Assert.Equal(second - half, station.GetLogicPosition());
    }

    /// <summary>Cells let it be half of one away at most, wherever on it the finger came down.</summary>
    [Fact]
    public void What_is_dragged_stays_under_the_finger()
    {
        Show(Field, FreeCell(3));
        var field = Hand.CurEditingObj!;
        // The distance on the screen between two cells that meet at a corner, the measure for how
        // far off is allowed. If it were 60, the building could be 31 off sideways and 20 up or
        // down.
        var cell = Middle(new(1, 0)) - Middle(new(0, 1));
        foreach (var grip in (Vector2[])[default, new(-30, 0), new(30, 5), new(0, -15)])
        {
            var start = MiddleOf(field);
            Headless.Touch(start + grip);
            foreach (var way in (Vector2[])[new(84, 0), new(150, 20), new(-60, 35), new(20, -10)])
            {
                // Each way is measured from the same start with the finger still down, so errors
                // that add up over several moves would show.
                Headless.MoveTo(start + grip + way);
                var off = Vector2.Abs(MiddleOf(field) - start - way);
                Assert.True(off.X <= cell.Length() / 2 + 1 && off.Y <= cell.Length() / 3, $"{off} after {way} from {grip}");
            }
            // Back to the start before letting go, so that the next grip begins from the same
            // place.
            Headless.MoveTo(start + grip);
            Headless.Release();
            Headless.Step(30);
        }

        static Vector2 MiddleOf(BaseGameObject it)
        {
            var ground = it.GetBaseWorldPos();
            return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
        }
    }

    [Fact]
    public void What_is_held_hides_who_stands_behind_it_and_comes_out_from_under_its_buttons()
    {
        var person = map.CurPlayerGameobject!;
        // Kept as a point of the world, because Show moves the camera and a point on the screen
        // would then mean another spot.
        var face = Camera.Main!.ScreenToWorld(OnIt(person.Data));
        Show(Stove, person.GetLogicPosition());
        var stove = Hand.CurEditingObj!;
        GuideArrow.Show(person, move_camera: false, default);
        Assert.Equal(stove, map.GetObjectByScreenPos(Camera.Main!.WorldToScreen(face)));

        var tray = Onlooker.AreaOf(Node.FindActive("tray")!);
        var picture = Onlooker.PictureOf(stove);
        // Slides the view up or down until about half of the stove lies under the tray. The camera
        // does not move sideways, so the centre measured before still serves for the finger.
        CameraController.Instance!.MoveCameraDelta(0, picture.Top - tray.Top - picture.Height / 2);
        var finger = new Vector2(picture.Centre.X, tray.Top + 10);
        Headless.Touch(finger);
        Headless.MoveTo(finger + new Vector2(0, 8));
        Headless.Release();
        Headless.Step(60);
        // Letting go after a short drag must be enough to bring the stove out from under the
        // buttons.
        Assert.False(tray.Overlaps(Onlooker.PictureOf(stove)));
    }

    private static string LastTip
    {
        get
        {
            List<hud_tips_info> tips = [];
            // The last child is the newest tip. With no tip at all the index would throw, so
            // callers step a little after asking for one.
            GUIManager.Instance.HUDController.FrontPanel.InChildren(tips);
            return tips[^1].lblTips.Text;
        }
    }

    private static void Settle() => Headless.Until(static () => !NetworkManager.Instance.GetCurRequestAction(out _));

    /// <summary>
    /// Puts what stands on the map into one text to be compared before and after. Actors are left
    /// out, as their places are not the player's arrangement; sorting by id makes the order
    /// dependable.
    /// </summary>
    private string Everything() => string.Join('\n', map.DictSceneObjData.Values.Where(static it => it.type != OBJECT_TYPE.ACTOR).OrderBy(static it => it.id)
        .Select(static it => $"{it.id} {it.resource_id} {it.logic_pos} {it.rotate} {it.status}"));

    [Fact]
    public void Whoever_would_make_way_is_not_said_to_be_in_the_way()
    {
        Show(Field, FreeCell(3));
        var size = Hand.CurEditingObj!.Ground.Size;
        // Tries the field with its first and then with its last corner on a fence, and takes the
        // first place that still has a free cell. For a size of 2 by 2 and a fence at (10, 10)
        // these are (10, 10) and (9, 9). The default cell stands for none.
        var half_taken = map.GetBuildingBaseGameDataByResourceId(Fence).SelectMany(it => new[] { it.logic_pos, it.logic_pos + new Cell(1, 1) - size }).First(it => FreeCellOf(new(it, size)) != default);
        Hand.CurEditingObj.PreviewLogicPos(half_taken);
        var beside = FreeCellOf(new(half_taken, size));
        // The player is put on the free part of the same ground. Fence and person are now both in
        // the way, and the tip must be about the fence.
        map.CurPlayerGameobject!.SetLogicPosition(beside, updateRegister: true, updateFog: false);
        csConsoleLayout.TellTaken();
        Headless.Step(10);
        Assert.Equal(UtilsFunc.I18n("ui.place.taken"), LastTip);

        static Cell FreeCellOf(Footprint place) => place.Cells.FirstOrDefault(static it => MapGridDataManager.Instance.GetGridBlockType(it.x, it.y) == BlockType.None);
    }

    /// <summary>Half of it stands in thin fog.</summary>
    [Fact]
    public void What_is_seen_in_the_way_is_not_called_fog()
    {
        const int Piano = 30111;
        var piano = map.DictSceneObjData.Values.First(static it => it.resource_id == Piano);
        // Both checks secure the case: a part of the piano's ground is in fog, but the piano
        // itself does not count as hidden. Were either to change, the tip below would prove
        // nothing.
        Assert.Contains(piano.mBaseGameObject!.Ground.Cells, FogManager.Instance.IsFogOver);
        Assert.False(piano.IsInFog());
        Show(Stove, FreeCell(3));
        Hand.CurEditingObj!.PreviewLogicPos(piano.logic_pos);
        csConsoleLayout.TellTaken();
        Headless.Step(10);
        Assert.Equal(UtilsFunc.I18n("ui.place.taken"), LastTip);
    }

    /// <summary>The first one waits: it would take the ground of the Bakery that the introduction builds.</summary>
    [Fact]
    public void New_levels_hand_over_their_fields_to_be_placed()
    {
        int fields = map.GetBuildingCountByResourceId(Field);
        game.RiseTo(2);
        Headless.Until(static () => BagDataManager.Instance.GetItemCountById(Field) == 1 && GUIManager.IsShow(LayoutType.LevelUpView));
        Headless.Step(60);
        Assert.Null(Node.FindActive("btn_place"));
        // the next level comes while the player has a window open
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        GUIManager.Instance.ShowLayout(LayoutType.BagView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BagView));
        game.RiseTo(3);
        Headless.Until(static () => Node.FindActive("btn_place") != null);
        Headless.Step(60);
        Headless.Tap("btn_place");
        Headless.Until(static () => Hand.CurEditingObj != null);
        Headless.Step(60);
        Assert.False(GUIManager.IsShow(LayoutType.BagView));
        Headless.Tap("btn_ok");
        Headless.Step(60);
        // Two fields are waiting, one from each level. The steps in between are needed, as a tap
        // right after the first does not place the next one.
        Headless.Tap("btn_ok");
        Settle();
        Assert.Equal((fields + 2, 0), (map.GetBuildingFinishCountByResourceId(Field), BagDataManager.Instance.GetItemCountById(Field)));
    }

    [Theory]
    [InlineData(Stove, false)]
    [InlineData(Field, true)]
    public void Nothing_tall_can_be_put_before_the_order_board(int building, bool allowed)
    {
        var before = OrderBoardBuildGameObject.instance!.Data.logic_pos + new Cell(-2, 2);
        // what grows there makes room
        Assert.True(game.Ask("gm", new() { { "gm", $"build {building} {before.x} {before.y}" } }));
        Headless.Until(() => map.GetGameObjectByResoureId(building).Exists(it => it.logic_pos == before));
        var there = map.GetGameObjectByResoureId(building).Find(it => it.logic_pos == before)!;
        Hand.EditorBuilding(there);
        Assert.Equal(allowed, there.mBaseGameObject!.UpdateBlockGridRender(false));
        // Lets go of the building, which was held only for the question.
        Hand.CancelBuilding();
    }

    [Fact]
    public void What_a_story_has_the_player_build_can_be_moved()
    {
        var (first, then) = (FreeCell(1), FreeCell(3));
        // The story has to be running before the fence is made. That it can be moved is asserted
        // within Drag.
        StoryDataManager.Instance.is_story_playing = true;
        Show(Fence, first);
        Drag(Hand.CurEditingObj!.Data, then);
        StoryDataManager.Instance.is_story_playing = false;
    }

    private static void Sell()
    {
        Headless.Tap("btn_sell");
        Headless.Step(30);
        var question = GUIManager.Live<ConfirmView>()!;
        Assert.True(question.btn_ok.Get<PressFeel>()!.Destroys);
        // Answers through the view's handler instead of a tap; before that, the button must be
        // marked as one that destroys.
        question.OnClickOK();
    }

    /// <summary>A place where so many things in a row have room, and nothing stands before them.</summary>
    private static Cell FreeCell(int count)
    {
        // Looks through rows 14 to 21 and columns 4 to 19, and throws if nothing fits. The grid is
        // read as it is now, so the same call gives another cell once the first is built on.
        var free = from y in Enumerable.Range(14, 8) from x in Enumerable.Range(4, 16) select new Cell(x, y);
        return free.First(it => new Footprint(it, new(count, 1)).Cells.All(cell => MapGridDataManager.Instance.GetGridBlockType(cell.x, cell.y) == BlockType.None));
    }

    private static Vector2 PointOf(Cell cell)
    {
        var map = MapManager.Instance;
        // Moves the camera, so that the cell comes into view a little above the middle of the
        // screen. Points taken before this call no longer fit.
        CameraController.Instance!.MoveCameraTo(map.Logic2WorldPos(cell.x, cell.y).X, map.Logic2WorldPos(cell.x, cell.y).Y - 1);
        return Middle(cell);
    }

    /// <summary>
    /// Half a cell is added because a cell's position is its corner: the middle of (2, 3) is (2.5,
    /// 3.5). The camera stays as it is.
    /// </summary>
    private static Vector2 Middle(Cell cell) => Camera.Main!.WorldToScreen(MapManager.Instance.Logic2WorldPos(cell.x + 0.5f, cell.y + 0.5f));

    private static void Show(int building, Cell cell)
    {
        var row = MapBuildingConfig.GetRow(building)!;
        // A new building is centred on the point, so the point is moved on by half its size to
        // bring its corner to the cell. Whole division gives 1 for a size of 3 and 0 for a fence
        // of one cell.
        Hand.PreCreatBuilding(building, PointOf(cell + new Cell(row.size_x / 2, row.size_y / 2)), isPrize: false);
        Headless.Step(30);
    }

    private static void Lift(BaseGameObjectData building)
    {
        Headless.Hold(OnIt(building), 0.6f);
        Headless.Step(30);
        Assert.Equal(building.mBaseGameObject, Hand.CurEditingObj);
    }

    /// <summary>Where nothing hides it.</summary>
    private static Vector2 OnIt(BaseGameObjectData building)
    {
        var middle = PointOf(building.logic_pos);
        // Tries points 8 apart around the middle, up to 40 sideways, and takes the nearest that
        // hits this building and not one in front of it. It throws if the building is covered
        // everywhere.
        return (from y in Enumerable.Range(-4, 12) from x in Enumerable.Range(-5, 11) select middle + new Vector2(x * 8, y * 8))
            .OrderBy(it => Vector2.Distance(it, middle)).First(it => MapManager.Instance.GetObjectByScreenPos(it) == building.mBaseGameObject);
    }

    private static void Drag(BaseGameObjectData building, Cell to)
    {
        var finger = OnIt(building);
        Headless.Touch(finger);
        // Moves by the distance between the two cells, so the finger keeps its grip wherever it
        // came down. OnIt has moved the camera before, so both middles are measured in the same
        // view. The building must already be in the hand.
        Headless.MoveTo(finger + Middle(to) - Middle(building.logic_pos));
        Headless.Release();
        Assert.Equal(to, building.logic_pos);
    }
}
