namespace QuayMeadow.Game;

/// <summary>Where a button of the main menu stands. The one with the smallest order is nearest to the corner, or to the top.</summary>
public enum MenuPlace
{
    LowerLeft, LowerRight,

    /// <summary>What there is to do.</summary>
    Left,

    /// <summary>What runs out, soonest first.</summary>
    Right,

    /// <summary>Who there is to meet: a row of smaller ones under the player's name.</summary>
    People,
}

/// <summary>
/// A way from the main menu into a feature. The feature derives a class from this and marks it; nothing else has to know of it.
/// It is there as soon as it is of use to the player.
/// </summary>
public abstract class MenuButton : Component
{
    private const int LargestNumber = 99;

    // not every face has them
    private Node? news;
    private Label? number, time;

    // a text has been made for so many seconds
    private int shown_left = -1;

    /// <summary>Whether the player has come so far.</summary>
    protected abstract bool IsOpen { get; }

    /// <summary>Whether something behind it wants to be looked at.</summary>
    protected virtual bool HasNews => NewsCount > 0;

    /// <summary>How much of it there is, for a badge with a number.</summary>
    protected virtual int NewsCount => 0;

    /// <summary>The server's time at which it all ends, and the button with it: it counts down to that. 0 for what stays.</summary>
    protected virtual int EndTime => 0;

    /// <summary>Events after which any of these may have changed, beside those of the player, the map and the story.</summary>
    public virtual string[] RefreshAfter => [];

    public virtual void Refresh()
    {
        Node.Active = IsOpen;
        news?.Active = HasNews;
        number?.Text = NewsCount > 0 ? $"{Math.Min(NewsCount, LargestNumber)}" : "";
        CountDown();
    }

    /// <summary>Runs each second, too.</summary>
    internal void CountDown()
    {
        int end = EndTime, left = end - TimeManager.Instance.GetServerTime();
        if (end > 0 && left <= 0) Node.Active = false;
        if (!Node.Active || time == null) return;
        // PERF: seconds are only told of the last day
        int shown = end == 0 ? 0 : left >= Calendar.Day ? left - left % 60 : left;
        if (shown == shown_left) return;
        shown_left = shown;
        time.Text = end > 0 ? UtilsFunc.formatH2M2S2Timer(left) : "";
    }

    protected abstract void OnClick();

    protected override void OnCreate()
    {
        news = Node.Find("face/news");
        number = Node.Find("face/news/number")?.Get<Label>();
        time = Node.Find("face/time")?.Get<Label>();
        EventListener.Get(Node).onClick = _ => { if (!Input.IsSecondClick) OnClick(); };
        Node.Add<Seen>();
    }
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
