using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>A map drawn in letters: a letter a cell, a line a row.</summary>
internal sealed class Drawing
{
    private readonly string[] lines;
    private readonly Source source;

    /// <exception cref="ContentException">The lines are not of one length.</exception>
    public Drawing(Source source)
    {
        this.source = source;
        lines = File.ReadAllLines(source.File);
        int odd = Array.FindIndex(lines, line => line.Length != Width);
        if (odd >= 0) throw new ContentException($"has {lines[odd].Length} letters, the first line {Width}", odd + 1);
    }

    public int Width => lines.Length == 0 ? 0 : lines[0].Length;
    public int Height => lines.Length;

    /// <summary>Every cell, row after row.</summary>
    public IEnumerable<Cell> Cells => from y in Enumerable.Range(0, Height) from x in Enumerable.Range(0, Width) select new Cell(x, y);

    /// <summary>The letter of a cell; outside the drawing a blank.</summary>
    public char this[Cell cell] => cell.x >= 0 && cell.x < Width && cell.y >= 0 && cell.y < Height ? lines[cell.y][cell.x] : ' ';

    public void Tell(Problems problems, Cell cell, string mistake) => problems.Add(source.Label, cell.y + 1, $"column {cell.x + 1}: {mistake}");
}
