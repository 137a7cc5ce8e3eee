using Player;

namespace QuayMeadow.Server;

/// <summary>Of some games the server sees only the end. It knows how long they take at least.</summary>
internal static class PlayingTime
{
    private const string Key = "playing_since";

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (!entered.IsAgain && call.RunOn(entered.MapId) != null) Begin(call, entered.MapId);
    }

    extension(Call call)
    {
        /// <summary>Refuses a win that comes too soon after the player has, or after the last one.</summary>
        /// <param name="seconds">That the quickest player needs.</param>
        public void RequirePlayed(int mapId, int seconds)
        {
            call.Require(call.ClientNow - call.Get<KeptNumber>(mapId, Key).Value >= seconds, "Nobody is that fast");
            Begin(call, mapId);
        }
    }

    private static void Begin(Call call, int mapId) => call.Get<KeptNumber>(mapId, Key).Value = call.Now;
}
