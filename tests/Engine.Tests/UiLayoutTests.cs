/*
 * Checks where rows, columns and grids put their children and how sizes follow from the content.
 * Build wraps one element in a layout and returns its node, and Places reads back the middles of
 * its children. Reading a position or size already gives the new value, so only the test of
 * layouts that undo each other runs a step.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>Rows, columns, grids and sizes that follow the content.</summary>
public sealed class UiLayoutTests : IDisposable
{
    public UiLayoutTests() => Headless.Start(static () => { });
    public void Dispose() => Headless.Start(static () => { });

    private static Node Build(string layout) => new Template($"<layout>{layout}</layout>", "layout.xml").Build(Node.Root).Child(0);

    /// <summary>Middles of the children, as their parent sees them.</summary>
    private static string Places(Node node)
    {
        // LocalPosition is where the pivot stands and the area is measured from there, so the sum
        // is the middle whatever the pivot.
        var places = Enumerable.Range(0, node.ChildCount).Select(node.Child).Select(it => it.LocalPosition + new Vector3(it.Rect!.AreaNow.Centre, 0));
        return string.Join(' ', places.Select(it => FormattableString.Invariant($"{it.X:0.#},{it.Y:0.#}")));
    }

    private const string Children = "<node size='20,10'/><node size='40,30' pivot='0,0'/><node size='20,10' at='top-left'/>";

    /// <summary>
    /// In the first row 20 + 10 + 40 + 10 + 20 = 100 units start at -50, which puts the middles at
    /// -40, 0 and 40. Padding goes left, bottom, right, top: in the second row it moves the start
    /// to -95 and the top to 40. The last grid fills downwards and, aligned to the right, puts its
    /// next column on the left.
    /// </summary>
    [Theory]
    [InlineData("<row size='200,100' spacing='10'>", "-40,0 0,0 40,0")]
    [InlineData("<row size='200,100' spacing='10' align='0,1' padding='5,0,0,10'>", "-85,35 -45,25 -5,35")]
    [InlineData("<row size='200,100' fit='width'>", "-30,0 0,0 30,0")]
    [InlineData("<column size='200,100' spacing='10' align='0,1'>", "-90,45 -80,15 -90,-15")]
    [InlineData("<grid size='100,100' cell='40,30' spacing='10,10' align='0,1'>", "-30,35 20,35 -30,-5")]
    [InlineData("<grid size='100,100' cell='40,30' columns='3'>", "-40,0 0,0 40,0")]
    [InlineData("<grid size='100,70' cell='40,30' spacing='10,10' down='true' align='1,1'>", "30,20 30,-20 -20,20")]
    public void Children_get_their_places(string layout, string expected) =>
        Assert.Equal(expected, Places(Build(layout + Children + layout[..layout.IndexOf(' ')].Replace("<", "</") + ">")));

    [Fact]
    public void Whoever_reads_a_place_gets_the_new_one_at_once()
    {
        var row = Build($"<row spacing='10'>{Children}</row>");
        row.Child(1).Active = false;
        Assert.Equal(-15, row.Child(0).LocalPosition.X);
        row.Child(0).Rect!.Width = 40;
        Assert.Equal(-15, row.Child(0).LocalPosition.X, 0.01);
        // Once disabled, the row leaves its children where they are. Otherwise the returning child
        // would push the first one to -40.
        row.Get<Row>()!.Enabled = false;
        row.Child(1).Active = true;
        Assert.Equal(-15, row.Child(0).LocalPosition.X);
    }

    [Fact]
    public void Sizes_follow_the_content_through_all_levels()
    {
        var outer = Build($"<column fit='both' padding='5,5,5,5'><row fit='both' spacing='10'>{Children}</row><node size='10,10'/></column>");
        // The row is 100 by 30. The node below it adds 10 to the height, and the padding adds 10
        // both ways.
        Assert.Equal(new Vector2(110, 50), outer.Rect!.Size);
        outer.Child(0).Child(1).Rect!.Size = new Vector2(140, 80);
        Assert.Equal(new Vector2(210, 100), outer.Rect.Size);
        var copy = outer.Clone(Node.Root);
        copy.Child(0).Child(1).DestroyNow();
        Assert.Equal(new Vector2(60, 30), copy.Rect!.Size);
        Assert.Equal(new Vector2(210, 100), outer.Rect.Size);
    }

    /// <summary>
    /// Padding takes 10, so a width of 50 leaves 40 for 80 units. The node is scaled and its size
    /// stays.
    /// </summary>
    [Theory]
    [InlineData(90, 1)]
    [InlineData(50, 0.5)]    // 80 wide is what stands in it
    public void A_row_becomes_smaller_where_it_has_too_little_room(int width, float scale)
    {
        var row = Build($"<row size='{width},50' padding='5,0,5,0' shrinks='true'>{Children}</row>");
        Assert.Equal((width, scale), (row.Rect!.Size.X, row.Scale.X));
    }

    [Fact]
    public void Layouts_that_undo_each_other_are_told_and_end()
    {
        // The grid makes the row 50 by 50 and the row makes itself 80 by 80, so neither would come
        // to rest.
        Build("<grid cell='50,50'><row fit='both'><node size='80,80'/></row></grid>");
        Headless.Step();
        Assert.Contains(Headless.Errors, it => it.Contains("undo each other"));
    }
}
