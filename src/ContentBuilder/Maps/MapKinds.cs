using System.Globalization;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>What can stand on a map: the rows of the tables, and the letters that stand for some of them in drawings.</summary>
internal sealed class MapKinds
{
    private static readonly Type[] tables =
        [typeof(NPCConfig), typeof(MapBuildingConfig), typeof(MapResourceConfig), typeof(MapChestConfig), typeof(MapChestModelConfig), typeof(RiftMapConfig)];

    private readonly Dictionary<Type, TableSource> rows;

    public MapKinds(IReadOnlyList<Source> sources)
    {
        rows = tables.ToDictionary(type => type, type => new TableSource(type, new JsonFile("",
            File.ReadAllBytes(sources.First(it => it.Path == PathOf(type)).File), static (_, _, _) => { })));     // whoever builds the tables tells
        foreach (string line in File.ReadLines(sources.First(it => it.Path == LettersPath).File).Where(it => it != ""))
            Letters.Add(line[0], int.Parse(line.Split(' ')[1], CultureInfo.InvariantCulture));
    }

    private const string LettersPath = "maps/letters.txt";

    public Dictionary<char, int> Letters { get; } = [];

    public static bool Needs(Source source) => source.Path == LettersPath || tables.Any(type => source.Path == PathOf(type));

    public T? Find<T>(int id) where T : class => rows[typeof(T)].Rows.TryGetValue(id, out var row) ? (T)row.Row : null;

    public GroundRules Ground => field ??= new(Find<MapResourceConfig>, Find<MapBuildingConfig>, Find<MapChestModelConfig>);

    /// <summary>A thing of this row: what kind it is, and what a map file calls it. Null when there is no such row.</summary>
    public (OBJECT_TYPE Type, int ResourceId, int ChestId)? Describe(int id)
    {
        if (Find<MapResourceConfig>(id) != null) return (OBJECT_TYPE.RESOURCE, id, 0);
        if (Find<MapBuildingConfig>(id) != null) return (OBJECT_TYPE.BUILD, id, 0);
        if (Find<MapChestConfig>(id) is { } chest) return (OBJECT_TYPE.CHEST, chest.show_model_id, id);
        return Find<NPCConfig>(id) != null ? (OBJECT_TYPE.ACTOR, id, 0) : null;
    }

    private static string PathOf(Type type) => $"tables/{TableSource.NameOf(type)}.json";
}
