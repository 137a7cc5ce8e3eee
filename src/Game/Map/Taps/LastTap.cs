using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What the last tap on the map was meant for. One on the same place means it again, though the map may have moved on under the finger.</summary>
internal sealed class LastTap
{
    private const float Seconds = 1.5f, Pixels = 12;

    private (BaseGameObject? Target, Cell Cell, Vector2 At, float Time) last;

    /// <summary>What a tap means: for as long as something is chosen, a tap where it was chosen means it again.</summary>
    /// <param name="position">of the screen</param>
    /// <param name="touched">what is there now</param>
    public (BaseGameObject? Target, Cell Cell) Meaning(Vector2 position, BaseGameObject? touched)
    {
        if (IsAgain(position)) last.Time = TimeManager.time;
        else last = (touched, MapManager.Instance.GetLogicPosByScreenPos(position), position, TimeManager.time);
        return (last.Target, last.Cell);
    }

    /// <summary>The player has moved the map, and looks for something else.</summary>
    public void Forget() => last = default;

    private bool IsAgain(Vector2 position) => Vector2.Distance(position, last.At) < Pixels
        && (Input.IsSecondClick || last.Target.Alive() && (TimeManager.time - last.Time < Seconds || MapManager.Instance.Shown.Choice.Is(last.Target)));
}
