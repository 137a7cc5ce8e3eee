/*
 * Runs small helpers against a headless engine: counting texts, shortened texts, a pulsing button,
 * node and number tools, and the check of player names. The constructor starts the engine and
 * hangs a label 200 wide and 50 high under the root; the text and button tests work on it. Watch
 * drives the timers by hand, so a count moves by exact steps. Dispose destroys the shared timer
 * manager after each test.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class UtilsTests : IDisposable
{
    private readonly Label label;

    public UtilsTests()
    {
        Headless.Start(static () => { });
        var node = new Node("label", Node.Root);
        node.UseRect().SizeDelta = new(200, 50);
        label = node.Add<Label>();
    }

    public void Dispose() => TimerManager.Instance.Destroy();

    /// <summary>What the label shows after each tick.</summary>
    private string Watch(int ticks, float seconds)
    {
        var shown = new List<string>();
        for (int i = 0; i < ticks; i++)
        {
            TimerManager.Instance.Tick(seconds);
            shown.Add(label.Text);
        }
        return string.Join(' ', shown);
    }

    /// <summary>
    /// Ticks are half a second, and the first one still shows the start: 10, 15, 20 for a count of
    /// one second. Halves are cut off, so 1.5 shows as 1. A time of 0 shows the end at once. The
    /// last row needs an exact end, as a float cannot hold 2000000001.
    /// </summary>
    [Theory]
    [InlineData(10, 20, 1, "10g 15g 20g 20g")]
    [InlineData(3, 0, 1, "3g 1g 0g 0g")]
    [InlineData(5, 90, 0, "90g 90g 90g 90g")]
    [InlineData(2_000_000_000, 2_000_000_001, 0.5f, "2000000000g 2000000001g 2000000001g 2000000001g")]
    public void Numbers_count_to_their_end(int from, int to, float time, string shown)
    {
        UtilsFunc.DoTextNumberAnimate(label, from, to, time, "g");
        Assert.Equal(shown, Watch(4, 0.5f));
    }

    [Fact]
    public void A_new_count_is_not_disturbed_by_the_old()
    {
        // Two ticks of 0.1 leave this count of one second unfinished when the next one takes over
        // the label.
        UtilsFunc.DoTextNumberAnimate(label, 0, 100, 1, "");
        Watch(2, 0.1f);
        UtilsFunc.DoTextNumberAnimate(label, 1f, 2f, 2, 0.4f, " kg");
        Assert.Equal("1.00 kg 1.50 kg 2.00 kg", Watch(3, 0.2f));
    }

    [Fact]
    public void Long_texts_end_in_dots()
    {
        label.SetTextWithEllipsis("Wren");
        Assert.Equal("Wren", label.Text);
        label.SetTextWithEllipsis("Wren of the very long and winding shore");
        // The dots must be exactly three, so the character before them may not be a dot.
        Assert.Matches("^Wren.*[^.]\\.\\.\\.$", label.Text);
        Assert.True(label.PreferredWidth <= 200);
        // Each letter is an e with a combining accent; a cut between the two would leave a bare e
        // and fail the pattern.
        label.SetTextWithEllipsis(string.Concat(Enumerable.Repeat("e\u0301", 60)));
        Assert.Matches("^(e\u0301)+\\.\\.\\.$", label.Text);
    }

    [Fact]
    public void A_pulsing_button_comes_and_goes()
    {
        label.Node.SetButtonEffect(true, true);
        Headless.Step(60);
        Assert.Equal(1.1f, label.Node.Scale.X, 0.01f);
        Headless.Step(60);
        Assert.Equal(1, label.Node.Scale.X, 0.01f);
        Assert.Equal(0.7f, label.Node.Get<CanvasGroup>()!.Alpha, 0.01f);
        label.Node.SetButtonEffect(false, false);
        Headless.Step(30);
        Assert.Equal(1, label.Node.Scale.X, 0.01f);
    }

    [Fact]
    public void Small_tools()
    {
        var (a, b) = (new Node("a"), new Node("b"));
        b.LocalPosition = new(3, 4, 5);
        a.AddChild(b);
        Assert.Equal(default, b.LocalPosition);
        a.ClearChildren();
        Assert.Equal(0, a.ChildCount);
        Assert.Equal(Matrix4x4.Identity, Matrix4x4.CreateTranslation(1, 2, 3).RS());
        Assert.Equal([0, -7, 0], new[] { "12a", "-7", "" }.Select(CSVParser.GetAsInt));
        Utils.Random.Seed(0);
        Assert.Equal(1013904223u, Utils.Random.R());
        Assert.All(Enumerable.Range(0, 50), _ => Assert.InRange(Utils.Random.Rand(3, 5), 3u, 5u));
    }

    /// <summary>
    /// The empty entry in the list of words must not match every name, or "Wren" would not give 0.
    /// "my Gull" passes, so upper and lower case differ.
    /// </summary>
    [Theory]
    [InlineData("Wren", 0)]
    [InlineData("", 1)]
    [InlineData("abcdefghijklmnopqrstu", 1)]
    [InlineData("my gull-friend", 2)]
    [InlineData("my Gull", 0)]
    [InlineData("<b>Wren", 2)]
    [InlineData("Wren|Tam", 2)]
    [InlineData("Wren, Tam", 2)]
    [InlineData("Wren\n", 2)]
    [InlineData("Wren ", 3)]
    [InlineData("W  ren", 4)]
    public void Names_are_checked(string name, int fault) => Assert.Equal(fault, PlayerNames.Check(name, ["", "gull"]));
}
