namespace QuayMeadow.Engine;

/// <summary>One kind of pointer event: who takes it and how it is told.</summary>
internal abstract class PointerAction
{
    public static readonly PointerAction
        Enter = new To<IPointerEnter>(static (it, e) => it.OnPointerEnter(e)),
        Exit = new To<IPointerExit>(static (it, e) => it.OnPointerExit(e)),
        Down = new To<IPointerDown>(static (it, e) => it.OnPointerDown(e)),
        Up = new To<IPointerUp>(static (it, e) => it.OnPointerUp(e)) { ReachesSleeping = true },
        Click = new To<IPointerClick>(static (it, e) => it.OnPointerClick(e)),
        PotentialDrag = new To<IPotentialDrag>(static (it, e) => it.OnPotentialDrag(e)),
        BeginDrag = new To<IBeginDrag>(static (it, e) => it.OnBeginDrag(e)),
        Drag = new To<IDrag>(static (it, e) => it.OnDrag(e)) { ReachesSleeping = true },
        EndDrag = new To<IEndDrag>(static (it, e) => it.OnEndDrag(e)) { ReachesSleeping = true },
        Drop = new To<IDrop>(static (it, e) => it.OnDrop(e)),
        Scroll = new To<IScroll>(static (it, e) => it.OnScroll(e));

    /// <summary>A list may recycle the cell under the finger: what it began still ends there.</summary>
    private bool ReachesSleeping { get; init; }

    /// <summary>The nearest node from here upwards that takes it.</summary>
    public Node? HandlerFor(Node? node)
    {
        for (; node != null; node = node.Parent)
            for (int i = 0; i < node.ComponentCount; i++)
                if (IsTakenBy(node.ComponentAt(i))) return node;
        return null;
    }

    /// <summary>Tells all components of the node that take it.</summary>
    public void Tell(Node? node, PointerEvent e)
    {
        if (!node.Alive()) return;
        e.Action = this;
        e.Handler = node;
        // a handler may add or remove components
        for (int i = 0; i < node.ComponentCount; i++)
        {
            var component = node.ComponentAt(i);
            if (!IsTakenBy(component)) continue;
            try { Tell(component, e); }
            catch (Exception error) { Log.Error(error, component); }
        }
    }

    protected abstract bool Fits(Component component);
    protected abstract void Tell(Component component, PointerEvent e);

    private bool IsTakenBy(Component component) =>
        Fits(component) && (ReachesSleeping ? component is { Enabled: true, Destroyed: false } : component.Running);

    private sealed class To<T>(Action<T, PointerEvent> tell) : PointerAction where T : class
    {
        protected override bool Fits(Component component) => component is T;
        protected override void Tell(Component component, PointerEvent e) => tell((T)(object)component, e);
    }
}
