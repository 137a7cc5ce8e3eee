/*
 * Keeps a place in a label's text, moves it by keys or index, and draws it with one image that is
 * a child of the label, so it shifts along with the text. Press turns a key into an index and
 * hands it to MoveTo, which drops a selection and restarts the blinking. The index fits the text
 * as of the last MoveTo, so call that again after the text changes.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Where typing goes in a label: a blinking bar, or a light over the whole text when all is selected.</summary>
internal sealed class TextCursor
{
    private const float Width = 3, Beat = 0.5f, Light = 0.3f;
    // beyond any text, but near enough to tell which letter is nearer
    private const float Far = 100_000;

    private readonly Label label;
    private readonly Image bar;
    /// <summary>
    /// The label's anchored position at construction. Shifts are counted from here, so they don't
    /// add up, and Hide returns to it.
    /// </summary>
    private readonly Vector2 home;
    private int at;
    private bool all;
    private double moved;

    public TextCursor(Label label)
    {
        (this.label, home) = (label, label.Node.Rect!.Anchored);
        bar = new Node("cursor", label.Node).Add<Image>();
        bar.HitTarget = false;
    }

    /// <summary>What the next letters replace.</summary>
    public (int From, int To) Selection => all ? (0, label.Text.Length) : (at, at);

    /// <summary>
    /// Steps over a surrogate pair whole: in "a😀", 3 characters long, 3 goes back to 1, and After
    /// takes 1 to 3.
    /// </summary>
    public int Before => at > 1 && char.IsLowSurrogate(label.Text[at - 1]) ? at - 2 : Math.Max(0, at - 1);
    public int After => at + 1 < label.Text.Length && char.IsHighSurrogate(label.Text[at]) ? at + 2 : Math.Min(at + 1, label.Text.Length);

    public void Press(Key key)
    {
        // Up adds a line because y grows upwards. Other keys keep the index but still end a
        // selection.
        var place = TextStops.PlaceOf(at, label);
        float line = label.Font;
        if (key == Key.SelectAll) SelectAll();
        else
            MoveTo(key switch
            {
                Key.Left => Before,
                Key.Right => After,
                Key.Up => TextStops.Nearest(place + new Vector2(0, line), label),
                Key.Down => TextStops.Nearest(place - new Vector2(0, line), label),
                Key.Home => TextStops.Nearest(place with { X = -Far }, label),
                Key.End => TextStops.Nearest(place with { X = Far }, label),
                _ => at,
            });
    }

    public void MoveTo(int index)
    {
        at = Math.Clamp(index, 0, label.Text.Length);
        all = false;
        moved = Time.Now;
        var (place, area) = (TextStops.PlaceOf(at, label), label.Node.Rect!.Area);
        Show(place, new Vector2(Width, label.Font * 1.2f));
        // the text moves so far that the cursor stays in sight
        var half = new Vector2(0, Math.Min(area.Height, label.Font * 1.2f) / 2);
        // With the right edge at 100 and the place at 130, the text shifts left by 30. Half is
        // capped by the area's height, so the lower limit can't pass the upper.
        var seen = Vector2.Clamp(place, new Vector2(area.X, area.Y) + half, new Vector2(area.Right, area.Top) - half);
        label.Node.Rect.Anchored = home + seen - place;
        Blink();
    }

    public void Blink() => bar.Colour = label.Colour.WithAlpha(all ? Light : (Time.Now - moved) % (2 * Beat) < Beat ? 1 : 0);

    public void Hide()
    {
        bar.Colour = Colour.Clear;
        label.Node.Rect!.Anchored = home;
    }

    private void SelectAll()
    {
        // An empty text has nothing to light up, so the bar stays as it was.
        all = label.Text.Length > 0;
        if (!all) return;
        var (area, size) = (label.Node.Rect!.Area, label.Preferred(label.Node.Rect.Width)!.Value);
        var low = new Vector2(area.X, area.Y) + (new Vector2(area.Width, area.Height) - size) * label.Align;
        Show(low + size / 2, size);
        Blink();
    }

    private void Show(Vector2 middle, Vector2 size)
    {
        bar.Node.Rect!.Size = size;
        bar.Node.LocalPosition = new Vector3(middle, 0);
    }
}
