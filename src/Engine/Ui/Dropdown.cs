namespace QuayMeadow.Engine;

/// <summary>One of several texts, picked from a list that opens at a click.</summary>
public sealed class Dropdown : Component, IPointerClick
{
    /// <summary>Shows what is picked.</summary>
    [InLayout("caption")] public Label? Caption;
    /// <summary>Seen while it is open. Its first child is the model of a choice and has a label somewhere.</summary>
    [InLayout("list")] public Node? List;

    private readonly List<Label> labels = [];

    /// <summary>Whenever another one is picked, by the player or by code.</summary>
    public Action<int>? Changed { get; set; }

    public IReadOnlyList<string> Options
    {
        get;
        set
        {
            field = value;
            Show();
        }
    } = [];

    public int Value
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (List == null) return;
        if (!List.Active) Fill(List);
        List.Active = !List.Active;
    }

    protected override void OnCreate()
    {
        List?.Active = false;
        Show();
    }

    protected override void OnUpdate()
    {
        if (List is not { Active: true } || Input.Phase != TouchPhase.Began) return;
        var hits = Input.UiHits(Input.Position);
        if (hits.Count == 0 || hits[0].InParents<Dropdown>() != this) List.Active = false;
    }

    private void Fill(Node list)
    {
        var model = list.Child(0);
        model.Active = false;
        for (int i = list.ChildCount - 1; i > 0; i--) list.Child(i).DestroyNow();
        for (int i = 0; i < Options.Count; i++)
        {
            var choice = model.Clone();
            choice.Add<DropdownChoice>().Index = i;
            labels.Clear();
            choice.InChildren(labels, inactive: true);
            if (labels.Count > 0) labels[0].Text = Options[i];
            choice.Active = true;
        }
    }

    private void Show() => Caption?.Text = Value >= 0 && Value < Options.Count ? Options[Value] : "";
}

internal sealed class DropdownChoice : Component, IPointerClick
{
    public int Index;

    public void OnPointerClick(PointerEvent e)
    {
        var dropdown = Node.InParents<Dropdown>()!;
        dropdown.List!.Active = false;
        dropdown.Value = Index;
    }
}
