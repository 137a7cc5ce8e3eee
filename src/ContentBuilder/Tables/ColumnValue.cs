/*
 * Turns one JSON cell into an object of its column's type, and puts that type into words for the
 * designer. TableSource calls Read for each cell and, when null comes back, builds its message
 * from Describe, so a type that Read accepts needs fitting words in Describe too.
 */
using System.Text.Json;
using System.Text.Json.Serialization;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>How the value of a column is written.</summary>
internal static class ColumnValue
{
    /// <summary>
    /// Members that a record does not have are refused. The converters let a cell such as
    /// [[1,2],[3]] fill two PBintArray rows, the first with Items 1 and 2.
    /// </summary>
    private static readonly JsonSerializerOptions options = new()
    {
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        RespectNullableAnnotations = true,
        Converters =
        {
            new InnerRow<PBintArray, int[]>(items => new() { Items = items }),
            new InnerRow<PBstringArray, List<string>>(items => new() { Items = items }),
        },
    };

    /// <summary>Null when the value is not of the column's type.</summary>
    public static object? Read(Type type, JsonElement json)
    {
        try
        {
            // A written null comes back as null as well, so the caller reports it like a value of
            // the wrong type.
            return json.Deserialize(type, options);
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public static string Describe(Type type)
    {
        if (type == typeof(int)) return "a whole number";
        if (type == typeof(bool)) return "true or false";
        if (type == typeof(string)) return "a text";
        if (type == typeof(int[])) return "[whole numbers]";
        if (type == typeof(PBintArray)) return "[whole numbers]";
        if (type == typeof(PBstringArray)) return "[texts]";
        // Describes the element type in turn: a List<PBintArray> becomes "a list of [whole
        // numbers]". What is left after this is taken for a record and shown by its column names.
        if (type.IsGenericType) return $"a list of {Describe(type.GetGenericArguments()[0])}";
        return "{ " + string.Join(", ", TableSource.ColumnsOf(type).Select(column => column.Name)) + " }";
    }

    /// <summary>The inner rows of two-dimensional columns are written as plain lists.</summary>
    private sealed class InnerRow<TRow, TItems>(Func<TItems, TRow> make) : JsonConverter<TRow>
    {
        public override TRow Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) =>
            make(JsonSerializer.Deserialize<TItems>(ref reader, options) ?? throw new JsonException());

        public override void Write(Utf8JsonWriter writer, TRow value, JsonSerializerOptions options) => throw new NotSupportedException();
    }
}
