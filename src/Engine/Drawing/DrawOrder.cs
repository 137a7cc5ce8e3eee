namespace QuayMeadow.Engine;

/// <summary>Things with the number that they are sorted by. Keeps its memory from frame to frame.</summary>
internal sealed class DrawOrder<T>(int room)
{
    private ulong[] keys = new ulong[room];
    private T[] items = new T[room];
    private int count;
    private bool sorted = true;

    public ReadOnlySpan<T> Items => items.AsSpan(0, count);

    public void Clear() => (count, sorted) = (0, true);

    public void Add(ulong key, in T item)
    {
        if (count == items.Length)
        {
            Array.Resize(ref items, count * 2);
            Array.Resize(ref keys, count * 2);
        }
        if (count > 0 && key < keys[count - 1]) sorted = false;
        keys[count] = key;
        items[count++] = item;
    }

    public void Sort()
    {
        // mostly the tree is in order already
        if (!sorted) keys.AsSpan(0, count).Sort(items.AsSpan(0, count));
        sorted = true;
    }
}
