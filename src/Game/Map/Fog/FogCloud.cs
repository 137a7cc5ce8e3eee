using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// Lets a cloud breathe, and drift up and apart while it fades. Each lies a little beside its tile, in the light of its
/// place, so that wide fog rolls in hills instead of rows.
/// </summary>
public sealed class FogCloud : Component
{
    private const float Rise = 0.9f, Spread = 0.22f, Sway = 0.07f, Pace = 0.7f;
    private const float Aside = 0.3f;

    /// <summary>The light between the hills.</summary>
    private static readonly Vector3 hollow = new(0.80f, 0.89f, 0.98f);

    private SpriteRenderer? cloud;
    private Vector2? home;

    protected override void OnCreate() => cloud = Node.Get<SpriteRenderer>();

    // the next tile is elsewhere
    protected override void OnDisable() => home = null;

    protected override void OnLateUpdate()
    {
        if (cloud == null) return;
        var place = home ??= Settle(cloud, Node.Parent!.Position);
        float gone = 1 - cloud.Colour.A, at = (float)Time.SceneNow * Pace + Node.Position.X;
        Node.LocalPosition = new Vector3(place.X + MathF.Sin(at) * Sway, place.Y + MathF.Cos(at * 0.8f) * Sway * 0.6f + gone * Rise, 0);
        Node.Scale = new Vector2(1 + gone * Spread);
    }

    private static Vector2 Settle(SpriteRenderer cloud, Vector3 tile)
    {
        var light = Vector3.Lerp(hollow, Vector3.One, Hill(tile.X, tile.Y));
        cloud.Colour = new(light.X, light.Y, light.Z, cloud.Colour.A);
        return new Vector2(Chance.At(tile, 1) - 0.5f, Chance.At(tile, 2) - 0.5f) * 2 * Aside;
    }

    private static float Hill(float x, float y) => 0.5f + 0.25f * MathF.Sin(x * 0.13f + MathF.Sin(y * 0.2f) * 1.4f) + 0.25f * MathF.Sin(y * 0.31f - x * 0.07f);
}
