using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The second tap on a place means what the first did, though the map may have moved on under the finger.</summary>
internal sealed class SecondTap
{
    private const float DoubleTapSeconds = 1.5f, Pixels = 12;

    private (BaseGameObject? Target, Cell Cell, Vector2 At, float Time) first;

    /// <summary>What a tap means: for as long as something is chosen, a tap where it was chosen means it again.</summary>
    /// <param name="position">of the screen</param>
    /// <param name="touched">what is there now</param>
    /// <returns>null for the second half of a double tap whose first half has taken away what was there</returns>
    public (BaseGameObject? Target, Cell Cell)? Meaning(Vector2 position, BaseGameObject? touched)
    {
        if (first.Target is { } gone && !gone.Alive() && Vector2.Distance(position, first.At) < Pixels && TimeManager.time - first.Time <= Input.DoubleClickSeconds) return null;
        if (IsAgain(position)) first.Time = TimeManager.time;
        else first = (touched, MapManager.Instance.GetLogicPosByScreenPos(position), position, TimeManager.time);
        return (first.Target, first.Cell);
    }

    /// <summary>The player has moved the map, and looks for something else.</summary>
    public void Forget() => first = default;

    private bool IsAgain(Vector2 position) => first.Target.Alive() && Vector2.Distance(position, first.At) < Pixels
        && (TimeManager.time - first.Time < DoubleTapSeconds || MapManager.Instance.Shown.Choice.Is(first.Target));
}
