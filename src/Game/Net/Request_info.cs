namespace QuayMeadow.Game;

/// <summary>An action that waits for its turn, or for its answer.</summary>
public sealed class Request_info
{
    public required string action { get; init; }
    public Form form { get; init; } = [];

    /// <summary>After the handlers of the answer's messages.</summary>
    public Action? sc { get; init; }
    public Action? fc { get; init; }
    public Dictionary<string, SimulateData> localSimulateData { get; init; } = [];
    public PendingChange[] Pending { get; init; } = [];

    /// <summary>The same for every try: the server does an action once and repeats its answer.</summary>
    public string Id { get; } = Guid.NewGuid().ToString("N");

    public bool Ignores(string key) => localSimulateData.TryGetValue(key, out var simulated) && simulated.ignoreResponse;
}
