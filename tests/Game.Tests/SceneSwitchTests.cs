/*
 * Checks the black curtain between two maps and the waiting view, counting frames or seconds by
 * hand. Show hands the curtain three callbacks that write into one list, and Told reads that list
 * and empties it, so each assertion sees only what happened since the last. The order of the
 * entries is therefore the order in which the curtain called back.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class SceneSwitchTests : UiTest
{
    private readonly List<string> told = [];

    /// <summary>
    /// The callbacks are passed as black, begins, open, but a full run calls begins first.
    /// </summary>
    private void Show(string name) => SwitchSceneView.Show(() => told.Add(name + " black"), _ => told.Add(name + " begins"), _ => told.Add(name + " open"));

    private string Told
    {
        get
        {
            string all = string.Join(", ", told);
            told.Clear();
            return all;
        }
    }

    private static SwitchSceneView View => GUIManager.Live<SwitchSceneView>()!;

    [Fact]
    public void The_old_map_goes_when_nobody_sees_it()
    {
        Show("first");
        Headless.Step(12);
        Assert.Equal("first begins", Told);
        Assert.Equal(0, View.canvas_group.Alpha);
        Headless.Step(28);
        Assert.Equal("first black", Told);
        Assert.Equal(1, View.canvas_group.Alpha);
        Show("second");
        // On a screen that is already black the second call gets open and begins at once, while
        // the first one's open still comes later.
        Assert.Equal("second open, second begins", Told);
        Headless.Step(45);
        Assert.Equal("first open", Told);

        Gui.HideLayout(LayoutType.SwitchSceneView, _ => told.Add("closed"));
        Headless.Step(70);
        Assert.Equal("", Told);
        Headless.Step(50);
        Assert.Equal("closed", Told);
    }

    [Fact]
    public void Hidden_too_early_it_loses_nobody_who_waits()
    {
        Show("it");
        Headless.Step(10);
        Gui.HideLayout(LayoutType.SwitchSceneView);
        Headless.Step(170);
        // Hiding during the fade does not cut the run short: all three callbacks come before the
        // view is gone.
        Assert.Equal("it begins, it black, it open", Told);
        Assert.False(GUIManager.IsShow(LayoutType.SwitchSceneView));
    }

    [Fact]
    public void A_restart_forgets_the_map_that_was_to_come()
    {
        Show("it");
        Headless.Step(10);
        Gui.Destroy();
        Headless.Step(90);
        Assert.Equal("it begins", Told);
    }

    [Fact]
    public void Waiting_ends_by_itself_once()
    {
        Gui.ShowLayout(LayoutType.LoadingView);
        Headless.Advance(2);
        Gui.HideLayout(LayoutType.LoadingView);
        Gui.ShowLayout(LayoutType.LoadingView);
        Headless.Advance(4);
        // Six seconds after the first showing, but four after the second. A timer left over from
        // the first would have closed the view by now, as the next step shows that six seconds
        // suffice.
        Assert.True(GUIManager.IsShow(LayoutType.LoadingView));
        Headless.Advance(2);
        Assert.False(GUIManager.IsShow(LayoutType.LoadingView));
    }
}
