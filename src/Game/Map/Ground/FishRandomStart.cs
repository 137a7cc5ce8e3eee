using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Lets a fish swim somewhere else each time.</summary>
public sealed class FishRandomStart : Component
{
    public Node fishParent = null!;
    public Animator? animator;

    /// <summary>Half the space around its place.</summary>
    public Vector2 offsetPositionRange;

    /// <summary>In degrees.</summary>
    public Vector2 angleRange = new(0, 360);
    public float speed = 1;

    /// <summary>Called by its animation.</summary>
    public void OnStartFishMove()
    {
        animator?.Speed = speed;
        fishParent.LocalPosition = new(Rng.Range(-offsetPositionRange.X, offsetPositionRange.X), Rng.Range(-offsetPositionRange.Y, offsetPositionRange.Y), 0);
        fishParent.Angle = Rng.Range(angleRange.X, angleRange.Y);
    }
}
