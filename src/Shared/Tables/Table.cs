using System.Collections.Concurrent;

namespace QuayMeadow.Shared;

/// <summary>A data table: loaded when it is first asked for anything, or together with others.</summary>
public abstract class Table(string name, Func<string, byte[]?> readFile)
{
    private static readonly ConcurrentBag<Table> shared = [];
    private readonly string path = $"GDS/{name}.dat";

    public abstract bool IsLoaded { get; }

    /// <summary>Reads the file again. If that fails, a loaded table keeps the rows it had.</summary>
    public void Load() => Replace(() => Decode(Read()));

    public abstract void Clear();

    /// <summary>Empties every table of the client: an update may have brought other rows, the settings another language.</summary>
    public static void ClearAll()
    {
        foreach (var table in shared)
            table.Clear();
    }

    /// <summary>Decodes the tables side by side and puts them in place, in order, on the caller's thread.</summary>
    public static void LoadAll(IEnumerable<Table> tables)
    {
        var started = tables.Select(table => (table, decoding: table.Start())).ToList();
        foreach (var (table, decoding) in started)
            table.Replace(() => decoding.GetAwaiter().GetResult());
    }

    /// <summary>Makes it one of the client's own.</summary>
    internal static T Share<T>(T table) where T : Table
    {
        shared.Add(table);
        return table;
    }

    /// <summary>Decodes a whole file; the result puts the new rows in the place of the old ones.</summary>
    protected abstract Action Decode(byte[] file);

    /// <summary>The file roots belong to the caller's thread, so only the decoding leaves it.</summary>
    private async Task<Action> Start()
    {
        var file = Read();
        return await Task.Run(() => Decode(file)).ConfigureAwait(false);
    }

    private byte[] Read() => readFile(path) ?? throw new FileNotFoundException($"There is no {path}");

    private void Replace(Func<Action> decode)
    {
        try
        {
            decode()();
        }
        catch (Exception error)
        {
            var named = new InvalidDataException($"{path} could not be loaded", error);
            if (!IsLoaded)
                throw named;
            TableHost.LogError(named);
        }
    }
}

/// <summary>The rows of one table under their key, in file order.</summary>
public sealed class Table<TKey, TValue>(
    string name, Func<string, byte[]?> readFile, Func<byte[], OrderedDictionary<TKey, TValue>> decode) : Table(name, readFile)
    where TKey : notnull
    where TValue : class
{
    private OrderedDictionary<TKey, TValue>? rows;

    public override bool IsLoaded => rows != null;

    public OrderedDictionary<TKey, TValue> Rows
    {
        get
        {
            if (rows == null)
                Load();
            return rows!;
        }
    }

    public TValue? Find(TKey? key) => key != null && Rows.TryGetValue(key, out var row) ? row : null;

    public override void Clear() => rows = null;

    protected override Action Decode(byte[] file)
    {
        var decoded = decode(file);
        return () => rows = decoded;
    }
}
