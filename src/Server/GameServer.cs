using System.Net;
using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Abstractions;
using Microsoft.Extensions.Options;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The game server: in the game's own process, or alone.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>Bytes. Anybody may post, and what is posted is held in memory.</summary>
    private const int LongestRequest = 256 * 1024;

    /// <summary>At each of the three ports. A player has a handful.</summary>
    private const int MostConnections = 1000;

    private const int SendBuffer = 256 * 1024;

    private readonly Database database;
    private readonly KestrelServer kestrel;
    private readonly ListenOptions http, gameSocket, chatSocket;
    private readonly SocketHub game, chat;
    private readonly HttpFront front;
    private readonly Task copying;

    private GameServer(GameServerOptions options)
    {
        Directory.CreateDirectory(options.Data);
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(options.Data, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        var players = Path.Combine(options.Data, "server.db");
        database = SafetyCopy.Open(players, options);
        if (options.Owner?.Invoke() is var (channel, ticket))
            database.InTransaction(() => Accounts.OpenTo(database, channel, ticket));
        copying = Task.Run(() => SafetyCopy.Take(players));
        var resourceKey = OpenResourceKey();
        ResourceKey = Convert.ToBase64String(resourceKey.ExportSubjectPublicKeyInfo());
        Clock = options.Clock;
        Clock.Start(database);

        var actions = new ActionRunner(database, ServerTables.Open(options.Content), options, Push);
        // three heartbeats each
        game = new SocketHub(Recognise, (user, sent) => actions.Answer(Line.Game, user, sent), TimeSpan.FromSeconds(90));
        chat = new SocketHub(Recognise, (user, sent) => actions.Answer(Line.Chat, user, sent), TimeSpan.FromSeconds(30));

        front = new HttpFront(
            actions,
            new Notices(Path.Combine(options.Data, "notice.json")),
            new ResourceFiles(options.Content, Path.Combine(options.Data, "res"), resourceKey));

        var ports = new KestrelServerOptions { AddServerHeader = false };
        ports.Limits.MaxRequestBodySize = LongestRequest;
        ports.Limits.MaxConcurrentConnections = MostConnections;
        int[] asked = [options.HttpPort, options.GamePort, options.ChatPort], wanted = [.. asked.Zip(ReadPorts(), static (it, last) => it != 0 ? it : last)];
        http = Listen(ports, wanted[0]);
        gameSocket = Listen(ports, wanted[1], game.Serve);
        chatSocket = Listen(ports, wanted[2], chat.Serve);
        kestrel = new KestrelServer(
            Options.Create(ports),
            new SocketTransportFactory(Options.Create(new SocketTransportOptions { CreateBoundListenSocket = it => Bind((IPEndPoint)it, asked) }), NullLoggerFactory.Instance),
            NullLoggerFactory.Instance);
    }

    public ServerClock Clock { get; }

    /// <summary>Where actions are posted.</summary>
    public string ActionUrl => $"{HttpRoot}api";

    /// <summary>The notice, with {0} for the language.</summary>
    public string NoticeUrl => HttpRoot + "notice/{0}";

    /// <summary>The folder of the resource files.</summary>
    public string ResourceUrl => $"{HttpRoot}res/";

    /// <summary>The public key that the lists of resource files are checked with.</summary>
    public string ResourceKey { get; }

    public int GamePort => gameSocket.IPEndPoint!.Port;
    public int ChatPort => chatSocket.IPEndPoint!.Port;

    /// <summary>The options with which another game finds this server.</summary>
    public string Directions => $"--server {HttpRoot} --ports {GamePort},{ChatPort} --key {ResourceKey}";

    private string HttpRoot => $"http://{http.IPEndPoint}/";

    /// <summary>Comes back at once; the server starts on another thread.</summary>
    public static Task<GameServer> Start(GameServerOptions options) => Task.Run(async () =>
    {
        var server = new GameServer(options);
        await server.kestrel.StartAsync(server.front, CancellationToken.None);
        server.KeepPorts();
        return server;
    });

    /// <summary>Sends a message to a user who is connected to the game socket.</summary>
    public void Push(int userId, SOCKET_REQUEST_ID id, object message) => Push(userId, Line.Game, BytesWrapper.ToFrame(id, message));

    public async ValueTask DisposeAsync()
    {
        // whoever is still connected is cut off
        await kestrel.StopAsync(new CancellationToken(canceled: true));
        kestrel.Dispose();
        await copying;
        database.Dispose();
    }

    /// <summary>Each connection has a buffer like this one's. Left alone, the system gives megabytes to who does not read.</summary>
    private static Socket Bind(IPEndPoint place, int[] asked)
    {
        Socket socket;
        try
        {
            socket = SocketTransportOptions.CreateDefaultBoundListenSocket(place);
        }
        catch (SocketException) when (!asked.Contains(place.Port))
        {
            // somebody else has it by now
            socket = SocketTransportOptions.CreateDefaultBoundListenSocket(new IPEndPoint(place.Address, 0));
        }
        socket.SendBufferSize = SendBuffer;
        return socket;
    }

    private static ListenOptions Listen(KestrelServerOptions ports, int port, Func<ConnectionContext, Task>? socket = null)
    {
        ListenOptions? listening = null;
        ports.Listen(IPAddress.Loopback, port, it => listening = it);
        if (socket != null)
            listening!.Run(socket);
        return listening!;
    }

    private void Push(int userId, Line line, byte[] frame) => (line == Line.Chat ? chat : game).Push(userId, frame);

    private void Recognise(int userId, string token) => database.InTransaction(() => Accounts.Recognise(database, userId, token));

    /// <summary>Those of the last start, by which other games know this server; 0 for none yet.</summary>
    private int[] ReadPorts() =>
        database.Run("SELECT bytes FROM message WHERE user_id = 0 AND name = 'ports'") is string kept ? [.. kept.Split(' ').Select(int.Parse)] : [0, 0, 0];

    private void KeepPorts() => database.InTransaction(() =>
        database.Run("INSERT OR REPLACE INTO message (user_id, name, bytes) VALUES (0, 'ports', $0)", $"{http.IPEndPoint!.Port} {GamePort} {ChatPort}"));

    /// <summary>Made on the first start. The private half never leaves the database.</summary>
    private ECDsa OpenResourceKey() => database.InTransaction(() =>
    {
        var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        if (database.Run("SELECT bytes FROM message WHERE user_id = 0 AND name = 'resource_key'") is byte[] kept)
            key.ImportPkcs8PrivateKey(kept, out _);
        else
            database.Run("INSERT INTO message (user_id, name, bytes) VALUES (0, 'resource_key', $0)", key.ExportPkcs8PrivateKey());
        return key;
    });
}
