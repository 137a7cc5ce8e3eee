namespace QuayMeadow.Game;

/// <summary>The server's records of some objects, by the objects' ids, and above them what the player is shown before the server has answered.</summary>
internal sealed class PendingRecords<TRecord> where TRecord : class
{
    private readonly Dictionary<int, TRecord> known = [];
    // the newest last
    private readonly List<(int Id, TRecord Record)> shown = [];

    public TRecord? this[int id]
    {
        get
        {
            for (int i = shown.Count - 1; i >= 0; i--)
                if (shown[i].Id == id) return shown[i].Record;
            return known.GetValueOrDefault(id);
        }
    }

    public IEnumerable<TRecord> All => known.Keys.Union(shown.Select(static it => it.Id)).Select(id => this[id]!);

    public void Put(int id, TRecord record) => known[id] = record;

    public void Remove(int id) => known.Remove(id);

    /// <summary>Changes that are taken back later find nothing to take.</summary>
    public void Clear()
    {
        known.Clear();
        shown.Clear();
    }

    /// <summary>Once the server has done it, the record is the known one.</summary>
    /// <param name="id">of the object</param>
    /// <param name="record">what a request is about to make of its record</param>
    /// <param name="tell">lets everybody look again; nobody needs it who looks in every frame</param>
    public PendingChange Show(int id, TRecord record, Action? tell = null)
    {
        var entry = (id, record);
        shown.Add(entry);
        return new PendingChange(() => shown.Remove(entry), tell ?? (static () => { }), () =>
        {
            if (shown.Remove(entry)) Put(id, record);
        });
    }
}
