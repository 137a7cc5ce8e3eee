/*
 * Plays two small models in the headless engine and checks which state the animator is in and what
 * its clips have done to the nodes. The mill covers looping, events, ending, switching off and
 * cloning; the actor covers clips chosen by value, mirroring and triggers. Time moves only through
 * Headless.Step, whereas setting a value or calling Play on a running animator takes effect at
 * once, so many checks follow without a step. Further tests cover missing names, mistakes in
 * layouts and garbage.
 */
namespace QuayMeadow.Engine.Tests;

/// <summary>Animators as models use them: by values, by name, and switched off and on.</summary>
public sealed class AnimationTests : AnimationFixture
{
    /// <summary>
    /// The clip work turns the wheel by 300 degrees a second and changes the door half way. Door,
    /// wheel and smoke look different in the layout, so the tests can tell whether a state that
    /// ends has put them back. click has then="*", which leads to whichever state the values call
    /// for.
    /// </summary>
    private const string Mill = """
        <model name="mill">
          <Animator start="idle">
            <state name="idle"/>
            <state name="work" clip="work" when="work"/>
            <state name="click" clip="click" then="*"/>
            <clip name="work" length="1.2" loop="true">
              <track node="wheel" value="angle" keys="0:0 1.2:-360"/>
              <track node="door" value="sprite" keys="0:mill/door0 0.6:mill/door1"/>
              <track node="smoke" value="active" keys="0:1"/>
              <event time="0.6" call="OnTurn"/>
            </clip>
            <clip name="click" length="0.25">
              <track node="body" value="scale" keys="0:1,1 0.1:1.06,0.94 0.25:1,1"/>
              <event time="0.25" call="OnPlayEnd"/>
            </clip>
          </Animator>
          <sprite name="body" sprite="mill/body" order="1"><sprite name="door" sprite="mill/closed" order="2"/></sprite>
          <sprite name="wheel" sprite="mill/wheel" order="2"/>
          <sprite name="smoke" active="false"/>
        </model>
        """;

    private static Animator Build(string model) => Build<Animator>(model);

    /// <summary>
    /// The name is that of the asset without its bundle: door0 for mill/door0, closed for
    /// mill/closed.
    /// </summary>
    private static string Door(Animator mill) => mill.Node.Find("body/door")!.Get<SpriteRenderer>()!.Sprite!.Name;

    [Fact]
    public void A_value_leads_to_its_state_and_back()
    {
        var mill = Build(Mill);
        var wheel = mill.Node.Find("wheel")!;
        Headless.Step();
        Assert.Equal("idle", mill.State.Name);
        mill.SetBool("work", true);
        Assert.Equal(("door0", true), (Door(mill), mill.Node.Find("smoke")!.Active));
        // After 0.9 s of 1.2 the wheel is at three quarters of -360, and the door's second key at
        // 0.6 s has passed.
        Headless.Step(9, 0.1f);
        Assert.Equal(("door1", -270), (Door(mill), MathF.Round(wheel.Angle)));
        Headless.Step(9, 0.1f);
        // Time counts rounds, not seconds: 1.8 s of a 1.2 s clip are 1.5. It runs on past 1 while
        // the clip loops.
        Assert.Equal((1.5f, "work", 1.2f), (MathF.Round(mill.State.Time, 2), mill.State.Name, mill.Clip!.Length));
        mill.SetBool("work", false);
        // idle has no clip, so what work has moved goes back to the layout's values, without
        // another step.
        Assert.Equal(("idle", "closed", 0, false), (mill.State.Name, Door(mill), wheel.Angle, mill.Node.Find("smoke")!.Active));
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData(1, 0.3f)]
    [InlineData(999, 0.02f)]
    public void A_clip_that_ends_calls_once_and_goes_to_what_is_due(float speed, float seconds)
    {
        var mill = Build(Mill);
        var listener = mill.Node.Parent!.Get<Listener>()!;
        // With work set, the state that is due after click is work and not idle.
        mill.SetBool("work", true);
        mill.Speed = speed;
        mill.Play("click");
        Assert.Equal("click", mill.State.Name);
        // At speed 999 a step of 0.01 s covers about 10 s, many times the 0.25 s of the clip. The
        // event at its very end must still be called, and only once.
        for (float passed = 0; passed < seconds; passed += 0.01f) Headless.Step(1, 0.01f);
        Assert.Equal((1, "work"), (listener.Ends, mill.State.Name));
    }

    [Theory]
    [InlineData("click", 0.25f)]
    [InlineData("a state that it lacks", 2f)]
    public void A_routine_waits_until_a_state_has_been_played(string state, float seconds)
    {
        var mill = Build(Mill);
        bool over = false;
        mill.Node.Parent!.Get<Listener>()!.StartRoutine(Play());
        // The first steps stop one short of the expected time: 4 of 0.05 s for click, 39 for the
        // state that is missing. Three more must end the wait, so a wait for a missing state gives
        // up after about two seconds instead of holding the routine for good.
        Headless.Step((int)(seconds / 0.05f) - 1, 0.05f);
        Assert.False(over);
        Headless.Step(3, 0.05f);
        Assert.True(over);

        System.Collections.IEnumerator Play()
        {
            mill.Play(state);
            yield return Wait.Played(mill, state);
            over = true;
        }
    }

    [Fact]
    public void Off_and_on_begins_anew()
    {
        var mill = Build(Mill);
        mill.SetBool("work", true);
        Headless.Step(3, 0.1f);
        mill.Node.Active = false;
        // Switching the node off puts the layout's values back and also forgets the values that
        // were set.
        Assert.Equal((0, "closed", false), (mill.Node.Find("wheel")!.Angle, Door(mill), mill.GetBool("work")));
        mill.Node.Active = true;
        Assert.Equal("idle", mill.State.Name);
        mill.Node.Active = false;
        mill.SetBool("work", true);    // counts at the next start
        mill.Node.Active = true;
        Assert.Equal("work", mill.State.Name);
    }

    [Fact]
    public void A_disabled_animator_stands_still()
    {
        var mill = Build(Mill);
        mill.SetBool("work", true);
        Headless.Step(3, 0.1f);
        // Disabling the animator, unlike switching off its node, keeps the pose: the wheel stays
        // at the -90 it reached in 0.3 s.
        mill.Enabled = false;
        Headless.Step(3, 0.1f);
        Assert.Equal(-90, mill.Node.Find("wheel")!.Angle, 1f);
        // Play is remembered while the animator is disabled. The state stays work until it is
        // enabled again.
        mill.Play("click");
        Assert.Equal("work", mill.State.Name);
        mill.Enabled = true;
        Assert.Equal("click", mill.State.Name);
    }

    [Fact]
    public void A_clone_of_a_running_model_is_as_the_layout_has_it()
    {
        var mill = Build(Mill);
        mill.SetBool("work", true);
        Headless.Step(3, 0.1f);
        // The clone is made while the wheel is at about -90, yet it starts from the layout and
        // without the value work.
        var copy = mill.Node.Clone().Get<Animator>()!;
        Assert.Equal(("idle", "closed", 0), (copy.State.Name, Door(copy), copy.Node.Find("wheel")!.Angle));
        copy.SetBool("work", true);
        // The copy runs by itself: 0.1 s at 300 degrees a second gives -30.
        Headless.Step(1, 0.1f);
        Assert.Equal(-30, copy.Node.Find("wheel")!.Angle, 1f);
    }

    /// <summary>
    /// walk chooses between two clips of different length by depth, turn takes its clip from the
    /// assets, and three needs two conditions at once. The clips front and back loop, while bob
    /// does not.
    /// </summary>
    private const string Actor = """
        <model name="actor">
          <Animator>
            <state name="idle" mirror="-side"/>
            <state name="walk" when="walk" mirror="-side">
              <choice clip="front" depth="-1"/>
              <choice clip="back" depth="1"/>
            </state>
            <state name="turn" clip="fx/bob" when="spin"/>
            <state name="three" when="count=3 !walk"/>
            <clip name="front" length="2" loop="true"><track node="look" value="sprite" keys="0:a/front"/></clip>
            <clip name="back" length="1" loop="true"><track node="look" value="sprite" keys="0:a/back"/><track node="look" value="pos" keys="0:0,0 1:0,10"/></clip>
          </Animator>
          <sprite name="look"/>
        </model>
        """;

    [Fact]
    public void Values_choose_the_clip_and_the_side()
    {
        var actor = Build(Actor);
        var look = actor.Node.Find("look")!;
        // depth -1 is the choice front. The mirror is -side, so side 1 turns the actor to a scale
        // of -1.
        actor.SetFloat("depth", -1);
        actor.SetFloat("side", 1);
        actor.SetBool("walk", true);
        Headless.Step(5, 0.1f);
        Assert.Equal(("front", -1f), (look.Get<SpriteRenderer>()!.Sprite!.Name, actor.Node.Scale.X));
        // 0.7 is nearer to 1 than to -1, so back is chosen. The step goes on at the same part of
        // its round: 0.5 s of 2 is a quarter, and a quarter of the way to 10 is 2.5.
        actor.SetFloat("depth", 0.7f);    // the same step, seen from behind
        actor.SetFloat("side", -1);
        Assert.Equal(("back", 2.5f, 1f), (look.Get<SpriteRenderer>()!.Sprite!.Name, look.LocalPosition.Y, actor.Node.Scale.X));
        // three also asks for !walk, so the count alone changes nothing until walk is off.
        actor.SetInt("count", 3);
        Assert.Equal("walk", actor.State.Name);
        actor.SetBool("walk", false);
        Assert.Equal("three", actor.State.Name);
    }

    [Fact]
    public void A_trigger_counts_once_each_time()
    {
        var actor = Build(Actor);
        actor.SetTrigger("spin");
        // The trigger is used up as soon as it has led to the state, so it reads false again.
        Assert.Equal(("turn", "bob", false), (actor.State.Name, actor.Clip!.Name, actor.GetBool("spin")));
        // bob lasts 1 s and does not loop, so after 1.2 s it rests at its end, with Time 1 and the
        // last key at 8.
        Headless.Step(12, 0.1f);
        Assert.Equal((1f, 8f), (actor.State.Time, actor.Node.LocalPosition.Y));
        // A trigger starts its state over even when the animator is in it already.
        actor.SetTrigger("spin");
        Assert.Equal(0, actor.State.Time);
        Headless.Step(1, 0.1f);
        // idle has no clip, so the node returns to its place in the layout.
        actor.Play("idle");
        Assert.Equal(("idle", 0f), (actor.State.Name, actor.Node.LocalPosition.Y));
    }

    [Fact]
    public void What_is_missing_is_harmless()
    {
        var empty = new Node("empty", Node.Root).Add<Animator>();
        // A value that the layout does not mention can be set and read back, but it does not count
        // as a parameter.
        empty.SetFloat("x", 2);
        empty.SetTrigger("y");
        empty.Play("z");
        Headless.Step();
        Assert.Equal((2f, false, 0, ""), (empty.GetFloat("x"), empty.Has("x"), empty.ParameterCount, empty.State.Name));
        var mill = Build(Mill);
        // An unknown state leaves the animator where it is. idle has no clip and tells Time 1, the
        // same as a clip that has ended.
        mill.Play("no such state");
        Assert.Equal(("idle", 1f), (mill.State.Name, mill.State.Time));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// Check reads the layout without building nodes. The message need only be among those it
    /// tells, and a misspelt attribute such as nodes is told as well, not passed over.
    /// </summary>
    [Theory]
    [InlineData("<state name='a' clip='b'/>", "there is no clip called b")]
    [InlineData("<state name='a' then='b'/>", "there is no state called b")]
    [InlineData("<state name='a' when='x=y'/>", "when=\"x=y\" cannot be read")]
    [InlineData("<clip name='a'><track value='angel' keys='0:1'/></clip>", "there is no value called angel")]
    [InlineData("<clip name='a'><track value='angle' keys='0:1 x:2'/></clip>", "\"x:2\" is no key of angle")]
    [InlineData("<clip name='a' length='1'><event time='2' call='B'/></clip>", "a ends before its last key or event")]
    [InlineData("<clip name='a'><track node='b' value='angle' keys='0:1'/></clip>", "Animator has no node b")]
    [InlineData("<clip name='a'><track nodes='b' value='angle' keys='0:1'/></clip>", "track has no nodes")]
    public void Mistakes_are_named(string content, string message) =>
        Assert.Contains(new Template($"<model><Animator>{content}</Animator></model>", "Bad.xml").Check(), it => it.Contains(message));

    [Fact]
    public void Many_running_animators_leave_no_garbage()
    {
        var mills = Enumerable.Range(0, 300).Select(_ => Build(Mill)).ToArray();
        foreach (var mill in mills) mill.SetBool("work", true);
        // Runs before the measurement, so what the animators set up in their first frames is not
        // counted.
        Headless.Step(80);
        Assert.Equal(0, Headless.Garbage(80));
        // OnTurn falls at 0.6 s of each 1.2 s round, that is at 0.6, 1.8, 3.0 and 4.2 s. Four
        // turns show that the mills really ran while garbage was measured, for between 4.2 and 5.4
        // s in all.
        Assert.Equal(4, mills[0].Node.Parent!.Get<Listener>()!.Turns);
    }
}
