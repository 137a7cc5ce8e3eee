namespace QuayMeadow.Engine;

/// <summary>A list that is emptied and filled again and again, read through its span.</summary>
/// <remarks>PERF: the framework's own lists of our structs cannot be compiled ahead, which cost the first text 10 ms.</remarks>
internal sealed class ReusableList<T> where T : struct
{
    private T[] items = new T[16];

    public int Count { get; private set; }
    public Span<T> Span => new(items, 0, Count);
    public ref T this[Index index] => ref items[index.GetOffset(Count)];

    public void Clear() => Count = 0;

    public void Add(in T item)
    {
        if (Count == items.Length) Array.Resize(ref items, Count * 2);
        items[Count++] = item;
    }
}
