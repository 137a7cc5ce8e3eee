/*
 * Makes a tab for each gallery page and swaps the page when a tab is clicked. OnCreate has to fill
 * the tabs before Open is called, since Open limits the number by them.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery;

/// <summary>The frame around all pages: a tab for each.</summary>
public sealed class GalleryView : Component
{
    public Node page, tab, shade;

    private ToggleTag[] tabs = [];

    /// <param name="number">from 1</param>
    public void Open(int number)
    {
        // Numbers out of range go to the nearest page: 0 opens the first.
        int index = Math.Clamp(number, 1, tabs.Length) - 1;
        ToggleTag.Select(tabs, index);
        // Counting up only works while Destroy leaves the children in place for now; DestroyNow
        // would shift them.
        for (int i = 0; i < page.ChildCount; i++) page.Child(i).Destroy();
        var built = Pages.Load("pages/" + Pages.Names[index]).Build(page);
        shade.Active = built.Get<IslandPage>() == null && built.Get<WorkbenchPage>() == null;
        if (built.Find("panel/btn_close") is { } close) EventListener.Get(close).onClick = _ => Host.Quit();
    }

    protected override void OnCreate() => tabs = [.. Pages.Names.Select(AddTab)];

    protected override void OnUpdate() => TimerManager.Instance.Tick(Time.Delta);

    private ToggleTag AddTab(string name, int index)
    {
        var copy = tab.Clone();
        var (obj, face) = (copy.Find("obj")!, copy.Find("obj/face")!);
        // "2 Texts" becomes "Texts"; a name without a space stays whole.
        face.Find("word")!.Get<Label>()!.Text = name[(name.IndexOf(' ') + 1)..];
        EventListener.Get(obj).onClick = _ => Open(index + 1);
        copy.Active = true;
        return new ToggleTag { obj = obj, select = face.Find("select")!, unselect = face.Find("unselect")! };
    }
}
