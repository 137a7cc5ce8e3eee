/*
 * Checks how the view manager opens, stacks, queues and closes views, using small layouts that
 * replace some of the game's own. TestView writes each hook it receives into one static list, and
 * the Show and Hide helpers add an entry when their callback runs. Expect compares that list as a
 * single string, so it checks order as well as content, and then empties it. Frames pass only when
 * a test steps the headless loop, so what is told before a step happened at once.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>A view that tells what happens to it.</summary>
public sealed class TestView : LayoutBase
{
    public static readonly List<string> Told = [];
    /// <summary>
    /// Runs last in OnShow, after the entry is written, so a hook that throws still leaves "show"
    /// in the list.
    /// </summary>
    public static Action<TestView>? Shown;

    public bool isStatic;

    public override bool IsStaticDepth => isStatic;

    public override void OnShow()
    {
        Told.Add($"show {type}");
        // Nothing here takes the listener away again; the event test relies on the base class to
        // drop it when the view is hidden.
        Listen("ping", () => Told.Add($"ping {type}"));
        Shown?.Invoke(this);
    }

    public override void OnHide() => Told.Add($"hide {type}");
    public override void OnClear() => Told.Add($"clear {type}");
}

/// <summary>A view without a line in <see cref="LayoutType"/>.</summary>
public sealed class BrandNewView : LayoutBase;

public sealed class UiViewTests : UiTest
{
    /// <summary>
    /// Enough frames for the usual opening or closing animation to run out.
    /// </summary>
    private const int CloseFrames = 15;

    private static List<string> Told => TestView.Told;

    /// <summary>
    /// Each layout stands for one case: BagView has an inner canvas, MailView the usual animation,
    /// ChatView its own order, TaskView a fixed depth, and RateView no view component. DetailsView
    /// has an area beside the window, and BrandNewView has no number.
    /// </summary>
    public UiViewTests() : base(
        """<layout name="BagView"><TestView/><node name="inner"><Canvas order="5"/></node></layout>""",
        """<layout name="MailView"><TestView twn_default="true"/></layout>""",
        """<layout name="ChatView"><TestView/><Canvas order="30"/></layout>""",
        """<layout name="TaskView"><TestView isStatic="true"/><Canvas order="500"/></layout>""",
        """<layout name="RateView"/>""",
        """<layout name="DetailsView"><TestView/><node name="beside" at="stretch"><HitArea/><Shade/></node></layout>""",
        """<layout name="BrandNewView"><BrandNewView/></layout>""")
    {
        Told.Clear();
        TestView.Shown = null;
    }

    /// <summary>
    /// Clears the list after comparing, so each call covers only what happened since the one
    /// before.
    /// </summary>
    private static void Expect(string all)
    {
        Assert.Equal(all, string.Join(", ", Told));
        Told.Clear();
    }

    private static TestView View(LayoutType type) => (TestView)Gui.GetLayoutData(type)!.LayoutIntance()!;

    /// <summary>
    /// The callback gets null when no view could be opened, and the list then says "none".
    /// </summary>
    private static void Show(LayoutType type) => Gui.ShowLayout(type, view => Told.Add(view == null ? "none" : $"got {view.type}"));
    private static void Hide(LayoutType type) => Gui.HideLayout(type, view => Told.Add($"closed {view!.type}"));

    [Fact]
    public void Requests_run_one_after_the_other_a_frame_apart()
    {
        // ChatView is asked for while BagView is still being shown, so it has to wait for the next
        // frame. The second request for BagView finds it open and only calls back, without another
        // "show".
        TestView.Shown = view => { if (view.type == LayoutType.BagView) Show(LayoutType.ChatView); };
        Show(LayoutType.BagView);
        Show(LayoutType.BagView);
        Expect("show BagView, got BagView, got BagView");
        Headless.Step();
        Expect("show ChatView, got ChatView");
        Assert.True(View(LayoutType.ChatView).Node.Get<Canvas>()!.Order > Gui.GetMaxChildrenPanelDepth(View(LayoutType.BagView).Node));
    }

    [Theory]
    [InlineData(6, false)]      // the second half of the double click that has opened it
    [InlineData(40, true)]
    public void A_click_beside_a_window_closes_it(int frames, bool closes)
    {
        var button = new Template("""<layout name="button" size="100,100"><HitArea/></layout>""", "button").Build(Gui.ugui_cache_root);
        // Hide is attached to the area beside the window only once the view is there, as the node
        // cannot be found earlier.
        EventListener.Get(button).onClick = _ => Gui.ShowLayout(LayoutType.DetailsView, static view => EventListener.Get(Node.FindActive("beside")!).onClick = view!.Hide);
        Headless.Step();
        Headless.Tap("button");
        // Six frames after the opening tap a press beside the window is ignored; after 40 it
        // closes the window.
        Headless.Step(frames);
        Headless.Hold("beside", 0.5f);
        Headless.Step(CloseFrames);
        Assert.Equal(!closes, GUIManager.IsShow(LayoutType.DetailsView));
    }

    [Fact]
    public void A_failing_hook_or_callback_or_a_view_that_is_none_does_not_block_the_next()
    {
        TestView.Shown = _ => throw new InvalidOperationException("boom");
        Gui.ShowLayout(LayoutType.BagView, _ => throw new InvalidOperationException("boom"));
        // RateView has a layout without a view component and the largest number has no layout, so
        // both give "none". BagView was shown, but its callback threw before it could write
        // anything.
        Show(LayoutType.RateView);
        Show((LayoutType)int.MaxValue);
        Expect("show BagView, none, none");
        View(LayoutType.BagView).before_hide_func = _ => throw new InvalidOperationException("boom");
        Hide(LayoutType.BagView);
        // Hiding a view that is already hidden does not call back, so "closed BagView" appears
        // once.
        Hide(LayoutType.BagView);
        Show(LayoutType.ChatView);
        Expect("hide BagView, closed BagView, show ChatView, got ChatView");
    }

    [Fact]
    public void The_usual_animation_delays_the_end_even_when_somebody_stops_it()
    {
        Show(LayoutType.MailView);
        var view = View(LayoutType.MailView);
        Assert.True(Gui.IsHaveOpenAnimteLayout());
        // The opening animation starts at a scale of 0.8 and must end at full scale and full
        // alpha.
        Assert.Equal(0.8f, view.Node.Scale.X);
        Headless.Step(CloseFrames);
        Assert.False(Gui.IsHaveOpenAnimteLayout());
        Assert.Equal((1, 1), (view.Node.Scale.X, view.Node.Get<CanvasGroup>()!.Alpha));
        Told.Clear();

        view.Hide();
        // BagView waits behind the closing animation: three frames later MailView is still shown
        // and nothing has been told.
        Show(LayoutType.BagView);
        Headless.Step(3);
        Assert.True(GUIManager.IsShow(LayoutType.MailView));
        Expect("");
        // Stopping the tween must not lose the end of the closing, or MailView would stay and
        // block the queue for good.
        Tween.Kill(view.Node);
        Headless.Step(3);
        Expect("hide MailView, show BagView, got BagView");
    }

    [Fact]
    public void A_second_tap_on_a_closing_view_does_not_close_the_next_of_its_kind()
    {
        Show(LayoutType.MailView);
        var view = View(LayoutType.MailView);
        view.Hide();
        Show(LayoutType.MailView);
        // The view is still closing from the first call, so this one must do nothing. If it were
        // queued, it would run after the second Show and close the view that had just been
        // reopened.
        view.Hide();
        Headless.Step(3 * CloseFrames);
        Assert.Same(view, View(LayoutType.MailView));
        Expect("show MailView, got MailView, hide MailView, show MailView, got MailView");
    }

    [Fact]
    public void Each_new_view_lies_above_the_one_shown_last_and_keeps_its_inner_order()
    {
        Show(LayoutType.BagView);
        // The first view gets order 11, and its inner canvas keeps its distance of 5, which makes
        // 16.
        Assert.Equal((11, 16), Orders(LayoutType.BagView));
        Show(LayoutType.TaskView);
        Assert.Equal(500, Orders(LayoutType.TaskView).Low);
        Show(LayoutType.MailView);
        // The fixed 500 of TaskView is left out of the count, so MailView lies one above BagView's
        // highest canvas: 16 + 1 = 17.
        Assert.Equal(17, Orders(LayoutType.MailView).Low);
        Show(LayoutType.ChatView);
        // ChatView's own order of 30 is already above the 17 reached so far, so it is kept.
        Assert.Equal(30, Orders(LayoutType.ChatView).Low);

        static (int Low, int High) Orders(LayoutType type)
        {
            var node = View(type).Node;
            return (node.Get<Canvas>()!.Order, Gui.GetMaxChildrenPanelDepth(node));
        }
    }

    [Fact]
    public void A_view_hears_events_only_while_it_is_open()
    {
        Show(LayoutType.BagView);
        EventManager.Instance.PostEvent("ping");
        Hide(LayoutType.BagView);
        EventManager.Instance.PostEvent("ping");
        Expect("show BagView, got BagView, ping BagView, hide BagView, closed BagView");
    }

    [Fact]
    public void A_hidden_view_comes_back_for_a_while_and_is_gone_after_that()
    {
        Show(LayoutType.BagView);
        var first = View(LayoutType.BagView);
        Hide(LayoutType.BagView);
        // A hidden view is kept for reuse, and the same object returns after 19. Hidden again and
        // left for 31, it has been destroyed.
        Headless.Advance(19);
        Show(LayoutType.BagView);
        Assert.Same(first, View(LayoutType.BagView));
        Hide(LayoutType.BagView);
        Headless.Advance(31);
        Assert.False(first.Alive());
    }

    [Fact]
    public void A_view_without_a_number_opens_by_its_class_and_by_its_name()
    {
        Gui.ShowLayout<BrandNewView>();
        Headless.Step(2);
        // The name leads to the same type as the class does, and an unknown name gives null
        // instead of a new type.
        var type = LayoutType.Named(nameof(BrandNewView))!.Value;
        Assert.True(GUIManager.IsShow(type));
        Assert.Equal((nameof(BrandNewView), type), (type.Name, LayoutType.Of<BrandNewView>()));
        Assert.Null(LayoutType.Named("NoSuchView"));
        // An empty list spares nothing, so this hides whatever is open.
        Gui.HideLayouts([]);
        Headless.Step(2 * CloseFrames);
        Assert.False(GUIManager.IsShow(type));
    }

    [Fact]
    public void Hiding_all_spares_some_and_takes_one_that_is_still_to_come()
    {
        Show(LayoutType.MailView);
        Show(LayoutType.BagView);
        View(LayoutType.MailView).Hide();
        // ChatView is only queued behind the closing MailView. Hiding all but BagView must drop
        // this request too, or ChatView would open once the animation had ended.
        Show(LayoutType.ChatView);
        Gui.HideLayouts([LayoutType.BagView]);
        Headless.Step(2 * CloseFrames);
        Assert.Equal((false, true, false), (GUIManager.IsShow(LayoutType.MailView), GUIManager.IsShow(LayoutType.BagView), GUIManager.IsShow(LayoutType.ChatView)));
    }

    [Fact]
    public void A_restart_in_the_middle_of_a_closing_view_leaves_nothing_behind()
    {
        Show(LayoutType.MailView);
        View(LayoutType.MailView).Hide();
        // Taken down while the animation runs, so MailView is cleared without ever reporting
        // "hide".
        Gui.Destroy();
        Gui.UnRegisterLayoutData();
        ObjectPoolManager.Destory();
        Headless.Step();
        // With the manager taken down this neither fails nor calls back, so the list gains no
        // entry.
        Hide(LayoutType.MailView);
        Expect("show MailView, got MailView, clear MailView");
        Gui.Init();
        Show(LayoutType.MailView);
        Headless.Step(CloseFrames);
        Expect("show MailView, got MailView");
    }

    [Fact]
    public void The_answer_to_a_question_may_ask_the_next()
    {
        // The second question is asked from the answer to the first, while the same view is about
        // to close. It must be opened again afterwards and not be swallowed by that closing.
        ConfirmView.Ask("", "first", static () => ConfirmView.Ask("", "second", static () => Told.Add("agreed")));
        Headless.Step(CloseFrames);
        Headless.Tap("btn_ok");
        Headless.Step(3 * CloseFrames);
        Assert.Equal("second", GUIManager.Live<ConfirmView>()!.lbl_desc.Text);
        Headless.Tap("btn_ok");
        Headless.Step(CloseFrames);
        Assert.False(GUIManager.IsShow(LayoutType.ConfirmView));
        Expect("agreed");
    }

    [Fact]
    public void Only_the_question_that_destroys_has_a_red_yes()
    {
        ConfirmView.Ask("", "burn it?", static () => { }, destroys: true);
        Headless.Step(CloseFrames);
        Assert.Equal("button_red", GUIManager.Live<ConfirmView>()!.lbl_btn_ok.Look);
        // Asked while the red question is still open, so the button has to be set back to its
        // plain look for each question.
        ConfirmView.Ask("", "fine?", static () => { });
        Headless.Step(CloseFrames);
        Assert.Equal("button", GUIManager.Live<ConfirmView>()!.lbl_btn_ok.Look);
    }

    [Fact]
    public void Keys_press_the_buttons_of_the_window_on_top()
    {
        HelpView.Show("read");
        ConfirmView.Ask("", "sure?", static () => Told.Add("agreed"));
        // The question lies above the help, so the confirm key answers it and leaves the help
        // open.
        Press(EventConfig.EVENT_CONFIRM);
        Expect("agreed");
        Assert.Equal((true, false), (GUIManager.IsShow(LayoutType.HelpView), GUIManager.IsShow(LayoutType.ConfirmView)));
        Press(EventConfig.EVENT_ESCAPE);
        Assert.Equal((false, false), (GUIManager.IsShow(LayoutType.HelpView), GUIManager.IsShow(LayoutType.ConfirmView)));
        // With no window left to close, the escape key asks a question of its own.
        Press(EventConfig.EVENT_ESCAPE);
        Assert.True(GUIManager.IsShow(LayoutType.ConfirmView));

        static void Press(string key)
        {
            // Lets earlier openings and closings finish before the key is posted, so that it meets
            // the window meant to be on top.
            Headless.Step(2 * CloseFrames);
            EventManager.Instance.PostEvent(key);
            Headless.Step(CloseFrames);
        }
    }

    [Theory]
    [InlineData(0, 0, -960, -540)]
    [InlineData(1920, 1080, 960, 540)]
    [InlineData(960, 540, 0, 0)]
    public void Screen_and_world_points_lie_on_the_canvas(float x, float y, float uiX, float uiY)
    {
        // Screen points start in a corner and canvas points in the middle, so on 1920 by 1080 the
        // point 960, 540 becomes 0, 0.
        Assert.Equal(new(uiX, uiY, 0), Gui.ScreenPosToUIPos(new(x, y, 0)));
        // One world unit is 100 canvas units, so -9.6 in the world lies at -960 on the canvas.
        Assert.Equal(new(uiX, uiY, 0), Gui.WorldPosToUIPos(new(uiX / 100, uiY / 100, 0)));
    }
}
