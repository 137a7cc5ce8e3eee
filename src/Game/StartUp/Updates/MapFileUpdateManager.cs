using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Fetches the files that only one map needs, when the player enters it.</summary>
public sealed class MapFileUpdateManager
{
    private const int Tries = 3;
    private const string MAP_CACHE_DIR = "map";
    private const string MAP_INFO_FILE_NAME_PREFIX = "scene_map_", MAP_BLOCK_FILE_NAME_PREFIX = "block_data_", MAP_FOG_FILE_NAME_PREFIX = "fog_data_";

    private readonly DownloadBatch downloads = new();
    // hashing a file again at each icon would take its time
    private readonly HashSet<string> complete = [];
    private Dictionary<string, UpdateFileInfo> map_file_list_info = [];

    public static MapFileUpdateManager Instance { get; } = new();

    public Dictionary<string, UpdateFileInfo> GetMapFileList() => map_file_list_info;

    /// <summary>Fetches the list of all maps' files, once at each start.</summary>
    public IEnumerator CheckUpdatedFileList()
    {
        if (!FileUpdateManager.enable_update) yield break;
        complete.Clear();
        var list = new FileListRequest(FileUpdateManager.resourceServerConfig, $"{FileUpdateManager.version_string}/{FileList.MapName}");
        yield return list.Run();
        if (list.Files == null) PopupNetError();
        else map_file_list_info = list.Files;
    }

    /// <summary>Announces the visit to the server and makes the map's own files ready. Without them the player is told, and nothing is called.</summary>
    public void LoadMap(int map_id, Action? success_callback)
    {
        if (MapManager.Instance.Alive()) MapManager.Instance.is_loading = true;
        PreEnter(map_id, 1, () => CoroutineManager.instance!.StartRoutine(CheckMapFile(map_id, success_callback)), PopupNetError);
    }

    public IEnumerator CheckMapFile(int map_id, Action? success_callback)
    {
        foreach (string prefix in (string[])[MAP_INFO_FILE_NAME_PREFIX, MAP_BLOCK_FILE_NAME_PREFIX, MAP_FOG_FILE_NAME_PREFIX])
        {
            string name = prefix + map_id;
            if (!CheckFileNeedDownload(name)) continue;
            downloads.Start([map_file_list_info[name]]);
            yield return DownloadFile(name, false);
            if (!CheckFileNeedDownload(name)) continue;
            PopupNetError();
            yield break;
        }
        PreEnter(map_id, 2);
        PreEnter(map_id, 3);
        success_callback?.Invoke();
    }

    /// <summary>Whether a map's file, or a bundle, is missing here or is another than the server's.</summary>
    public bool CheckFileNeedDownload(string file_name)
    {
        if (FileUpdateManager.file_list_info_cache.ContainsKey(file_name) || complete.Contains(file_name)) return false;
        if (!map_file_list_info.TryGetValue(file_name, out var file))
        {
            Logger.LogError("需要下载的文件在文件列表里不存在: " + file_name);
            return false;
        }
        if (FileManager.Instance.ReadAllBytes(file.file_path) is not { } bytes || FileManager.GetBytesMD5(bytes) != file.file_md5) return true;
        complete.Add(file_name);
        return false;
    }

    /// <summary>Ends in every case; whoever needs the file looks whether it is there.</summary>
    /// <param name="file_name">as the list of all maps' files names it</param>
    /// <param name="show_tips">whether the cover of the scene tells how far it has come</param>
    public IEnumerator DownloadFile(string file_name, bool show_tips)
    {
        if (!map_file_list_info.TryGetValue(file_name, out var file))
        {
            Logger.LogError("下载文件不在地图文件列表里: " + file_name);
            yield break;
        }
        byte[]? data = null;
        string url = $"{FileUpdateManager.resourceServerConfig.cdnUrl}{FileUpdateManager.version_string}/{MAP_CACHE_DIR}/{file.file_path}";
        yield return DownloadFileCo(url, file.file_md5, show_tips ? UpdateUITips : null, it => data = it);
        if (data == null) yield break;

        string path = $"{FileManager.Instance.GetWriteablePath()}{MAP_CACHE_DIR}/{file.file_path}";
        var saving = Background.Run(() => FileManager.WriteAllBytes(path, data));
        yield return saving;
        if (saving.Error != null) Logger.LogError($"下载地图文件失败: {file_name} error: {saving.Error.Message} stack: {saving.Error.StackTrace}");
        downloads.Add(file);
        if (show_tips) UpdateUITips(0);
    }

    /// <summary>Fetches those of the bundles that are not here, one after the other.</summary>
    public IEnumerator DownloadMapDependFiles(IEnumerable<string> handled_res, Action? success_callback)
    {
        foreach (var file in CheckMapResourceFiles(handled_res)) yield return DownloadFile(file.file_name, true);
        success_callback?.Invoke();
    }

    /// <summary>Adds the names of all bundles that a map with these objects needs.</summary>
    public static void GetMapDependResourceListImpl(IEnumerable<BaseGameObjectData> obj_json_datas, int map_id, HashSet<string> handled_res, BundleManifest? manifest)
    {
        var needs = new MapDependencies(handled_res);
        needs.AddObjects(obj_json_datas);
        needs.AddMap(map_id, manifest);
    }

    /// <summary>Adds the names of all bundles that a building needs; none for what is no building.</summary>
    public static void GetBuildDependBundle(int resource_id, HashSet<string> handled_res) => new MapDependencies(handled_res).AddBuilding(resource_id);

    public List<UpdateFileInfo> CheckMapResourceFiles(IEnumerable<string> handled_res)
    {
        List<UpdateFileInfo> wanted = [.. handled_res.Where(CheckFileNeedDownload).Select(it => map_file_list_info[it])];
        downloads.Start(wanted);
        return wanted;
    }

    public void UpdateUITips(ulong downloadBytes) =>
        EventManager.Instance.PostEvent(SwitchSceneView.SWITCH_SCENE_VIEW_UPDATE_DOWNLOAD_TIPS, downloads.Text((long)downloadBytes));

    /// <summary>Calls back only with the data that the MD5 stands for.</summary>
    public static IEnumerator DownloadFileCo(string url, string localMd5, Action<ulong>? updateCallback, Action<byte[]> completeCallback)
    {
        for (int i = 0; i < Tries; i++)
        {
            var request = new WebRequest(url).Send();
            while (!request.Done)
            {
                updateCallback?.Invoke((ulong)request.Received);
                yield return null;
            }
            string md5 = "";
            yield return Background.Run(() => md5 = FileManager.GetBytesMD5(request.Bytes));
            if (request.Error == null && md5 == localMd5)
            {
                completeCallback(request.Bytes);
                yield break;
            }
        }
        Logger.LogError("下载文件md5值不正确" + url);
    }

    public static void PopupNetError() => RestartDialog.Show("network.failure.tips");

    private static void PreEnter(int map_id, int step, Action? success = null, Action? failure = null) =>
        NetworkManager.Instance.Request("pre_enter", new Form { { "map_id", map_id }, { "step", step }, { "user_id", NetworkManager.Instance.UserID } }, success, failure);
}
