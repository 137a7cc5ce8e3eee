using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>What the player does to widgets, in a window where 1 pixel is 1 canvas unit.</summary>
public sealed class UiWidgetTests : IDisposable
{
    public void Dispose() => Headless.Start(static () => { });

    private static Node Show(string layout)
    {
        Headless.Start(() =>
        {
            new Node("ui camera", Node.Root).Add<Camera>().Ui = true;
            new Template($"<layout name='canvas'><CanvasScaler/>{layout}</layout>", "widgets.xml").Build(Node.Root);
        }, 1920, 1080);
        Headless.Step();
        Assert.Empty(Headless.Errors);
        return Node.FindActive("canvas")!.Child(0);
    }

    [Fact]
    public void A_slider_follows_the_finger_and_keeps_its_list_still()
    {
        var scroll = Show("""
            <scroll horizontal="true" size="500,200"><node name="Content" size="1000,200">
              <slider name="volume" value="0.5" size="200,40"><image name="fill" at="stretch" hit="true"/><image name="knob" at="left" size="40,40"/></slider>
              <slider name="progress" pos="0,-60" size="200,40"><image name="fill" at="stretch" hit="true"/></slider>
            </node></scroll>
            """).Get<ScrollView>()!;
        var slider = Node.FindActive("volume")!.Get<Slider>()!;
        Assert.Equal((0.5f, 0f), (slider.Fill!.Amount, slider.Knob!.LocalPosition.X));
        Headless.Drag("volume", new Vector2(50, 0));
        Assert.Equal((0.75f, 0.75f, 50f), (slider.Value, slider.Fill.Amount, slider.Knob.LocalPosition.X));
        slider.Value = 7;
        Assert.Equal((1, 0f), (slider.Value, scroll.Content!.Rect!.Anchored.X));
        Headless.Drag("progress", new Vector2(50, 0));
        Assert.InRange(scroll.Content.Rect.Anchored.X, 30, 50);
    }

    [Fact]
    public void Of_a_group_one_toggle_is_on()
    {
        Show("""
            <row><ToggleGroup/>
              <toggle name="week" on="true"><node name="mark"/><node name="blank"/></toggle>
              <toggle name="month"><node name="mark"/><node name="blank"/></toggle>
            </row>
            """);
        List<string> told = [];
        Toggle week = Node.FindActive("week")!.Get<Toggle>()!, month = Node.FindActive("month")!.Get<Toggle>()!;
        week.Changed = on => told.Add($"week {on}");
        month.Changed = on => told.Add($"month {on}");
        Headless.Tap("month");
        Headless.Tap("month");
        Assert.Equal(["week False", "month True"], told);
        Assert.Equal((false, true, true, false), (week.Mark!.Active, week.Blank!.Active, month.Mark!.Active, month.Blank!.Active));
        week.SetQuietly(true);
        Assert.Equal((2, false), (told.Count, month.On));
    }

    private const string List = """
        <scroll name="list" vertical="true" size="200,300">
          <column name="Content" at="top" size="200,1000"><image name="cell" size="200,100" hit="true"/></column>
        </scroll>
        """;

    [Fact]
    public void A_list_follows_glides_and_springs_back()
    {
        var scroll = Show(List).Get<ScrollView>()!;
        int changes = 0;
        scroll.Changed = () => changes++;
        float Place() => scroll.Content!.Rect!.Anchored.Y;

        Headless.Drag("list", new Vector2(0, 100), 5);
        float released = Place();
        Assert.InRange(released, 80, 100);
        Headless.Step(60);
        Assert.True(Place() > released + 20, "it glides");
        Headless.Step(300);
        changes = 0;
        Headless.Step(10);
        Assert.Equal(0, changes);

        Headless.Touch(Headless.PointOf("list"));
        Headless.MoveTo(Input.Position - new Vector2(0, 20));
        Headless.MoveTo(Input.Position - new Vector2(0, 1000));
        Assert.InRange(Place(), -200, -50);    // pulled out, but less than the finger went
        Headless.Release();
        Headless.Step(120);
        Assert.Equal(0, Place(), 0.1);

        changes = 0;
        scroll.Content!.Rect!.Anchored = new Vector2(0, 42);
        Headless.Step();
        Assert.Equal(1, changes);
        Headless.Wheel("list", -2);
        Headless.Step(300);
        Assert.Equal(362, Place(), 1.0);
    }

    [Theory]
    [InlineData(ScrollMovement.Clamped, 0)]
    [InlineData(ScrollMovement.Free, -360)]    // the way before it counted as a drag is not made up for
    public void Ends_hold_or_there_are_none(ScrollMovement movement, float expected)
    {
        var scroll = Show(List).Get<ScrollView>()!;
        (scroll.Movement, scroll.Inertia) = (movement, false);
        Headless.Drag("list", new Vector2(0, -400));
        Headless.Step(30);
        Assert.Equal(expected, scroll.Content!.Rect!.Anchored.Y, 0.1);
    }

    [Fact]
    public void Switching_a_list_off_ends_drag_and_glide_but_not_its_clip()
    {
        var scroll = Show(List).Get<ScrollView>()!;
        Headless.Touch(Headless.PointOf("list"));
        Headless.MoveTo(Input.Position + new Vector2(0, 20));
        Headless.MoveTo(Input.Position + new Vector2(0, 50));
        scroll.Enabled = false;
        Headless.MoveTo(Input.Position + new Vector2(0, 50));
        scroll.Enabled = true;
        Headless.Release();
        Headless.Step(10);
        Assert.Equal(50, scroll.Content!.Rect!.Anchored.Y, 0.1);
        Assert.Empty(Input.UiHits(Headless.PointOf("list") + new Vector2(0, 200)));
    }

    [Fact]
    public void Whoever_pulls_across_a_row_moves_the_list_around_it()
    {
        var outer = Show("""
            <scroll vertical="true" size="400,300"><node name="Content" at="top" size="400,900">
              <scroll name="cards" horizontal="true" at="top" size="400,200"><node name="Content" at="left" size="900,200"/></scroll>
            </node></scroll>
            """).Get<ScrollView>()!;
        var inner = Node.FindActive("cards")!.Get<ScrollView>()!;
        Headless.Drag("cards", new Vector2(-50, 10));
        float across = inner.Content!.Rect!.Anchored.X;
        Assert.True(across < -30 && outer.Content!.Rect!.Anchored.Y == 0);
        Headless.Drag("cards", new Vector2(5, 50));
        Assert.InRange(outer.Content.Rect.Anchored.Y, 30, 50);
    }
}
