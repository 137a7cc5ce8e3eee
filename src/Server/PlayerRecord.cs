/*
 * Answers a client's request for the player with two replies, the player and then the single_use
 * record.
 */
using Player;

namespace QuayMeadow.Server;

/// <summary>The player's own record.</summary>
internal static class PlayerRecord
{
    [ServerAction("player")]
    public static void Show(Call call)
    {
        call.Reply("player", call.Player);
        call.Reply("single_use", call.Get<SingleUse>("single_use"));
    }
}
