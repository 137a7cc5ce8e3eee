/*
 * Loads the English texts once, on first use, into one dictionary from key to text, in which both
 * lookups search.
 */
using System.Text.Json;
using QuayMeadow.ContentBuilder;

namespace QuayMeadow.ModelPlayer;

/// <summary>What things are called in the game.</summary>
internal static class Names
{
    private static readonly JsonDocumentOptions asWritten = new() { AllowTrailingCommas = true, CommentHandling = JsonCommentHandling.Skip };

    /// <summary>
    /// A key that occurs twice, even in different files, makes ToDictionary throw, and then the
    /// whole class is unusable.
    /// </summary>
    private static readonly Dictionary<string, string> names = Directory.GetFiles(Path.Combine(Checkout.Root, "content", "texts", "en"))
        .SelectMany(static file => JsonDocument.Parse(File.ReadAllText(file), asWritten).RootElement.EnumerateObject()).ToDictionary(static it => it.Name, static it => $"{it.Value}");

    /// <summary>
    /// Throws for a map without a name, whereas Of falls back to the number.
    /// </summary>
    public static string OfMap(int map) => names[$"map.name.{map}"];

    /// <summary>Of an item, a building, a resource or a task.</summary>
    public static string Of(int row) => names.GetValueOrDefault($"item.name.{row}") ?? names.GetValueOrDefault($"building.name.{row}")
        ?? names.GetValueOrDefault($"resource.name.{row}") ?? names.GetValueOrDefault($"task.name.{row}") ?? $"{row}";
}
