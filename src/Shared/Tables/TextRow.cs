/*
 * Boils a table of texts down to one string per key. The first lookup or Init makes Table call
 * Read and then Decode, and the static language field carries the choice from one to the other.
 * After a change of language the old texts stay until Clear or Init.
 */
namespace QuayMeadow.Shared;

/// <summary>A row of a table of texts. Of all its languages only the current one is kept: a text under its key.</summary>
public abstract class TextRow<TRow, TList>
    where TRow : TextRow<TRow, TList>, ITranslated
    where TList : IRowList<TRow>
{
    private static string language = "";
    private static readonly Table<string, string> table = Table.Share<Table<string, string>>(new(typeof(TRow).Name[..^"Config".Length], Read, Decode));

    public static OrderedDictionary<string, string> config => table.Rows;

    public static bool is_init => table.IsLoaded;

    public abstract string Key { get; }

    internal static Table Table => table;

    public static string? GetRow(string? id) => table.Find(id);

    public static void Init() => table.Load();

    public static void Clear() => table.Clear();

    private static byte[]? Read(string path)
    {
        // Asked here and not in Decode, because LoadAll decodes on a pool thread, while the host
        // belongs to the main thread.
        language = TableHost.Language();
        return TableHost.ReadFile(path);
    }

    private static OrderedDictionary<string, string> Decode(byte[] file)
    {
        var list = TableModel.Read<TList>(file).configs;
        var texts = new OrderedDictionary<string, string>(list.Count);
        foreach (var row in list)
            texts[row.Key] = row.In(language);
        return texts;
    }
}
