namespace QuayMeadow.Server;

internal static class Lists
{
    /// <summary>Adds what is not there yet. What an action changes twice is told, and kept, once.</summary>
    public static void AddOnce<T>(this List<T> list, T item)
    {
        if (!list.Contains(item))
            list.Add(item);
    }
}
