/*
 * Turns the written keys of a clip's track into values over time. Read checks the text once and
 * reports what it cannot use, Load swaps the keys of a picture track for sprites, and At samples
 * them for a given time. Until Load has run, a picture track's states hold no sprite.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>How a clip changes one value of one node over time, written "0:0 0.5:20 1:0".</summary>
internal sealed class Track
{
    private readonly record struct Key(float Time, string Text, NodeValue.State State);

    /// <summary>
    /// Never empty, and in order of time. Two keys may share a time, which makes a jump.
    /// </summary>
    private readonly Key[] keys;
    private readonly Ease ease;

    private Track(string node, NodeValue value, Key[] keys, Ease ease) => (Node, Value, this.keys, this.ease) = (node, value, keys, ease);

    /// <summary>Name of the node or its path; empty for the animator's own.</summary>
    public string Node { get; }
    public NodeValue Value { get; }
    public float End => keys[^1].Time;

    public static Track? Read(Element element, Action<Element, string> fail)
    {
        element.Allow(fail, "node", "value", "keys", "ease");
        string name = element["value"] ?? "";
        if (NodeValue.Named(name) is not { } value)
        {
            fail(element, $"there is no value called {name}: {string.Join(", ", NodeValue.Names)}");
            return null;
        }
        var keys = new List<Key>();
        foreach (string part in (element["keys"] ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            int colon = part.IndexOf(':');
            string text = part[(colon + 1)..];
            // The first colon parts time from text. A part without one, or with an earlier time
            // than the last accepted key, is reported and skipped; the rest still make a track.
            if (colon > 0 && ValueParser.TryFloat(part.AsSpan(0, colon), out float time) && (keys.Count == 0 || time >= keys[^1].Time) && value.Parse(text) is { } numbers)
                keys.Add(new Key(time, text, new(numbers)));
            else fail(element, $"\"{part}\" is no key of {name}");
        }
        if (keys.Count == 0) fail(element, "a track needs keys, such as \"0:0 1:20\"");
        return keys.Count == 0 ? null : new Track(element["node"] ?? "", value, [.. keys], element.Read("ease", Ease.Linear, fail));
    }

    /// <summary>Fetches the pictures that it shows.</summary>
    public void Load()
    {
        // The first key having its sprite means that all were loaded.
        if (Value.Tween != null || keys[0].State.Sprite != null) return;
        for (int i = 0; i < keys.Length; i++) keys[i] = keys[i] with { State = new(default, Assets.Load<Sprite>(keys[i].Text)) };
    }

    /// <summary>
    /// Holds the first state before the first key and the last after the end. For "0:0 0.5:20 1:0"
    /// with linear ease, 0.25 gives share 0.5 and so 10.
    /// </summary>
    public NodeValue.State At(float time)
    {
        int next = 1;
        while (next < keys.Length && keys[next].Time <= time) next++;
        ref readonly var from = ref keys[next - 1];
        // Past this line from.Time < time < to.Time, so keys that share a time never lead to a
        // division by zero.
        if (next == keys.Length || Value.Steps || time <= from.Time) return from.State;
        ref readonly var to = ref keys[next];
        float share = Easing.At(ease, (time - from.Time) / (to.Time - from.Time));
        return new NodeValue.State(Vector4.Lerp(from.State.Numbers, to.State.Numbers, share));
    }
}
