namespace QuayMeadow.Game;

/// <summary>Gives everything below it one place in the order of drawing.</summary>
public sealed class SortingOrderOffset : Component
{
    private static readonly List<Drawable> drawables = [];

    public int Offset;

    public static void SyncOffset(Node node, int order)
    {
        drawables.Clear();
        node.InChildren(drawables, inactive: true);
        foreach (var drawable in drawables) drawable.SortingOrder = order;
    }

    public void SyncOffset() => SyncOffset(Node, Offset);

    protected override void OnStart() => SyncOffset();
}
