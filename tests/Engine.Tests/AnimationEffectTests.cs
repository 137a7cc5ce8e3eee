/*
 * Steps the headless engine by hand and checks skeletons, particles and presets by what they draw,
 * where their nodes stand and which calls they send. The models are XML strings, built by
 * AnimationFixture, whose sprites are named after the asset asked for. Step takes a number of
 * frames and the seconds of each, so the expected places follow from the time played. Tests that
 * look at drawing add a camera before they step.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>What moves without states: skeletons, particles and presets.</summary>
public sealed class AnimationEffectTests : AnimationFixture
{
    /// <summary>
    /// The bow has only a gold picture, while the shell has two. This lets one skin change both
    /// slots, and the layout's own sprites show what a reset returns to.
    /// </summary>
    private const string Egg = """
        <model name="egg">
          <Skeleton>
            <slot node="shell"><picture name="plain" sprite="egg/plain"/><picture name="gold" sprite="egg/gold"/></slot>
            <slot node="bow"><picture name="gold" sprite="egg/bow"/></slot>
            <clip name="01" length="1"><track node="shell" value="pos" keys="0:0,0 1:0,10"/></clip>
          </Skeleton>
          <sprite name="shell" sprite="egg/plain"/>
          <sprite name="bow" sprite="egg/bow"/>
        </model>
        """;

    private static string Drawn()
    {
        // A frame of zero seconds draws the scene without moving time on.
        Headless.Step(1, 0);
        return string.Join(' ', Headless.Draws);
    }

    [Fact]
    public void A_skeleton_changes_its_pictures_and_goes_back()
    {
        new Node("camera", Node.Root).Add<Camera>();
        var egg = Build<Skeleton>(Egg);
        // An empty name clears the slot. Skin then sets the gold picture in both slots, which
        // brings the bow back.
        egg.Attach("bow", "");
        Assert.Equal("plain", Drawn());
        egg.Skin("gold");
        Assert.Equal("gold bow", Drawn());
        // A picture that the slot lacks clears it, while a slot that does not exist changes
        // nothing.
        egg.Attach("bow", "gone");
        egg.Attach("no slot", "gold");
        Assert.Equal("gold", Drawn());
        egg.ResetPose();
        Assert.Equal("plain bow", Drawn());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_skeleton_plays_stands_still_and_starts_over()
    {
        var egg = Build<Skeleton>(Egg);
        var shell = egg.Node.Find("shell")!;
        egg.Play("01", true);
        // 15 frames of 0.1 s are one and a half rounds of the clip, so the shell is half way to
        // 10.
        Headless.Step(15, 0.1f);
        Assert.Equal(5, shell.LocalPosition.Y, 1f);
        egg.Frozen = true;
        Headless.Step(2, 0.1f);
        Assert.Equal(5, shell.LocalPosition.Y, 1f);
        egg.Frozen = false;
        // This brings the clip to 1.7 rounds and the shell to 7. Clear stops it there, and only
        // ResetPose takes it back to 0.
        Headless.Step(2, 0.1f);
        egg.Clear();
        Headless.Step(2, 0.1f);
        Assert.Equal(7, shell.LocalPosition.Y, 1f);
        egg.ResetPose();
        Assert.Equal(0, shell.LocalPosition.Y);
    }

    private static int Quads()
    {
        // The draw list is painted into a painter of its own, where four vertices make one quad.
        var painter = new Painter();
        Frame.DrawList.Paint(painter);
        return painter.Vertices.Length / 4;
    }

    [Fact]
    public void A_burst_flies_ends_and_can_be_started_over()
    {
        new Node("camera", Node.Root).Add<Camera>();
        var burst = Build<Particles>("""<particles sprite="fx/spark" burst="12" loop="false" length="0.1" life="0.5" end="OnPlayEnd"/>""");
        var listener = burst.Node.Parent!.Get<Listener>()!;
        Headless.Step();
        Assert.Equal((12, 0), (Quads(), listener.Ends));
        // One second outlasts the 0.1 s of the burst and the 0.5 s that its particles live, so
        // none is left and the end has been called once.
        Headless.Step(10, 0.1f);
        Assert.Equal((0, 1), (Quads(), listener.Ends));
        burst.Node.Active = false;
        burst.Node.Active = true;
        Headless.Step();
        Assert.Equal(12, Quads());
    }

    [Fact]
    public void A_steady_stream_leaves_no_garbage()
    {
        new Node("camera", Node.Root).Add<Camera>();
        Build<Particles>("""<particles sprite="fx/puff" rate="200" growth="0:0.3 1:1" gravity="1" spin="90" vary="0"/>""");
        // The stream must have settled before garbage is measured. At 200 a second, about 200
        // quads mean that a particle lives for about one second.
        Headless.Step(180);
        Assert.Equal(0, Headless.Garbage(60));
        Assert.InRange(Quads(), 190, 210);
    }

    [Fact]
    public void A_preset_waits_plays_and_starts_over()
    {
        var preset = Build<Preset>("""<model><Preset duration="1" ease="Linear" waits="true"><tween value="pos" to="10,0"/><punch by="0.5"/></Preset></model>""");
        var node = preset.Node;
        Headless.Step(2, 0.1f);
        Assert.Equal(0, node.LocalPosition.X);
        preset.Play();
        Headless.Step(5, 0.1f);
        Assert.Equal(5, node.LocalPosition.X, 1f);
        preset.Pause();
        Headless.Step(5, 0.1f);
        Assert.Equal(5, node.LocalPosition.X, 1f);
        // Restart puts the node back to its start and uses the new duration.
        preset.Duration = 0.5f;
        preset.Restart();
        Assert.Equal((0, Vector2.One), (node.LocalPosition.X, node.Scale));
        // 0.6 s is more than the 0.5 s it now takes, so the tween rests exactly on its target and
        // the punch has returned to full scale.
        Headless.Step(6, 0.1f);
        Assert.Equal((10, Vector2.One), (node.LocalPosition.X, node.Scale));
    }
}
