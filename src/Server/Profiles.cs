using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// What everybody may know of a player, and finds them by. People whom the game plays have one as soon as a feature keeps it, and only
/// then anything else that is theirs.
/// </summary>
/// <param name="LastSeen">When they last logged in, or gave a sign of life since.</param>
/// <param name="Language">What their client speaks.</param>
[Rows(key: nameof(UserId), nameof(Name) + " COLLATE NOCASE", nameof(LastSeen))]
internal sealed record Profile(int UserId, string Name, int Level, int Avatar, int LastSeen, string Language = "");

/// <summary>The player's client is there.</summary>
/// <param name="Line">The socket that it has sent its heartbeat over.</param>
internal readonly record struct Heartbeat(Line? Line);

internal static class Profiles
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Rows<Profile>().Keep(call.Describe(new(call.UserId, "", 0, 0, call.Now, call.Language)));

    [Hears]
    public static void OnLevel(Call call, LevelReached _) => call.RenewProfile();

    [SocketAction(SOCKET_REQUEST_ID.TICK)]
    public static void OnHeartbeat(Call call, Tick _)
    {
        call.Happened(new Heartbeat(call.Line));
        if (call.ProfileOf(call.UserId) is { } profile) call.Rows<Profile>().Keep(profile with { LastSeen = call.Now });
    }

    extension(Call call)
    {
        public Profile? ProfileOf(int userId) => call.FindProfiles($"UserId = {userId}").FirstOrDefault();

        /// <summary>Neighbours are called as the player's language has it.</summary>
        public IEnumerable<Profile> FindProfiles(FormattableString condition) =>
            call.Rows<Profile>().Where(condition).Select(it => Neighbours.Find(it.UserId) is { } one ? it with { Name = call.NameOf(one) } : it);

        /// <summary>Whether there is anybody with this id.</summary>
        public bool IsKnown(int userId) => Accounts.Exist(call.Database, userId) || call.ProfileOf(userId) != null;

        /// <summary>Who has this id or a name that begins so, in capitals or not. Whoever was here last comes first.</summary>
        public List<Profile> FindPlayers(string text, int most)
        {
            int id = int.TryParse(text, out int number) ? number : 0;
            return [.. call.FindProfiles($"""
                UserId = {id} OR Name COLLATE NOCASE >= {text} AND Name COLLATE NOCASE < {text + char.ConvertFromUtf32(0x10FFFF)}
                ORDER BY UserId = {id} DESC, LastSeen DESC LIMIT {most}
                """)];
        }

        /// <summary>The player's name, level or avatar has changed.</summary>
        public void RenewProfile()
        {
            if (call.ProfileOf(call.UserId) is { } profile) call.Rows<Profile>().Keep(call.Describe(profile));
        }

        private Profile Describe(Profile known) => known with { Name = call.Player.UserName, Level = call.Player.Level, Avatar = call.Player.Avatar };
    }
}
