using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>All that stands on one map: what is drawn, and what is listed because there is more to say about it.</summary>
internal sealed class MapThings(MapKinds kinds, Problems problems)
{
    private static readonly JsonSerializerOptions strict = new()
    {
        IncludeFields = true, UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
    };

    private readonly Dictionary<Cell, MapThing> byCell = [];

    // areas of the fog, and the thing that each of them sleeps behind
    private readonly Dictionary<char, MapThing> gates = [];

    public IReadOnlyCollection<MapThing> All => byCell.Values;

    /// <summary>For checks that look beyond one map: whoever builds the map tells what is wrong with it.</summary>
    public static MapThings Of(int map, MapKinds kinds, Source[] sources)
    {
        var files = Array.FindAll(sources, it => it.IsIn($"maps/{map}") && it.Name == "objects");
        var things = new MapThings(kinds, new Problems());
        foreach (var file in files)
        {
            if (file.Path.EndsWith(".txt")) things.Draw(new Drawing(file));
        }
        foreach (var file in files)
        {
            if (file.Path.EndsWith(".json")) things.List(new JsonFile(file.Label, File.ReadAllBytes(file.File), static (_, _, _) => { }));
        }
        return things;
    }

    /// <summary>Letters fill the whole footprint, so two things that touch are told apart by their size alone.</summary>
    public void Draw(Drawing drawing)
    {
        var taken = new HashSet<Cell>();
        foreach (var cell in drawing.Cells.Where(cell => drawing[cell] != '.' && !taken.Contains(cell)))
        {
            char letter = drawing[cell];
            if (!kinds.Letters.TryGetValue(letter, out int row) || kinds.Describe(row) is not { } kind)
            {
                drawing.Tell(problems, cell, $"nothing has the letter {letter}");
                continue;
            }
            var place = new Footprint(cell, kinds.Ground.SizeOf(kind.Type, kind.ResourceId));
            if (place.Cells.Any(it => drawing[it] != letter || !taken.Add(it)))
                drawing.Tell(problems, cell, $"{letter} fills {place.Size.x} x {place.Size.y} letters");
            Add(cell, row, []);
        }
    }

    /// <summary>A row with an id places a thing, one without adds to what is drawn at x, y.</summary>
    public void List(JsonFile file)
    {
        foreach (var (line, json) in file.ReadArray())
        {
            try
            {
                var members = JsonObject.Create(json)!;
                var cell = new Cell(Take(members, "x") ?? -1, Take(members, "y") ?? -1);
                int? row = Take(members, "row");
                members.Remove("opens", out var area);
                if (!byCell.TryGetValue(cell, out var drawn)) Add(cell, row ?? throw new ContentException($"nothing is drawn at {cell}"), members);
                else if (row == null) Add(cell, drawn.Row, members);
                else throw new ContentException($"{drawn.Row} stands there");
                if (area != null) gates.Add(area.GetValue<char>(), byCell[cell]);
            }
            catch (Exception mistake) when (mistake is JsonException or ContentException or InvalidOperationException)
            {
                file.Tell(line, mistake.Message);
            }
        }
    }

    /// <summary>What lies in an area with a gate cannot be touched before the gate is gone.</summary>
    public void LockBehindGates(Drawing fog)
    {
        foreach (var thing in byCell.Values.Where(static it => it.Object.type is OBJECT_TYPE.RESOURCE or OBJECT_TYPE.CHEST))
        {
            if (!gates.TryGetValue(char.ToUpperInvariant(fog[thing.Object.logic_pos.FogTile]), out var gate) || gates.ContainsValue(thing)) continue;
            thing.Json["lock_gameobject_id"] = thing.Object.lock_gameobject_id = gate.Object.id;
        }
    }

    /// <summary>On an island that is another one each time, what lies in an area changes together.</summary>
    public void GroupByArea(Drawing fog)
    {
        foreach (var thing in byCell.Values.Where(static it => it.Object is { type: OBJECT_TYPE.RESOURCE, rift_group_id: -1 }))
        {
            char area = char.ToUpperInvariant(fog[thing.Object.logic_pos.FogTile]);
            if (char.IsAsciiLetterUpper(area)) thing.Json["rift_group_id"] = thing.Object.rift_group_id = area - 'A' + 1;
        }
    }

    private void Add(Cell cell, int row, JsonObject more)
    {
        var kind = kinds.Describe(row) ?? throw new ContentException($"there is no row {row}");
        var json = new JsonObject
        {
            // Players' changes are kept under this id: it must outlive every other change of the map.
            ["id"] = (cell.y + 1) * 1000 + cell.x,
            ["logic_pos"] = new JsonObject { ["x"] = cell.x, ["y"] = cell.y },
            ["type"] = (int)kind.Type,
            ["resource_id"] = kind.ResourceId,
        };
        if (kind.ChestId != 0) json["chest_id"] = kind.ChestId;
        foreach (var (name, value) in more) json[name] = value!.DeepClone();

        var it = json.Deserialize<MapObject>(strict)!;
        byCell[cell] = new MapThing(row, it, json, new(cell, kinds.Ground.SizeOf(kind.Type, kind.ResourceId, it.rotate)));
    }

    private static int? Take(JsonObject members, string name) => members.Remove(name, out var value) ? value!.GetValue<int>() : null;
}

/// <param name="Row">Its row in one of the tables.</param>
/// <param name="Object">As the game will read it.</param>
/// <param name="Json">The same as it is written.</param>
/// <param name="Place">What it covers, as it is turned.</param>
internal sealed record MapThing(int Row, MapObject Object, JsonObject Json, Footprint Place);
