/*
 * Plays a player's gestures and key presses on small widget layouts and checks what the widgets
 * show, hold and report. Each test hands a piece of layout to Show, which builds it below a canvas
 * and returns its first node; the test then taps, drags or types through Headless. Nodes are
 * looked up by the names in the layout, so these names tie markup and code together. Scene, input
 * and clipboard are static state, which is why Show starts a new scene and Dispose leaves an empty
 * one.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>What the player does to widgets, in a window where 1 pixel is 1 canvas unit.</summary>
public sealed class UiWidgetTests : IDisposable
{
    /// <summary>
    /// xUnit makes an instance per test and disposes of it afterwards, so a test's widgets do not
    /// stay behind for the next one.
    /// </summary>
    public void Dispose() => Headless.Start(static () => { });

    /// <summary>
    /// The canvas holds the layout directly, so Child(0) is the outermost node of the layout. If a
    /// layout had two outer nodes, the second would be built but only reachable by name.
    /// </summary>
    private static Node Show(string layout)
    {
        Headless.Start(() =>
        {
            new Node("ui camera", Node.Root).Add<Camera>().Ui = true;
            new Template($"<layout name='canvas'><CanvasScaler/>{layout}</layout>", "widgets.xml").Build(Node.Root);
        }, 1920, 1080);
        // One step lets the widgets start and be laid out before a test measures them. A layout
        // that causes an error there fails here, not later in a confusing assertion.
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
        // The slider is 200 wide and the knob's place counts from its middle: (0.5 - 0.5) * 200 =
        // 0.
        Assert.Equal((0.5f, 0f), (slider.Fill!.Amount, slider.Knob!.LocalPosition.X));
        // 50 of 200 units are a quarter of the way: 0.5 + 0.25 = 0.75, which puts the knob at
        // (0.75 - 0.5) * 200 = 50.
        Headless.Drag("volume", new Vector2(50, 0));
        Assert.Equal((0.75f, 0.75f, 50f), (slider.Value, slider.Fill.Amount, slider.Knob.LocalPosition.X));
        // A value beyond the range is cut to 1. The list's place is checked only now, and is still
        // 0 although the finger moved sideways across it.
        slider.Value = 7;
        Assert.Equal((1, 0f), (slider.Value, scroll.Content!.Rect!.Anchored.X));
        // This slider has no knob and leaves the drag to the list around it. The list moves less
        // than 50, as the way before the movement counts as a drag is lost.
        Headless.Drag("progress", new Vector2(50, 0));
        Assert.InRange(scroll.Content.Rect.Anchored.X, 30, 50);
    }

    [Fact]
    public void The_words_of_a_row_are_as_small_as_the_longest_needs()
    {
        var row = Show("""
            <row><node size="100,40"><text name="short" text="Bag" even="true" at="stretch"/></node>
              <node size="100,40"><text name="long" text="Materials" even="true" at="stretch"/></node></row>
            """);
        Label brief = Node.FindActive("short")!.Get<Label>()!, wordy = Node.FindActive("long")!.Get<Label>()!;
        // "Bag" would fit its cell at full size; it shrinks only because "Materials" in the next
        // cell has to.
        Assert.InRange(EvenLabels.Around(brief).Scale, Paragraph.Smallest, 0.9f);
        wordy.Text = "Hay";
        Assert.Equal(1, EvenLabels.Around(brief).Scale);
        // The long word has to return before its label is destroyed. Otherwise the scale would be
        // 1 already, and the check could not tell whether a destroyed label still counts.
        wordy.Text = "Materials";
        wordy.Node.DestroyNow();
        Assert.Equal((1, row), (EvenLabels.Around(brief).Scale, EvenLabels.Around(brief).Node));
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
        // The handlers are set after the layout is built, so the list holds only what the taps
        // cause.
        week.Changed = on => told.Add($"week {on}");
        month.Changed = on => told.Add($"month {on}");
        Headless.Tap("month");
        // Tapping the toggle that is already on neither switches it off nor reports anything. The
        // two entries come from the first tap, the old toggle's before the new one's.
        Headless.Tap("month");
        Assert.Equal(["week False", "month True"], told);
        Assert.Equal((false, true, true, false), (week.Mark!.Active, week.Blank!.Active, month.Mark!.Active, month.Blank!.Active));
        // The group still switches the other toggle off, but no handler is called: the count stays
        // at 2.
        week.SetQuietly(true);
        Assert.Equal((2, false), (told.Count, month.On));
    }

    /// <summary>
    /// Two tests use this, and one replaces the text limit="8" in it. If that attribute is written
    /// differently here, the Replace there finds nothing and the field stays on one line.
    /// </summary>
    private const string Field = """
        <column spacing="20">
          <input name="name" size="300,60" limit="8"><text name="label" at="stretch"/><text name="hint" at="stretch"/></input>
          <input name="code" size="300,60" digitsOnly="true"><text name="label" at="stretch"/></input>
        </column>
        """;

    [Fact]
    public void What_is_typed_goes_into_the_field_that_was_touched()
    {
        Show(Field);
        InputField name = Node.FindActive("name")!.Get<InputField>()!, code = Node.FindActive("code")!.Get<InputField>()!;
        List<string> told = [];
        name.Changed = text => told.Add(text);
        name.EndEdit = text => told.Add($"end {text}");
        // No field has the focus yet, so this must not turn up in either of them.
        Headless.Type("lost");
        Headless.Tap("name");
        // The limit counts UTF-16 units: five letters, two for the fish and one for the space make
        // 8, so "und" is dropped.
        Headless.Type("Käthe🐟 und");
        Assert.Equal(("Käthe🐟 ", "Käthe🐟 ", false), (name.Text, name.Label!.Text, name.Hint!.Active));
        // The first Backspace takes the space, the second the whole fish with both its units. Home
        // and Delete then remove the K, "C" goes in at the front and "!" at the end.
        Headless.Press(Key.Backspace);
        Headless.Press(Key.Backspace);
        Headless.Press(Key.Home);
        Headless.Press(Key.Delete);
        Headless.Type("C");
        Headless.Press(Key.End);
        Headless.Type("!");
        Assert.Equal("Cäthe!", name.Text);
        // The first Back only ends the editing and is used up by that; the second one reaches the
        // game.
        Headless.Back();
        Assert.False(Input.Back);
        Headless.Back();
        Assert.True(Input.Back);
        Assert.Equal("end Cäthe!", told[^1]);

        Headless.Tap("code");
        // Only "123" gets in. Selecting it makes the paste replace it, and of "room 407\n" the
        // digits remain; without the selection the result would be "123407".
        Headless.Type("a1b23");
        Headless.Press(Key.SelectAll);
        Host.Clipboard = "room 407\n";
        Headless.Press(Key.Paste);
        Headless.Tap("name");
        Assert.Equal(("407", false, true), (code.Text, code.HasFocus, name.HasFocus));
        name.Interactable = false;
        // A tap beside the fields takes the focus away first, so the last check is about the tap
        // on the disabled field alone.
        Headless.Tap(Vector2.Zero);
        Headless.Tap("name");
        Assert.False(name.HasFocus);
    }

    [Fact]
    public void A_click_puts_the_cursor_between_the_nearest_letters()
    {
        Show(Field.Replace("limit=\"8\"", "multiLine=\"true\""));
        var name = Node.FindActive("name")!.Get<InputField>()!;
        name.Text = "one\ntwo";
        // The field is 300 by 60, so this point is right of the letters and in the upper half: the
        // cursor goes to the end of "one".
        Headless.Tap(Headless.PointOf("name") + new Vector2(140, 15));
        Headless.Type("!");
        // From the end of "one!" the cursor goes down to the end of "two", then left of its "o",
        // where Enter breaks the line.
        Headless.Press(Key.Down);
        Headless.Press(Key.Left);
        Headless.Press(Key.Enter);
        Assert.Equal("one!\ntw\no", name.Text);
    }

    [Fact]
    public void A_dropdown_offers_its_options_and_closes()
    {
        var dropdown = Show("""
            <dropdown name="server" size="300,60"><text name="caption" at="stretch"/>
              <column name="list" at="bottom" pivot="0.5,1" size="300,200" fit="height"><image name="choice" size="300,50" hit="true"><text/></image></column>
            </dropdown>
            """).Get<Dropdown>()!;
        dropdown.Options = ["North", "South", "West"];
        Assert.Equal("North", dropdown.Caption!.Text);
        int picked = 0;
        dropdown.Changed = index => picked = index;
        Headless.Tap("server");
        // The list gets its height from its three choices of 50 each, which needs a layout pass
        // after opening.
        Headless.Step();
        Assert.Equal(150, dropdown.List!.Rect!.Height);
        // The list hangs from the lower edge of the dropdown, 30 below its middle. 75 further down
        // is the middle of the 150 high list, which is the second choice, index 1.
        Headless.Tap(Headless.PointOf("server") - new Vector2(0, 30 + 75));
        Assert.Equal((1, "South", false), (picked, dropdown.Caption.Text, dropdown.List.Active));
        Headless.Tap("server");
        Headless.Tap(Vector2.Zero);
        Assert.False(dropdown.List.Active);
    }

    /// <summary>
    /// The content is 1000 high in a view of 300, so its place runs from 0 at the top to 700 at the
    /// end.
    /// </summary>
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
        // By now the glide has to be over: a list at rest must not go on reporting changes.
        Headless.Step(300);
        changes = 0;
        Headless.Step(10);
        Assert.Equal(0, changes);

        Headless.Touch(Headless.PointOf("list"));
        // A short move first, so that the long one already counts as a drag. 1000 is more than the
        // whole way of 700, so it pulls past the top from wherever the glide ended.
        Headless.MoveTo(Input.Position - new Vector2(0, 20));
        Headless.MoveTo(Input.Position - new Vector2(0, 1000));
        Assert.InRange(Place(), -200, -50);    // pulled out, but less than the finger went
        Headless.Release();
        Headless.Step(120);
        Assert.Equal(0, Place(), 0.1);

        changes = 0;
        // A place set by code is reported as well, and once only.
        scroll.Content!.Rect!.Anchored = new Vector2(0, 42);
        Headless.Step();
        Assert.Equal(1, changes);
        // Two notches move the list by 320, from 42 to 362.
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
        // Time in which a glide or a spring back would show. Inertia is off, and the free list has
        // to stay where it was left, beyond its end.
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
        // The list has moved by 50 here. What the finger does while the list is off is not
        // counted, and letting go after it is on again starts no glide.
        scroll.Enabled = false;
        Headless.MoveTo(Input.Position + new Vector2(0, 50));
        scroll.Enabled = true;
        Headless.Release();
        Headless.Step(10);
        Assert.Equal(50, scroll.Content!.Rect!.Anchored.Y, 0.1);
        // The view ends 150 above its middle, but the content, pushed up by 50, reaches 200. What
        // sticks out must not be touchable.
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
        // Mostly sideways, so the inner list takes the drag and the outer one must not move at
        // all.
        Headless.Drag("cards", new Vector2(-50, 10));
        float across = inner.Content!.Rect!.Anchored.X;
        Assert.True(across < -30 && outer.Content!.Rect!.Anchored.Y == 0);
        // This starts on the same inner list but goes mostly upwards, so it is passed on to the
        // outer one.
        Headless.Drag("cards", new Vector2(5, 50));
        Assert.InRange(outer.Content.Rect.Anchored.Y, 30, 50);
    }
}
