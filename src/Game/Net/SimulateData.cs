namespace QuayMeadow.Game;

/// <summary>A message that the game gives to the handler of a reply key before the server has answered.</summary>
public sealed class SimulateData
{
    /// <summary>Asked when the request is posted; false leaves the simulation out.</summary>
    public required Func<bool> dispose { get; init; }
    public required object protoObject { get; init; }

    /// <summary>The server's own message under this key is not needed.</summary>
    public bool ignoreResponse { get; init; }

    /// <summary>The action that brings the true state back when the request fails.</summary>
    public required string Restore { get; init; }
}
