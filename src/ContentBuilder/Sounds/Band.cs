/*
 * A resonant filter fed one sample at a time: low and band carry over from call to call, so every
 * sound needs its own Band and its samples in order.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Lets through what lies around one pitch.</summary>
internal struct Band(float pitch, float sharpness)
{
    private readonly float damping = 1 / sharpness;
    private float tan = Tan(pitch);
    private float low, band;

    public float Pitch { set => tan = Tan(value); }

    public float Next(float sample)
    {
        var centre = (band + tan * (sample - low)) / (1 + tan * (tan + damping));
        var below = low + tan * centre;
        band = 2 * centre - band;
        low = 2 * below - low;
        return centre * damping;
    }

    /// <summary>
    /// Capped below half the rate, where the tangent would grow without bound.
    /// </summary>
    private static float Tan(float pitch) => MathF.Tan(MathF.PI * Math.Min(pitch, AudioClip.Rate * 0.45f) / AudioClip.Rate);
}
