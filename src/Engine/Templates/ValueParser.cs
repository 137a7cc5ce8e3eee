/*
 * Turns attribute texts into boxed values of a type known only at run time. Parse tries arrays
 * first, sending each item through itself again, then enums, then the table of parsers, and last
 * value types that implement IParsable. Knows asks the same questions without a text, and
 * TypeModel relies on it to choose members, so a kind of type added to one must be added to the
 * other.
 */
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace QuayMeadow.Engine;

/// <summary>Attribute texts to values: numbers, enums, "x,y", "#RRGGBB", curves, and lists of them with spaces between.</summary>
internal static class ValueParser
{
    /// <summary>
    /// Numbers gives an empty array on bad input, which fits none of the patterns here and so ends
    /// as null. A Vector3 may leave out its depth: "1,2" becomes (1, 2, 0).
    /// </summary>
    private static readonly Dictionary<Type, Func<string, object?>> Parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.TryParse(text, out bool value) ? value : null,
        [typeof(int)] = text => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int value) ? value : null,
        [typeof(long)] = text => long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long value) ? value : null,
        [typeof(float)] = text => TryFloat(text, out float value) ? value : null,
        [typeof(double)] = text => double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double value) ? value : null,
        [typeof(Vector2)] = text => Numbers(text) is [var x, var y] ? new Vector2(x, y) : null,
        [typeof(Vector3)] = text => Numbers(text) is [var x, var y, .. var z] ? new Vector3(x, y, z is [var depth] ? depth : 0) : null,
        [typeof(Vector4)] = text => Numbers(text) is [var x, var y, var z, var w] ? new Vector4(x, y, z, w) : null,
        [typeof(RectF)] = text => Numbers(text) is [var x, var y, var width, var height] ? new RectF(x, y, width, height) : null,
        [typeof(Curve)] = Curve.Parse,
        [typeof(Colour)] = text => Colour.TryParse(text, out var colour) ? colour : null,
    };

    /// <summary>
    /// Looked up as a non-public static method: were Read made public, this would be null and fail
    /// only when first used.
    /// </summary>
    private static readonly MethodInfo read = typeof(ValueParser).GetMethod(nameof(Read), BindingFlags.NonPublic | BindingFlags.Static)!;

    /// <summary>
    /// False for arrays, so callers pass the element type, as TypeModel does.
    /// </summary>
    public static bool Knows(Type type) => type.IsEnum || Parsers.ContainsKey(type) || ReadsItself(type);

    /// <summary>Null when the text does not fit.</summary>
    public static object? Parse(string text, Type type)
    {
        if (type.IsArray)
        {
            // Items cannot hold spaces themselves: "0,0 1,2" is two vectors. An empty text gives
            // an empty array, not null.
            var items = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var array = Array.CreateInstance(type.GetElementType()!, items.Length);
            for (int i = 0; i < items.Length; i++)
            {
                // One bad item spoils the whole list.
                if (Parse(items[i], type.GetElementType()!) is not { } item) return null;
                array.SetValue(item, i);
            }
            return array;
        }
        if (type.IsEnum) return Enum.TryParse(type, text, true, out var value) ? value : null;
        if (Parsers.TryGetValue(type, out var parse)) return parse(text);
        // The check must come first, as MakeGenericMethod throws for a type that breaks the
        // constraint of Read.
        return ReadsItself(type) ? read.MakeGenericMethod(type).Invoke(null, [text]) : null;
    }

    public static bool TryFloat(ReadOnlySpan<char> text, out float value) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out value);

    /// <summary>None when one of them is no number.</summary>
    public static float[] Numbers(string text)
    {
        var parts = text.Split(',');
        var numbers = new float[parts.Length];
        // An empty part counts as no number, so "1,,2" gives none at all.
        for (int i = 0; i < parts.Length; i++)
            if (!TryFloat(parts[i], out numbers[i])) return [];
        return numbers;
    }

    /// <summary>Values that the engine does not know, as a cell of a map.</summary>
    private static bool ReadsItself(Type type) => type.IsValueType && Array.Exists(type.GetInterfaces(), static it => it.IsGenericType && it.GetGenericTypeDefinition() == typeof(IParsable<>));

    private static object? Read<T>(string text) where T : IParsable<T> => T.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : null;
}
