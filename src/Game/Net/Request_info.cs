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
    public string Id { get; set; } = Guid.NewGuid().ToString("N");

    public bool Ignores(string key) => localSimulateData.TryGetValue(key, out var simulated) && simulated.ignoreResponse;

    /// <summary>Whether the same is asked for as before. The player's energy, which every form tells, may be another.</summary>
    public bool IsAgain(Request_info earlier) => action == earlier.action && Asked.SequenceEqual(earlier.Asked);

    private IEnumerable<KeyValuePair<string, string>> Asked => form.Where(static it => it.Key is not ("cur_energy" or "cur_cache_power"));
}
