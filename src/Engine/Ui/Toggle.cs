namespace QuayMeadow.Engine;

/// <summary>Something that a click switches on and off. Below a <see cref="ToggleGroup"/> one of all is on.</summary>
public sealed class Toggle : Component, IPointerClick
{
    /// <summary>Seen while it is on.</summary>
    [InLayout("mark")] public Node? Mark;
    /// <summary>Seen while it is off.</summary>
    [InLayout("blank")] public Node? Blank;
    /// <summary>Whenever it is switched, by the player or by code.</summary>
    public Action<bool>? Changed;

    private bool on;

    public bool On { get => on; set => Switch(value, quietly: false); }

    /// <summary>For filling a view: nobody is told.</summary>
    public void SetQuietly(bool value) => Switch(value, quietly: true);

    public void OnPointerClick(PointerEvent e)
    {
        if (!on || Group == null) On = !on;
    }

    protected override void OnCreate() => Show();

    private ToggleGroup? Group => Node?.InParents<ToggleGroup>();

    private void Switch(bool value, bool quietly)
    {
        if (on == value) return;
        on = value;
        Show();
        if (value) Group?.SwitchOffOthers(this, quietly);
        if (!quietly) Changed?.Invoke(value);
    }

    private void Show()
    {
        Mark?.Active = on;
        Blank?.Active = !on;
    }

    private protected override void CopyState(Component source) => on = ((Toggle)source).on;
}

/// <summary>Of the toggles below it at most one is on.</summary>
public sealed class ToggleGroup : Component
{
    internal void SwitchOffOthers(Toggle chosen, bool quietly)
    {
        List<Toggle> toggles = [];
        Node.InChildren(toggles, inactive: true);
        foreach (var toggle in toggles)
        {
            if (toggle == chosen || !toggle.On) continue;
            if (quietly) toggle.SetQuietly(false);
            else toggle.On = false;
        }
    }
}
