using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Fetches the files of one newer version that differ from those in use, and puts them in place when all have come.</summary>
/// <param name="server">Where they lie.</param>
/// <param name="version">Theirs.</param>
/// <param name="versionFile">The server's version file, as it came.</param>
internal sealed class ResourceUpdate(SourceServerUrlConfig server, string version, string versionFile)
{
    private readonly StagedUpdate staged = new(FileManager.Instance.GetWriteablePath());
    private readonly DownloadBatch downloads = new();

    /// <summary>The key of the text that tells the player what went wrong; null when nothing did.</summary>
    public string? Trouble { get; private set; }

    public IEnumerator Run()
    {
        var list = new FileListRequest(server, $"{version}/{FileList.Name}");
        yield return list.Run();
        if (list.Files == null)
        {
            Trouble = "update.failed.tips";
            yield break;
        }
        var local = FileUpdateManager.GetFileListInfo(FileManager.Instance.ReadAllText(FileList.Name), out _);
        List<UpdateFileInfo> wanted = [.. list.Files.Values.Where(it => local.GetValueOrDefault(it.file_name)?.file_md5 != it.file_md5)];
        downloads.Start(wanted);
        for (int i = 0; i < wanted.Count && Trouble == null; i++) yield return Fetch(wanted[i]);
        if (Trouble == null) yield return OnDisk(() => staged.Install(wanted, list.Text, versionFile));
    }

    private IEnumerator Fetch(UpdateFileInfo file)
    {
        ShowProgress(0);
        bool here = false;
        yield return OnDisk(() => here = staged.Has(file));
        if (!here)
        {
            byte[]? data = null;
            yield return MapFileUpdateManager.DownloadFileCo($"{server.cdnUrl}{version}/{file.file_path}", file.file_md5, ShowProgress, it => data = it);
            if (data != null) yield return OnDisk(() => staged.Add(file, data));
            else Trouble = "update.failed.tips";
        }
        downloads.Add(file);
    }

    /// <summary>Away from the main thread, and with the disk's own trouble told.</summary>
    private IEnumerator OnDisk(Action action)
    {
        var work = Background.Run(action);
        yield return work;
        if (work.Error == null) yield break;
        Logger.LogError(work.Error);
        Trouble = "update.disk.tips";
    }

    private void ShowProgress(ulong running)
    {
        StartUpProgressInfo.Instance?.SetProgressInfo(downloads.Text((long)running));
        StartUpProgressInfo.Instance?.SetProgress(downloads.Share((long)running), true);
    }
}
