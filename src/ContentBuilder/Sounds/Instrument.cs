using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Makes the sound of single notes.</summary>
internal abstract class Instrument
{
    protected const float Rate = AudioClip.Rate;

    /// <summary>No partial may come near half the rate: it would fold back as a wrong tone.</summary>
    protected const float Highest = Rate * 0.44f;

    /// <summary>The names that a score can use.</summary>
    public static readonly Dictionary<string, Instrument> All = new()
    {
        ["pluck"] = new Struck(2.2f, tap: 0.12f, Strings(0.14f, 1.05f, 22)),
        ["harp"] = new Struck(3.2f, tap: 0.04f, Strings(0.36f, 1.5f, 14)),
        ["marimba"] = new Struck(1.1f, tap: 0.25f, [(1, 1, 1), (3.93f, 0.3f, 0.35f), (9.6f, 0.12f, 0.12f)]),
        ["kalimba"] = new Struck(1.8f, tap: 0.15f, [(1, 1, 1), (2, 0.1f, 0.6f), (5.9f, 0.16f, 0.2f), (9.1f, 0.05f, 0.1f)]),
        ["bell"] = new Struck(2.4f, tap: 0.02f, [(1, 1, 1), (2.01f, 0.12f, 0.7f), (3, 0.24f, 0.45f), (5.4f, 0.12f, 0.25f), (8.2f, 0.05f, 0.12f)]),
        ["wood"] = new Struck(0.16f, tap: 0.3f, [(1, 1, 1), (2.57f, 0.4f, 0.6f), (4.95f, 0.15f, 0.4f)]),
        ["flute"] = new Held([1, 0.42f, 0.24f, 0.11f, 0.06f, 0.03f], vibrato: 11, breath: 0.1f) { Attack = 0.07f, Release = 0.12f },
        ["pad"] = new Held([1, 0.5f, 0.34f, 0.22f, 0.15f, 0.11f, 0.08f, 0.05f, 0.03f], detune: 7) { Attack = 0.7f, Release = 1.1f },
        ["tone"] = new Held([1, 0.08f, 0.03f]) { Attack = 0.004f, Release = 0.03f },
        ["noise"] = new Noise { Attack = 0.003f, Release = 0.05f },
    };

    public abstract float[] Play(Note note, Random chance);

    /// <summary>In hertz, at a sample of a note that may glide.</summary>
    protected static float Pitch(Note note, int i) =>
        note.From * MathF.Pow(note.To / note.From, Math.Min(1, i / (note.Seconds * Rate)));

    /// <summary>The partials of a string that is plucked at a part of its length; the higher ones are weaker and shorter.</summary>
    private static (float, float, float)[] Strings(float place, float softness, int count) =>
        [.. Enumerable.Range(1, count).Select(n => (n * (1 + 0.00012f * n * n), MathF.Sin(n * MathF.PI * place) / MathF.Pow(n, softness),
            1 / (1 + 0.035f * n * n)))];
}
