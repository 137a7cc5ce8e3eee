/*
 * Checks which cells a recycling list or grid keeps, where it puts them and how it moves. Build
 * makes a scroll area from a small layout, gives it its item count and fill handlers, and loads
 * it. The tests then move the content, by hand, by call or by drag, and step the engine so that
 * the view can follow. Cells turns the result into text, and filled records what the handlers were
 * asked to fill.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Lists and grids over a view of 400 x 400, whose cells are 100 x 100 with their pivot in the middle.</summary>
public sealed class RecyclingViewTests : UiTest
{
    /// <summary>
    /// Holds item indices for a list, but row plus column for a grid. xUnit makes a new instance
    /// for each case, so it starts empty.
    /// </summary>
    private readonly List<int> filled = [];

    /// <summary>
    /// Each entry is index:x,y of a cell's centre. With an interval of 10 the pitch is 110, so item
    /// 8 lies at -50 - 8 * 110 = -930. It ends at 980, just above a view scrolled to 1000: a list
    /// keeps one spare cell beyond either edge. CenterChildMode starts at 200, the middle of the
    /// view, and the loop view runs past both ends of its 3 items.
    /// </summary>
    [Theory]
    [InlineData("vertical", """<ListView cellInterval="10"/>""", 1000, 0, "0:0,-50 1:0,-160 2:0,-270 3:0,-380 4:0,-490")]
    [InlineData("vertical", """<ListView cellInterval="10"/>""", 1000, 1000, "8:0,-930 9:0,-1040 10:0,-1150 11:0,-1260 12:0,-1370 13:0,-1480")]
    [InlineData("vertical", """<ListView cellOffset="30"/>""", 2, 0, "0:0,-80 1:0,-180")]
    [InlineData("horizontal", """<ListView/>""", 50, 4500, "44:4450,0 45:4550,0 46:4650,0 47:4750,0 48:4850,0 49:4950,0")]
    [InlineData("vertical", """<GridView verticalInterval="310" horizontalInterval="20"/>""", 7, 0, "0:50,-50 1:170,-50 2:290,-50 3:50,-460")]
    [InlineData("vertical", """<GridView verticalInterval="310"/>""", 7, 500, "3:50,-460 4:150,-460 5:250,-460 6:50,-870")]
    [InlineData("horizontal", """<GridView rowLimit="2"/>""", 5, 0, "0:50,-50 1:50,-150 2:150,-50 3:150,-150 4:250,-50")]
    [InlineData("horizontal", """<GridView CenterChildMode="true"/>""", 3, 0, "0:200,-50 1:300,-50 2:400,-50")]
    [InlineData("vertical", """<GridLoopView colLimit="1"/>""", 3, -150, "-2:50,150 -1:50,50 0:50,-50 1:50,-150 2:50,-250 3:50,-350")]
    public void Only_what_is_in_view_has_a_cell(string way, string kind, int count, int scrolled, string cells)
    {
        var list = Build(way, kind, count);
        // Content moves up with a positive y but left with a negative x, hence the changed sign.
        list.Content.Rect!.Anchored = way == "vertical" ? new(0, scrolled) : new(-scrolled, 0);
        Headless.Step(2);
        Assert.Equal(cells, Cells(list));
    }

    [Fact]
    public void Cells_are_used_again_and_filled_at_every_movement()
    {
        var list = (ListView)Build("vertical", "<ListView/>", 1000);
        int made = list.Content.ChildCount;
        // A step of 730 is longer than the view, so no cell in view can simply stay where it was.
        for (int place = 730; place < 50_000; place += 730)
        {
            list.Content.Rect!.Anchored = new(0, place);
            filled.Clear();
            Headless.Step();
            // At 730 the first item in view is 7. Item 6 is the spare above it and takes child 0,
            // so 7 must be child 1: the order of the children follows the items.
            Assert.Equal(list.GetItemByIndex(place / 100), list.Content.Child(Math.Min(place / 100, 1)));
            Assert.Contains(place / 100, filled);
        }
        // Cells may lie in the content or directly under the list, so both are counted, less two
        // other nodes there. Scrolling may add two cells at most.
        Assert.InRange(list.Content.ChildCount + list.Node.ChildCount - 2, made, made + 2);
    }

    [Fact]
    public void A_list_tells_when_an_end_is_near()
    {
        var list = (ListView)Build("vertical", "<ListView/>", 10);
        var (top, bottom) = (false, false);
        (list.SlideToTopmHandler, list.SlideToBottomHandler) = (near => top = near, near => bottom = near);
        // Ten items of 100 in a view of 400 can scroll 600, so items 0, 3 and 6 stand for the top,
        // the middle and the bottom.
        Assert.Equal("True False, False False, False True", string.Join(", ", new[] { 0, 3, 6 }.Select(item =>
        {
            list.MoveToItemPos(item, false, 0, true);
            return $"{top} {bottom}";
        })));
    }

    [Theory]
    [InlineData(3, 300)]
    [InlineData(9, 600)]    // not beyond the end
    [InlineData(99, 600)]
    public void A_list_glides_to_an_item_and_can_be_dragged_again(int item, float place)
    {
        var list = (ListView)Build("vertical", "<ListView/>", 10);
        list.MoveToItemPos(item, true, 0.5f, true);
        // Dragging is off during a glide and has to come back afterwards, both when the glide ends
        // and when ResetPosition breaks it off halfway.
        Assert.False(list.scrollRect.Enabled);
        Headless.Step(40);
        Assert.Equal((place, true), (list.Content.Rect!.Anchored.Y, list.scrollRect.Enabled));
        list.MoveToItemPos(0, true, 0.5f, true);
        Headless.Step(5);
        list.ResetPosition();
        Headless.Step(2);
        Assert.Equal((0, true), (list.Content.Rect.Anchored.Y, list.scrollRect.Enabled));
    }

    [Fact]
    public void After_a_drag_the_nearest_cell_comes_to_rest_in_the_middle()
    {
        var grid = (GridView)Build("horizontal", """<GridView CenterChildMode="true"/>""", 9);
        Node? centred = null;
        grid.onEndDragCenter = cell => centred = cell;
        Headless.Drag("list", new(-230, 0), 60);
        Headless.Step(60);
        // Cell n is centred at -100 * n. A drag of -230 lies nearest to -200, so cell 2 comes to
        // the middle and is the one reported.
        Assert.Equal((-200, "item_temp_2"), (grid.Content.Rect!.Anchored.X, centred?.Name));
    }

    /// <summary>Leaves as wide as the view: a short swipe turns one, a twitch does not, and the wheel turns one a notch.</summary>
    [Theory]
    [InlineData(-15, 0, 0)]
    [InlineData(-80, 0, 1)]
    [InlineData(-260, 0, 1)]
    [InlineData(60, 0, 0)]
    [InlineData(0, -1, 1)]
    [InlineData(0, 1, 0)]
    public void A_leaf_is_turned(int swipe, int wheel, int leaf)
    {
        // Leaf n rests at -400 * n. A swipe of 80 turns the leaf although leaf 0 is still the
        // nearest, and one of 260 turns no more than one. Swiping or wheeling backwards on the
        // first leaf leads nowhere.
        var grid = (GridView)Build("horizontal", """<GridView CenterChildMode="true" cellWidth="400" cellHeight="400"/>""", 3);
        if (swipe != 0) Headless.Drag("list", new(swipe, 0), 20);
        else Headless.Wheel("list", wheel);
        Headless.Step(90);
        Assert.Equal(-400 * leaf, grid.Content.Rect!.Anchored.X);
    }

    private RecyclingView Build(string way, string kind, int count)
    {
        var node = new Template($"""
            <layout name="page">
              <scroll name="list" {way}="true" size="400,400">{kind}
                <node name="item_temp" size="100,100" active="false"/>
              </scroll>
            </layout>
            """, "list").Build(Gui.ugui_cache_root);
        var list = node.Find("list")!.Get<RecyclingView>()!;
        // The handlers have to be in place before ReloadData, which asks for the count and fills
        // the first cells.
        list.getItemCountHandler = () => count;
        if (list is ListView plain) plain.updateItemHandler = (_, index) => filled.Add(index);
        if (list is GridBase grid) grid.updateItemHandler = (_, row, col) => filled.Add(row + col);
        list.ReloadData();
        Headless.Step();
        return list;
    }

    /// <summary>
    /// Tries the indices -10 to 999, which takes in the negative ones of a loop view. An index
    /// without a cell gives null and is left out.
    /// </summary>
    private static string Cells(RecyclingView list) => string.Join(' ', Enumerable.Range(-10, 1010)
        .Where(index => list.GetItemByIndex(index) != null)
        .Select(index => $"{index}:{list.GetItemByIndex(index)!.Rect!.Anchored.X},{list.GetItemByIndex(index)!.Rect!.Anchored.Y}"));
}
