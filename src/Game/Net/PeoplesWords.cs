using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace QuayMeadow.Game;

/// <summary>
/// Texts in a server's messages are written by people: names, letters, chat. Their tags are shown like any other words, wherever
/// a view puts them. The game's own texts come from its tables and keep theirs.
/// </summary>
internal static class PeoplesWords
{
    private static readonly ConcurrentDictionary<Type, PropertyInfo[]> parts = [];

    /// <summary>Goes through a message and all that it holds.</summary>
    public static void MakePlain(object message)
    {
        foreach (var part in parts.GetOrAdd(message.GetType(), static type => [.. type.GetProperties().Where(static it => MayHoldWords(it.PropertyType))]))
            switch (part.GetValue(message))
            {
                case string words when words.Contains('<'):
                    part.SetValue(message, Markup.Plain(words));
                    break;
                case IList list:
                    for (int i = 0; i < list.Count; i++)
                        if (list[i] is string words) list[i] = Markup.Plain(words);
                        else if (list[i] is { } item) MakePlain(item);
                    break;
                case not (null or string) and var inner:
                    MakePlain(inner);
                    break;
            }
    }

    // PERF: a map has thousands of things that are all numbers
    private static bool MayHoldWords(Type type)
    {
        var item = type.IsArray ? type.GetElementType()! : type.IsGenericType ? type.GetGenericArguments()[0] : type;
        return item == typeof(string) || item.IsClass && item.GetProperties().Any(static it => !it.PropertyType.IsValueType);
    }
}
