namespace QuayMeadow.Shared;

/// <summary>The part of a map that a thing covers: so many cells from its first one on.</summary>
public readonly record struct Footprint(Cell At, Cell Size)
{
    public IEnumerable<Cell> Cells
    {
        get
        {
            for (var y = At.y; y < At.y + Size.y; y++)
            {
                for (var x = At.x; x < At.x + Size.x; x++)
                    yield return new(x, y);
            }
        }
    }

    public bool Overlaps(Footprint other) =>
        At.x < other.At.x + other.Size.x && other.At.x < At.x + Size.x && At.y < other.At.y + other.Size.y && other.At.y < At.y + Size.y;
}
