namespace QuayMeadow.Engine;

/// <summary>A log on disk that never grows past two files: a full one becomes <c>name.old</c> and the next begins.</summary>
internal sealed class LogFile : IDisposable
{
    internal const int Limit = 2_000_000;

    private readonly string path;
    private StreamWriter writer;
    private long written;

    private LogFile(string path)
    {
        this.path = path;
        writer = Begin();
    }

    public static LogFile? Open(string path)
    {
        try
        {
            return new(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    public void Write(string line)
    {
        try
        {
            if (written > Limit)
            {
                writer.Dispose();
                File.Move(path, path + ".old", overwrite: true);
                writer = Begin();
            }
            writer.WriteLine(line);
            written += line.Length + 1;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ObjectDisposedException)
        {
            // a full disk must not stop the game, and there is nowhere left to say so
        }
    }

    public void Dispose() => writer.Dispose();

    private StreamWriter Begin()
    {
        var stream = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite);
        written = stream.Length;
        return new(stream) { AutoFlush = true };
    }
}
