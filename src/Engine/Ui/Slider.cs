namespace QuayMeadow.Engine;

/// <summary>A bar that is filled up to a share. With a knob it can be dragged.</summary>
public sealed class Slider : PointerTrigger
{
    [InLayout("fill")] public Image? Fill;
    [InLayout("knob")] public Node? Knob;
    public Action<float>? Changed;

    /// <summary>It is full at 0, and shows what is left until 1.</summary>
    public bool Drains
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    /// <summary>0 to 1.</summary>
    public float Value
    {
        get;
        set
        {
            value = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            if (field == value) return;
            field = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    public override void OnPointerDown(PointerEvent e)
    {
        if (Knob == null) base.OnPointerDown(e);
        else Follow(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (Knob == null) base.OnDrag(e);
        else Follow(e);
    }

    // a list around it must not move along
    public override void OnPotentialDrag(PointerEvent e) { if (Knob == null) base.OnPotentialDrag(e); }
    public override void OnBeginDrag(PointerEvent e) { if (Knob == null) base.OnBeginDrag(e); }
    public override void OnEndDrag(PointerEvent e) { if (Knob == null) base.OnEndDrag(e); }

    protected override void OnCreate() => Show();

    private void Follow(PointerEvent e)
    {
        var area = Node.Rect!.Area;
        Value = (e.In(Node).X - area.X) / area.Width;
    }

    private void Show()
    {
        if (Fill != null)
        {
            if (Fill.Fill == ImageFill.None) Fill.Fill = ImageFill.Horizontal;
            Fill.Amount = Drains ? 1 - Value : Value;
        }
        if (Knob?.Rect is { } rect)
        {
            rect.AnchorMin = rect.AnchorMin with { X = Value };
            rect.AnchorMax = rect.AnchorMax with { X = Value };
        }
    }

    private protected override void CopyState(Component source) => Value = ((Slider)source).Value;
}
