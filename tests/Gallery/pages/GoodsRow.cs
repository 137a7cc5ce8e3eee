/*
 * Fills a reusable list row with made-up goods and remembers in a set owned by the caller which
 * ones were taken.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;

namespace QuayMeadow.Gallery;

/// <summary>One row of the long list. It only changes what differs from the item that it showed before.</summary>
public sealed class GoodsRow : Component
{
    private Label title = null!, line = null!;
    private Image icon = null!;
    private Slider bar = null!;
    private Node take = null!;
    private int shown = -1;

    public void Show(int index, Sprite sprite, HashSet<int> taken)
    {
        // Set before the early return, because the set can change while the row keeps its index.
        take.Active = !taken.Contains(index);
        if (shown == index) return;
        shown = index;
        title.Text = $"Crate {index + 1:N0}";
        line.Text = $"Washed ashore on day {index / 24 + 1}";
        icon.Sprite = sprite;
        // Runs from 0 to 1 in steps of a tenth: index 12 gives 0.1.
        bar.Value = index % 11 / 10f;
        // Add returns true for a new entry, which hides the button.
        EventListener.Get(take).onClick = _ => take.Active = !taken.Add(index);
    }

    protected override void OnCreate()
    {
        (title, line) = (Node.Find("title")!.Get<Label>()!, Node.Find("line")!.Get<Label>()!);
        icon = Node.Find("slot/icon")!.Get<Image>()!;
        bar = Node.Find("bar")!.Get<Slider>()!;
        take = Node.Find("take")!;
    }
}
