using System.Text.Json.Serialization;

namespace QuayMeadow.Shared;

/// <summary>A cell of a map, or a number of cells in both directions.</summary>
[method: JsonConstructor]
public readonly record struct Cell(int x, int y)
{
    public static Cell operator +(Cell a, Cell b) => new(a.x + b.x, a.y + b.y);
    public static Cell operator -(Cell a, Cell b) => new(a.x - b.x, a.y - b.y);

    /// <summary>The fog tile that it lies in.</summary>
    [JsonIgnore]
    public Cell FogTile => new(x / 4, y / 4);

    /// <summary>Squared, for comparing alone.</summary>
    public int DistanceTo(Cell other) => (x - other.x) * (x - other.x) + (y - other.y) * (y - other.y);

    public override string ToString() => $"{x},{y}";
}
