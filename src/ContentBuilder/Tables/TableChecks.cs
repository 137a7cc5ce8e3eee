/*
 * Checks rows that are already read against each other, the texts and the bundled assets. Run
 * passes each row to Mistakes, which looks at the attributes of its columns, yields a message for
 * each broken rule and calls itself for records inside a row. Numbers, Assets and Lengths bring
 * the different column types into one shape; a type they do not list yields nothing and so passes.
 * All tables must be read before Run, since a row may refer to any of them.
 */
using System.Collections;
using System.Reflection;
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Looks for what would fail in the game: references to nothing, lists of different length, keys without a text, pictures that nobody drew.</summary>
/// <param name="assets">All that bundles hold, as "bundle/asset"; null leaves them out.</param>
internal sealed class TableChecks(IReadOnlyDictionary<Type, TableSource> tables, IReadOnlyDictionary<string, i18nConfig> texts, IReadOnlySet<string>? assets)
{
    /// <summary>
    /// The part before the slash of each asset, so a bundle is known only through what it holds.
    /// Empty without assets, but then the bundle check is skipped.
    /// </summary>
    private readonly HashSet<string> bundles = [.. assets?.Select(it => it.Split('/')[0]) ?? []];

    public void Run()
    {
        // A mistake in a nested record is told with the line of the row around it, the only line
        // that is kept.
        foreach (var table in tables.Values)
            foreach (var (line, row) in table.Rows.Values)
                foreach (var mistake in Mistakes(row))
                    table.Tell(line, mistake);
    }

    private IEnumerable<string> Mistakes(object row)
    {
        foreach (var column in TableSource.ColumnsOf(row.GetType()))
        {
            var value = column.GetValue(row)!;
            // An id of 0 stands for no reference and is wrong only where one is required. Any
            // other id must be a row in at least one of the tables named. A table without a source
            // has no rows, so each such id is missing there.
            if (column.GetCustomAttribute<RefersToAttribute>() is { } reference)
                foreach (var id in Numbers(value).Where(id => id == 0 ? reference.Required : !reference.Rows.Any(type => Has(type, id))))
                    yield return $"{column.Name}: there is no {string.Join(" or ", reference.Rows.Select(TableSource.NameOf))} {id}";

            // With First set, only the first number is a value of the enum and the rest go
            // unchecked. Enum.IsDefined throws for an int when the enum has another underlying
            // type, so Kind must be an int enum.
            if (column.GetCustomAttribute<HoldsAttribute>() is { } holds)
                foreach (int unknown in Numbers(value).Take(holds.First ? 1 : int.MaxValue).Where(it => it != 0 && !Enum.IsDefined(holds.Kind, it)))
                    yield return $"{column.Name}: there is no {holds.Kind.Name} {unknown}";

            if (column.IsDefined(typeof(ViewAttribute)) && LayoutType.Named($"{value}") == null)
                yield return $"{column.Name}: there is no view {value}";

            // Compares shapes, not only totals: [[1,2],[3]] has the lengths 2, 1 and does not
            // match [[1],[2,3]] with 1, 2.
            if (column.GetCustomAttribute<ParallelToAttribute>() is { } parallel)
                if (!Lengths(value).SequenceEqual(Lengths(row.GetType().GetProperty(parallel.Column)!.GetValue(row)!)))
                    yield return $"{column.Name} must be as long as {parallel.Column}";

            if (column.IsDefined(typeof(TextKeyAttribute)))
                foreach (var key in (value as IEnumerable<string> ?? [(string)value]).Where(it => it != "" && !texts.ContainsKey(it)))
                    yield return $"{column.Name}: there is no text {key}";

            // Only a pair of bundle and asset is looked up; a list of any other length passes. The
            // bundle is put in lower case first and the asset is not: "UI", "Close" is sought as
            // "ui/Close".
            if (assets != null && column.IsDefined(typeof(AssetAttribute)))
                foreach (var asset in Assets(value).Where(it => it.Count == 2 && !assets.Contains($"{it[0].ToLowerInvariant()}/{it[1]}")))
                    yield return $"{column.Name}: there is no {string.Join('/', asset)}";

            if (assets != null && column.IsDefined(typeof(BundleAttribute)))
                foreach (var bundle in value is string one ? [one] : (List<string>)value)
                    if (!bundles.Contains(bundle))
                        yield return $"{column.Name}: there is no bundle \"{bundle}\"";

            // Each level puts its column name in front, so the message leads from the outer column
            // to the inner one. Strings are left out, having been checked above as a whole.
            if (value is IEnumerable records and not string && value.GetType().IsGenericType)
                foreach (var mistake in records.Cast<object>().Where(it => it is not string).SelectMany(Mistakes))
                    yield return $"{column.Name}: {mistake}";
        }
    }

    private bool Has(Type row, int id) => tables.TryGetValue(row, out var table) && table.Rows.ContainsKey(id);

    private static IEnumerable<int> Numbers(object value) => value switch
    {
        int number => [number],
        int[] numbers => numbers,
        List<PBintArray> rows => rows.SelectMany(row => row.Items),
        _ => [],
    };

    private static IEnumerable<IList<string>> Assets(object value) => value switch
    {
        List<string> one => [one],
        List<PBstringArray> several => several.Select(it => (IList<string>)it.Items),
        _ => [],
    };

    /// <summary>
    /// The arm for List&lt;PBintArray&gt; must stay ahead of ICollection, which would match it too
    /// and give only the number of inner rows.
    /// </summary>
    private static IEnumerable<int> Lengths(object value) => value switch
    {
        int[] numbers => [numbers.Length],
        List<PBintArray> rows => rows.Select(row => row.Items.Length),
        ICollection records => [records.Count],
        _ => [],
    };
}
