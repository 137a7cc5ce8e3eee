using System.Text.Json;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A map as its designer made it: the same files that the client reads.</summary>
internal sealed class MapFile
{
    private static readonly JsonSerializerOptions withFields = new() { IncludeFields = true };
    private readonly HashSet<Cell> shores = [];

    private MapFile(JsonElement scene, byte[] fog, byte[] blocks)
    {
        var width = scene.GetProperty("width").GetInt32();
        Objects = scene.GetProperty("obj_json_data").Deserialize<MapObject[]>(withFields)!;
        (Fog, FogWidth) = (fog, width / 4);
        for (var i = 0; i < blocks.Length; i++)
        {
            if (blocks[i] != 0)
                shores.Add(new Cell(i % width, i / width).FogTile);
        }
    }

    public IReadOnlyList<MapObject> Objects { get; }

    public byte[] Fog { get; }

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

    /// <summary>Whether there is water or rock in a tile of fog.</summary>
    public bool IsShore(Cell tile) => shores.Contains(tile);
}
