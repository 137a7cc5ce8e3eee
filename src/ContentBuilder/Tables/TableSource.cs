using System.Reflection;
using System.Text.Json;
using ProtoBuf;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>A table as its designer wrote it, read into the rows that the game will have.</summary>
internal sealed class TableSource
{
    private readonly JsonFile file;
    private readonly Type rowType;
    private readonly PropertyInfo keyColumn;

    public TableSource(Type rowType, JsonFile file)
    {
        this.rowType = rowType;
        this.file = file;
        keyColumn = rowType.GetProperty("Key")!;
        foreach (var (line, json) in file.ReadArray())
        {
            var row = ReadRow(line, json);
            var key = keyColumn.GetValue(row)!;
            if (!Rows.TryAdd(key, (line, row)))
                Tell(line, $"there is another row {key}");
        }
    }

    /// <summary>The table's name is that of its row class without "Config".</summary>
    public static string NameOf(Type rowType) => rowType.Name[..^"Config".Length];

    /// <summary>For checks that look beyond one table: whoever builds the tables tells what is wrong with the rows themselves.</summary>
    public static TableSource Read<T>(IEnumerable<Source> sources)
    {
        // a table that nobody has written yet is empty
        var source = sources.FirstOrDefault(it => it.Path == $"tables/{NameOf(typeof(T))}.json");
        return new TableSource(typeof(T), new JsonFile(source?.Label ?? "", source == null ? "[]"u8.ToArray() : File.ReadAllBytes(source.File), static (_, _, _) => { }));
    }

    public static IEnumerable<PropertyInfo> ColumnsOf(Type type) =>
        type.GetProperties().Where(property => property.IsDefined(typeof(ProtoMemberAttribute)));

    public OrderedDictionary<object, (int Line, object Row)> Rows { get; } = [];

    public void Tell(int line, string mistake) => file.Tell(line, mistake);

    private object ReadRow(int line, JsonElement json)
    {
        var row = Activator.CreateInstance(rowType)!;
        var columns = ColumnsOf(rowType).ToDictionary(column => column.Name);
        if (json.ValueKind != JsonValueKind.Object)
        {
            Tell(line, "a row stands in braces as \"column\": value");
            return row;
        }
        var written = new HashSet<string>();
        foreach (var cell in json.EnumerateObject())
        {
            if (!written.Add(cell.Name))
                Tell(line, $"{cell.Name} stands there twice");
            else if (!columns.TryGetValue(cell.Name, out var column))
                Tell(line, $"there is no column {cell.Name}");
            else if (ColumnValue.Read(column.PropertyType, cell.Value) is { } value)
                column.SetValue(row, value);
            else
                Tell(line, $"{cell.Name} must be {ColumnValue.Describe(column.PropertyType)}, not {cell.Value.GetRawText()}");
        }
        foreach (var column in columns.Values.Where(column => !written.Contains(column.Name)))
            FillIn(row, column);
        return row;
    }

    /// <summary>What follows from the rest of its row, such as names and pictures by a pattern, need not be written.</summary>
    private void FillIn(object row, PropertyInfo column)
    {
        var key = keyColumn.GetValue(row);
        if (column.GetCustomAttribute<TextKeyAttribute>() is { Pattern: not "" } text)
            column.SetValue(row, string.Format(text.Pattern, key));
        else if (column.GetCustomAttribute<AssetAttribute>() is { Pattern.Count: > 0 } asset)
            column.SetValue(row, asset.Pattern.Select(part => string.Format(part, key)).ToList());
        else if (column.GetCustomAttribute<FollowsAttribute>() is { } other)
            column.SetValue(row, rowType.GetProperty(other.Property)!.GetValue(row));
    }
}
