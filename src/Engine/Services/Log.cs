using System.Runtime.CompilerServices;

namespace QuayMeadow.Engine;

/// <summary>
/// Three levels, from any thread, to the console, to a file when one is open, and to <see cref="Errors"/>. The context,
/// mostly a node, says where it happened.
/// </summary>
public static class Log
{
    private const int errorsKept = 200;

    private static readonly Lock gate = new();
    private static readonly Queue<string> errors = new();
    private static LogFile? file;

    /// <summary>Whether <see cref="Info(object, object)"/> says anything. An interpolated text is not even put together when it does not.</summary>
    public static bool ShowInfo { get; set; } = true;

    /// <summary>The latest errors, oldest first.</summary>
    public static IReadOnlyList<string> Errors
    {
        get
        {
            lock (gate)
                return [.. errors];
        }
    }

    public static void ClearErrors()
    {
        lock (gate)
            errors.Clear();
    }

    /// <summary>From now on everything goes to this file too (null: no longer). Where nothing can be written, the console must do.</summary>
    public static void ToFile(string? path)
    {
        lock (gate)
        {
            file?.Dispose();
            file = path == null ? null : LogFile.Open(path);
        }
    }

    public static void Info(object? message, object? context = null)
    {
        if (ShowInfo)
            Write("info", message, context);
    }

    public static void Info(InfoText message, object? context = null) => Info((object?)message.Text, context);

    public static void Warning(object? message, object? context = null) => Write("warning", message, context);

    public static void Error(object? message, object? context = null) => Write("error", message, context);

    private static void Write(string level, object? message, object? context)
    {
        var text = context == null ? $"{message}" : $"{message} ({context})";
        var line = $"{DateTime.UtcNow:HH:mm:ss.fff} {level}: {text}";
        lock (gate)
        {
            if (level == "error")
            {
                errors.Enqueue(text);
                if (errors.Count > errorsKept)
                    errors.Dequeue();
            }
            Console.Error.WriteLine(line);
            file?.Write(line);
        }
    }

    /// <summary>What the compiler makes of <c>Log.Info($"…")</c>: the parts are evaluated only if somebody will read them.</summary>
    [InterpolatedStringHandler]
    public ref struct InfoText
    {
        private DefaultInterpolatedStringHandler text;

        public InfoText(int literalLength, int formattedCount, out bool wanted)
        {
            wanted = ShowInfo;
            if (wanted)
                text = new(literalLength, formattedCount);
        }

        internal string Text => text.ToStringAndClear();

        public void AppendLiteral(string value) => text.AppendLiteral(value);

        public void AppendFormatted<T>(T value, string? format = null) => text.AppendFormatted(value, format);
    }
}
