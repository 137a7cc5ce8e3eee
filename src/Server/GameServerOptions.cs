namespace QuayMeadow.Server;

public sealed record GameServerOptions
{
    /// <summary>The folder that the server owns: accounts, players, updates of the resource files, the notice.</summary>
    public required string Data { get; init; }

    /// <summary>The built content: data tables and the resource files that the game came with.</summary>
    public required string Content { get; init; }

    /// <summary>
    /// The login of the one player whose server this is. It always opens the island here: whatever opened it before may be lost.
    /// Asked for when there is a file of players: a ticket that lay there before it would tell of a loss if the start got no further.
    /// </summary>
    public Func<(string Channel, string Ticket)>? Owner { get; init; }

    /// <summary>Somebody has played here before. Then a missing file of players is a loss and no beginning.</summary>
    public bool HasPlayers { get; init; }

    /// <summary>The owner knows that the players' file is lost and goes on: with its copy, or anew where there is none.</summary>
    public bool GoesOnWithout { get; init; }

    // 0 = that of the last start, or any other when it is taken
    public int HttpPort { get; init; }
    public int GamePort { get; init; }
    public int ChatPort { get; init; }

    /// <summary>Lets anybody in by name and obeys the console: for developers' own servers.</summary>
    public bool Developer { get; init; }

    /// <summary>Gives for nothing what a store would sell: there is no money behind it.</summary>
    public bool TestShop { get; init; }

    /// <summary>Whoever comes new owns enough of everything to fill any window.</summary>
    public bool Plenty { get; init; }

    public ServerClock Clock { get; init; } = new();

    /// <summary>Where the methods are that answer actions.</summary>
    internal IReadOnlyList<Type> Features { get; init; } = typeof(GameServerOptions).Assembly.GetTypes();
}
