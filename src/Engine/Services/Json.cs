using System.Numerics;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace QuayMeadow.Engine;

/// <summary>
/// Objects as JSON and back. Public fields and properties count, under their exact names. A member that the text
/// leaves out keeps the value that a new object has; members that the object does not have are ignored.
/// </summary>
public static class Json
{
    private static readonly JsonSerializerOptions compact = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,    // nothing of this is ever put into a web page
        Converters =
        {
            new ComponentsConverter<Vector2>("x y", v => [v.X, v.Y], c => new(c[0], c[1])),
            new ComponentsConverter<Vector3>("x y z", v => [v.X, v.Y, v.Z], c => new(c[0], c[1], c[2])),
            new ComponentsConverter<Vector4>("x y z w", v => [v.X, v.Y, v.Z, v.W], c => new(c[0], c[1], c[2], c[3])),
            new ComponentsConverter<Colour>("r g b a", v => [v.R, v.G, v.B, v.A], c => new(c[0], c[1], c[2], c[3])),
        },
    };

    private static readonly JsonSerializerOptions indented = new(compact) { WriteIndented = true };

    /// <exception cref="JsonException">The text is no JSON, or does not fit the type.</exception>
    public static T Read<T>(string text) =>
        JsonSerializer.Deserialize<T>(text, compact) ?? throw new JsonException($"null is no {typeof(T).Name}");

    public static string Write<T>(T value, bool pretty = false) => JsonSerializer.Serialize(value, pretty ? indented : compact);

    /// <summary>Writes a small value type as an object of named numbers. Names that are missing read as 0.</summary>
    private sealed class ComponentsConverter<T>(string names, Func<T, float[]> split, Func<float[], T> join) : JsonConverter<T>
    {
        private readonly string[] names = names.Split(' ');

        public override T Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options)
        {
            var components = new float[names.Length];
            using var json = JsonDocument.ParseValue(ref reader);
            for (var i = 0; i < names.Length; i++)
                if (json.RootElement.TryGetProperty(names[i], out var number))
                    components[i] = number.GetSingle();
            return join(components);
        }

        public override void Write(Utf8JsonWriter writer, T value, JsonSerializerOptions options)
        {
            writer.WriteStartObject();
            foreach (var (name, number) in names.Zip(split(value)))
                writer.WriteNumber(name, number);
            writer.WriteEndObject();
        }
    }
}
