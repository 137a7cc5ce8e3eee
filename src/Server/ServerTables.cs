using System.Runtime.CompilerServices;
using System.Text.Json;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The server's own rows of the data tables: what happens to the client's does not touch them. A table is opened when it is first
/// asked for. What only one feature wants to know of its rows stands with that feature.
/// </summary>
internal sealed class ServerTables(Func<string, byte[]?> readFile)
{
    private static readonly string[] spoken = ["voice.", "building.name.", "item.name.", "resource.name.", "task.desc.", "npc.name."];

    private static int kinds;

    private readonly Dictionary<int, MapFile?> mapFiles = [];

    private Table?[] opened = [];
    private ILookup<int, MapBuildingConfig>? makers;
    private ILookup<int, int>? sources;

    public GroundRules Ground => field ??= new(Find<MapResourceConfig>, Find<MapBuildingConfig>, Find<MapChestModelConfig>);

    public ChangingIslands ChangingIslands => field ??= new(Open<int, MapResourceConfig>().Rows, All<RiftReplaceResourceConfig>(), Find<RiftMapConfig>);

    public StoryStep[] StorySteps => field ??= StoryStep.ReadAll(readFile, All<StoryConfig>());

    public IEnumerable<int> MapIds => Open<int, MapConfig>().Rows.Keys;
    public IEnumerable<int> ItemIds => Open<int, ItemConfig>().Rows.Keys;

    /// <summary>The lines of people whom the game plays, and what they can talk about, by the part of their keys that stands before the number.</summary>
    public ILookup<string, i18nConfig> Voices => field ??= TableModel.Read<i18nList>(readFile("GDS/i18n.dat")!).configs
        .Where(static it => spoken.Any(kind => it.id.StartsWith(kind, StringComparison.Ordinal))).ToLookup(static it => it.id[..it.id.LastIndexOf('.')]);

    /// <summary>One of <see cref="Voices"/>; null for whatever is no key of theirs.</summary>
    public i18nConfig? FindText(string key) => key.LastIndexOf('.') is > 0 and var end ? Voices[key[..end]].FirstOrDefault(it => it.id == key) : null;

    /// <summary>What no name may contain.</summary>
    public IEnumerable<string> ForbiddenWords => Open<string, WordFilterConfig>().Rows.Keys;

    /// <param name="folder">The built content.</param>
    public static ServerTables Open(string folder) => new(path => Path.Combine(folder, path) is var file && File.Exists(file) ? File.ReadAllBytes(file) : null);

    // PERF: inlined it knows the place of its table at once
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public TRow? Find<TRow>(int id) where TRow : class, ITableRow<int, TRow> => Open<int, TRow>().Find(id);

    /// <summary>The rows of a table, in the order of its file.</summary>
    public IEnumerable<TRow> All<TRow>() where TRow : class, ITableRow<int, TRow> => Open<int, TRow>().Rows.Values;

    /// <summary>A global constant; one that is missing or no number counts as 0.</summary>
    public int Number(string key) => GlobalConfig.Number(Open<string, GlobalConfig>().Find(key));

    /// <summary>A global constant that is a list.</summary>
    public int[] Numbers(string key) => GlobalConfig.Numbers(Open<string, GlobalConfig>().Find(key));

    /// <summary>The buildings that make an item, or have a resource grow. What can be won in one is no product of it.</summary>
    public IEnumerable<MapBuildingConfig> MakersOf(int product) => (makers ??= All<MapBuildingConfig>().Where(static it => (BuildType)it.type != BuildType.Lottery)
        .SelectMany(static it => it.compose_item_id, static (row, product) => (row, product)).ToLookup(static it => it.product, static it => it.row))[product];

    /// <summary>The resources that an item falls out of.</summary>
    public IEnumerable<int> SourcesOf(int item) => (sources ??= All<MapResourceConfig>()
        .SelectMany(static it => it.output_id, static (row, item) => (row, item)).ToLookup(static it => it.item, static it => it.row.id))[item];

    /// <summary>The files of a map, or null when the game came without them.</summary>
    public MapFile? FindMap(int mapId)
    {
        if (!mapFiles.TryGetValue(mapId, out var file))
            mapFiles[mapId] = file = MapFile.Read(readFile, mapId);
        return file;
    }

    /// <summary>A neighbour's island, new for each who asks: it may be changed. Null when the game came without it.</summary>
    public NeighbourHome? FindHome(int userId, int age) =>
        readFile(NeighbourHome.FileOf(userId, age)) is { } file ? JsonSerializer.Deserialize<NeighbourHome>(file) : null;

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private Table<TKey, TRow> Open<TKey, TRow>() where TKey : notnull where TRow : class, ITableRow<TKey, TRow> =>
        Kind<TRow>.Place < opened.Length && opened[Kind<TRow>.Place] is { } table ? Unsafe.As<Table<TKey, TRow>>(table) : OpenNow<TKey, TRow>();

    private Table<TKey, TRow> OpenNow<TKey, TRow>() where TKey : notnull where TRow : class, ITableRow<TKey, TRow>
    {
        int place = Kind<TRow>.Place;
        if (place >= opened.Length) Array.Resize(ref opened, place + 1);
        var table = TRow.Open(readFile);
        opened[place] = table;
        return table;
    }

    /// <summary>Gives each kind of row a place of its own among the opened tables.</summary>
    private static class Kind<TRow>
    {
        public static readonly int Place = Interlocked.Increment(ref kinds) - 1;
    }
}
