using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Something turns with the clock until the server has told where it is to stop.</summary>
internal static class Spin
{
    private const float TurnSeconds = 0.25f, TurnsBeforeAsking = 4, StopSeconds = 1;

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
            yield return Wait.Seconds(TurnSeconds * TurnsBeforeAsking);
        }
        while (drawn() < 0);
        Tween.Kill(turning);
        turning.Angle = 0;
        Tween.Turn(turning, -360 - degrees(drawn()), StopSeconds).Ease(Ease.OutCubic);
        yield return Wait.Seconds(StopSeconds);
    }
}
