/*
 * Starts from built-in colours and lets a map's JSON file replace them one by one. Read finds the
 * property for each key by reflection, ignoring case, so a property's name is also its key in the
 * file and renaming it changes what maps must write. A text with one colour suits a plain
 * property, one with two suits a light and dark pair. GroundPainter takes the result and blends
 * within the pairs.
 */
using System.Reflection;
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>The colours of one map's ground. Those in the map's "terrain.json" replace the usual ones.</summary>
internal sealed class GroundColours
{
    public Colour Shallows { get; private set; } = Hex("#9ff0e4");
    public Colour Foam { get; private set; } = Hex("#ffffff");
    public Colour WetSand { get; private set; } = Hex("#cf9f5c");
    public Colour Shade { get; private set; } = Hex("#6b5a24");
    public Colour TurfRim { get; private set; } = Hex("#d8f58a");
    public (Colour Light, Colour Dark) Bank { get; private set; } = (Hex("#dcb56f"), Hex("#a97c42"));
    public (Colour Light, Colour Dark) Sand { get; private set; } = (Hex("#fbeebd"), Hex("#f2d999"));
    public (Colour Light, Colour Dark) TurfSide { get; private set; } = (Hex("#76ab3a"), Hex("#4f7f2e"));
    public (Colour Light, Colour Dark) Grass { get; private set; } = (Hex("#a5dd5f"), Hex("#7fc447"));
    public (Colour Light, Colour Dark) Meadow { get; private set; } = (Hex("#c3ea6c"), Hex("#a0d554"));
    public (Colour Light, Colour Dark) Wood { get; private set; } = (Hex("#72b848"), Hex("#559d40"));

    /// <param name="file">Texts such as "grass": "#a5dd5f #7fc447"; null for the usual colours.</param>
    /// <param name="problems">Hears of what is no colour.</param>
    public static GroundColours Read(Source? file, Problems problems)
    {
        var colours = new GroundColours();
        if (file == null) return colours;
        foreach (var (line, key, text) in new JsonFile(file.Label, File.ReadAllBytes(file.File), problems.Add).ReadTexts())
        {
            var property = typeof(GroundColours).GetProperty(key, BindingFlags.IgnoreCase | BindingFlags.Instance | BindingFlags.Public);
            // Any other number of colours gives null, which ends as a problem below.
            object? value = ValueParser.Parse(text, typeof(Colour[])) switch
            {
                Colour[] { Length: 1 } one => one[0],
                Colour[] { Length: 2 } two => (two[0], two[1]),
                _ => null,
            };
            // The types must match exactly: "grass" with a single colour yields a Colour where a
            // pair is needed, so it is reported and the usual pair stays. An unknown key has no
            // property and ends the same way.
            if (value != null && property?.PropertyType == value.GetType()) property.SetValue(colours, value);
            else problems.Add(file.Label, line, $"{key}: \"{text}\" is no colour of the ground");
        }
        return colours;
    }

    public static Colour Hex(string text) => Colour.TryParse(text, out var colour) ? colour : throw new FormatException(text);
}
