using System.Text.RegularExpressions;

namespace QuayMeadow.ContentBuilder;

/// <summary>A chord by its usual name, such as "Am7" or "G/B". Keys are counted in half tones, 60 is the middle C.</summary>
internal sealed partial class Chord
{
    private static readonly Dictionary<string, int[]> kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m7"] = [0, 3, 7, 10],
        ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9], ["sus2"] = [0, 2, 7], ["sus4"] = [0, 5, 7], ["add9"] = [0, 4, 7, 14],
        ["maj9"] = [0, 4, 7, 11, 14], ["m9"] = [0, 3, 7, 10, 14],
    };

    private readonly int root;
    private readonly int bass;
    private readonly int[] tones;

    private Chord(int root, int bass, int[] tones) => (this.root, this.bass, this.tones) = (root, bass, tones);

    public static Chord? Parse(string name) =>
        Name().Match(name) is { Success: true } match && kinds.TryGetValue(match.Groups[2].Value, out var tones)
            ? new(Key(match.Groups[1].Value), Key(match.Groups[match.Groups[3].Success ? 3 : 1].Value), tones)
            : null;

    /// <summary>Every tone once, in the octave from the lowest key, so that neighbouring chords lie close together.</summary>
    public IEnumerable<int> All(int lowest) => tones.Select(tone => Fold(root + tone, lowest)).Order();

    /// <summary>A step of the chord's scale: 1 is the root, 3 5 7 the other tones, 8 the root above; 0 is the bass.</summary>
    public int Degree(int degree, int lowest)
    {
        if (degree == 0)
            return Fold(bass, lowest);
        var (octave, step) = Math.DivRem(degree - 1, 7);
        var tone = step switch
        {
            2 => tones[1],
            4 => tones[2],
            6 => tones.Length > 3 && tones[3] < 12 ? tones[3] : 12,
            _ => new[] { 0, 2, 0, 5, 0, 9 }[step],
        };
        return Fold(root, lowest) + tone + 12 * octave;
    }

    /// <summary>The half tone of a note's letter with its sign, such as "f#", from 0 for c.</summary>
    public static int Key(string letter) =>
        "c.d.ef.g.a.b".IndexOf(char.ToLowerInvariant(letter[0])) + (letter.EndsWith('#') ? 1 : letter.Length > 1 ? -1 : 0);

    private static int Fold(int key, int lowest) => lowest + ((key - lowest) % 12 + 12) % 12;

    [GeneratedRegex("^([A-G][#b]?)([a-z]*[0-9]*)(?:/([A-G][#b]?))?$")]
    private static partial Regex Name();
}
