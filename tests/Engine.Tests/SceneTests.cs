/*
 * Pins down when the hooks of components run, and how routines, repeated calls and scene changes
 * follow the life of a node. A private Teller component writes each hook as "node:hook" into the
 * static list told, and Expect compares the list and empties it. Time passes only through
 * Headless.Step, so each stage of a test is one or more simulated frames followed by a check.
 */
namespace QuayMeadow.Engine.Tests;

/// <summary>Order and life of components: what every feature relies on without thinking.</summary>
public sealed class SceneTests : IDisposable
{
    private static readonly List<string> told = [];

    public SceneTests()
    {
        // The list is static and may still hold lines of an earlier test.
        told.Clear();
        Headless.Start(static () => { });
    }

    public void Dispose() => Headless.Start(static () => { });

    private sealed class Teller : Component
    {
        protected override void OnCreate() => Tell("create");
        protected override void OnEnable() => Tell("enable");
        protected override void OnStart() => Tell("start");
        protected override void OnUpdate() => Tell("update");
        protected override void OnLateUpdate() => Tell("late");
        protected override void OnDisable() => Tell("disable");
        protected override void OnDestroy() => Tell("destroy");
        private void Tell(string what) => told.Add($"{Node.Name}:{what}");
    }

    private static void Expect(string all)
    {
        Assert.Equal(all, string.Join(' ', told));
        told.Clear();
    }

    [Fact]
    public void Hooks_come_parent_first_and_once()
    {
        var parent = new Node("a");
        parent.Add<Teller>();
        new Node("b", parent).Add<Teller>();
        // A node outside the tree under Node.Root gets no hooks. Attaching the parent wakes it and
        // its child together.
        Expect("");
        parent.SetParent(Node.Root);
        Expect("a:create a:enable b:create b:enable");
        Headless.Step();
        // Each kind of hook runs through all nodes before the next kind begins, so every start
        // comes before the first update.
        Expect("a:start b:start a:update b:update a:late b:late");
        parent.Active = false;
        Headless.Step();
        Expect("a:disable b:disable");
        parent.Active = true;
        parent.Destroy();
        // Destroy only marks the node. It lives through one more frame, with update and late, and
        // its disable and destroy come at the end of that step.
        Assert.True(parent.Alive());
        Headless.Step();
        // No second start: a component that was switched off and on again has already started.
        Expect("a:enable b:enable a:update b:update a:late b:late a:disable b:disable a:destroy b:destroy");
        Assert.False(parent.Alive());
        Headless.Step();
        Expect("");
    }

    [Fact]
    public void What_was_never_active_gets_no_hook()
    {
        var node = new Node("a") { Active = false };
        node.Add<Teller>();
        node.SetParent(Node.Root);
        // Not even destroy is told, because create never ran.
        node.DestroyNow();
        Expect("");
    }

    [Fact]
    public void Routines_run_their_first_segment_at_once_and_end_with_their_node()
    {
        var owner = new Node("a", Node.Root).Add<Teller>();
        told.Clear();
        var routine = owner.StartRoutine(Outer());
        // Both run up to the wait inside StartRoutine, the nested one included, before any frame.
        Expect("outer inner");
        // Disabling the component silences its own hooks but not its routine. Only switching off
        // the node ends one, as the second routine shows.
        owner.Enabled = false;
        told.Clear();
        Headless.Step(seconds: 0.6f);
        Expect("");
        // 0.6 s were not enough for the wait of 1 s, 1.2 s are. The outer routine goes on in the
        // same step in which the inner one ends.
        Headless.Step(seconds: 0.6f);
        Expect("inner end outer end");
        Assert.False(routine.Running);
        var second = owner.StartRoutine(Outer());
        owner.Node.Active = false;
        Assert.False(second.Running);

        static System.Collections.IEnumerator Outer()
        {
            told.Add("outer");
            yield return Inner();
            told.Add("outer end");
        }

        static System.Collections.IEnumerator Inner()
        {
            told.Add("inner");
            yield return Wait.Seconds(1);
            told.Add("inner end");
        }
    }

    [Fact]
    public void A_failing_hook_ends_alone()
    {
        var node = new Node("a", Node.Root);
        // Added before the Teller, so its exception comes while the other component of the node is
        // still waiting for its update.
        node.Add<Thrower>();
        node.Add<Teller>();
        told.Clear();
        Headless.Step();
        Expect("a:start a:update a:late");
        Assert.Contains(Headless.Errors, it => it.Contains("boom") && it.Contains("a"));
    }

    private sealed class Thrower : Component
    {
        protected override void OnUpdate() => throw new InvalidOperationException("boom");
    }

    [Fact]
    public void Repeated_calls_begin_in_the_next_step_and_go_on_while_inactive()
    {
        var owner = new Node("a", Node.Root).Add<Thrower>();
        // Keeps OnUpdate from throwing; the component is here only as an owner for the repeated
        // call.
        owner.Enabled = false;
        int calls = 0;
        owner.Every(1, () => calls++);
        Assert.Equal(0, calls);
        Headless.Step(seconds: 0.5f);
        // The first call does not wait for the interval: half a second is enough although the
        // interval is 1 s.
        Assert.Equal(1, calls);
        owner.Node.Active = false;
        // Two steps of 0.5 s complete one interval, and the call comes although the node is
        // inactive.
        Headless.Step(2, 0.5f);
        Assert.Equal(2, calls);
        owner.Node.DestroyNow();
        // Four more seconds pass without a call, since destroying the owner ends the repetition.
        Headless.Step(8, 0.5f);
        Assert.Equal(2, calls);
    }

    [Fact]
    public void A_new_scene_keeps_only_what_was_asked_for()
    {
        int built = 0;
        Headless.Start(() => new Node($"scene {++built}", Node.Root));
        var kept = new Node("kept", Node.Root);
        Host.KeepOnLoad(kept);
        // Runs the same builder again, which is why the counter gives the second scene another
        // name.
        Host.LoadScene();
        Headless.Step();
        Assert.Null(Node.FindActive("scene 1"));
        Assert.NotNull(Node.FindActive("scene 2"));
        Assert.Same(kept, Node.FindActive("kept"));
    }

    [Fact]
    public void A_steady_frame_costs_no_memory()
    {
        new Node("Main Camera", Node.Root).Add<Camera>();
        new Node("UICamera", Node.Root).Add(new Camera { Ui = true });
        var canvas = new Node("canvas", Node.Root);
        canvas.Add<CanvasScaler>();
        canvas.Add<Canvas>();
        for (int i = 0; i < 50; i++)
        {
            new Node("sprite", Node.Root).Add(new SpriteRenderer { Sprite = Sprite.White });
            new Node("image", canvas).Add<Image>();
            new Node("text", canvas).Add(new Label { Text = $"{i}" });
        }
        // Lists and buffers may grow in the first frames. Only what comes after them is measured.
        Headless.Step(100);
        Assert.Equal(0, Headless.Garbage(100));
    }
}
