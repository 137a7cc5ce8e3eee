using System.Collections;
using System.Text.Json;

namespace QuayMeadow.Game;

public enum FileUpdateState
{
    /// <summary>This build is ahead of the test server too.</summary>
    WaitForServerReady,
    /// <summary>The game can go on with the files that it has now.</summary>
    AlreadyUpdated,
    NeedUpdateFile,
    /// <summary>Only a new build of the game can go on.</summary>
    NeedUpdatePackage,
    DownloadVersionFailed,
    /// <summary>This build is ahead of the public server.</summary>
    GotoTestServer,
}

/// <summary>Brings the data files up to date before login. Whatever goes wrong, those in use stay as they were.</summary>
public static class FileUpdateManager
{
    private const int VersionTries = 5;
    private const float TextPatience = 5;

    private static string version_file = "";

    public static SourceUrlConfig source_url_config { get; private set; } = new();
    public static bool enable_update { get; private set; }
    public static SourceServerUrlConfig resourceServerConfig { get; private set; } = new();
    public static FileUpdateState file_update_state { get; private set; }
    public static bool is_test_server { get; private set; }

    /// <summary>The version of the files in use.</summary>
    public static string version_string { get; private set; } = "debug";

    /// <summary>The version that the server has.</summary>
    public static string updated_version_string { get; private set; } = "";

    /// <summary>The files that came with the game or its updates, by name.</summary>
    public static Dictionary<string, UpdateFileInfo> file_list_info_cache { get; private set; } = [];

    /// <summary>The key of the text that tells why a newer version was not installed; null when nothing went wrong.</summary>
    public static string? Trouble { get; private set; }

    public sealed class VersionConfig
    {
        public string version { get; set; } = "";

        /// <summary>Null when the text does not hold three numbers.</summary>
        public static Version? Read(string text)
        {
            try { return Version.TryParse(Json.Read<VersionConfig>(text).version, out var it) && it is { Build: >= 0, Revision: < 0 } ? it : null; }
            catch (JsonException) { return null; }
        }
    }

    public static void Init(SourceUrlConfig config)
    {
        source_url_config = config;
        resourceServerConfig = config.googleplaySourceConfig;
        enable_update = resourceServerConfig.IsTrusted;
        if (!enable_update && resourceServerConfig.sourceUrl != "")
            Logger.LogWarning($"No updates from {resourceServerConfig.sourceUrl}: it has no key, and the way there is not encrypted");
    }

    /// <summary>The whole check; afterwards <see cref="file_update_state"/> tells whether the game can go on.</summary>
    public static IEnumerator CheckFileUpdate()
    {
        file_update_state = FileUpdateState.AlreadyUpdated;
        Trouble = null;
        yield return CheckLocalVersion();
        PlayerDataManager.LoginStep(LoginStepDefine.CheckLocalVersionFinish);
        if (!enable_update || file_update_state != FileUpdateState.AlreadyUpdated) yield break;
        yield return CheckVersion();
        // when the test server does not answer, the game goes on with the files that it has
        if (file_update_state == FileUpdateState.GotoTestServer) yield return CheckTestSeverVersion();
        if (file_update_state == FileUpdateState.NeedUpdateFile) yield return DoUpdateFiles();
    }

    /// <summary>Finishes an update that was cut off, and takes back one that is damaged or older than this build of the game.</summary>
    public static IEnumerator CheckLocalVersion()
    {
        string ownFolder = FileManager.Instance.GetWriteablePath();
        var staged = new StagedUpdate(ownFolder);
        if (staged.IsCutOff)
        {
            var rest = Background.Run(staged.Finish);
            yield return rest;
            if (rest.Error != null) file_update_state = FileUpdateState.DownloadVersionFailed;
        }

        string packagedText = FileManager.ReadAllTextByFullPath(FileManager.Instance.GetReadOnlyPath() + FileList.VersionFile) ?? "";
        if (VersionConfig.Read(packagedText) is not { } packaged)
        {
            Logger.LogError("读取本地版本号错误: " + packagedText);
            yield break;
        }
        version_string = packaged.ToString();
        if (FileManager.ReadAllTextByFullPath(ownFolder + FileList.VersionFile) is not { } ownText) yield break;
        var own = VersionConfig.Read(ownText);
        if (own == null && ownText != "") Logger.LogError("读取本地可写目录版本号错误: " + ownText);
        bool damaged = false;
        yield return Background.Run(() => damaged = staged.IsDamaged(FileManager.Instance.GetReadOnlyPath(), thorough: false));
        if (own >= packaged && !damaged) version_string = own.ToString();
        else yield return Background.Run(() => staged.Undo(packagedText));
    }

    /// <summary>Asks the resource server, at all its addresses, for the newest version. Without an answer the files at hand must do.</summary>
    public static IEnumerator CheckVersion()
    {
        var server = resourceServerConfig;
        string[] others = server.sourceUrl2.Length > 0 ? server.sourceUrl2 : [server.sourceUrl];
        for (int i = 0; i < VersionTries; i++)
        {
            string text = "";
            yield return DownloadText((i == 0 ? server.sourceUrl : others[(i - 1) % others.Length]) + FileList.VersionFile, it => text = it);
            if (VersionConfig.Read(text) is { } remote)
            {
                version_file = text;
                yield return DropWithdrawnUpdate(remote);
                CheckVersionImpl(remote);
                yield break;
            }
            if (text != "") CrashReportStart.Report("获取版本号失败: ", text);
        }
    }

    public static void CheckVersionImpl(Version remote)
    {
        updated_version_string = remote.ToString();
        file_update_state = StateFor(remote);
        is_test_server = file_update_state == FileUpdateState.GotoTestServer;
    }

    public static IEnumerator CheckTestSeverVersion()
    {
        resourceServerConfig = source_url_config.testAndroidSourceConfig;
        string text = "";
        yield return DownloadText(resourceServerConfig.sourceUrl + FileList.VersionFile, it => text = it);
        if (VersionConfig.Read(text) is not { } remote) yield break;
        (version_file, updated_version_string) = (text, remote.ToString());
        file_update_state = StateFor(remote) switch
        {
            FileUpdateState.AlreadyUpdated => FileUpdateState.NeedUpdateFile,    // the same number, yet other files
            FileUpdateState.GotoTestServer => FileUpdateState.WaitForServerReady,
            var state => state,
        };
    }

    /// <summary>Installs the server's version, or tells in <see cref="Trouble"/> why not.</summary>
    public static IEnumerator DoUpdateFiles()
    {
        var update = new ResourceUpdate(resourceServerConfig, updated_version_string, version_file);
        yield return update.Run();
        file_update_state = FileUpdateState.AlreadyUpdated;
        Trouble = update.Trouble;
        if (Trouble != null) yield break;
        version_string = updated_version_string;
        i18nLoginConfig.Clear();    // read before its file was replaced
    }

    /// <summary>Goes back to the files that the game came with if those of an update are damaged. On any thread.</summary>
    /// <returns>whether they were</returns>
    public static bool DropDamagedUpdate()
    {
        var files = FileManager.Instance;
        var staged = new StagedUpdate(files.GetWriteablePath());
        if (!staged.IsDamaged(files.GetReadOnlyPath(), thorough: true)) return false;
        Logger.LogWarning("The installed update is damaged and dropped");
        staged.Undo(FileManager.ReadAllTextByFullPath(files.GetReadOnlyPath() + FileList.VersionFile) ?? "");
        return true;
    }

    /// <summary>Reads the list of the files that are in use now.</summary>
    public static void InitFileListInfoCache() => file_list_info_cache = GetFileListInfo(FileManager.Instance.ReadAllText(FileList.Name), out _);

    /// <param name="content">a <see cref="FileList"/></param>
    /// <param name="result">false when it is damaged, or names a place outside the game's folder</param>
    public static Dictionary<string, UpdateFileInfo> GetFileListInfo(string content, out bool result)
    {
        var files = new Dictionary<string, UpdateFileInfo>();
        result = true;
        foreach (string line in content.Split('\n'))
        {
            if (UpdateFileInfo.Read(line) is not { } file) continue;
            result = file is { file_size: >= 0, StaysInFolder: true };
            if (!result) break;
            if (!files.TryAdd(file.file_name, file)) Logger.LogError("文件列表里包含重复的文件: " + file.file_name);
        }
        return files;
    }

    /// <summary>Calls back only when the text has come.</summary>
    public static IEnumerator DownloadText(string url, Action<string> completeCallback)
    {
        var request = new WebRequest(url) { TimeLimit = TextPatience }.Send();
        yield return request;
        if (request.Error != null) yield break;
        if (resourceServerConfig.IsSigned || request.CameSafely) completeCallback(request.Text);
        else Logger.LogWarning($"{url} has led to a place that anybody could be");
    }

    /// <summary>What the server has taken back is taken back here too. Else this build would seem to be ahead of it.</summary>
    private static IEnumerator DropWithdrawnUpdate(Version remote)
    {
        var files = FileManager.Instance;
        string packagedText = FileManager.ReadAllTextByFullPath(files.GetReadOnlyPath() + FileList.VersionFile) ?? "";
        if (VersionConfig.Read(packagedText) is not { } packaged || remote < packaged || remote >= VersionConfig.Read(files.ReadAllText(FileList.VersionFile))) yield break;
        yield return Background.Run(() => new StagedUpdate(files.GetWriteablePath()).Undo(packagedText));
        version_string = packaged.ToString();
        i18nLoginConfig.Clear();
    }

    private static FileUpdateState StateFor(Version remote)
    {
        var local = VersionConfig.Read(FileManager.Instance.ReadAllText(FileList.VersionFile));
        if (local == null || remote == local) return FileUpdateState.AlreadyUpdated;
        if (remote < local) return FileUpdateState.GotoTestServer;
        return remote.Major == local.Major && remote.Minor == local.Minor ? FileUpdateState.NeedUpdateFile : FileUpdateState.NeedUpdatePackage;
    }
}
