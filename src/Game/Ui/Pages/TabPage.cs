namespace QuayMeadow.Game;

/// <summary>
/// One side of a window with tabs. The feature derives a class from this, marks it, and draws it in a layout of the same name;
/// <see cref="TabPages"/> finds it.
/// </summary>
public abstract class TabPage : Component
{
    private readonly Listening listening = new();

    /// <summary>Whether the window has this side now.</summary>
    public virtual bool Exists => true;

    /// <summary>Something here wants to be looked at.</summary>
    public virtual bool HasNews => false;

    /// <summary>Key of the text on its tab, where that changes.</summary>
    public virtual string? Title => null;

    public void Show()
    {
        Node.Active = true;
        OnShow();
    }

    public void Hide()
    {
        OnHide();
        listening.Stop();
        Node.Active = false;
    }

    public virtual void OnShow() { }
    public virtual void OnHide() { }

    /// <summary>Hears an event until another side is shown, or the window closes.</summary>
    protected void Listen(string event_name, Action handler) => listening.To(event_name, _ => handler());
}

/// <summary>Puts a <see cref="TabPage"/> into a window.</summary>
/// <param name="window">the view, which has <see cref="TabPages"/></param>
/// <param name="index">by which others open the window on this side</param>
/// <param name="order">the smallest stands at the left, and is shown first</param>
/// <param name="title">key of the text on its tab</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TabPageAttribute(LayoutType window, int index, int order, string title) : Attribute
{
    public LayoutType Window => window;
    public int Index => index;
    public int Order => order;
    public string Title => title;
}
