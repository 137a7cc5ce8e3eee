using System.Text.Json;

namespace QuayMeadow.ContentBuilder;

/// <summary>A designer's JSON file: comments and a comma after the last line are welcome, and every mistake is told with its line.</summary>
/// <param name="path">As the one who has to mend it names it.</param>
/// <param name="bytes">What is in it.</param>
/// <param name="tell">Takes file, line and what is wrong.</param>
internal sealed class JsonFile(string path, byte[] bytes, Action<string, int, string> tell)
{
    private static readonly JsonReaderOptions lenient = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    public string Path => path;

    public void Tell(int line, string mistake) => tell(path, line, mistake);

    /// <summary>False, with the place told, when it is no JSON.</summary>
    public bool IsWhole() => Read(static (ref reader) =>
    {
        while (reader.Read()) { }
        return "";
    }) != null;

    /// <summary>The elements of the one array in the file.</summary>
    public List<(int Line, JsonElement Value)> ReadArray() => Read((ref reader) =>
    {
        var elements = new List<(int, JsonElement)>();
        Expect(reader.TokenType == JsonTokenType.StartArray, "a table is an array of rows", ref reader);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            elements.Add((Line(reader.TokenStartIndex), JsonElement.ParseValue(ref reader)));
        return elements;
    }) ?? [];

    /// <summary>The members of the one object in the file, which are all texts.</summary>
    public List<(int Line, string Key, string Text)> ReadTexts() => Read((ref reader) =>
    {
        var texts = new List<(int, string, string)>();
        var keys = new HashSet<string>();
        Expect(reader.TokenType == JsonTokenType.StartObject, "texts stand in braces as \"key\": \"text\"", ref reader);
        while (reader.Read() && reader.TokenType != JsonTokenType.EndObject)
        {
            var (line, key) = (Line(reader.TokenStartIndex), reader.GetString()!);
            reader.Read();
            Expect(reader.TokenType == JsonTokenType.String, $"{key} must be a text", ref reader);
            if (keys.Add(key))
                texts.Add((line, key, reader.GetString()!));
            else
                Tell(line, $"{key} stands there twice");
        }
        return texts;
    }) ?? [];

    private delegate T Reading<T>(ref Utf8JsonReader reader);

    private T? Read<T>(Reading<T> read) where T : class
    {
        var reader = new Utf8JsonReader(bytes, lenient);
        try
        {
            reader.Read();
            return read(ref reader);
        }
        catch (JsonException error)
        {
            Tell((int)(error.LineNumber ?? 0) + 1, error.Message.Split(" LineNumber:")[0]);
            return null;
        }
    }

    private void Expect(bool isSo, string mistake, ref Utf8JsonReader reader)
    {
        if (!isSo)
            throw new JsonException(mistake, null, Line(reader.TokenStartIndex) - 1, null);
    }

    private int Line(long position) => bytes.AsSpan(0, (int)position).Count((byte)'\n') + 1;
}
