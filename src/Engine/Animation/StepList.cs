namespace QuayMeadow.Engine;

/// <summary>Something that moves a little each frame until it is done.</summary>
internal interface IStepped
{
    /// <summary>Whether it wants the next step.</summary>
    bool Moving { get; }
    /// <summary>Kept by the list.</summary>
    bool Listed { get; set; }
    void Step(float seconds);
}

/// <summary>All that moves of one kind. What joins during a step begins with the next one.</summary>
internal sealed class StepList<T> where T : class, IStepped
{
    private readonly List<T> all = [];

    public void Add(T item)
    {
        if (item.Listed) return;
        item.Listed = true;
        all.Add(item);
    }

    public void Step()
    {
        int left = 0;
        for (int i = 0, count = all.Count; i < count; i++)
        {
            if (!all[i].Moving) continue;
            try { all[i].Step(Time.Delta); }
            catch (Exception e) { Log.Error(e, all[i]); }
        }
        for (int i = 0; i < all.Count; i++)
            if (all[i].Moving) all[left++] = all[i];
            else all[i].Listed = false;
        all.RemoveRange(left, all.Count - left);
    }
}
