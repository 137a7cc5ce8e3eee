namespace QuayMeadow.Engine;

/// <summary>Gives everything below it one place in the drawing order.</summary>
public sealed class Canvas : Component, ISubtreeState
{
    private int? own;

    /// <summary>In a layout it gets a place of its own by naming one.</summary>
    [InLayout("order")] public int OwnOrder { get => Order; set => own = value; }

    /// <summary>A canvas without an order of its own reads its parent's and ignores being set, so that raising a whole window adds up once.</summary>
    [Unbound]
    public int Order
    {
        get => own ?? Node.Parent?.InParents<Canvas>()?.Order ?? 0;
        set { if (own != null || Node.Parent?.InParents<Canvas>() == null) own = value; }
    }

    /// <summary>Whether it sorts by itself.</summary>
    public bool Sorts { get => own != null; set => own = value ? own ?? Order : null; }

    void ISubtreeState.Apply(ref DrawState state, DrawList list)
    {
        state.Order = own ?? state.Order;
        state.InCanvas = true;
    }

    private protected override void OnAttach() => Node.UseRect();

    private protected override void CopyState(Component source) => own = ((Canvas)source).own;
}
