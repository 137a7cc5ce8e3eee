namespace QuayMeadow.Shared;

/// <summary>What players may call themselves.</summary>
public static class PlayerNames
{
    public const int MaxLength = 20;

    /// <summary>Lists of names are joined with the first two, and texts have tags in the others.</summary>
    private const string Reserved = "|,<>";

    /// <returns>0 for a good name; 1 for none or one too long; 2 when it contains a forbidden word or sign; 3 for a space at an end; 4 for two in a row</returns>
    public static int Check(string name, IEnumerable<string> forbidden)
    {
        if (name.Length is 0 or > MaxLength) return 1;
        if (name.Any(static it => Reserved.Contains(it) || char.IsControl(it))) return 2;
        if (forbidden.Any(word => word.Length > 0 && name.Contains(word, StringComparison.Ordinal))) return 2;
        if (name.StartsWith(' ') || name.EndsWith(' ')) return 3;
        return name.Contains("  ", StringComparison.Ordinal) ? 4 : 0;
    }
}
