/*
 * Drives simulated presses, moves and keys through Input and checks which nodes hear of them, and
 * in what order. The constructor builds a small layout whose Teller components write each event as
 * "node:event" into the shared list told. A test acts through Headless, then compares the list
 * with Expect, which also empties it for the next stage. Other tests read the state of Input
 * itself, such as Phase, Position, Pinch and UiHits.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>The finger's way from the window to the nodes and to the map.</summary>
public sealed class InputTests : IDisposable
{
    /// <summary>
    /// Static because the components that write to it are made by the layout and know no test
    /// instance. The constructor empties it for each test.
    /// </summary>
    private static readonly List<string> told = [];

    // a window with a button in front of the map; 1 pixel is 1 canvas unit
    private const string Scene = """
        <layout name="canvas"><CanvasScaler/>
          <image name="panel" size="400,400" hit="true"><Teller/>
            <image name="button" size="100,100" pos="-100,0" hit="true"><Teller/><image name="icon" size="50,50" hit="true"/></image>
            <image name="plain" size="100,100" pos="100,0" hit="true"/>
          </image>
        </layout>
        """;

    public InputTests()
    {
        // The layout names Teller as a tag, so this namespace has to be registered before the
        // scene is built.
        ComponentTypes.AddHome(typeof(InputTests).Assembly, "QuayMeadow.Engine.Tests");
        Headless.Start(static () =>
        {
            new Node("ui camera", Node.Root).Add<Camera>().Ui = true;
            new Template(Scene, "input.xml").Build(Node.Root);
        }, 1920, 1080);
        Headless.Step();
        // Drops what the first frame may have told, so that a test sees only its own events.
        told.Clear();
    }

    public void Dispose() => Headless.Start(static () => { });

    /// <summary>
    /// Compares all events since the last clearing, then clears, so that successive calls check
    /// successive stages.
    /// </summary>
    private static void Expect(string all)
    {
        Assert.Equal(all, string.Join(' ', told));
        told.Clear();
    }

    private static Teller TellerOf(string name) => Node.FindActive(name)!.Get<Teller>()!;

    [Theory]
    [InlineData("icon", "button:Down button:PotentialDrag button:Up button:Click")]
    [InlineData("plain", "panel:Down panel:PotentialDrag panel:Up panel:Click")]
    public void A_tap_goes_to_the_nearest_handler(string node, string expected)
    {
        Headless.MoveTo(Headless.PointOf(node));
        told.Clear();    // the pointer came in
        Headless.Tap(node);
        Expect(expected);
    }

    [Fact]
    public void A_drag_is_no_click_and_ends_where_it_began()
    {
        Headless.Touch(Headless.PointOf("button"));
        told.Clear();
        // Ten pixels from the press are still no drag. The eleventh, below, begins it.
        Headless.MoveTo(Input.Position + new Vector2(10, 0));
        Expect("");
        Headless.MoveTo(Input.Position + new Vector2(1, 0));
        Headless.MoveTo(Headless.PointOf("plain"));
        Headless.Step();
        // The drag stays with button although the pointer is over panel by now. The last step
        // moves nothing and adds no Drag.
        Expect("button:BeginDrag button:Drag button:Exit panel:Enter button:Drag");
        Headless.Release();
        // The node below the finger gets the Drop before the dragged one gets its EndDrag, and
        // there is no Click.
        Expect("button:Up panel:Drop button:EndDrag");
    }

    /// <summary>The second press belongs to what the first click has hit, or to nobody.</summary>
    [Theory]
    [InlineData("", 10, "Down Up Click")]               // nothing has changed: fast taps go on
    [InlineData("is gone", 10, "")]
    [InlineData("is gone", 40, "panel:Down panel:Up panel:Click")]
    [InlineData("is covered", 10, "")]
    [InlineData("says no", 10, "")]
    [InlineData("says 2", 10, "Down Up Click")]         // so often it was tapped
    [InlineData("row says no", 10, "")]                 // a list has used its cell again
    public void A_double_click_is_meant_for_what_it_has_hit_first(string meanwhile, int frames, string heard)
    {
        var button = new Template("""
            <layout name="list" size="300,100"><HitArea/><ScrollView/><node name="Content" size="300,100"><node name="row" size="300,100">
              <text name="whose" text="Pip" size="100,50"/><node name="take" size="100,100"><HitArea/><Teller/><text name="word" text="yes 1" size="100,50"/></node>
            </node></node></layout>
            """, "list.xml").Build(Node.FindActive("panel")!).Find("Content/row/take")!;
        Headless.Step();
        var at = Headless.PointOf(button);
        Headless.Tap(at);
        if (meanwhile == "is gone") button.Active = false;
        if (meanwhile == "is covered") new Template("""<layout name="cover" size="300,300"><HitArea/><Teller/></layout>""", "cover.xml").Build(Node.FindActive("panel")!);
        if (meanwhile == "says no") button.Find("word")!.Get<Label>()!.Text = "no 1";
        if (meanwhile == "says 2") button.Find("word")!.Get<Label>()!.Text = "yes 2";
        if (meanwhile == "row says no") button.Parent!.Find("whose")!.Get<Label>()!.Text = "Ada";
        Headless.Step(frames);
        told.Clear();
        Headless.Tap(at);
        // Drag events are left out and the button's own prefix is cut, so "Down Up Click" means
        // the button, while other nodes keep their names.
        Assert.Equal(heard, string.Join(' ', told.Where(static it => !it.Contains("Drag")).Select(static it => it.Replace("take:", ""))));
        // a drag from there is none, however fast it leaves
        told.Clear();
        // This touch follows the tap at once, soon enough for a double click. As it turns into a
        // drag, its events must still be heard.
        Headless.Touch(at);
        Headless.MoveTo(at + new Vector2(0, 2000));
        Headless.MoveTo(at + new Vector2(0, 2040));
        Headless.Release();
        Assert.NotEmpty(told);
    }

    [Theory]
    [InlineData(10, 0.02f, true)]
    [InlineData(40, 0.02f, false)]
    [InlineData(0, 0.6f, true)]         // the player has not seen yet what the first has done
    public void Enter_pressed_twice_is_a_double_click(int frames, float lastFrame, bool isSecond)
    {
        Headless.Press(Key.Enter);
        Assert.False(Input.IsSecondClick);
        Headless.Step(frames);
        // The flag is also down between the presses; it is expected only with the second one.
        Assert.False(Input.IsSecondClick);
        Headless.Press(Key.Enter, lastFrame);
        Assert.Equal(isSecond, Input.IsSecondClick);
    }

    [Fact]
    public void A_finger_that_leaves_a_button_does_not_click_it()
    {
        // ClickOnly is added first, because TellerOf finds the node through the Teller that is
        // removed next. Without the two Tellers, neither button nor panel listens to drags.
        TellerOf("button").Node.Add<ClickOnly>();
        TellerOf("button").Remove();
        TellerOf("panel").Remove();
        Headless.Touch(Headless.PointOf("button"));
        Headless.MoveTo(Headless.PointOf("plain"));
        Headless.Release();
        Expect("");
        // Thirty pixels to the side are still inside the button, which reaches 50 from its middle.
        // With nobody to take the drag, the release counts as a click.
        Headless.Drag("button", new Vector2(30, 0));
        Expect("clicked");
    }

    [Fact]
    public void What_a_drag_began_still_ends_on_a_recycled_cell()
    {
        Headless.Touch(Headless.PointOf("button"));
        // Twenty pixels begin the drag, so button owns it before its node is switched off.
        Headless.MoveTo(Input.Position + new Vector2(20, 0));
        var cell = TellerOf("button").Node;
        cell.Active = false;
        told.Clear();
        Headless.MoveTo(Input.Position + new Vector2(20, 0));
        Headless.Release();
        // Only the lines of button count here, since panel may hear of the pointer as well.
        Assert.Equal(["button:Drag", "button:Up", "button:EndDrag"], told.Where(it => it.StartsWith("button")));
    }

    [Fact]
    public void Events_can_be_passed_up()
    {
        TellerOf("button").passes = true;
        Headless.MoveTo(Headless.PointOf("button"));
        told.Clear();
        Headless.Tap("button");
        // Each event goes to button first and then to panel, because Teller writes its line before
        // it calls PassUp.
        Expect("button:Down panel:Down button:PotentialDrag panel:PotentialDrag button:Up panel:Up button:Click panel:Click");
    }

    [Fact]
    public void The_press_that_closes_a_window_does_not_reach_the_map()
    {
        TellerOf("button").onDown = static () => Node.FindActive("panel")!.Active = false;
        Headless.Touch(Headless.PointOf("button"));
        // The panel is already inactive, yet the hits of this frame still name it. Code for the
        // map that asks UiHits can thus see that the press belonged to the window.
        Assert.Equal(["button", "panel"], Input.UiHits(Input.Position).Select(it => it.Name).Where(it => it != "icon"));
        Headless.Step();
        Assert.Empty(Input.UiHits(Input.Position));
    }

    [Fact]
    public void A_click_shorter_than_a_frame_lasts_two()
    {
        var devices = Window.Current.Devices;
        // Press and release are both waiting before a frame has run. Each frame takes one of them,
        // so neither is lost.
        devices.Button.Enqueue(true);
        devices.Button.Enqueue(false);
        List<TouchPhase> phases = [];
        for (int i = 0; i < 3; i++)
        {
            Headless.Step();
            phases.Add(Input.Phase);
        }
        Assert.Equal([TouchPhase.Began, TouchPhase.Ended, TouchPhase.None], phases);
    }

    /// <summary>On a slow machine the pointer may be at the next tap before the frame that tells of the release.</summary>
    [Fact]
    public void A_drag_ends_where_the_finger_was_lifted()
    {
        var end = Headless.PointOf("button") + new Vector2(20, 0);
        Headless.Touch(Headless.PointOf("button"));
        Headless.MoveTo(end);
        Window.Current.Devices.Pointer = end + new Vector2(200, 0);
        Headless.Release();
        // The pointer is already 200 pixels further, but the frame of the release keeps the place
        // and the movement of the last frame with the finger down. The next step catches up.
        Assert.Equal((TouchPhase.Ended, end, new Vector2(20, 0)), (Input.Phase, Input.Position, Input.Delta));
        Headless.Step();
        Assert.Equal(end + new Vector2(200, 0), Input.Position);
        Assert.Single(told, "button:Drag");
    }

    [Fact]
    public void A_lost_window_cancels_the_touch()
    {
        Headless.Touch(Headless.PointOf("plain"));
        told.Clear();
        Window.Current.Focused = false;
        Headless.Step();
        Assert.Equal(TouchPhase.Cancelled, Input.Phase);
        // Up without Click: the handler can let go of its pressed state, but nothing is triggered.
        // The real release afterwards tells nothing more.
        Expect("panel:Up");
        Headless.Release();
        Expect("");
    }

    [Fact]
    public void The_wheel_zooms_where_nothing_scrolls()
    {
        TellerOf("panel").Node.Active = false;
        Window.Current.Devices.Wheel = 1;
        float spread = 0;
        for (int i = 0; i < 10; i++)
        {
            Headless.Step();
            spread += Input.Pinch;
        }
        // One unit of the wheel amounts to a pinch of 50. The sum over ten frames is checked, not
        // how it is spread over them.
        Assert.Equal(50, spread, 0.01);
    }

    [Fact]
    public void What_a_clip_hides_cannot_be_touched()
    {
        var panel = Node.FindActive("panel")!;
        panel.AddState(new Cut());
        // The clip is set while the panel's draw state is applied, so a frame has to run before it
        // counts.
        Headless.Step();
        // plain and panel lie in the visible half. icon, button and panel would all be hit at the
        // other point, but the clip cuts them off there.
        Assert.Equal(2, Input.UiHits(Headless.PointOf("plain")).Count);
        Assert.Empty(Input.UiHits(Headless.PointOf("icon")));
    }

    [Fact]
    public void Steady_frames_leave_no_garbage()
    {
        Headless.Touch(Headless.PointOf("icon"));
        // A few frames with the finger held down let the press settle before memory is measured.
        Headless.Step(5);
        Assert.Equal(0, Headless.Garbage(100));
    }

    /// <summary>Shows the right half of the world only.</summary>
    private sealed class Cut : ISubtreeState
    {
        public void Apply(ref DrawState state, DrawList list) => state.Clip = list.AddClip(state.Clip, new RectF(0, -100, 100, 200));
    }

    internal static void Tell(string what) => told.Add(what);
}

/// <summary>
/// Listens to clicks and to no drags, unlike Teller, so a small movement does not take its click
/// away.
/// </summary>
public sealed class ClickOnly : Component, IPointerClick
{
    public void OnPointerClick(PointerEvent e) => InputTests.Tell("clicked");
}

/// <summary>
/// Writes down the pointer events it gets. A test can let it pass them up to the next handler or
/// run an action on the press.
/// </summary>
public sealed class Teller : PointerTrigger
{
    public bool passes;
    public Action? onDown;

    public override void OnPointerEnter(PointerEvent e) => Tell("Enter", e);
    public override void OnPointerExit(PointerEvent e) => Tell("Exit", e);
    public override void OnPointerUp(PointerEvent e) => Tell("Up", e);
    public override void OnPointerClick(PointerEvent e) => Tell("Click", e);
    public override void OnPotentialDrag(PointerEvent e) => Tell("PotentialDrag", e);
    public override void OnBeginDrag(PointerEvent e) => Tell("BeginDrag", e);
    public override void OnDrag(PointerEvent e) => Tell("Drag", e);
    public override void OnEndDrag(PointerEvent e) => Tell("EndDrag", e);
    public override void OnDrop(PointerEvent e) => Tell("Drop", e);

    public override void OnPointerDown(PointerEvent e)
    {
        // Told before the action runs, since the action may switch this very node off.
        Tell("Down", e);
        onDown?.Invoke();
    }

    private void Tell(string what, PointerEvent e)
    {
        InputTests.Tell($"{Node.Name}:{what}");
        if (passes) Input.PassUp(e);
    }
}
