using System.Runtime.CompilerServices;

namespace QuayMeadow.Shared;

/// <summary>
/// A row of a data table, and the way to all its rows: <c>ItemConfig.GetRow(10030)</c>, <c>ItemConfig.config</c>.
/// Rows are shared: whoever needs a changed one builds a new one.
/// </summary>
/// <typeparam name="TKey">Type of the key column.</typeparam>
/// <typeparam name="TRow">The row class itself; the table has its name without "Config".</typeparam>
/// <typeparam name="TList">The message that is the table's whole file.</typeparam>
public abstract class TableRow<TKey, TRow, TList> : ITableRow<TKey, TRow>
    where TKey : notnull
    where TRow : TableRow<TKey, TRow, TList>
    where TList : IRowList<TRow>
{
    private static readonly Table<TKey, TRow> table = Table.Share(Open(path => TableHost.ReadFile(path)));

    /// <summary>The client's rows in file order.</summary>
    public static OrderedDictionary<TKey, TRow> config => table.Rows;

    public static bool is_init => table.IsLoaded;

    /// <summary>The value of the key column.</summary>
    public abstract TKey Key { get; }

    internal static Table Table => table;

    // PERF: asked for hundreds of times a frame, and inlined it knows its table at once
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static TRow? GetRow(TKey? key) => table.Find(key);

    public static void Init() => table.Load();

    public static void Clear() => table.Clear();

    /// <summary>The same table with rows of its own, for those who must not see the client's.</summary>
    public static Table<TKey, TRow> Open(Func<string, byte[]?> readFile) =>
        new(typeof(TRow).Name[..^"Config".Length], readFile, Decode);

    private static OrderedDictionary<TKey, TRow> Decode(byte[] file)
    {
        var list = TableModel.Read<TList>(file).configs;
        var rows = new OrderedDictionary<TKey, TRow>(list.Count);
        foreach (var row in list)
            rows[row.Key] = row;
        return rows;
    }
}

/// <summary>What kind of table a row belongs to.</summary>
public interface ITableRow<TKey, TRow> where TKey : notnull where TRow : class
{
    /// <inheritdoc cref="TableRow{TKey,TRow,TList}.Open"/>
    static abstract Table<TKey, TRow> Open(Func<string, byte[]?> readFile);
}

/// <summary>A table's file: one message that holds the rows.</summary>
public interface IRowList<TRow>
{
    List<TRow> configs { get; }
}
