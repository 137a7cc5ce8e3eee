using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>How far the files have come that are fetched together.</summary>
public sealed class DownloadBatch
{
    public int total_need_download_file { get; private set; }
    public long total_need_download_file_size { get; private set; }
    public int downloaded_file { get; private set; }
    public long downloaded_file_size { get; private set; }

    public void Start(IReadOnlyCollection<UpdateFileInfo> files) =>
        (total_need_download_file, total_need_download_file_size, downloaded_file, downloaded_file_size) =
        (files.Count, files.Sum(static it => (long)it.file_size), 0, 0);

    public void Add(UpdateFileInfo file)
    {
        downloaded_file++;
        downloaded_file_size += file.file_size;
    }

    /// <summary>From 0 to 1.</summary>
    /// <param name="running">bytes that have arrived of the next file</param>
    public float Share(long running) =>
        total_need_download_file_size == 0 ? 1 : Math.Min(1, (downloaded_file_size + running) / (float)total_need_download_file_size);

    /// <summary>"Bringing things ashore 12.50%(0.125MB/1.000MB)".</summary>
    public string Text(long running) => UtilsFunc.I18n("download.dynamic.tips") + string.Format(CultureInfo.InvariantCulture,
        "{0:F2}%({1:F3}MB/{2:F3}MB)", Share(running) * 100, (downloaded_file_size + running) / 1e6, total_need_download_file_size / 1e6);
}
