using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Where the view comes to rest when the player lands. Signs that call them lie behind no button of the menu, as far as that can be had.</summary>
internal static class ArrivalView
{
    // of the view, from its middle to its edge: what the menu leaves free, with room for a sign above its point
    private static readonly Vector2 low = new(-0.82f, -0.7f), high = new(0.82f, 0.55f);

    /// <summary>Whether a sign over a point of the map is clear of the menu.</summary>
    /// <param name="point">from the middle of the view</param>
    /// <param name="half">of the view's size</param>
    public static bool IsClear(Vector2 point, Vector2 half) => Inside(point, half) == point;

    /// <summary>The nearest place for the view from which the fewest signs are hidden.</summary>
    /// <param name="centre">where it would rest</param>
    /// <param name="half">of the view's size</param>
    /// <param name="lander">stays in sight</param>
    public static Vector2 Near(Vector2 centre, Vector2 half, Vector2 lander)
    {
        // who is farther off than that calls from beyond the screen, wherever the view rests
        var signs = MapManager.Instance.DictSceneObjData.Values.Where(static it => it.mBaseGameObject is { IsCalling: true } && !it.IsInFog())
            .Select(it => it.mBaseGameObject!.GetHUDWorldPosition()).Select(it => new Vector2(it.X, it.Y) - centre)
            .Where(it => Vector2.Clamp(it, -half, half) == it).ToList();
        List<Vector2> ways = [default, .. signs.Select(it => it - Inside(it, half))];
        var nearest =
            from x in ways
            from y in ways
            let way = new Vector2(x.X, y.Y)
            where way == default || IsClear(lander - centre - way, half)
            orderby signs.Count(it => !IsClear(it - way, half)), way.LengthSquared()
            select way;
        return centre + nearest.First();
    }

    private static Vector2 Inside(Vector2 point, Vector2 half) => Vector2.Clamp(point, half * low, half * high);
}
