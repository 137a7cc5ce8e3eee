/*
 * Tells the client where its server is: the remote one from the command line, or one started in
 * this process. Find is the way in, and opens the data folder before anything else. StartOwn and
 * Open start the server and turn known failures into a StartUpTrouble for the player, who can then
 * try again through Find.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Server;

namespace QuayMeadow.Desktop;

/// <summary>The servers of this game: those that the command line names, or its own, which runs in this process on other threads.</summary>
internal sealed class Servers(Options options, DataFolder folder) : IAsyncDisposable
{
    /// <summary>
    /// Shared by all calls of Find: one that comes during the start awaits the same task, and one
    /// after it gets the same server. Only a failed task is replaced.
    /// </summary>
    private Task<GameServer>? own;
    private bool goesOnWithout;

    /// <summary>Starts the game's own, or tries once more when that has failed.</summary>
    public async Task<SourceUrlConfig> Find()
    {
        if (folder.Open() is { } trouble) throw trouble;
        if (options.Server is { } remote) return At(remote, options.GamePort, options.ChatPort, options.ServerKey);
        if (own is null or { IsFaulted: true }) own = StartOwn();
        var server = await own;
        return At(new Uri(server.ActionUrl), server.GamePort, server.ChatPort, server.ResourceKey);
    }

    public async ValueTask DisposeAsync()
    {
        // Result does not block here, since the task has already completed.
        if (own is { IsCompletedSuccessfully: true }) await own.Result.DisposeAsync();
    }

    private async Task<GameServer> StartOwn()
    {
        var server = await Open();
        Log.Info($"Play here, too: {server.Directions}");
        // a process takes its time over its first request, and the window is not open yet
        new WebRequest(server.ResourceUrl).Send();
        return server;
    }

    private async Task<GameServer> Open()
    {
        try
        {
            // Show brings developer rights and plenty with it, even without the developer option.
            return await GameServer.Start(new()
            {
                Data = Path.Combine(options.Data, "server"), Content = options.Content, TestShop = true,
                Developer = options.Developer || options.Show != null, Plenty = options.Show != null,
                HasPlayers = DeviceTicket.Exists, GoesOnWithout = goesOnWithout, Owner = static () => (LoginView.Channel, DeviceTicket.Read()),
            });
        }
        catch (LostPlayersException error)
        {
            // The message names the time of the copy when there is one. Both kinds offer
            // GoOnWithout as the way on.
            throw error.Copied is { } time
                ? new StartUpTrouble("database.copy.tips", [error.File, $"{time:yyyy-MM-dd HH:mm}"], error, GoOnWithout)
                : new StartUpTrouble("database.missing.tips", [error.File], error, GoOnWithout);
        }
        catch (UnreadableDatabaseException error)
        {
            throw new StartUpTrouble("database.damaged.tips", [error.File], error);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or System.Data.Common.DbException)
        {
            throw new StartUpTrouble("data.unwritable.tips", [options.Data], error);
        }
    }

    /// <summary>
    /// Starts nothing itself: the failed task makes the next Find call Open again, which then
    /// passes the flag on.
    /// </summary>
    private void GoOnWithout() => goesOnWithout = true;

    private static SourceUrlConfig At(Uri server, int gamePort, int chatPort, string key)
    {
        // Keeps only scheme, host and port; a path or query in the address given is dropped.
        string root = server.GetLeftPart(UriPartial.Authority), resources = root + "/res/";
        // The {0} is not filled in here, for the string is not interpolated.
        return SourceUrlConfig.Of(
            new() { url = root + "/api", notice = root + "/notice/{0}", chat_socket_url = root, game_socket_port = gamePort, chat_socket_port = chatPort },
            new() { sourceUrl = resources, cdnUrl = resources, public_key = key });
    }
}
