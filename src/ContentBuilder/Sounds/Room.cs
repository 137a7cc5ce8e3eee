using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>The echo of a small hall: eight delays that feed each other, and lose their brightness on the way.</summary>
internal sealed class Room
{
    private const float Seconds = 1.5f;
    private const float Dullness = 0.45f;

    private static readonly int[] lengths = [1153, 1327, 1559, 1783, 1999, 2239, 2477, 2719];
    private static readonly int[] spreads = [113, 173, 281, 389];

    private static readonly float[] losses = [.. lengths.Select(length => MathF.Pow(10, -3 * length / (Seconds * AudioClip.Rate)))];

    private readonly float[][] delays = [.. lengths.Select(length => new float[length])];
    private readonly float[] heard = new float[lengths.Length];
    private readonly float[][] spreaders = [.. spreads.Concat(spreads.Select(it => it + 17)).Select(length => new float[length])];
    private int time;

    /// <summary>What comes back of a sample of the left and the right side.</summary>
    public (float Left, float Right) Next(float left, float right)
    {
        for (var i = 0; i < spreads.Length; i++)
        {
            left = Spread(spreaders[i], left);
            right = Spread(spreaders[i + spreads.Length], right);
        }
        for (var i = 0; i < lengths.Length; i++)
        {
            var echo = delays[i][time % lengths[i]] * losses[i];
            heard[i] += (1 - Dullness) * (echo - heard[i]);
        }
        var shared = heard.Sum() / 4;
        for (var i = 0; i < lengths.Length; i++)
            delays[i][time % lengths[i]] = heard[i] - shared + (i % 2 == 0 ? left : right);
        time++;
        return (heard[0] - heard[2] + heard[4] - heard[6], heard[1] - heard[3] + heard[5] - heard[7]);
    }

    /// <summary>Smears a click over some milliseconds without changing its colour.</summary>
    private float Spread(float[] delay, float sample)
    {
        var old = delay[time % delay.Length];
        var fresh = sample + 0.6f * old;
        delay[time % delay.Length] = fresh;
        return old - 0.6f * fresh;
    }
}
