namespace QuayMeadow.Engine;

/// <summary>Something that a node shows. A node has one at most.</summary>
public abstract class Drawable : Component
{
    private bool alone;

    [InLayout("color")] public Colour Colour { get; set; } = Colour.White;
    public Material? Material { get; set { field = value; alone = false; } }

    /// <summary>The material for values that only this picture has: at the first use it becomes a copy of the shared one.</summary>
    public Material OwnMaterial
    {
        get
        {
            if (!alone) (Material, alone) = (Material?.Copy() ?? new Material("own", "plain"), true);
            return Material!;
        }
    }

    /// <summary>Place among all that one camera draws; equal ones follow the tree.</summary>
    [InLayout("order")] public virtual int SortingOrder { get; set; }

    /// <summary>Name of what is shown, for tests and logs.</summary>
    public virtual string Shows => Node.Name;

    /// <summary>Adds its quads. Called each frame while visible: it must not allocate.</summary>
    internal abstract void Draw(Painter painter);

    private protected override void OnAttach()
    {
        if (Node.Drawable != null) Log.Error($"{Node} already shows a {Node.Drawable.GetType().Name}", Node);
        else Node.Drawable = this;
    }

    private protected override void OnDetach()
    {
        if (Node.Drawable == this) Node.Drawable = null;
    }

    private protected override void CopyState(Component source)
    {
        var from = (Drawable)source;
        (Colour, Material, SortingOrder) = (from.Colour, from.alone ? from.Material!.Copy() : from.Material, from.SortingOrder);
    }
}

/// <summary>What a node says about the drawing of everything below it.</summary>
internal interface ISubtreeState
{
    void Apply(ref DrawState state, DrawList list);
}

/// <summary>What a drawable inherits from the nodes above it.</summary>
internal struct DrawState
{
    public int Order;
    /// <summary>Below the UI canvas: drawn by its camera, whatever the layer.</summary>
    public bool Ui;
    /// <summary>Below any canvas: the order is the canvas's.</summary>
    public bool InCanvas;
    public float Alpha;
    /// <summary>Index into the clips of this frame; 0 is none.</summary>
    public int Clip;
    public bool KeepsPictures;
}
