/*
 * Enters commands in the console layout and counts the player's own chat lines to see that they
 * come at one a second and stop when told to.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class ConsoleTests
{
    [Fact]
    public void The_chat_is_filled_by_one_line_a_second_until_that_ends()
    {
        using var game = new GameFixture(plenty: true).Login();
        AssetBundles.AssetBundleManager.LoadAssetSync<Template>("layout", "csGMLayout")!.Build(Node.Root);
        var console = csGMLayout.Instance!;
        // Entered twice because the second must not start another stream; two would break the
        // upper bound below.
        foreach (string line in (string[])["chat on", "chat on"]) Enter(line);
        var (before, begun) = (Lines, Time.Now);
        game.Advance(5);
        Headless.Until(() => Lines >= before + 4);
        Enter("chat off");
        Headless.Advance(2);
        int after = Lines;
        // The bound follows the time really passed: after 7.4 seconds at most 8 lines are allowed.
        Assert.InRange(after - before, 4, (int)(Time.Now - begun) + 1);
        game.Advance(5);
        Assert.Equal((after, "chat off"), (Lines, console.mInput.Text));

        void Enter(string line)
        {
            console.mInput.Text = line;
            console.OnInputSubmit();
        }
    }

    /// <summary>The player's own: others answer.</summary>
    private static int Lines => ChatDataManager.Instance.GetChatListByStartTimestamp(0, out _).Count(static it => it.userId == NetworkManager.Instance.UserID);
}
