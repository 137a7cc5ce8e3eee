/*
 * Builds a small scene from a template, with a scroll area of 400 by 300 and a list or grid of
 * 10,000 items in it, and checks where cells lie and what they show. Show starts the scene and
 * returns the component; the test then sets both handlers before ReloadData, which needs them to
 * count and fill the cells. Places are measured from the middle of the area, with y growing
 * upwards.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Lists and grids that are far longer than what is seen of them.</summary>
public sealed class ListTests : IDisposable
{
    private const int Items = 10_000;

    /// <summary>
    /// The template names ListView and GridView as tags, so their assembly has to be known before
    /// Show builds it.
    /// </summary>
    public ListTests() => ComponentTypes.AddHome(typeof(ListView).Assembly, "QuayMeadow.Game");

    /// <summary>
    /// Starts an empty scene, so that nothing of this one stays behind.
    /// </summary>
    public void Dispose() => Headless.Start(static () => { });

    private static T Show<T>(string list, string cell) where T : class
    {
        // The cell is an inactive pattern that item_temp refers to by name; the copies are found
        // as cell_0, cell_1 and so on.
        Headless.Start(() => new Template($"""
            <node name="scene">
              <camera name="UICamera" ui="true"/>
              <layout name="canvas"><CanvasScaler/><Canvas order="0"/>
                <scroll name="list" vertical="true" size="400,300">{list}<text name="cell" active="false" {cell}/></scroll>
              </layout>
            </node>
            """, "test").Build(Node.Root), 1920, 1080);
        return Node.FindActive("list")!.Get<T>()!;
    }

    /// <summary>Of a cell, seen from the middle of the list.</summary>
    private static Vector2 PlaceOf(string cell) => Headless.PointOf(cell) - Headless.PointOf("list");

    [Theory]
    [InlineData("center")]
    [InlineData("bottom-left")]
    public void Rows_lie_where_they_belong_wherever_their_layout_is_tied(string at)
    {
        var list = Show<ListView>("""<ListView item_temp="cell" cellSize="100"/>""", $"""at="{at}" pivot="0.5,0.5" size="400,100" """);
        list.getItemCountHandler = static () => Items;
        list.updateItemHandler = static (cell, index) => cell.Get<Label>()!.Text = $"row {index}";
        list.ReloadData();
        Headless.Step();
        // The area reaches from 150 to -150 and a row is 100 high, so the middle of the top row is
        // at 150 - 50 = 100. Row 5000 has to lie there too after the move.
        Assert.Equal(100, PlaceOf("cell_0").Y);

        list.MoveToItemPos(5000, false, 0, true);
        Headless.Step();
        Assert.Equal(100, PlaceOf("cell_5000").Y);
        Assert.Null(Node.FindActive("cell_0"));

        Headless.Drag("list", new Vector2(0, 60));
        // Cells are few and the rows many, so the text proves that this cell was filled for its
        // own index.
        Assert.Equal("row 4999", Node.FindActive("cell_4999")!.Get<Label>()!.Text);
        // what is seen, and one or two beyond
        Assert.InRange(list.Content.ChildCount, 4, 6);
    }

    [Fact]
    public void A_grid_fills_its_rows_from_the_left()
    {
        var grid = Show<GridView>("""<GridView item_temp="cell" colLimit="4" cellWidth="100" cellHeight="100"/>""", """size="100,100" """);
        grid.getItemCountHandler = static () => Items;
        grid.updateItemHandler = (cell, row, column) => cell.Get<Label>()!.Text = $"{grid.RowColToIndex(row, column)}";
        grid.ReloadData();
        Headless.Step();
        // With four columns, item 7 is in row 1, column 3: x = -200 + 3 * 100 + 50 = 150 and y =
        // 150 - 100 - 50 = 0.
        Assert.Equal((new(-150, 100), new(150, 0)), (PlaceOf("cell_0"), PlaceOf("cell_7")));
        Assert.Equal("7", Node.FindActive("cell_7")!.Get<Label>()!.Text);
    }
}
