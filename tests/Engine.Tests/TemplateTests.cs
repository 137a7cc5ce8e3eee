/*
 * Checks that a layout text becomes a tree of nodes whose component fields are filled in by name.
 * Template takes the text, Build hangs the tree under a parent, and Check tells the mistakes. The
 * layouts name SampleView, which has SampleTab for its parts and can be found because the
 * constructor registers this assembly first. The constructor and Dispose both restart the headless
 * world, so that no nodes pass from one test to the next.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

public sealed class TemplateTests : IDisposable
{
    public TemplateTests()
    {
        ComponentTypes.AddHome(typeof(TemplateTests).Assembly, "QuayMeadow.Engine.Tests");
        Headless.Start(static () => { });
    }

    public void Dispose() => Headless.Start(static () => { });

    private const string Window = """
        <layout name="Sample">
          <SampleView count="3" wide="10,20"/>
          <image name="btnClose" size="96,96" at="top-right" pos="-10,-10" hit="true"/>
          <node name="tabs">
            <node name="one"><image name="on"/><image name="off"/></node>
            <node name="two"><image name="on"/><image name="off"/></node>
          </node>
        </layout>
        """;

    [Fact]
    public void Fields_are_bound_by_name_before_the_hooks_run()
    {
        var root = new Template(Window, "Sample.xml").Build(Node.Root);
        var view = root.Get<SampleView>()!;
        // OnCreate reads btnClose, so SeenInCreate has the name only if binding came first.
        Assert.Equal(("btnClose", 3, new Vector2(10, 20)), (view.SeenInCreate, view.count, view.wide));
        Assert.True(view.btnClose.HitTarget);
        // The array gets one element for each child of the node called tabs, and on and off are
        // looked up inside that child.
        Assert.Equal(2, view.tabs.Length);
        Assert.Equal("tabs", view.tabs[1].on.Node.Parent!.Parent!.Name);
        Assert.Equal("two", view.tabs[1].on.Node.Parent!.Name);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_clone_points_into_itself()
    {
        var root = new Template(Window, "Sample.xml").Build(Node.Root);
        var copy = root.Clone().Get<SampleView>()!;
        // References into the tree must lead to the copied nodes, while plain values such as count
        // are carried over.
        Assert.NotSame(root.Get<SampleView>()!.btnClose, copy.btnClose);
        Assert.Same(copy.Node, copy.btnClose.Node.Parent);
        Assert.Same(copy.Node, copy.tabs[0].off.Node.Parent!.Parent!.Parent);
        Assert.Equal(3, copy.count);
        Assert.Same(copy.Node, copy.state);
    }

    /// <summary>
    /// The number in a message is the line of the element at fault, as 2 for NoView.
    /// </summary>
    [Theory]
    [InlineData("<layout><SampleView/></layout>", "Bad.xml:1: SampleView has no Image btnClose")]
    [InlineData("<layout><SampleView tabs=''/><image name='btnClose'/><image name='btnClose'/></layout>", "Bad.xml:1: SampleView finds several nodes called btnClose: give the path")]
    [InlineData("<layout><SampleView tabs='' count='x'/><image name='btnClose'/></layout>", "Bad.xml:1: count=\"x\" is no Int32")]
    [InlineData("<layout>\n<NoView/></layout>", "Bad.xml:2: there is no component called NoView")]
    [InlineData("<layout><imag/></layout>", "Bad.xml:1: there is no kind of node called imag")]
    [InlineData("<layout><image colour='#12'/></layout>", "Bad.xml:1: colour=\"#12\" is no Colour")]
    public void Mistakes_are_named_with_file_and_line(string text, string message) =>
        Assert.Contains(message, new Template(text, "Bad.xml").Check());

    [Fact]
    public void Rectangles_follow_their_parents()
    {
        Headless.Start(static () => { }, 1920, 1080);
        var root = new Template("""
            <layout><CanvasScaler/>
              <node name="panel" at="stretch" size="-200,-100"><node name="corner" at="top-right" pos="-10,-20" size="50,40"/></node>
            </layout>
            """, "r.xml").Build(Node.Root);
        Headless.Step();
        var corner = root.Find("panel/corner")!;
        Assert.Equal((1720f, 980f), (corner.Parent!.Rect!.Width, corner.Parent.Rect.Height));
        // The panel's top right corner lies 860,490 units from the middle. The offset of -10,-20
        // makes that 850,470, and 100 units are one unit of the world.
        Assert.Equal(new Vector3(8.5f, 4.7f, 0), corner.Position);
        corner.Parent.Rect.Width = 1000;
        // Half of 1000 less 10 is 490 units. The new place is read without a step in between.
        Assert.Equal(4.9f, corner.Position.X, 3);
        Headless.Resize(1080, 1080);    // narrower: the width stays, the height grows
        Headless.Step();
        Assert.Equal(1920f, root.Rect!.Height, 1);
    }
}

[Record]
public sealed class SampleTab
{
    public Image on = null!, off = null!;
}

public sealed class SampleView : Component
{
    public int count;
    public Vector2 wide;
    public Image btnClose = null!;
    public SampleTab[] tabs = [];
    /// <summary>
    /// Unbound keeps a node called state from being looked up; OnCreate sets the field instead.
    /// </summary>
    [Unbound] public Node? state;
    public string? SeenInCreate { get; private set; }

    protected override void OnCreate()
    {
        SeenInCreate = btnClose.Node.Name;
        state = Node;
    }
}
