namespace QuayMeadow.Game;

/// <summary>What pending changes add to the counts that the server knows, by item.</summary>
/// <param name="tell">lets everybody look again after a change</param>
/// <param name="remember">a last look at the counts before a change</param>
internal sealed class PendingCounts(Action tell, Action? remember = null)
{
    private Dictionary<int, int> sums = [];
    // oldest first
    private List<(int Item, PendingChange Change)> open = [];

    public int this[int item] => sums.GetValueOrDefault(item);

    public int Total => sums.Values.Sum();

    public PendingChange Add(int item, int by)
    {
        var (into, among) = (sums, open);
        Change(by);
        tell();
        PendingChange change = null!;
        change = new PendingChange(() =>
        {
            among.RemoveAll(it => it.Change == change);
            Change(-by);
        }, tell);
        among.Add((item, change));
        return change;

        void Change(int count)
        {
            remember?.Invoke();
            into[item] = into.GetValueOrDefault(item) + count;
        }
    }

    /// <summary>Takes the oldest change of an item back before its request does.</summary>
    public void CancelOldest(int item) => open.Find(it => it.Item == item).Change?.Cancel();

    /// <summary>Changes that are taken back later find nothing to take.</summary>
    public void Clear() => (sums, open) = ([], []);
}
