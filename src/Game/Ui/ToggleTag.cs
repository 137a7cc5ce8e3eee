namespace QuayMeadow.Game;

/// <summary>One tab of a view. Its parts are those of the layout "Tab".</summary>
[Record]
public sealed class ToggleTag
{
    /// <summary>What is tapped.</summary>
    public Node obj;
    public Node select, unselect;
    /// <summary>Says that there is something new behind it.</summary>
    public Node NewFlag;

    /// <summary>For tabs that no layout names.</summary>
    /// <param name="tab">built from the layout "Tab"</param>
    public static ToggleTag Of(Node tab) =>
        new() { obj = tab.Find("obj")!, select = tab.Find("obj/face/select")!, unselect = tab.Find("obj/face/unselect")!, NewFlag = tab.Find("obj/face/NewFlag")! };

    /// <summary>Tells which of them the player taps.</summary>
    public static void OnTap(ToggleTag[] tabs, Action<int> tapped)
    {
        foreach (var (i, tab) in tabs.Index()) EventListener.Get(tab.obj).onClick = _ => tapped(i);
    }

    /// <summary>Shows one tab as selected and the others not.</summary>
    public static void Select(ToggleTag[] tabs, int index)
    {
        for (int i = 0; i < tabs.Length; i++) (tabs[i].select.Active, tabs[i].unselect.Active) = (i == index, i != index);
    }
}
