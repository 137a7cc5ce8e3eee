/*
 * Maps the share of time passed to the share of the way done, for tweens without a Curve. At picks
 * the formula: Sine to Elastic are the In forms, the Out forms turn them around as 1 - f(1 - t),
 * and Both joins two halves for InOut. Nothing is stored between calls.
 */
namespace QuayMeadow.Engine;

/// <summary>How a tween gains and loses speed.</summary>
public enum Ease
{
    /// <summary>
    /// OutQuad stands first because a tween's ease field starts at zero, which makes it the ease in
    /// use until another is set.
    /// </summary>
    OutQuad, Linear,
    InSine, OutSine, InOutSine, InQuad, InOutQuad, InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint, InExpo, OutExpo, InOutExpo, InBack, OutBack, InOutBack, InElastic, OutElastic, InOutElastic,
}

internal static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <param name="t">time from 0 to 1</param>
    /// <returns>the share of the way, which Back and Elastic carry past its ends</returns>
    public static float At(Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InSine => Sine(t), Ease.OutSine => 1 - Sine(1 - t), Ease.InOutSine => Both(Sine, t),
        Ease.InQuad => t * t, Ease.OutQuad => 1 - (1 - t) * (1 - t), Ease.InOutQuad => t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.InCubic => Cubic(t), Ease.OutCubic => 1 - Cubic(1 - t), Ease.InOutCubic => Both(Cubic, t),
        Ease.InQuart => Quart(t), Ease.OutQuart => 1 - Quart(1 - t), Ease.InOutQuart => Both(Quart, t),
        Ease.InQuint => Quint(t), Ease.OutQuint => 1 - Quint(1 - t), Ease.InOutQuint => Both(Quint, t),
        Ease.InExpo => Expo(t), Ease.OutExpo => 1 - Expo(1 - t), Ease.InOutExpo => Both(Expo, t),
        Ease.InBack => Back(t), Ease.OutBack => 1 - Back(1 - t), Ease.InOutBack => Both(Back, t),
        Ease.InElastic => Elastic(t), Ease.OutElastic => 1 - Elastic(1 - t), Ease.InOutElastic => Both(Elastic, t),
        _ => t,
    };

    private static float Sine(float t) => 1 - MathF.Cos(t * MathF.PI / 2);
    private static float Cubic(float t) => t * t * t;
    private static float Quart(float t) => t * t * t * t;
    private static float Quint(float t) => t * t * t * t * t;
    /// <summary>
    /// The power alone would leave 2^-10, about 0.001, at t = 0, so the start is pinned to 0.
    /// </summary>
    private static float Expo(float t) => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    /// <summary>
    /// Dips below zero at first: t = 0.5 gives 0.25 * (1.351 - 1.702), about -0.088.
    /// </summary>
    private static float Back(float t) => t * t * ((Overshoot + 1) * t - Overshoot);

    private static float Elastic(float t) =>
        t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f);

    /// <summary>
    /// Each half runs at double speed and half height: with Cubic, 0.25 gives 0.125 / 2 = 0.0625
    /// and 0.75 gives 1 - 0.0625 = 0.9375.
    /// </summary>
    private static float Both(Func<float, float> ease, float t) => t < 0.5f ? ease(2 * t) / 2 : 1 - ease(2 - 2 * t) / 2;
}
