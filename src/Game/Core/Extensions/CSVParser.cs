using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>Reads the numbers of table texts.</summary>
public static class CSVParser
{
    /// <summary>0 for everything that is no whole number.</summary>
    public static int GetAsInt(string? str) => int.TryParse(str, CultureInfo.InvariantCulture, out int number) ? number : 0;
}
