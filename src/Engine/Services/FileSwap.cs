namespace QuayMeadow.Engine;

/// <summary>Puts a new file in the place of one that somebody may be reading.</summary>
public static class FileSwap
{
    // with a dot before it, which is in no list of files
    private const string Old = ".old-";

    public static void Move(string fresh, string file)
    {
        try
        {
            File.Move(fresh, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && File.Exists(file))
        {
            // it replaces no open file, but lets it go by another name
            string old = Path.Combine(Path.GetDirectoryName(file)!, Old + Path.GetRandomFileName());
            File.Move(file, old);
            File.Move(fresh, file);
            Delete(old);
        }
    }

    /// <summary>Deletes what was still being read when something else took its place.</summary>
    public static void Clear(string folder)
    {
        if (!Directory.Exists(folder)) return;
        foreach (string old in Directory.EnumerateFiles(folder, Old + "*", SearchOption.AllDirectories)) Delete(old);
    }

    private static void Delete(string old)
    {
        try
        {
            File.Delete(old);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // still in use: the next time
        }
    }
}
