/*
 * Walks the drawn targets from last to first, so that what was painted on top leads the list, and
 * refills the caller's list with the nodes whose area and graphic both contain the point.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The UI nodes under a point, topmost first, as the last frame showed them.</summary>
internal static class HitList
{
    public static void Find(Vector2 point, DrawList drawn, List<Node> found)
    {
        found.Clear();
        PendingLayout.Flush();
        var targets = drawn.Targets;
        for (int i = targets.Length - 1; i >= 0; i--)
        {
            ref readonly var target = ref targets[i];
            var graphic = target.Graphic;
            if (!graphic.Running || !graphic.HitTarget || !target.Camera.Running) continue;
            var world = target.Camera.ScreenToWorld(point);
            // Clip 0 means unclipped; clips are tested in world space, the graphic in its own.
            if (target.Clip != 0 && !drawn.Clips[target.Clip].Contains(world)) continue;
            // A node scaled to zero has no inverse and is not hit.
            if (Matrix3x2.Invert(graphic.Node.World, out var inverse) && Contains(graphic, Vector2.Transform(world, inverse))) found.Add(graphic.Node);
        }
    }

    private static bool Contains(Graphic graphic, Vector2 local) => graphic.Node.Rect!.AreaNow.Contains(local) && graphic.Hits(local);
}
