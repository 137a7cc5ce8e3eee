/*
 * Opens the views listed in ViewExamples one after another through the developer line, in a
 * logged-in game, and checks that no errors were recorded on the way.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class ViewExamplesTests
{
    [Fact]
    public void Every_view_that_tells_of_something_opens_for_a_developer()
    {
        using var game = new GameFixture(plenty: true).Login();
        Prefs.SetInt("GEM_TIPS_SETTING", 1);
        GameFixture.EnterInPeace();
        List<string> shut = [];
        foreach (string view in ViewExamples.Names)
        {
            Assert.True(DeveloperLine.Run(view));
            try
            {
                Headless.Until(() => DeveloperLine.IsShown(view), 20);
            }
            catch (TimeoutException)
            {
                // A view that stays shut is only noted here, so one run names them all in the
                // final message.
                shut.Add(view);
            }
            Headless.Step(10);
            GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
            Headless.Step(10);
        }
        Assert.Equal("", string.Join(' ', shut));
        Assert.Empty(Headless.Errors);
    }
}
