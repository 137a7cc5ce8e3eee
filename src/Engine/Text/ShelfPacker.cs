namespace QuayMeadow.Engine;

/// <summary>Places boxes in rows of similar height, from the bottom up.</summary>
internal sealed class ShelfPacker(int width)
{
    private record struct Shelf(int Y, int Height, int Used);

    private readonly ReusableList<Shelf> shelves = new();
    private int top;

    public void Clear()
    {
        shelves.Clear();
        top = 0;
    }

    /// <returns>false when there is no room below the limit</returns>
    public bool Place(int boxWidth, int boxHeight, int limit, out int x, out int y)
    {
        foreach (ref var shelf in shelves.Span)
        {
            if (boxHeight > shelf.Height || boxHeight < shelf.Height * 3 / 4 || shelf.Used + boxWidth > width) continue;
            x = shelf.Used;
            y = shelf.Y;
            shelf.Used += boxWidth;
            return true;
        }
        x = 0;
        y = top;
        // some air, so that slightly taller ones find a place too
        int height = Math.Min(boxHeight + boxHeight / 8, limit - top);
        if (height < boxHeight) return false;
        shelves.Add(new Shelf(top, height, boxWidth));
        top += height;
        return true;
    }
}
