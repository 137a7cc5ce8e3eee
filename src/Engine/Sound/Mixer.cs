using System.Collections.Concurrent;

namespace QuayMeadow.Engine;

/// <summary>Adds up all voices. Voices come from the main thread, everything else happens on the sound thread.</summary>
internal sealed class Mixer
{
    private readonly ConcurrentQueue<Voice> coming = new();
    private readonly List<Voice> playing = [];

    public void Add(Voice voice) => coming.Enqueue(voice);

    public void Mix(Span<float> stereo)
    {
        while (coming.TryDequeue(out var voice))
            playing.Add(voice);
        stereo.Clear();
        for (var i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].Mix(stereo))
                playing.RemoveAt(i);
        foreach (ref var sample in stereo)
            sample = Soften(sample);
    }

    /// <summary>Leaves quiet samples alone and bends loud ones, so that many sounds at once never crackle.</summary>
    private static float Soften(float sample)
    {
        const float free = 0.7f;
        var over = Math.Abs(sample) - free;
        return over <= 0 ? sample : MathF.CopySign(free + (1 - free) * over / (over + 1 - free), sample);
    }
}
