namespace QuayMeadow.Game;

/// <summary>
/// An update on its way to the game's files. It is collected in a folder of its own and put in place only when it is complete;
/// once that has begun, a journal makes sure that it is finished, if need be at the next start. Works on any thread.
/// </summary>
/// <param name="root">The folder of downloaded files, with a slash at its end.</param>
[Unpatchable]
internal sealed class StagedUpdate(string root)
{
    private const string temp_dir = "Tmp/", journal = "install_list";
    private const string tmp_version_file_name = FileList.VersionFile + "_tmp", tmp_file_list_name = FileList.Name + "_tmp";

    /// <summary>Whether an installation has begun and not ended.</summary>
    public bool IsCutOff => File.Exists(root + journal);

    /// <summary>Whether an earlier run left the file here, whole.</summary>
    public bool Has(UpdateFileInfo file)
    {
        var staged = new FileInfo(root + temp_dir + file.file_name);
        return staged.Exists && staged.Length == file.file_size && FileManager.GetFileMD5(staged.FullName) == file.file_md5;
    }

    public void Add(UpdateFileInfo file, byte[] data) => FileManager.WriteAllBytes(root + temp_dir + file.file_name, data);

    /// <param name="files">all that were added</param>
    /// <param name="list">the new list of files, as it came</param>
    /// <param name="version">the new version file, as it came</param>
    public void Install(IReadOnlyList<UpdateFileInfo> files, string list, string version)
    {
        // everything that needs room on the disk comes first: where there is none, nothing has happened yet
        Directory.CreateDirectory(root);
        File.WriteAllText(root + tmp_file_list_name, list);
        File.WriteAllText(root + tmp_version_file_name, version);
        foreach (var file in files) Directory.CreateDirectory(Path.GetDirectoryName(root + file.file_path)!);
        File.WriteAllLines(root + journal + ".new", files.Select(static it => it.ToString()));
        Move(journal + ".new", journal);
        Finish();
    }

    /// <summary>Puts the files of a begun installation in place, those that are not there yet.</summary>
    public void Finish()
    {
        foreach (string line in File.ReadLines(root + journal))
            if (UpdateFileInfo.Read(line) is { } file) Move(temp_dir + file.file_name, file.file_path);
        Move(tmp_file_list_name, FileList.Name);
        Move(tmp_version_file_name, FileList.VersionFile);
        File.Delete(root + journal);
        if (Directory.Exists(root + temp_dir)) Directory.Delete(root + temp_dir, recursive: true);
    }

    /// <summary>Whether an installed file is no longer what its list says.</summary>
    /// <param name="packaged">where the files lie that no update has replaced</param>
    /// <inheritdoc cref="FileList.Damaged"/>
    public bool IsDamaged(string packaged, bool thorough) => File.Exists(root + FileList.Name)
        ? FileList.Damaged(root, packaged, thorough).Any()
        : Directory.Exists(root + "GDS") || Directory.Exists(root + "assetbundles");

    /// <summary>Goes back to the files that the game came with.</summary>
    /// <param name="version">their version file</param>
    public void Undo(string version)
    {
        foreach (var folder in (ReadOnlySpan<string>)["assetbundles", "GDS", "Lua"])
            if (Directory.Exists(root + folder)) Directory.Delete(root + folder, recursive: true);
        if (File.Exists(root + FileList.Name))
            foreach (string line in File.ReadLines(root + FileList.Name))
                if (UpdateFileInfo.Read(line) is { StaysInFolder: true } file && File.Exists(root + file.file_path)) File.Delete(root + file.file_path);
        File.Delete(root + FileList.Name);
        File.WriteAllText(root + FileList.VersionFile, version);
    }

    private void Move(string from, string to)
    {
        if (File.Exists(root + from)) FileSwap.Move(root + from, root + to);
    }
}
