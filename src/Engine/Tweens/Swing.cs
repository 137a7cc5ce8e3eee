using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A tween that leaves its value and comes back to it.</summary>
internal sealed class Swing(Node node, TweenValue value, float seconds, Func<float, Vector4> away) : Tween(node, value, default, seconds)
{
    private Vector4? home;

    private protected override void Place(float t)
    {
        home ??= Value.Get(Target);
        Value.Set(Target, t >= 1 ? home.Value : home.Value + away(t));
    }

    /// <summary>A wave that dies down; without elasticity it does not swing past its rest.</summary>
    public static float Spring(float t, int vibrato, float elasticity)
    {
        float wave = MathF.Sin(t * vibrato * MathF.PI / 2) * (1 - t) * (1 - t);
        return wave < 0 ? wave * elasticity : wave;
    }

    public static Vector4 Tremble(float t, float strength, int vibrato)
    {
        float rest = strength * (1 - t), phase = t * vibrato;
        return new Vector4(MathF.Sin(phase * 5.1f) * rest, MathF.Sin(phase * 7.3f + 1) * rest, 0, 0);
    }
}
