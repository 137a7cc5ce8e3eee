namespace QuayMeadow.Game;

/// <summary>
/// A button that a key presses too, as on any desktop: Esc the one that closes a window, Enter the one that confirms. A bubble that has it is switched
/// off by Esc.
/// </summary>
public sealed class KeyButton : Component
{
    // of the menus of the map, which lie over its signs
    private const int MenuOrder = 1;

    private static readonly List<KeyButton> found = [];

    /// <summary>It answers Enter, not Esc.</summary>
    public bool confirms;

    /// <summary>It leads one step back in its window: Esc goes there before it closes the window.</summary>
    public bool steps_back;

    /// <summary>Esc closes a bubble, else the topmost window. One that closes by itself lets it reach nothing behind it.</summary>
    /// <returns>false when there is nothing open</returns>
    public static bool PressClose(Node root)
    {
        found.Clear();
        root.InChildren(found);
        var topmost = found.FindAll(static it => !it.confirms).MaxBy(static it => (OrderOf(it), it.steps_back));
        int top = topmost == null ? 0 : OrderOf(topmost);
        List<Shade> shades = [];
        root.InChildren(shades);
        if (shades.Exists(it => OrderOf(it) > top) || top <= MenuOrder && hud_object_info.CloseOpened()) return true;
        if (root.InChildren<AroundBubble>() is { } bubble && OrderOf(bubble) >= top) bubble.Close();
        else if (root.InChildren<TipsItemAnimation>() is { } tips && OrderOf(tips) >= top) tips.CloseAniamtion();
        else topmost?.Press();
        return topmost != null;
    }

    /// <summary>Enter answers the topmost window, and none below it.</summary>
    public static void PressConfirm(Node root)
    {
        found.Clear();
        root.InChildren(found);
        int top = found.Count == 0 ? 0 : found.Max(OrderOf);
        found.Find(it => it.confirms && OrderOf(it) == top)?.Press();
    }

    private static int OrderOf(Component it) => it.Node.InParents<Canvas>()?.Order ?? 0;

    private void Press()
    {
        // a grey button is out of reach for keys too
        if (Node.Get<HitArea>() is { Enabled: false }) return;
        if (Node.Get<EventListener>() is { } button) button.Click();
        else Node.Active = false;
    }
}
