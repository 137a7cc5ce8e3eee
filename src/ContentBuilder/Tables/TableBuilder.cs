using System.Collections;
using System.Reflection;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Turns the designers' tables into the files that the game reads.</summary>
internal static class TableBuilder
{
    private static readonly List<Type> rowTypes = [.. typeof(ItemConfig).Assembly.GetTypes()
        .Where(type => type.BaseType is { IsGenericType: true } row && row.GetGenericTypeDefinition() == typeof(TableRow<,,>))];

    /// <param name="sources">Every file of content/tables under its path: an array of rows, columns by name.</param>
    /// <param name="texts">In all languages, by key.</param>
    /// <param name="tell">Takes file, line and mistake.</param>
    /// <param name="assets">All that bundles hold, as "bundle/asset"; null leaves out what tables show.</param>
    /// <returns>The files "GDS/NAME.dat". A table that nobody has written yet is there, and empty.</returns>
    public static Dictionary<string, byte[]> Build(
        IReadOnlyDictionary<string, byte[]> sources, IReadOnlyDictionary<string, i18nConfig> texts, Action<string, int, string> tell,
        IReadOnlySet<string>? assets = null)
    {
        var tables = new Dictionary<Type, TableSource>();
        foreach (var (path, bytes) in sources)
        {
            if (rowTypes.Find(row => TableSource.NameOf(row) == Path.GetFileNameWithoutExtension(path)) is { } row)
                tables[row] = new TableSource(row, new JsonFile(path, bytes, tell));
            else
                tell(path, 0, "the game has no such table");
        }
        foreach (var (row, table) in tables)
            if (row.GetCustomAttribute<TextKeyAttribute>() is { } key) Translate(table, key.Pattern, texts);
        new TableChecks(tables, texts, assets).Run();
        return rowTypes.ToDictionary(row => $"GDS/{TableSource.NameOf(row)}.dat", row => Write(row, tables.GetValueOrDefault(row)));
    }

    private static void Translate(TableSource table, string pattern, IReadOnlyDictionary<string, i18nConfig> texts)
    {
        foreach (var (id, (line, row)) in table.Rows)
        {
            string key = string.Format(pattern, id);
            if (texts.TryGetValue(key, out var text)) Languages.Copy(text, (ITranslated)row);
            else table.Tell(line, $"there is no text {key}");
        }
    }

    private static byte[] Write(Type rowType, TableSource? table)
    {
        var listType = rowType.BaseType!.GetGenericArguments()[2];
        var list = Activator.CreateInstance(listType)!;
        var rows = (IList)listType.GetProperty("configs")!.GetValue(list)!;
        foreach (var (_, row) in table?.Rows.Values.AsEnumerable() ?? [])
            rows.Add(row);
        return TableModel.Write(list);
    }
}
