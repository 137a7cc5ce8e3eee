using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Serialization;

namespace QuayMeadow.Shared;

/// <summary>A cell of a map, or a number of cells in both directions.</summary>
[method: JsonConstructor]
public readonly record struct Cell(int x, int y) : IParsable<Cell>
{
    /// <summary>Cells along each side of a fog tile.</summary>
    public const int FogSide = 4;

    public static Cell operator +(Cell a, Cell b) => new(a.x + b.x, a.y + b.y);
    public static Cell operator -(Cell a, Cell b) => new(a.x - b.x, a.y - b.y);
    public static Cell operator /(Cell a, int parts) => new(a.x / parts, a.y / parts);

    /// <summary>The fog tile that it lies in.</summary>
    [JsonIgnore]
    public Cell FogTile => this / FogSide;

    /// <summary>Squared, for comparing alone.</summary>
    public int DistanceTo(Cell other) => (x - other.x) * (x - other.x) + (y - other.y) * (y - other.y);

    public override string ToString() => $"{x},{y}";

    /// <summary>As it is written in layouts and stories: "12,7".</summary>
    public static Cell Parse(string s, IFormatProvider? provider) => TryParse(s, provider, out var cell) ? cell : throw new FormatException($"\"{s}\" is no cell");

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, out Cell result)
    {
        result = default;
        if (s?.Split(',') is not [var first, var second] || !int.TryParse(first, provider, out int x) || !int.TryParse(second, provider, out int y)) return false;
        result = new(x, y);
        return true;
    }
}
