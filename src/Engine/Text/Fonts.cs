using System.Globalization;
using System.Text;

namespace QuayMeadow.Engine;

/// <summary>A character as one font shows it; the advance is in ems.</summary>
internal sealed record Letterform(FontFace Face, int Glyph, float Advance, bool Blank);

/// <summary>Finds the font for each character: the game's own first, then those of the machine, else a box.</summary>
/// <param name="systemFolders">where the machine keeps its fonts</param>
internal sealed class Fonts(IEnumerable<string> systemFolders)
{
    // one for each weight
    private static readonly string[] ownFiles = ["Roboto-Medium.ttf", "Roboto-Bold.ttf", "Roboto-Black.ttf"];

    private readonly FontFace?[] own = new FontFace?[ownFiles.Length];
    private readonly Dictionary<int, Letterform>[] forms = [[], [], []];
    private SystemFonts system = new(systemFolders, "");

    /// <summary>Of the texts, such as "ja" or "zh_TW".</summary>
    public void Speak(string language)
    {
        system = new(systemFolders, language);
        foreach (var known in forms) known.Clear();
    }

    public FontFace this[FontWeight weight] => own[(int)weight] ??= OpenOwn(ownFiles[(int)weight]);

    public Letterform Find(Rune character, FontWeight weight)
    {
        var known = forms[(int)weight];
        if (!known.TryGetValue(character.Value, out var form)) known[character.Value] = form = Search(character, this[weight]);
        return form;
    }

    private static FontFace OpenOwn(string name)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "fonts", name);
        return FontFace.Open(path) ?? throw new FileNotFoundException("The game's font is missing or damaged", path);
    }

    private Letterform Search(Rune character, FontFace face)
    {
        const int wideSpace = 0x3000;
        int glyph = face.Glyph(character.Value);
        if (glyph == 0)
        {
            if (Rune.IsWhiteSpace(character)) return new Letterform(face, 0, character.Value == wideSpace ? 1 : face.Advance(face.Glyph(' ')), Blank: true);
            if (IsInvisible(character)) return new Letterform(face, 0, 0, Blank: true);
            if (system.Find(character.Value) is { } other) (face, glyph) = (other, other.Glyph(character.Value));
            // a name reads better without its smiley than with a box
            else if (IsPicture(character)) return new Letterform(face, 0, 0, Blank: true);
        }
        // glyph 0 is the font's box for what it does not have
        return new Letterform(face, glyph, face.Advance(glyph), face.IsEmpty(glyph));
    }

    private static bool IsPicture(Rune character) => Rune.GetUnicodeCategory(character) is UnicodeCategory.OtherSymbol or UnicodeCategory.ModifierSymbol;

    private static bool IsInvisible(Rune character) =>
        Rune.GetUnicodeCategory(character) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.NonSpacingMark;
}
