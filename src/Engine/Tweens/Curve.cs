/*
 * Turns a few points into a smooth line that a tween can follow in place of a named ease. Parse
 * reads the points from text, the constructor sorts them by time, and At relies on that order to
 * find the two points around a time. It blends them with cubic Hermite weights, taking the
 * steepness at each from Slope.
 */
namespace QuayMeadow.Engine;

/// <summary>A smooth line through points of time and value, written "0:0 0.5:2 1:1".</summary>
public sealed class Curve
{
    private readonly (float Time, float Value)[] keys;

    public Curve(params (float Time, float Value)[] keys) => this.keys = [.. keys.OrderBy(it => it.Time)];

    /// <summary>Time of the last point.</summary>
    public float End => keys.Length == 0 ? 0 : keys[^1].Time;

    public float At(float time)
    {
        if (keys.Length == 0) return 0;
        if (time <= keys[0].Time) return keys[0].Value;
        for (int i = 1; i < keys.Length; i++)
        {
            if (time > keys[i].Time) continue;
            float span = keys[i].Time - keys[i - 1].Time, t = span <= 0 ? 1 : (time - keys[i - 1].Time) / span;
            float t2 = t * t, t3 = t2 * t;
            // Slopes are value per unit of time, so span scales them to the 0 to 1 of t. With "0:0
            // 0.5:2 1:1", At(0.25) has t = 0.5 and both slopes 0, which gives 0.5 * 0 + 0.5 * 2 =
            // 1.
            return (2 * t3 - 3 * t2 + 1) * keys[i - 1].Value + (t3 - 2 * t2 + t) * span * Slope(i - 1)
                + (3 * t2 - 2 * t3) * keys[i].Value + (t3 - t2) * span * Slope(i);
        }
        return keys[^1].Value;
    }

    /// <summary>
    /// Null for blank text or a malformed point; the points may come in any order.
    /// </summary>
    internal static Curve? Parse(string text)
    {
        var parts = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var keys = new (float, float)[parts.Length];
        for (int i = 0; i < parts.Length; i++)
        {
            if (parts[i].Split(':') is not [var time, var value] || !ValueParser.TryFloat(time, out keys[i].Item1) || !ValueParser.TryFloat(value, out keys[i].Item2)) return null;
        }
        return parts.Length == 0 ? null : new Curve(keys);
    }

    /// <summary>Flat at peaks and ends, so that the line never leaves the range of its points.</summary>
    private float Slope(int i)
    {
        if (i == 0 || i == keys.Length - 1) return 0;
        float before = keys[i].Value - keys[i - 1].Value, after = keys[i + 1].Value - keys[i].Value;
        return before * after <= 0 ? 0 : (keys[i + 1].Value - keys[i - 1].Value) / (keys[i + 1].Time - keys[i - 1].Time);
    }
}
