using System.Text.Json;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A map as its designer made it: the same files that the client reads.</summary>
internal sealed class MapFile
{
    private static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };
    private readonly HashSet<Cell> shores = [], land = [];
    private readonly byte[] blocks;
    private readonly Dictionary<int, MapObject> byId;

    private MapFile(JsonElement scene, byte[] fog, byte[] blocks)
    {
        Width = scene.GetProperty("width").GetInt32();
        this.blocks = blocks;
        Objects = scene.GetProperty("obj_json_data").Deserialize<MapObject[]>(withFields)!;
        byId = Objects.ToDictionary(static it => it.id);
        Fog = fog;
        FogWidth = Width / Cell.FogSide;
        for (var i = 0; i < blocks.Length; i++)
        {
            (blocks[i] != 0 ? shores : land).Add(new Cell(i % Width, i / Width).FogTile);
        }
    }

    public IReadOnlyList<MapObject> Objects { get; }

    /// <summary>Null for what came to the map later.</summary>
    public MapObject? Find(int id) => byId.GetValueOrDefault(id);

    public byte[] Fog { get; }

    /// <summary>Tiles of fog under which somebody can walk.</summary>
    public IReadOnlyCollection<Cell> Land => land;

    /// <summary>In cells.</summary>
    public int Width { get; }

    /// <summary>In tiles of fog.</summary>
    public int FogWidth { get; }

    /// <summary>Null when the game came without this map.</summary>
    public static MapFile? Read(Func<string, byte[]?> readFile, int mapId)
    {
        if (readFile($"SavedMap/scene_map_{mapId}") is not { } text)
            return null;
        using var scene = JsonDocument.Parse(text);
        return new(scene.RootElement, readFile($"SavedMap/fog_data_{mapId}")!, readFile($"SavedMap/block_data_{mapId}")!);
    }

    /// <summary>Whether nobody can walk there: water, rock, and all that lies beyond the map.</summary>
    public bool IsBlocked(Cell cell) => !Contains(cell) || blocks[cell.x + cell.y * Width] != 0;

    public bool Contains(Cell cell) => cell.x >= 0 && cell.x < Width && cell.y >= 0 && cell.y < blocks.Length / Width;

    /// <summary>The map's fog for somebody who has known it since it was smaller: what was clear then stays clear.</summary>
    /// <param name="known">the fog over the smaller map; empty for who has not been here</param>
    /// <param name="width">tiles in its rows; 0 when nobody wrote that down: then it is taken for as wide as now</param>
    public byte[] FogOver(byte[] known, int width)
    {
        byte[] fog = [.. Fog];
        if (width == 0)
            width = FogWidth;
        for (var i = 0; i < known.Length; i++)
        {
            var (x, y) = (i % width, i / width);
            if (known[i] == 0 && x < FogWidth && x + y * FogWidth < fog.Length)
                fog[x + y * FogWidth] = 0;
        }
        return fog;
    }

    /// <summary>Whether there is water or rock in a tile of fog.</summary>
    public bool IsShore(Cell tile) => shores.Contains(tile);
}
