/*
 * Reads the table of letters for one neighbour, where each line gives a letter, its rows by age
 * and a name. Read splits a line and Find resolves each entry against the tables of the game. A
 * line with a mistake is reported and left out, so every letter that can be looked up has an entry
 * for each age and a single size. Ask SizeOf first: it answers null for an unknown letter, where
 * the other lookups throw.
 */
using System.Text.RegularExpressions;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>What the letters of one neighbour's drawing stand for, in each age of the island.</summary>
internal sealed partial class NeighbourLetters
{
    private readonly Dictionary<char, Thing?[]> letters = [];
    private readonly MapKinds kinds;

    public NeighbourLetters(Source file, MapKinds kinds, Problems problems)
    {
        this.kinds = kinds;
        // Lines are numbered before the empty ones are dropped, so the reported number is that of
        // the file.
        foreach (var (index, line) in File.ReadLines(file.File).Index().Where(static it => it.Item != ""))
        {
            try
            {
                // A letter given twice makes Add throw an ArgumentException; the first line stays
                // in force and the second is reported.
                letters.Add(line[0], Read(line));
            }
            catch (Exception mistake) when (mistake is ContentException or ArgumentException)
            {
                problems.Add(file.Label, index + 1, mistake.Message);
            }
        }
    }

    /// <summary>Null when there is no such letter.</summary>
    public Cell? SizeOf(char letter) => letters.TryGetValue(letter, out var ages) ? SizeOf(ages.First(static it => it != null)!) : null;

    /// <summary>Null when nothing of it is there yet, or any more.</summary>
    public Thing? At(char letter, int age) => letters[letter][age - 1];

    /// <summary>Harbours alone reach out into the sea.</summary>
    public bool IsHarbour(char letter) => letters[letter].Any(static it => it?.Row == MerchantShips.Harbour);

    private Cell SizeOf(Thing thing) => kinds.Ground.SizeOf(thing.Type, thing.Row, thing.Rotate);

    private Thing?[] Read(string line)
    {
        if (Line().Match(line) is not { Success: true } parts) throw new ContentException("a letter, its rows and a name are expected");
        var ages = Array.ConvertAll(parts.Groups[1].Value.Split(','), Find);
        // A single entry holds for all ages.
        if (ages.Length == 1) ages = [.. Enumerable.Repeat(ages[0], NeighbourHome.Ages)];
        if (ages.Length != NeighbourHome.Ages) throw new ContentException($"{line[0]} has {ages.Length} rows, not one or {NeighbourHome.Ages}");
        // Also refuses a line of nothing but "-", which has no size at all. SizeOf can therefore
        // count on finding a thing.
        if (ages.OfType<Thing>().Select(SizeOf).Distinct().Count() != 1) throw new ContentException($"what {line[0]} stands for is not of one size");
        return ages;
    }

    private Thing? Find(string text)
    {
        if (text == "-") return null;
        // Line has already let through only entries of this form, so the match needs no test.
        // "12r:5" is row 12, turned right, with crop 5.
        var parts = Row().Match(text);
        int row = int.Parse(parts.Groups[1].Value), crop = parts.Groups[3].Success ? int.Parse(parts.Groups[3].Value) : 0;
        if (kinds.Describe(row) is not { Type: OBJECT_TYPE.BUILD or OBJECT_TYPE.RESOURCE } kind) throw new ContentException($"there is no building or resource {row}");
        // A row that is no building gives null here, which is not true either, so a crop on it is
        // refused.
        if (crop != 0 && kinds.Find<MapBuildingConfig>(row)?.compose_item_id.Contains(crop) != true) throw new ContentException($"{crop} does not grow on {row}");
        return new(kind.Type, row, parts.Groups[2].Success ? OBJ_ROTATE.RIGHT : OBJ_ROTATE.LEFT, crop);
    }

    /// <param name="Crop">What grows on it; 0 = nothing.</param>
    internal sealed record Thing(OBJECT_TYPE Type, int Row, OBJ_ROTATE Rotate, int Crop);

    [GeneratedRegex(@"^\S ((?:-|\d+r?(?::\d+)?)(?:,(?:-|\d+r?(?::\d+)?))*) \S")]
    private static partial Regex Line();

    [GeneratedRegex(@"^(\d+)(r)?(?::(\d+))?$")]
    private static partial Regex Row();
}
