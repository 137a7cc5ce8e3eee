using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Something turns with the clock until the server has told where it is to stop.</summary>
internal static class Spin
{
    private const float TurnSeconds = 0.25f, TurnsBeforeAsking = 4, StopSeconds = 1;

    /// <summary>From one peg to the next, and the seconds that an ear needs to tell two of them apart.</summary>
    private const float Peg = 30, BetweenClicks = 0.07f;

    /// <param name="turning">an arrow, or the disc itself</param>
    /// <param name="drawn">where; below 0 while nobody knows</param>
    /// <param name="degrees">how far that is from where it rests</param>
    public static IEnumerator Until(Node turning, Func<int> drawn, Func<int, float> degrees)
    {
        do
        {
            Tween.Kill(turning);
            turning.Angle = 0;
            Tween.Turn(turning, -360 * TurnsBeforeAsking, TurnSeconds * TurnsBeforeAsking).Ease(Ease.Linear);
            yield return Click(turning, TurnSeconds * TurnsBeforeAsking);
        }
        while (drawn() < 0);
        Tween.Kill(turning);
        turning.Angle = 0;
        Tween.Turn(turning, -360 - degrees(drawn()), StopSeconds).Ease(Ease.OutCubic);
        yield return Click(turning, StopSeconds);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.wheel_stop);
    }

    /// <summary>It clicks from peg to peg, slower and slower.</summary>
    private static IEnumerator Click(Node turning, float seconds)
    {
        int passed = 0;
        double quiet = 0;
        for (double end = Time.Now + seconds; Time.Now < end;)
        {
            yield return null;
            int peg = (int)(turning.Angle / Peg);
            if (peg == passed || Time.Now < quiet) continue;
            (passed, quiet) = (peg, Time.Now + BetweenClicks);
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.wheel_peg);
        }
    }
}
