/*
 * Gathers where each text key occurs and which person speaks it, from layouts, source code and
 * tables. The constructor reads everything once and fills the lookups; Of and SpeakerOf then only
 * answer from them. Many strings collected are no keys at all, which does no harm, because they
 * are found only by asking for that very string.
 */
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Tells translators what a text alone does not say: where it appears, and who speaks it.</summary>
internal sealed partial class TextPlaces
{
    private readonly ILookup<string, string> places;
    /// <summary>
    /// Beginnings of keys that code completes while running. Of compares them by prefix, since the
    /// whole key stands nowhere in the code.
    /// </summary>
    private readonly List<(string Start, string Place)> series = [];
    private readonly Dictionary<string, int> speakers = [];
    /// <summary>
    /// From task id to npc_id. A key such as task.thanks.12 carries only the task's id, so
    /// SpeakerOf needs this step to reach the person.
    /// </summary>
    private readonly Dictionary<int, int> taskGivers = [];

    /// <param name="sources">The content folder.</param>
    /// <param name="code">All that may name a text.</param>
    public TextPlaces(Source[] sources, Source[] code)
    {
        // A set, so that a key used twice in one file gives one place.
        var found = new HashSet<(string Key, string Place)>();
        foreach (var file in AssetFile.ReadAll(sources, new Problems()))
            foreach (var element in file.Root.DescendantsAndSelf()) ReadLayout(element, file.Name, found);
        foreach (var source in code) ReadCode(source, found);
        // Tables come after layouts, so where both name a speaker for a key, the table's person
        // replaces the layout's.
        foreach (var row in sources.Where(static it => it.IsIn("tables"))) ReadTable(row, found);
        places = found.ToLookup(static it => it.Key, static it => it.Place);
    }

    /// <summary>Windows, classes and tables, each by its name.</summary>
    public IEnumerable<string> Of(string key) => places[key].Concat(series.Where(it => key.StartsWith(it.Start, StringComparison.Ordinal)).Select(static it => it.Place)).Distinct();

    /// <summary>The row of a person; 0 when nobody speaks.</summary>
    public int SpeakerOf(string key) => key.Split('.') switch
    {
        ["smalltalk", _, var person, _] => int.Parse(person),
        ["task", "thanks", var task] => taskGivers.GetValueOrDefault(int.Parse(task)),
        _ => speakers.GetValueOrDefault(key),
    };

    private void ReadLayout(XElement element, string file, HashSet<(string, string)> found)
    {
        foreach (var attribute in element.Attributes()) found.Add((attribute.Value, file));
        // A talk_text without resource_id is stored with 0, nobody; a resource_id that is no whole
        // number throws.
        if (element.Attribute("talk_text") is { } line) speakers[line.Value] = (int?)element.Attribute("resource_id") ?? 0;
    }

    private void ReadCode(Source code, HashSet<(string, string)> found)
    {
        foreach (Match text in Literal().Matches(File.ReadAllText(code.File)))
        {
            // Exactly one of the two groups matches. $"shop.tab.{i}" gives the start "shop.tab.",
            // while "shop.title" is a whole text. A literal with a space in it matches neither.
            if (text.Groups["start"] is { Success: true, Value: var start }) series.Add((start, code.Name));
            else found.Add((text.Groups["text"].Value, code.Name));
        }
    }

    private void ReadTable(Source table, HashSet<(string, string)> found)
    {
        // The file name picks the row class, so a table without a class of that name is passed
        // over. Mistakes in the rows are swallowed here by the empty callback.
        if (typeof(ItemConfig).Assembly.GetType($"{typeof(ItemConfig).Namespace}.{table.Name}Config") is not { } type) return;
        string pattern = type.GetCustomAttribute<TextKeyAttribute>()?.Pattern ?? "";
        foreach (var (id, (_, row)) in new TableSource(type, new JsonFile(table.Label, File.ReadAllBytes(table.File), static (_, _, _) => { })).Rows)
        {
            // Only tasks and letters give a person for the whole row; for other rows it stays 0.
            int person = (row as TaskMainConfig)?.npc_id ?? (row as LetterConfig)?.npc_id ?? 0;
            if (row is TaskMainConfig task) taskGivers[task.id] = person;
            // Lines count from 1 in the key and from 0 in the array: the speaker of KeyOf(1) is
            // talk[0].
            if (row is StoryConfig story)
                for (int line = 1; line <= story.talk.Length; line++) speakers[story.KeyOf(line)] = story.talk[line - 1];
            // The class's own pattern is filled with the row's id, because such a key need not
            // stand in any column: "item.{0}" and 7 give "item.7".
            foreach (string key in KeysOf(row).Append(string.Format(pattern, id)))
            {
                found.Add((key, table.Name));
                // Without this test, a row that has no person would overwrite with 0 the speakers
                // already found in layouts or other tables.
                if (person != 0) speakers[key] = person;
            }
        }
    }

    /// <summary>In all columns, and in the records that some of them hold.</summary>
    private static IEnumerable<string> KeysOf(object row) =>
        from column in TableSource.ColumnsOf(row.GetType())
        let value = column.GetValue(row)
        from key in column.IsDefined(typeof(TextKeyAttribute)) ? value as IEnumerable<string> ?? [(string)value]
            : value is IEnumerable<object> records and not IEnumerable<string> ? records.SelectMany(KeysOf) : []
        select key;

    /// <summary>A text in quotes, or the start of one that goes on with a number or a name.</summary>
    [GeneratedRegex("""\$"(?<start>[A-Za-z_-]+\.[^"{ ]*){|"(?<text>[\w.-]+)["\\]""")]
    private static partial Regex Literal();
}
