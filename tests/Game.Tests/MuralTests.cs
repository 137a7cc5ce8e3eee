/*
 * Plays the mural puzzle of the fair through its real window, with a server behind a line that can
 * be told to fail. The constructor brings a player of level 9 to the fair, and a test then lifts
 * fog to find pieces and lays them by dragging or by direct requests. A piece belongs in the cell
 * of its own number, so a board is right where index and value agree. Pieces in a wrong cell are
 * known to the device alone, which is why refusal, a lost answer and a restart are tried in the
 * middle of the game.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The mural of the Lantern Fair, mended by a finger, with the real server.</summary>
public sealed class MuralTests : IDisposable
{
    private const int Fair = 100, Mural = 1, TornWall = 24020, MendedWall = 24100, PaintPots = 30210, Photo = 13107, Task = 42020;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public MuralTests()
    {
        // The faulty line has to be in place before the login, so that what follows goes over it.
        // The fair is entered last, once its event has begun.
        line = game.OverFaultyLine();
        game.Login().RiseTo(9);
        GameFixture.EnterInPeace();
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
    }

    private static MapManager Map => MapManager.Instance;
    private static PuzzleView View => GUIManager.Live<PuzzleView>()!;
    /// <summary>
    /// Looks the wall up afresh at each use and needs exactly one torn wall on the map. Once the
    /// mural is complete the test looks for MendedWall instead.
    /// </summary>
    private static BaseGameObjectData Wall => Map.DictSceneObjData.Values.Single(static it => it.resource_id == TornWall);
    /// <summary>
    /// Index is the cell, value the piece that lies there, or None for a bare cell.
    /// </summary>
    private static int[] Board => [.. Enumerable.Range(0, 12).Select(static it => PuzzleDataManager.Instance.GetBlockPlaceIndex(it, Mural))];
    /// <summary>
    /// Pieces found but not laid. The last entry is the one on top, which the drag from right_block
    /// picks up.
    /// </summary>
    private static int[] Waiting => PuzzleDataManager.Instance.GetUnusedList(Mural);

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Pieces_come_from_paint_pots_and_the_last_one_in_its_place_opens_the_wood_behind_the_wall()
    {
        OpenFogOn(Wall);
        // The wall's own fog tile yields two pieces, and the paint pots have to supply the other
        // ten of the twelve.
        Assert.Equal(2, Waiting.Length);
        var pots = Map.DictSceneObjData.Values.Where(static it => it.resource_id == PaintPots).ToList();
        pots.ForEach(OpenFogOn);
        PuzzleDataManager.Instance.GotoPuzzleResource();
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj?.Data.resource_id == PaintPots);
        Headless.Step(30);
        var price = Node.FindActive("hud_cost_info")!;
        Assert.True(GuideArrow.Instance!.Node.LocalPosition.Y >= price.LocalPosition.Y + price.Rect!.Height - 1);     // both can be seen
        foreach (var pot in pots)
        {
            // Pays what the pot still costs in one request, then tops up energy for the next pot.
            Assert.True(game.Ask("mine", new() { { "map_id", Fair }, { "item_id", pot.id }, { "mine_power", pot.LeftCost } }));
            game.Give(ItemIds.Energy, 10);
        }
        Assert.Equal(Enumerable.Range(0, 12), Waiting.Order());
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj == Wall.mBaseGameObject);     // back to where they belong
        Assert.Equal(0, BagDataManager.Instance.GetItemCountById(PuzzleDataManager.puzzle_item_id));
        var chest = Map.DictSceneObjData.Values.Single(static it => it is { type: OBJECT_TYPE.CHEST, logic_pos: { x: 28, y: 6 } });
        Assert.True(chest.IsInFog());

        Open();
        // The remainder keeps the wrong cell on the board: with 11 on top, the neighbour is cell
        // 0.
        int first = Waiting[^1], other = (first + 1) % 12;
        DragTop(other);                                       // not where it belongs: only this device knows
        Assert.Equal((first, 11), (Board[other], Waiting.Length));
        DragTop(other);                                       // there is no room for two
        Assert.Equal(11, Waiting.Length);
        Headless.Touch(On(Cell(other)));                      // the wall is left with a piece in the hand
        Headless.MoveTo(On(View.btn_help));
        View.Hide();
        Headless.Step(60);
        Headless.Release();
        Open();
        // Moving the piece to its own cell is what the server hears of. When it refuses, the piece
        // goes neither there nor back to the wrong cell but to the waiting ones, which makes
        // twelve again.
        line.Faults.Enqueue(Fault.Refused);
        Drag(Cell(other), Cell(first));
        Assert.Equal((PuzzleDataManager.None, 12), (Board[first], Waiting.Length));
        // The server has done this one though its answer got lost, and the piece must still end up
        // in its cell.
        line.Faults.Enqueue(Fault.AnswerLost);
        LayTopWhereItBelongs();
        // Picks a bare cell that is not the piece's own, so that the board holds one piece laid
        // right and one laid wrong when the game is started again. Both must be there afterwards.
        int loose = Waiting[^1], free = Enumerable.Range(0, 12).First(cell => Board[cell] == PuzzleDataManager.None && cell != loose);
        DragTop(free);
        int[] before = Board;

        game.Restart();
        game.Login();
        GameFixture.Enter(Fair);
        Assert.Equal(before, Board);
        Open();
        Drag(Cell(free), Cell(loose));
        while (Waiting.Length > 0) LayTopWhereItBelongs();
        // The finished picture waits for a tap before the rewards come. The chest may come out of
        // the fog after that, so the checks on the map follow once the rewards window has closed.
        Headless.Until(static () => View.picture_mask.ActiveInTree);
        Assert.True(chest.IsInFog() || Map.GetGameObjectData(chest.id)!.mBaseGameObject!.IsHideModel);     // nobody could see it yet
        Headless.Tap(nameof(PuzzleView.picture_mask));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Step(2);

        Assert.False(Map.GetGameObjectData(chest.id)!.IsInFog());
        Assert.Contains(Map.DictSceneObjData.Values, static it => it.resource_id == MendedWall);
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(Photo));
        Assert.True(game.Ask("task_get", new() { { "task_id", Task } }));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Only_what_was_found_can_be_laid_and_the_next_fair_has_a_bare_wall_again()
    {
        OpenFogOn(Wall);
        int found = Waiting[0], missing = Enumerable.Range(0, 12).Except(Waiting).First();
        // These requests go past the window, straight to the server. A piece not yet found is
        // refused, and so is the claim that the second of twelve steps is the last; neither may
        // leave a trace, as the counts below show.
        Assert.False(Lay(missing, last: false));
        Assert.False(Lay(found, last: true));
        Assert.True(Lay(found, last: false));
        Assert.Equal((found, 1), (Board[found], Waiting.Length));

        GameFixture.Enter();
        game.Server.Clock.Advance(3 * Calendar.Week);
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        // Three weeks later a new fair has begun: two pieces wait as at first, and no cell holds a
        // value above None.
        Assert.Equal((2, PuzzleDataManager.None), (Waiting.Length, Board.Max()));

        bool Lay(int piece, bool last) => game.Ask("puzzle", new() { { "map_id", Fair }, { "item_id", Wall.id }, { "place_ids", piece }, { "is_complete", last ? 1 : 0 } });
    }

    /// <summary>Taps on the wall.</summary>
    private static void Open()
    {
        // The camera has to come to rest first, because the tap is worked out from where the wall
        // is on the screen. The point lies 0.8 above its base, to hit the picture and not the
        // ground.
        CameraController.Instance!.TweenCameraPos(Wall, null);
        Headless.Step(90);
        Headless.Tap(Camera.Main!.WorldToScreen(new(Wall.mBaseGameObject!.GetBaseWorldPos().X, Wall.mBaseGameObject.GetBaseWorldPos().Y + 0.8f)));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PuzzleView));
        Headless.Step(30);
    }

    private void OpenFogOn(BaseGameObjectData thing)
    {
        // Fog is lifted twice, once at the server by a gm request and once in the client's own
        // data, so that both agree on what can be reached.
        var tile = thing.logic_pos.FogTile;
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {tile.x} {tile.y}" } }));
        FogManager.Instance.SetFog(tile.x, tile.y, false, true, false);
    }

    private static Node Cell(int index) => View.grid_group.Node.Child(index);

    private static void LayTopWhereItBelongs()
    {
        int piece = Waiting[^1];
        DragTop(piece);
        Assert.Equal(piece, Board[piece]);
    }

    /// <summary>
    /// Precondition: a piece is waiting. Whether it stays in the cell is for the caller to check.
    /// </summary>
    private static void DragTop(int cell) => Drag(View.right_block.Node, Cell(cell));

    /// <summary>
    /// Moves in fifths of the way, so the last move is exactly on the target before the finger is
    /// lifted. Then it waits until no request is under way, since the board may still change with
    /// the answer, and gives the window a few frames to settle.
    /// </summary>
    private static void Drag(Node from, Node to)
    {
        Vector2 start = On(from), end = On(to);
        Headless.Touch(start);
        for (int i = 1; i <= 5; i++) Headless.MoveTo(Vector2.Lerp(start, end, i / 5f));
        Headless.Release();
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
        Headless.Step(20);
    }

    /// <summary>
    /// Touches take screen points, so the node's position goes through the camera of the user
    /// interface.
    /// </summary>
    private static Vector2 On(Node node) => GUIManager.Instance.CameraUI!.WorldToScreen(new(node.Position.X, node.Position.Y));
}
