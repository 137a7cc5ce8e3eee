namespace QuayMeadow.Game;

/// <summary>What pending changes add to the counts that the server knows, by item.</summary>
/// <param name="tell">lets everybody look again after a change</param>
/// <param name="remember">a last look at the counts before a change</param>
internal sealed class PendingCounts(Action tell, Action? remember = null)
{
    private Dictionary<int, int> sums = [];

    public int this[int item] => sums.GetValueOrDefault(item);

    public int Total => sums.Values.Sum();

    public PendingChange Add(int item, int by)
    {
        var into = sums;
        Change(by);
        tell();
        return new PendingChange(() => Change(-by), tell);

        void Change(int count)
        {
            remember?.Invoke();
            into[item] = into.GetValueOrDefault(item) + count;
        }
    }

    /// <summary>Changes that are taken back later find nothing to take.</summary>
    public void Clear() => sums = [];
}
