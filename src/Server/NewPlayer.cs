/*
 * Fills the record of a new player, who starts on map 1 with full energy, counted as refreshed at
 * this moment.
 */
namespace QuayMeadow.Server;

/// <summary>What everybody begins with.</summary>
internal static class NewPlayer
{
    public static void Begin(Call call)
    {
        var player = call.Player;
        player.UserId = call.UserId;
        player.UserName = "Wren";
        player.Avatar = 18000;
        player.Level = 1;
        player.GoldNum = 300;
        player.GemNum = 20;
        player.PowerNum = call.EnergyMax;
        player.PowerRefreshTime = call.Now;
        player.CurrentMap = 1;
    }
}
