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

    /// <summary>Whether the player takes part in the activities of the cooperative.</summary>
    [ServerAction("change_join_tag")]
    public static void JoinActivities(Call call, bool v)
    {
        call.Player.IsJoinCoopActivity = v;
        call.Reply("player", call.Player);
    }
}
