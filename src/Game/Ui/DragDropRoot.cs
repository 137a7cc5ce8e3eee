namespace QuayMeadow.Game;

/// <summary>The layer for items that are dragged out of their panel, above all panels.</summary>
public sealed class DragDropRoot : Component
{
    /// <summary>Null while there is no such layer.</summary>
    public static Node? root { get; private set; }

    protected override void OnEnable() => root = Node;

    protected override void OnDisable()
    {
        if (root == Node) root = null;
    }
}
