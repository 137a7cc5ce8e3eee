using System.Numerics;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class GroundTests : IDisposable
{
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>Taps find the sea by the outlines, and people walk by the letters: both must agree.</summary>
    [Theory]
    [InlineData("~~~~~~~~", "~~ssss~~", "~~s..s~~", "~~s..s~~", "~~ssss~~", "~~~~~~~~")]
    [InlineData("~~~~~~~~~~", "~ss~~~~ss~", "~ss~~~~ss~", "~~~~~~~~~~", "~ssssssss~", "~ssssssss~", "~~~~~~~~~~")]     // islands apart
    [InlineData("~~~~~~~~~~", "~ssssssss~", "~ss~~~~~~~", "~ss~~~~~~~", "~ssssssss~", "~ssssssss~", "~~~~~~~~~~")]     // a bay
    [InlineData("ssssss", "ssssss", "ssssss", "ssssss")]                                                                 // up to the edge of the map
    public void Shores_part_land_from_sea(params string[] rows)
    {
        File.WriteAllLines(file, rows);
        var terrain = new Drawing(new Source("maps/1/terrain.txt", file, ""));

        var ground = new GroundPainter(terrain, new GroundColours());

        foreach (var cell in terrain.Cells)
            Assert.True(terrain[cell] != '~' == IsAround(ground.Shores, new Vector2(cell.x + 0.5f, cell.y + 0.5f)), $"{terrain[cell]} at {cell}");
    }

    /// <summary>A line from the place to far away crosses the outlines of land an odd number of times.</summary>
    private static bool IsAround(List<Vector2[]> lines, Vector2 at)
    {
        int crossed = 0;
        foreach (var line in lines)
        {
            var last = line[^1];
            foreach (var corner in line)
            {
                if (corner.Y > at.Y != last.Y > at.Y && at.X < (last.X - corner.X) * (at.Y - corner.Y) / (last.Y - corner.Y) + corner.X) crossed++;
                last = corner;
            }
        }
        return crossed % 2 == 1;
    }
}
