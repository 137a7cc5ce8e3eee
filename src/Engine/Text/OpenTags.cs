/*
 * Keeps the tags of one text in reading order and works out from them how the next letter looks.
 * Apply records or closes a tag, then Refresh replays the whole list, so a closed tag gives way to
 * the one before it. Clear has to come before another text, or tags left open would reach into it.
 */
namespace QuayMeadow.Engine;

/// <summary>What the tags read so far say about the next letter. The last one of a kind counts, until it is closed.</summary>
internal sealed class OpenTags
{
    private readonly ReusableList<Tag> tags = new();
    private readonly ReusableList<Colour> colours = new();

    public ReadOnlySpan<Colour> Colours => colours.Span;
    public bool Bold { get; private set; }
    public bool Italic { get; private set; }
    public float? Size { get; private set; }

    /// <summary>1 is the first of <see cref="Colours"/>, 0 none.</summary>
    public int Ink { get; private set; }

    public void Clear()
    {
        tags.Clear();
        colours.Clear();
        Refresh();
    }

    public void Apply(Tag tag)
    {
        if (tag.Closes) Close(tag.Kind);
        else
        {
            if (tag.Kind == TagKind.Colour) colours.Add(tag.Colour);
            // Letters keep this number, so colours stay listed after their tag closes: with two
            // open Ink is 2, closing one gives 1, and the next colour becomes 3.
            tag.Ink = colours.Count;
            tags.Add(tag);
        }
        Refresh();
    }

    private void Close(TagKind kind)
    {
        // From the end, so the latest open tag of the kind is closed; without one nothing changes.
        for (int i = tags.Count - 1; i >= 0; i--)
        {
            if (tags[i].Kind != kind || tags[i].Closed) continue;
            tags[i].Closed = true;
            return;
        }
    }

    private void Refresh()
    {
        Bold = false;
        Italic = false;
        Size = null;
        Ink = 0;
        foreach (ref readonly var tag in tags.Span)
        {
            if (tag.Closed) continue;
            switch (tag.Kind)
            {
                case TagKind.Bold: Bold = true; break;
                case TagKind.Italic: Italic = true; break;
                case TagKind.Size: Size = tag.Size; break;
                case TagKind.Colour: Ink = tag.Ink; break;
            }
        }
    }
}
