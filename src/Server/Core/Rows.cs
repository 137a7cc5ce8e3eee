using System.Reflection;

namespace QuayMeadow.Server;

/// <summary>
/// The record has a table of its own in the database, for what is searched, counted or ranked among many: letters, members, points.
/// Its parameters are the columns: numbers, texts and bytes. <see cref="Call.Rows"/> reads and keeps them.
/// </summary>
/// <param name="key">The columns that tell a row from all others.</param>
/// <param name="indexes">For each question that is asked often, the columns that it looks at.</param>
[AttributeUsage(AttributeTargets.Class)]
internal sealed class RowsAttribute(string key, params string[] indexes) : Attribute
{
    public string Key => key;
    public IReadOnlyList<string> Indexes => indexes;
}

/// <summary>
/// The rows of one kind. A condition is written in SQL, and what stands in its braces is never read as such:
/// <c>call.Rows&lt;Letter&gt;().Where($"Board = {board} ORDER BY Time DESC LIMIT 50")</c>.
/// </summary>
internal sealed class Rows<TRow>(Database database) where TRow : class
{
    private static readonly ConstructorInfo make = typeof(TRow).GetConstructors()[0];
    private static readonly ConstructorInvoker invoker = ConstructorInvoker.Create(make);
    private static readonly Type[] types = [.. make.GetParameters().Select(static it => it.ParameterType)];
    private static readonly PropertyInfo[] columns = [.. make.GetParameters().Select(static it => typeof(TRow).GetProperty(it.Name!)!)];
    private static readonly string names = string.Join(", ", columns.Select(static it => it.Name));
    private static readonly string keep =
        $"INSERT OR REPLACE INTO {typeof(TRow).Name} ({names}) VALUES ({string.Join(", ", columns.Select(static (_, place) => $"${place}"))})";

    public List<TRow> Where(FormattableString condition) => database.Read(
        $"SELECT {names} FROM {typeof(TRow).Name} WHERE {Sql(condition)}",
        static row => (TRow)invoker.Invoke([.. types.Select((type, place) => Convert.ChangeType(row.GetValue(place), type, null))]),
        condition.GetArguments()!);

    public TRow? Find(FormattableString condition) => Where(condition).FirstOrDefault();

    public int Count(FormattableString condition) =>
        Convert.ToInt32(database.Run($"SELECT count(*) FROM {typeof(TRow).Name} WHERE {Sql(condition)}", condition.GetArguments()!), null);

    /// <summary>Adds a row, or puts it in the place of the one that has its key.</summary>
    public void Keep(TRow row) => database.Run(keep, [.. columns.Select(it => it.GetValue(row)!)]);

    public void Remove(FormattableString condition) =>
        database.Run($"DELETE FROM {typeof(TRow).Name} WHERE {Sql(condition)}", condition.GetArguments()!);

    private static string Sql(FormattableString condition) =>
        string.Format(null, condition.Format, [.. Enumerable.Range(0, condition.ArgumentCount).Select(static place => $"${place}")]);
}

/// <summary>Makes the tables of all such records, and adds to those of an older server what has come since.</summary>
internal static class RowTables
{
    /// <returns>How many there are.</returns>
    public static int Create(Database database)
    {
        var kinds = typeof(RowTables).Assembly.GetTypes().Where(static it => it.IsDefined(typeof(RowsAttribute))).ToList();
        foreach (var kind in kinds) Create(database, kind, kind.GetCustomAttribute<RowsAttribute>()!);
        return kinds.Count;
    }

    private static void Create(Database database, Type kind, RowsAttribute rows)
    {
        var columns = kind.GetConstructors()[0].GetParameters().ToDictionary(static it => it.Name!, static it => TypeOf(it.ParameterType));
        database.Run($"CREATE TABLE IF NOT EXISTS {kind.Name} ({string.Join(", ", columns.Select(static it => $"{it.Key} {it.Value}"))}, PRIMARY KEY ({rows.Key}))");
        var known = database.Read("SELECT name FROM pragma_table_info($0)", static row => row.GetString(0), kind.Name);
        foreach (string column in columns.Keys.Except(known)) database.Run($"ALTER TABLE {kind.Name} ADD COLUMN {column} {columns[column]}");
        foreach (string index in rows.Indexes) database.Run($"CREATE INDEX IF NOT EXISTS \"{kind.Name} by {index}\" ON {kind.Name} ({index})");
    }

    private static string TypeOf(Type type) =>
        type == typeof(string) ? "TEXT NOT NULL DEFAULT ''" : type == typeof(byte[]) ? "BLOB NOT NULL DEFAULT x''" : "INTEGER NOT NULL DEFAULT 0";
}
