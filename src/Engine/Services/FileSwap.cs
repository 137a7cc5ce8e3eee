namespace QuayMeadow.Engine;

/// <summary>Puts a new file in the place of one that somebody may be reading.</summary>
public static class FileSwap
{
    public static void Move(string fresh, string file)
    {
        try
        {
            File.Move(fresh, file, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException && OperatingSystem.IsWindows() && File.Exists(file))
        {
            // it replaces no open file, but lets it go by another name
            string old = $"{file}.{Path.GetRandomFileName()}";
            File.Move(file, old);
            File.Move(fresh, file);
            File.Delete(old);
        }
    }
}
