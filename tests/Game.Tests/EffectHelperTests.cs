/*
 * Checks small helpers for effects, animations and buttons against a headless engine that the test
 * moves frame by frame, 60 to a second. The models and the layout are handed to the base class as
 * text, and Take fetches them from the object pool and hangs them under the root. The other nodes
 * are put together in the test itself. After that only Headless.Step or Headless.Until lets time
 * pass, so each expected value belongs to an exact number of frames.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class EffectHelperTests() : UiTest(
    """<model name="puff" bundle="effect"><DelayRecoveryItem bundle_name="effect"/></model>""",
    """<model name="blast" bundle="effect"><EffectRecycleHelper/><particles burst="3" life="0.5" loop="false" end="OnPlayEnd"/></model>""",
    """
    <layout name="sign">
      <AnimationDelayActiveHelper group="shop"/>
      <Animator><clip name="turn" length="90"><track value="angle" keys="0:0 90:90"/></clip></Animator>
    </layout>
    """)
{
    private static Node Take(string name, string bundle = "effect")
    {
        var node = ObjectPoolManager.Instance().GetObjectSync(bundle, name, false)!;
        node.SetParent(Node.Root, false);
        return node;
    }

    [Fact]
    public void An_effect_goes_back_to_its_pool_when_its_time_is_over()
    {
        // Being switched on again starts the time anew. At the first check 90 frames have passed
        // in all but only 45 since then, so the puff must still be there; at 65 it must be gone.
        var puff = Take("puff");
        Headless.Step(45);
        puff.Active = false;
        puff.Active = true;
        Headless.Step(45);
        Assert.True(puff.Active);
        Headless.Step(20);
        Assert.False(puff.Active);

        var blast = Take("blast");
        (blast.Get<EffectRecycleHelper>()!.bundle_name, blast.Get<EffectRecycleHelper>()!.asset_name) = ("effect", "blast");
        // The burst ends by itself and the helper gives the node back under the two names set
        // above. Taking a blast again must then yield the same node, not a new one.
        Headless.Until(() => !blast.Active, 2);
        Assert.Same(blast, Take("blast"));
    }

    [Fact]
    public void Animations_of_a_group_begin_one_after_the_other()
    {
        // The count for each group is static and outlives a test, so signs taken earlier would
        // push these back.
        AnimationDelayActiveHelper.static_delay_time.Clear();
        Node[] signs = [Take("sign", "layout"), Take("sign", "layout"), Take("sign", "layout")];
        // The clip turns one degree a second and each sign starts 5 seconds after the one before:
        // after 6 seconds the first stands at 6, the second at 1, the third still at 0.
        Assert.Equal("1 0 0", Angles(seconds: 1));
        Assert.Equal("6 1 0", Angles(seconds: 5));
        Assert.Equal("11 6 1", Angles(seconds: 5));
        Assert.Equal(3, AnimationDelayActiveHelper.static_delay_time["shop"]);

        // Lets the time pass before it reads, so the calls add up: 1, 6 and 11 seconds.
        string Angles(int seconds)
        {
            Headless.Step(seconds * 60);
            return string.Join(' ', signs.Select(it => MathF.Round(it.Angle)));
        }
    }

    [Theory]
    [InlineData(1.2f, 1)]
    [InlineData(-1, -1)]    // a mirrored button stays mirrored
    public void A_pressed_button_swells_and_comes_back(float width, float rest)
    {
        // A width of 1.2 stands for a button caught in mid-swell. It has to be dropped by the
        // first frame, since nothing measured may be wider than 1.1. No release is sent: the
        // button comes back by itself within 15 frames.
        var button = new Node("button", Node.Root) { Scale = new(width, 1) };
        button.Add<ButtonEffect>().OnPointerDown(null!);
        float widest = 0;
        for (int i = 0; i < 15; i++)
        {
            Headless.Step();
            widest = Math.Max(widest, Math.Abs(button.Scale.X));
        }
        Assert.InRange(widest, 1.01f, 1.1f);
        Assert.Equal(new Vector2(rest, 1), button.Scale);
    }

    [Fact]
    public void A_strip_bends_what_stands_on_it()
    {
        var strip = new Node("strip", Node.Root);
        var curve = strip.Add<CurveTransformHelper>();
        (curve.transStart, curve.transEnd) = (new("start", strip), new("end", strip));
        curve.transEnd.Position = new(10, 0, 0);
        (curve.maxOffset, curve.PosCurve, curve.ScaleCurve) = (4, new((0, 0), (0.5f, 1), (1, 0)), new((0, 1), (0.5f, 2), (1, 1)));
        // Halfway between start and end both curves are read at 0.5: the height is 1 * 4 = 4 and
        // the scale 2. The depth of 1 must stay.
        var item = new Node("item", strip) { LocalPosition = new(5, 0, 1) };
        item.Add<CurveTransformItem>().curveSetting = curve;
        Headless.Step();
        Assert.Equal((new Vector3(5, 4, 1), new Vector2(2)), (item.LocalPosition, item.Scale));
    }

    [Fact]
    public void A_throw_is_even_across_and_gains_speed_on_its_way()
    {
        var ball = new Node("ball", Node.Root);
        bool landed = false;
        TweenHelper.DOMoveParabola(ball, new(10, -8, 0), 1, false, () => landed = true);
        // Half the time gives half the way across, 5, but only a quarter of the fall: -8 * 0.5 *
        // 0.5 = -2.
        Headless.Step(30);
        Assert.Equal((5, -2, false), (MathF.Round(ball.Position.X, 1), MathF.Round(ball.Position.Y, 1), landed));
        // One frame more than the full second, so that the end and its callback have surely come.
        Headless.Step(31);
        Assert.Equal((10, -8, true), (ball.Position.X, ball.Position.Y, landed));
    }
}
