using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Tells fingers on the map from fingers on the windows, and what they do there.</summary>
public sealed class InputManager
{
    public static InputManager Instance { get; } = new();
    public static Vector2 CurTouchPosition => throw new NotImplementedException();

    /// <summary>Once a frame.</summary>
    public void Tick(float delta_time) => throw new NotImplementedException();
    public bool IsInputHandledByUI(Vector2 position) => throw new NotImplementedException();
}
