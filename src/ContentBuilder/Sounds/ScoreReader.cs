/*
 * Turns the lines of a score into timed notes in two passes. Read first hands each line to
 * ReadLine, which collects settings, tracks and sections; then Play walks the sections in playing
 * order and makes notes of their steps through Add and Keys. Both passes keep number at the line
 * being worked on, because Wrong reports it. State builds up in the fields, so a reader serves one
 * score only. A track and the bar must stand above the notes that use them, whereas step is used
 * only in the second pass, so its last value holds for the whole score.
 */
using System.Globalization;
using System.Text.RegularExpressions;

namespace QuayMeadow.ContentBuilder;

/// <summary>Reads a score; how one is written stands in content/sounds/README.md.</summary>
internal sealed partial class ScoreReader
{
    /// <summary>What a track plays in a section, step by step.</summary>
    private sealed record Line(int Number, Track Track, string[] Steps);

    private sealed class Section(int number)
    {
        public int Number => number;
        public List<Line> Lines { get; } = [];

        /// <summary>The chord at each step; empty where the section names none.</summary>
        public List<Chord> Chords { get; } = [];

        /// <summary>
        /// Chords decide the length when there are any, otherwise the longest line does. Max fails
        /// without lines, so Play turns away an empty section first.
        /// </summary>
        public int Length => Chords.Count > 0 ? Chords.Count : Lines.Max(line => line.Steps.Length);
    }

    private readonly Score score = new();
    private readonly Dictionary<string, Track> tracks = [];
    private readonly OrderedDictionary<string, Section> sections = [];
    private Section? section;
    private string[] order = [];
    private int orderNumber;
    private float step = 0.1f;
    /// <summary>
    /// 0 means that no bar is set: lines may then have any length, but chords cannot be spread over
    /// steps.
    /// </summary>
    private int bar;
    private int number;

    public Score Read(string[] lines)
    {
        foreach (var line in lines)
        {
            number++;
            var text = Comment().Replace(line, "").Trim();
            if (text.Length > 0)
                ReadLine(text);
        }
        // Without a play line every section sounds once, in the order written.
        foreach (var name in order.Length > 0 ? order : [.. sections.Keys])
            Play(name);
        return score;
    }

    private void ReadLine(string text)
    {
        // The order of these tests matters: a colon makes a line of steps even if an equals sign
        // follows, and what fits nothing else must be a setting.
        if (text is ['[', .. var name, ']'])
            section = sections.TryAdd(name, new(number)) ? sections[name] : throw Wrong($"there is another section [{name}]");
        else if (text.Split(':', 2) is [var who, var steps])
            ReadSteps(who.Trim(), steps);
        else if (text.Split('=', 2) is [var track, _] && text.Contains(" = "))
            tracks[track.Trim()] = ReadTrack(text[(text.IndexOf('=') + 1)..]);
        else
            ReadSetting(text.Split(' ', StringSplitOptions.RemoveEmptyEntries));
    }

    private void ReadSetting(string[] words)
    {
        switch (words)
        {
            case ["loop"]: score.Loop = true; break;
            case ["step", var value]: step = Number(value) is >= 0.01f and var seconds ? seconds : throw Wrong($"{value} is too small"); break;
            case ["level", var value]: score.Level = Math.Clamp(Number(value), 0, 1); break;
            case ["bar", var value]: bar = (int)Number(value); break;
            default: throw Wrong($"\"{string.Join(' ', words)}\" is neither setting, track, section nor notes");
        }
    }

    /// <summary>Such as "flute volume=0.6 pan=-0.2".</summary>
    private Track ReadTrack(string text)
    {
        // There is a first word: the text was trimmed, so something follows the " = " that
        // ReadLine asks for.
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var track = new Track(Instrument.All.GetValueOrDefault(words[0]) ?? throw Wrong($"there is no instrument {words[0]}"));
        foreach (var option in words[1..])
        {
            // An option without exactly one equals sign becomes a name with an empty value, and
            // fails below as an unknown name or as no number.
            var (name, value) = option.Split('=') is [var key, var rest] ? (key, rest) : (option, "");
            track = name switch
            {
                "volume" => track with { Volume = Number(value) },
                "pan" => track with { Pan = Number(value) },
                "room" => track with { Room = Number(value) },
                "attack" => track with { Attack = Number(value) },
                "ring" => track with { Ring = Number(value) },
                "release" => track with { Release = Number(value) },
                "strum" => track with { Strum = Number(value) },
                "from" => track with { Lowest = Key(value) },
                _ => throw Wrong($"a track has no {name}"),
            };
        }
        return track;
    }

    private void ReadSteps(string who, string text)
    {
        if (who == "play")
        {
            // Names are looked up only in Play, so this line may stand above the sections. A later
            // play line replaces an earlier one.
            order = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            orderNumber = number;
            return;
        }
        // Notes above the first heading go into a section without a name.
        if (section == null)
            sections.Add("", section = new(number));
        var bars = text.Split('|', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries)
            .Select(it => it.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToList();
        if (who == "chords")
        {
            foreach (var names in bars)
            {
                // Each chord gets an equal whole number of steps: in a bar of 16, two chords last
                // 8 steps each, and three are a mistake.
                if (bar == 0 || bar % names.Length > 0)
                    throw Wrong($"{names.Length} chords do not fit into a bar of {bar} steps");
                foreach (var name in names)
                    section.Chords.AddRange(Enumerable.Repeat(Chord.Parse(name) ?? throw Wrong($"there is no chord {name}"), bar / names.Length));
            }
            return;
        }
        if (bars.Count == 0)
            throw Wrong($"{who} has nothing to play");
        if (bar > 0 && bars.FindIndex(it => it.Length != bar) is >= 0 and var wrong)
            throw Wrong($"bar {wrong + 1} has {bars[wrong].Length} steps, not {bar}");
        section.Lines.Add(new(number, tracks.GetValueOrDefault(who) ?? throw Wrong($"there is no track {who}"), [.. bars.SelectMany(it => it)]));
    }

    private void Play(string name)
    {
        // An unknown name can only come from the play line, so that line gets the blame.
        number = sections.TryGetValue(name, out var section) ? section.Number : orderNumber;
        if (section == null)
            throw Wrong($"there is no section [{name}]");
        if (section.Lines.Count == 0)
            throw Wrong($"the section [{name}] is empty");
        foreach (var line in section.Lines)
        {
            number = line.Number;
            // below chords a short line goes on from its beginning
            var steps = section.Chords.Count == 0 ? line.Steps : [.. section.Chords.Select((_, i) => line.Steps[i % line.Steps.Length])];
            // Each "-" directly after a note makes it one step longer: at a step of 0.1, "c4 - -
            // ." lasts 0.3 seconds. A "-" with no note before it is silent.
            for (var i = 0; i < steps.Length; i++)
                if (steps[i] is not ("." or "-"))
                    Add(line.Track, steps[i], section.Chords.ElementAtOrDefault(i), score.Length + i * step,
                        step * (1 + steps.Skip(i + 1).TakeWhile(it => it == "-").Count()));
        }
        // Moved on only now, since all lines of a section begin together.
        score.Length += section.Length * step;
    }

    private void Add(Track track, string text, Chord? chord, float start, float seconds)
    {
        var strength = text[^1] switch { '!' => 1, '?' => 0.5f, _ => 0.75f };
        foreach (var (from, to) in Keys(text.TrimEnd('!', '?'), track, chord))
        {
            score.Notes.Add(new(track, start, seconds, Pitch(from), Pitch(to), strength));
            // Later strings start later but last as long: a strum of 0.02 puts the third tone 0.04
            // seconds behind.
            start += track.Strum;
        }
    }

    private IEnumerable<(int From, int To)> Keys(string text, Track track, Chord? chord)
    {
        // A plain number is a step of the chord and "*" all its tones; the rest are named notes.
        // "c4+e4>g4" gives (60, 60) and (64, 67), since a note without ">" is both first and last
        // of its split.
        if (!uint.TryParse(text, out var degree) && text != "*")
            return text.Split('+').Select(it => it.Split('>')).Select(it => (Key(it[0]), Key(it[^1])));
        if (chord == null)
            throw Wrong($"{text} needs a chord above it");
        return (text == "*" ? chord.All(track.Lowest) : [chord.Degree((int)degree, track.Lowest)]).Select(it => (it, it));
    }

    /// <summary>
    /// "c4" gives 0 + 12 * 5 = 60, the count that Chord uses too.
    /// </summary>
    private int Key(string text) => Note().Match(text) is { Success: true } match
        ? Chord.Key(match.Groups[1].Value) + 12 * (match.Groups[2].Value[0] - '0' + 1)
        : throw Wrong($"{text} is no note");

    /// <summary>
    /// Key 69 is a4 at 440 hertz, and 12 keys more double the pitch.
    /// </summary>
    private static float Pitch(int key) => 440 * MathF.Pow(2, (key - 69) / 12f);

    private float Number(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw Wrong($"\"{text}\" is no number");

    private ContentException Wrong(string message) => new(message, number);

    [GeneratedRegex("^([a-g][#b]?)([0-9])$")]
    private static partial Regex Note();

    /// <summary>
    /// The # needs a space or the line's edge on both sides, so the sign in "f#4" survives.
    /// </summary>
    [GeneratedRegex(@"(^|\s)#(\s.*|$)")]
    private static partial Regex Comment();
}
