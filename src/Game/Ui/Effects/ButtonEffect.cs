using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Swells for a moment when it is pressed.</summary>
public sealed class ButtonEffect : Component, IPointerDown
{
    private const float Swell = 0.1f;

    public void OnPointerDown(PointerEvent e)
    {
        if (Node.Scale.X == -1)
        {
            Tween.Kill(Node, complete: true);
            Punch(Node, new(-Swell, Swell));
        }
        else Bounce(Node);
    }

    /// <summary>The same for whatever something arrives at. Its size before does not matter.</summary>
    public static void Bounce(Node node)
    {
        Tween.Kill(node, complete: true);
        node.Scale = Vector2.One;
        Punch(node, new(Swell));
    }

    private static void Punch(Node node, Vector2 by) => Tween.Punch(node, by, 0.2f, 1, 0);
}
