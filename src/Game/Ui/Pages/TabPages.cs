namespace QuayMeadow.Game;

/// <summary>The tabs of a window, and what lies behind each of them.</summary>
public sealed class TabPages : Component
{
    private static readonly ILookup<LayoutType, (TabPageAttribute Mark, Type Type)> marked =
        Marked.Types<TabPageAttribute>().OrderBy(static it => it.Mark.Order).ToLookup(static it => it.Mark.Window);

    /// <summary>Where the tabs stand, and where their pages lie.</summary>
    public Node tabs, pages;

    private readonly List<(int Index, ToggleTag Tab, TabPage Page)> all = [];
    private TabPage? shown;

    /// <summary>Shows the sides that the window has now, the first of them in front.</summary>
    public void Open()
    {
        if (all.Count == 0) all.AddRange(marked[Node.InParents<LayoutBase>()!.type].Select(it => Build(it.Mark, it.Type)));
        foreach (var (_, tab, page) in all) tab.obj.Parent!.Active = page.Exists;
        if (all.Find(static it => it.Page.Exists) is { Page: not null } first) Select(first.Index);
    }

    public void Select(int index)
    {
        var next = all.Find(it => it.Index == index).Page;
        if (next == null || next == shown) return;
        shown?.Hide();
        shown = next;
        ToggleTag.Select([.. all.Select(static it => it.Tab)], all.FindIndex(it => it.Index == index));
        next.Show();
    }

    /// <summary>Nothing goes on behind a closed window.</summary>
    public void Close()
    {
        shown?.Hide();
        shown = null;
    }

    private (int, ToggleTag, TabPage) Build(TabPageAttribute mark, Type type)
    {
        var tab = Assets.FindTemplate("Tab")!.Build(tabs);
        tab.Find("obj/face/word")!.Get<Label>()!.Text = UtilsFunc.I18n(mark.Title);
        EventListener.Get(tab.Find("obj")!).onClick = _ => Select(mark.Index);
        var page = Assets.FindTemplate(type.Name)!.Build(pages).Get<TabPage>()!;
        page.Node.Active = false;
        return (mark.Index, ToggleTag.Of(tab), page);
    }
}
