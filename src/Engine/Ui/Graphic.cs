namespace QuayMeadow.Engine;

/// <summary>Something drawn in a UI rectangle.</summary>
public abstract class Graphic : Drawable
{
    /// <summary>Whether it takes the pointer: on when made in code, in a layout only with hit="true".</summary>
    [InLayout("hit")] public bool HitTarget { get; set; } = true;

    /// <summary>Whether a point of the node's own space, inside the rectangle, counts as a hit.</summary>
    internal virtual bool Hits(System.Numerics.Vector2 local) => true;

    /// <summary>The size that the content asks for, for rectangles that follow it; null when it takes any.</summary>
    internal virtual System.Numerics.Vector2? Preferred(float width) => null;

    private protected override void OnAttach()
    {
        base.OnAttach();
        Node.UseRect();
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        HitTarget = ((Graphic)source).HitTarget;
    }
}
