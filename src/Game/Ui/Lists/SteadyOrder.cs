namespace QuayMeadow.Game;

/// <summary>Keeps a list in the order in which the player first saw it, so that the next tap meets whom it is meant for. What is new comes last.</summary>
/// <param name="id">what stays the same when an entry is told anew</param>
public sealed class SteadyOrder<T>(Func<T, int> id)
{
    private readonly Dictionary<int, int> places = [];

    /// <summary>The window opens, or shows something else.</summary>
    public void Forget() => places.Clear();

    public List<T> Of(IEnumerable<T> items)
    {
        List<T> ordered = [.. items.OrderBy(it => places.GetValueOrDefault(id(it), int.MaxValue))];
        foreach (var item in ordered) places.TryAdd(id(item), places.Count);
        return ordered;
    }
}
