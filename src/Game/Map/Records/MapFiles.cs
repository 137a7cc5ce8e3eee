using System.Text.Json;

namespace QuayMeadow.Game;

/// <summary>Reads the three files of a map: its settings with all objects, its fog, and the cells that nobody can walk on.</summary>
internal static class MapFiles
{
    private const string MAP_FILE_PATH = "SavedMap";

    /// <summary>Null when the file is missing or broken.</summary>
    public static MapSaveData? Read(int scene_id)
    {
        string path = PathOf("scene_map_", scene_id);
        try
        {
            if (FileManager.Instance.ReadAllText(path) is { Length: > 0 } text) return Json.Read<MapSaveData>(text);
            Tell(path);
        }
        catch (JsonException e) { Tell($"{path} {e.Message}"); }
        return null;
    }

    /// <summary>A byte for each tile of 4x4 cells.</summary>
    public static byte[] ReadFog(MapSaveData map) => ReadBytes("fog_data_", map, map.width / FogGridData.Side * (map.height / FogGridData.Side));

    /// <summary>A byte for each cell.</summary>
    public static byte[] ReadBlocks(MapSaveData map) => ReadBytes("block_data_", map, map.width * map.height);

    // what a file lacks is open land
    private static byte[] ReadBytes(string prefix, MapSaveData map, int length)
    {
        string path = PathOf(prefix, map.scene_id);
        var data = FileManager.Instance.ReadAllBytes(path) ?? [];
        if (data.Length != length) Tell(path);
        Array.Resize(ref data, length);
        return data;
    }

    private static void Tell(string trouble)
    {
        Logger.LogError("场景文件读取错误: " + trouble);
        if (StartUp.Instance.Alive()) StartUp.Instance.DoubtFiles();
    }

    private static string PathOf(string prefix, int scene_id) => $"{MAP_FILE_PATH}/{prefix}{scene_id}";
}
