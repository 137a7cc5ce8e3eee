using System.Globalization;
using System.Text.Json;

namespace QuayMeadow.Game;

/// <summary>JSON as servers write it: a number may come as a text, a text as a number, and null or an empty list instead of anything.</summary>
internal static class LooseJson
{
    extension(JsonElement from)
    {
        /// <summary>Undefined when there is none.</summary>
        public JsonElement Part(string name) => from.ValueKind == JsonValueKind.Object && from.TryGetProperty(name, out var part) ? part : default;

        public IEnumerable<JsonProperty> Parts => from.ValueKind == JsonValueKind.Object ? from.EnumerateObject() : [];

        public IEnumerable<JsonElement> Items => from.ValueKind == JsonValueKind.Array ? from.EnumerateArray() : [];

        public string? Text => from.ValueKind switch
        {
            JsonValueKind.String => from.GetString(),
            JsonValueKind.Number or JsonValueKind.True or JsonValueKind.False => from.GetRawText(),
            _ => null,
        };

        /// <summary>0 when it is none.</summary>
        public double Number => double.TryParse(from.Text, CultureInfo.InvariantCulture, out double number) ? number : 0;

        public int Whole => (int)from.Number;

        public bool Truth => from.Number != 0 || bool.TryParse(from.Text, out bool truth) && truth;
    }
}
