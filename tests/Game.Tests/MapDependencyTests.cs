/*
 * Gathers the asset bundles that the interface and the configured maps depend on, and fails if one
 * of them is not on disk. A map without saved scene text is passed over.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapDependencyTests : IDisposable
{
    private readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_bundles_of_every_map_exist()
    {
        var missing = new List<string>();
        foreach (int map in MapConfig.config.Keys)
        {
            if (FileManager.Instance.ReadAllText($"SavedMap/scene_map_{map}") is not { Length: > 0 } text) continue;
            HashSet<string> bundles = [];
            GUIManager.Instance.CheckUIDepend(bundles);
            MapFileUpdateManager.GetMapDependResourceListImpl(
                Json.Read<MapSaveData>(text).obj_json_data, map, bundles, AssetBundles.AssetBundleManager.AssetBundleManifestObject);
            // Collected instead of asserted on the spot, so that one run tells about all maps and
            // names the map beside the bundle.
            missing.AddRange(bundles.Where(static it => !File.Exists(FileManager.Instance.GetBundleReadOnlyPath() + it)).Select(it => $"{map}: {it}"));
        }
        Assert.Empty(missing);
    }
}
