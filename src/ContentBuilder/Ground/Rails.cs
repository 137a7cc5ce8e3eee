using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Which pictures make a track run on from cell to cell. What runs along y is the mirror image of what runs along x.</summary>
internal static class Rails
{
    private const string Straight = "rail", Top = "rail_top", Right = "rail_right", Bottom = "rail_bottom";

    public static readonly string[] Pictures = [Straight, Top, Right, Bottom];

    /// <summary>One picture, or two where tracks meet.</summary>
    public static IEnumerable<(string Picture, bool Turned)> On(Drawing terrain, Cell cell)
    {
        // as they lie on the screen
        bool upRight = Has(1, 0), downLeft = Has(-1, 0), downRight = Has(0, 1), upLeft = Has(0, -1);
        bool alongX = upRight && downLeft, alongY = upLeft && downRight;
        if (alongX || !(upLeft || downRight)) yield return (Straight, false);
        if (alongY || !(upRight || downLeft) && (upLeft || downRight)) yield return (Straight, true);
        if (alongX && alongY) yield break;
        if (upRight && upLeft) yield return (Top, false);
        if (upRight && downRight) yield return (Right, false);
        if (downLeft && downRight) yield return (Bottom, false);
        if (downLeft && upLeft) yield return (Right, true);

        bool Has(int x, int y) => terrain[cell + new Cell(x, y)] == '#';
    }
}
