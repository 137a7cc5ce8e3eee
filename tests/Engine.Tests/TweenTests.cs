/*
 * Checks tweens and sequences against the headless clock. Making a tween moves nothing yet: it
 * advances only in Headless.Step, which Run calls in steps of 0.05 seconds. The tests work on the
 * one node that the constructor made. The constructor and Dispose restart the world, so that no
 * tween runs on into another test.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

public sealed class TweenTests : IDisposable
{
    private readonly Node node;

    public TweenTests()
    {
        Headless.Start(static () => { });
        node = new Node("a", Node.Root);
    }

    public void Dispose() => Headless.Start(static () => { });

    /// <summary>
    /// Counts the time down. The limit is 0.001 and not 0, so that what rounding leaves over does
    /// not cause one step more.
    /// </summary>
    private static void Run(float seconds)
    {
        for (; seconds > 0.001f; seconds -= 0.05f) Headless.Step(1, 0.05f);
    }

    [Fact]
    public void The_start_is_read_when_it_begins_to_move()
    {
        Tween.MoveX(node, 10, 1).Delay(0.5f).Ease(Ease.Linear);
        node.Position = new Vector3(4, 7, 0);
        Run(1);
        // Half a second of waiting, then half of the way from 4 to 10. A start read when the tween
        // was made would give 5.
        Assert.Equal(7, node.Position.X, 2);
        Assert.Equal(7, node.Position.Y);
        Run(0.6f);
        Assert.Equal(10, node.Position.X);
    }

    [Fact]
    public void Length_0_ends_in_the_next_step()
    {
        bool done = false;
        Tween.Scale(node, 3, 0).OnDone(() => done = true);
        Assert.False(done);
        Headless.Step();
        Assert.True(done);
        Assert.Equal(3, node.Scale.X);
    }

    /// <summary>
    /// With yoyo the second lap runs back: at 1.25 it is a quarter of the way from 10 to 0. A count
    /// of -1 goes on without end, here for seven laps and a half.
    /// </summary>
    [Theory]
    [InlineData(2, false, 1.5f, 5)]
    [InlineData(2, true, 1.25f, 7.5f)]
    [InlineData(2, true, 3, 0)]
    [InlineData(-1, false, 7.5f, 5)]
    public void Loops(int times, bool yoyo, float seconds, float x)
    {
        Tween.MoveX(node, 10, 1).Ease(Ease.Linear).Loops(times, yoyo);
        Run(seconds);
        Assert.Equal(x, node.Position.X, 1);
    }

    [Fact]
    public void A_sequence_runs_its_parts_in_time_and_back()
    {
        var calls = new List<float>();
        new Sequence()
            .Append(Tween.MoveX(node, 10, 1).Ease(Ease.Linear))
            .Join(Tween.MoveY(node, 10, 0.5f).Ease(Ease.Linear))
            .Call(() => calls.Add(node.Position.X))
            .Append(Tween.MoveX(node, 0, 1).Ease(Ease.Linear))
            .Loops(2, true).OnDone(() => calls.Add(-1));
        Run(0.5f);
        Assert.Equal(new Vector3(5, 10, 0), node.Position with { X = MathF.Round(node.Position.X, 2) });
        Run(1);
        Assert.Equal(5, node.Position.X, 1);
        Run(1);
        // Time 2.5 is half a second into the way back. It mirrors 1.5, where the last move is half
        // done.
        Assert.Equal(5, node.Position.X, 1);
        Run(1.6f);
        Assert.Equal(0, node.Position.X, 1);
        // One comes from Call and one from OnDone; calling again on the way back would add a
        // third.
        Assert.Equal(2, calls.Count);
    }

    [Theory]
    [InlineData(0.75f, 0.8f)]    // as floats, start and length add up to more than the sum less the start
    [InlineData(0.5f, 0.5f)]
    public void The_last_step_of_a_sequence_ends_with_it(float start, float seconds)
    {
        int done = 0;
        new Sequence().Insert(start, Tween.MoveX(node, 10, seconds).OnDone(() => done++));
        Run(start + seconds + 0.1f);
        Assert.Equal((1, 10), (done, node.Position.X));
    }

    [Fact]
    public void Killing_a_node_leaves_its_widgets_fade()
    {
        var image = node.Add<Image>();
        bool done = false;
        Tween.Move(node, new Vector3(9), 1).OnDone(() => done = true);
        Tween.Fade(image, 0, 1);
        Run(0.1f);
        // The fade is aimed at the image and not at the node, so Kill completes only the move and
        // its OnDone.
        Tween.Kill(node, complete: true);
        Assert.True(done);
        Assert.Equal(9, node.Position.X);
        Run(1);
        Assert.Equal(0, image.Colour.A, 3);
    }

    [Fact]
    public void A_destroyed_target_ends_silently()
    {
        bool done = false;
        var tween = Tween.Turn(node, 720, 1).OnDone(() => done = true);
        node.DestroyNow();
        Run(2);
        Assert.False(done || tween.Running);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Swings_come_home()
    {
        node.Scale = new Vector2(2);
        Tween.Punch(node, new Vector2(0.5f), 0.5f);
        Tween.Shake(node, 3, 0.5f);
        Run(0.05f);
        Assert.NotEqual(2, node.Scale.X);
        Run(0.5f);
        // Compared exactly, because a swing has to put back the values it found.
        Assert.Equal((new Vector2(2), Vector3.Zero), (node.Scale, node.Position));
    }

    [Fact]
    public void A_text_is_written_letter_by_letter_with_whole_tags()
    {
        var label = node.Add<Label>();
        // Five characters are seen: tags do not count, and the emoji is one although it takes two
        // chars. Half the time shows two of them, so the closing tag is not there yet.
        Tween.Text(label, "A<b>yo</b>😀!", 1).Ease(Ease.Linear);
        Run(0.5f);
        Assert.Equal("A<b>y", label.Text);
        Run(0.3f);
        Assert.Equal("A<b>yo</b>😀", label.Text);
        Run(0.3f);
        Assert.Equal("A<b>yo</b>😀!", label.Text);
    }
}
