namespace QuayMeadow.Game;

/// <summary>The tabs of a window, and what lies behind each of them.</summary>
public sealed class TabPages : Component
{
    private static readonly ILookup<LayoutType, (TabPageAttribute Mark, Type Type)> marked =
        Marked.Types<TabPageAttribute>().OrderBy(static it => it.Mark.Order).ToLookup(static it => it.Mark.Window);

    /// <summary>Where the tabs stand, and where their pages lie.</summary>
    public Node tabs, pages;

    private readonly List<Side> all = [];
    private TabPage? shown;

    private sealed record Side(TabPageAttribute Mark, ToggleTag Tab, Label Word, TabPage Page)
    {
        public bool Is(int index) => Mark.Index == index && Page.Exists;
    }

    /// <summary>Shows the sides that the window has now.</summary>
    /// <param name="front">the one in front; the first when the window has none of that number</param>
    public void Open(int front = -1)
    {
        if (all.Count == 0) all.AddRange(marked[Node.InParents<LayoutBase>()!.type].Select(it => Build(it.Mark, it.Type)));
        foreach (var (mark, tab, word, page) in all)
        {
            tab.obj.Parent!.Active = page.Exists;
            word.Text = UtilsFunc.I18n(page.Title ?? mark.Title);
        }
        ShowNews();
        if ((all.Find(it => it.Is(front)) ?? all.Find(static it => it.Page.Exists)) is { } first) Select(first.Mark.Index);
    }

    /// <summary>Marks the tabs behind which there is something new.</summary>
    public void ShowNews()
    {
        foreach (var (_, tab, _, page) in all) tab.NewFlag.Active = page.Exists && page.HasNews;
    }

    public void Select(int index)
    {
        if (all.Find(it => it.Is(index)) is not { } next || next.Page == shown) return;
        shown?.Hide();
        shown = next.Page;
        ToggleTag.Select([.. all.Select(static it => it.Tab)], all.IndexOf(next));
        shown.Show();
    }

    /// <summary>Nothing goes on behind a closed window.</summary>
    public void Close()
    {
        shown?.Hide();
        shown = null;
    }

    private Side Build(TabPageAttribute mark, Type type)
    {
        var tab = Assets.FindTemplate("Tab")!.Build(tabs);
        EventListener.Get(tab.Find("obj")!).onClick = _ => Select(mark.Index);
        var page = Assets.FindTemplate(type.Name)!.Build(pages).Get<TabPage>()!;
        page.Node.Active = false;
        return new(mark, ToggleTag.Of(tab), tab.Find("obj/face/word")!.Get<Label>()!, page);
    }
}
