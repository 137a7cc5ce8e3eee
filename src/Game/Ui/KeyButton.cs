namespace QuayMeadow.Game;

/// <summary>A button that a key presses too, as on any desktop: Esc the one that closes a window, Enter the one that confirms.</summary>
public sealed class KeyButton : Component
{
    private static readonly List<KeyButton> found = [];

    /// <summary>It answers Enter, not Esc.</summary>
    public bool confirms;

    private int Order => Node.InParents<Canvas>()?.Order ?? 0;

    /// <summary>Esc closes the topmost window that can be closed.</summary>
    /// <returns>false when there is none</returns>
    public static bool PressClose(Node root)
    {
        found.Clear();
        root.InChildren(found);
        var topmost = found.FindAll(static it => !it.confirms).MaxBy(static it => it.Order);
        topmost?.Press();
        return topmost != null;
    }

    /// <summary>Enter answers the topmost window, and none below it.</summary>
    public static void PressConfirm(Node root)
    {
        found.Clear();
        root.InChildren(found);
        int top = found.Count == 0 ? 0 : found.Max(static it => it.Order);
        found.Find(it => it.confirms && it.Order == top)?.Press();
    }

    private void Press()
    {
        // a grey button is out of reach for keys too
        if (Node.Get<HitArea>() is not { Enabled: false }) Node.Get<EventListener>()?.Click();
    }
}
