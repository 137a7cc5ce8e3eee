using QuayMeadow.Game;
using QuayMeadow.Server;

namespace QuayMeadow.Desktop;

/// <summary>The game's own server: in this process, on other threads, with its data beside the player's.</summary>
internal sealed class LocalServer(Options options) : IAsyncDisposable
{
    private Task<GameServer>? starting;

    /// <summary>Begins to start it, or tries once more when that has failed.</summary>
    public async Task<SourceUrlConfig> Start()
    {
        if (starting is null or { IsCompleted: true, IsCompletedSuccessfully: false })
            starting = GameServer.Start(new() { Data = Path.Combine(options.Data, "server"), Content = options.Content });
        var server = await starting;
        return SourceUrlConfig.Of(
            new()
            {
                url = server.ActionUrl, notice = server.NoticeUrl, chat_socket_url = server.ActionUrl,
                game_socket_port = server.GamePort, chat_socket_port = server.ChatPort,
            },
            new() { sourceUrl = server.ResourceUrl, cdnUrl = server.ResourceUrl, public_key = server.ResourceKey });
    }

    public async ValueTask DisposeAsync()
    {
        if (starting is { IsCompletedSuccessfully: true }) await starting.Result.DisposeAsync();
    }
}
