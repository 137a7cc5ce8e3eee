namespace QuayMeadow.Server.Tests;

/// <summary>Gives every test a server of its own, whose clock stands still, and a player who has just begun.</summary>
public abstract class ServerTest : IAsyncLifetime
{
    // with all that a user's folder may have in its name
    private readonly string folder = Directory.CreateTempSubdirectory("Wren's server; new = ").FullName;

    protected GameServer Server { get; set; } = null!;

    protected TestPlayer Wren { get; set; } = null!;

    protected string DataFolder => Path.Combine(folder, "data");

    protected string ContentFolder => Path.Combine(folder, "content");

    /// <summary>What the server can do; a test may add to it.</summary>
    protected virtual IEnumerable<Type> Features => new GameServerOptions { Data = "", Content = "" }.Features;

    public async ValueTask InitializeAsync()
    {
        TestContent.Write(ContentFolder);
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await Wren.Post("player");
    }

    public async ValueTask DisposeAsync()
    {
        await Server.DisposeAsync();
        Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }

    protected GameServerOptions Options => new()
    {
        Data = DataFolder, Content = ContentFolder, Developer = true, TestShop = true, Clock = new ServerClock(standsAt: 1_800_000_000),
        Features = [.. Features],
    };

    protected Task<GameServer> Start(bool developer = true) => GameServer.Start(Options with { Developer = developer, TestShop = developer });

    protected async Task Restart()
    {
        await Server.DisposeAsync();
        Server = await Start();
    }
}
