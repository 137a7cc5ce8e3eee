namespace QuayMeadow.Game;

/// <summary>All that lasts as long as one map is shown. The next map gets another one, so nothing of the last is left.</summary>
internal sealed class ShownMap(MapManager map)
{
    /// <summary>The map as it was made; empty until it is loaded.</summary>
    public MapSaveData File { get; set; } = new();

    public MapUpdates Updates { get; } = new(map);
    public MapTaps Taps { get; } = new(map);
    public ResourceChoice Choice { get; } = new(map);
    public MineQueue Mining { get; } = new(map);

    public bool IsBombing { get; set; }

    /// <summary>Null until the models are there.</summary>
    public MapStage? Stage { get; set; }

    /// <summary>Calls back only as long as this map is shown.</summary>
    public Action WhileHere(Action then) => () =>
    {
        if (map.Shown == this) then();
    };

    /// <inheritdoc cref="WhileHere(Action)"/>
    public Action<T> WhileHere<T>(Action<T> then) => it =>
    {
        if (map.Shown == this) then(it);
    };
}
