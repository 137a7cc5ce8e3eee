/*
 * Logs in through the headless fixture and compares the player record with the network layer's
 * user id and the starting values.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class NetLoginTests
{
    [Fact]
    public void A_login_brings_the_player()
    {
        using var game = new GameFixture().Login();
        var player = PlayerDataManager.Instance.Player!;
        Assert.Equal((NetworkManager.Instance.UserID, 1, 300, 20), (player.UserId, player.Level, player.GoldNum, player.GemNum));
        Assert.Empty(Headless.Errors);
    }
}
