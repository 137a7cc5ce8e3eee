namespace QuayMeadow.Game;

/// <summary>Where a button of the main menu stands. The one with the smallest order is nearest to the corner, or to the top.</summary>
public enum MenuPlace { LowerLeft, LowerRight, Left, Right }

/// <summary>
/// A way from the main menu into a feature. The feature derives a class from this and marks it; nothing else has to know of it.
/// It is there as soon as it is of use to the player.
/// </summary>
public abstract class MenuButton : Component
{
    /// <summary>Whether the player has come so far.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>Whether something behind it wants to be looked at.</summary>
    protected virtual bool HasNews => false;

    /// <summary>Events after which both may have changed, beside those of the player, the map and the story.</summary>
    public virtual string[] RefreshAfter => [];

    public virtual void Refresh()
    {
        Node.Active = IsOpen;
        Node.Find("face/news")?.Active = HasNews;
    }

    protected abstract void OnClick();

    protected override void OnCreate() => EventListener.Get(Node).onClick = _ => OnClick();
}

/// <summary>Puts a <see cref="MenuButton"/> into the main menu.</summary>
/// <param name="name">of its node: stories, arrows and flying icons find it by that</param>
/// <param name="place">the row or column</param>
/// <param name="order">its place there</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MenuButtonAttribute(string name, MenuPlace place, int order) : Attribute
{
    public string Name => name;
    public MenuPlace Place => place;
    public int Order => order;

    /// <summary>Its picture, as "ui/shop".</summary>
    public string Icon { get; init; } = "";

    /// <summary>A layout of its own, which holds the component, for a button that shows more than a picture.</summary>
    public string? Layout { get; init; }
}
