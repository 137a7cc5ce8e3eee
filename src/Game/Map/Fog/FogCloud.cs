using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Lets a cloud breathe, and drift up and apart while it fades.</summary>
public sealed class FogCloud : Component
{
    private const float Rise = 0.9f, Spread = 0.22f, Sway = 0.07f, Pace = 0.7f;

    private SpriteRenderer? cloud;

    protected override void OnCreate() => cloud = Node.Get<SpriteRenderer>();

    protected override void OnLateUpdate()
    {
        if (cloud == null) return;
        float gone = 1 - cloud.Colour.A, at = (float)Time.SceneNow * Pace + Node.Position.X;
        Node.LocalPosition = new Vector3(MathF.Sin(at) * Sway, MathF.Cos(at * 0.8f) * Sway * 0.6f + gone * Rise, 0);
        Node.Scale = new Vector2(1 + gone * Spread);
    }
}
