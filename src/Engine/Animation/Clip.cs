/*
 * Reads an animation from an element tree and holds it for playing; a clip keeps no playing state
 * of its own. Parse logs what is wrong, while Read hands it to the caller's fail and, if that
 * returns, goes on to build a clip from what is left. ClipSet and ClipPlayer then work from its
 * tracks and events.
 */
namespace QuayMeadow.Engine;

/// <summary>A short animation: values of nodes over time, and calls at certain moments.</summary>
public sealed class Clip
{
    internal readonly record struct Event(float Time, string Call);

    private Clip(string name) => Name = name;

    public string Name { get; }
    /// <summary>Seconds of one pass.</summary>
    public float Length { get; private init; }
    public bool Loop { get; private init; }

    /// <summary>
    /// Order matters: ClipSet makes one place index per track in this order, and ClipPlayer pairs
    /// the two by position.
    /// </summary>
    internal IReadOnlyList<Track> Tracks { get; private init; } = [];
    internal Event[] Events { get; private init; } = [];
    internal IEnumerable<string> Nodes => Tracks.Select(it => it.Node).Where(it => it != "");

    /// <summary>Reads a clip that is an asset of its own. What is wrong with it is logged.</summary>
    /// <exception cref="System.Xml.XmlException">The text is no XML.</exception>
    public static Clip Parse(string text, string file) => Read(Element.Parse(text, file), static (element, message) => Log.Error($"{element}: {message}"));

    internal static Clip Read(Element element, Action<Element, string> fail)
    {
        element.Allow(fail, "name", "length", "loop", "bundle");
        var tracks = new List<Track>();
        var events = new List<Event>();
        foreach (var child in element.Children)
        {
            if (child.Kind == "track")
            {
                if (Track.Read(child, fail) is { } track) tracks.Add(track);
            }
            else if (child.Kind == "event") events.Add(ReadEvent(child, fail));
            else fail(child, $"a clip has tracks and events, no {child.Kind}");
        }
        // An empty list counts as 0. With the last key at 0.8, an event at 1.2 and no length
        // given, the clip lasts 1.2; a given length of 1 is reported but kept, and that event is
        // never reached.
        float end = Math.Max(tracks.Select(it => it.End).DefaultIfEmpty().Max(), events.Select(it => it.Time).DefaultIfEmpty().Max());
        float length = element.Read("length", end, fail);
        if (length < end) fail(element, $"{element.Name} ends before its last key or event");
        // The sort is stable, so events of the same moment are called in the order they were read.
        return new Clip(element.Name)
        {
            Length = length, Loop = element.Read("loop", false, fail),
            Tracks = tracks, Events = [.. events.OrderBy(it => it.Time)],
        };
    }

    private static Event ReadEvent(Element element, Action<Element, string> fail)
    {
        element.Allow(fail, "time", "call");
        if (string.IsNullOrEmpty(element["call"])) fail(element, "an event needs a method to call");
        return new Event(element.Read("time", 0f, fail), element["call"] ?? "");
    }
}
