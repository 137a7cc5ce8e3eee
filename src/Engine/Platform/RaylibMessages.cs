using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>What the window library has to say goes to the game's log.</summary>
internal static unsafe class RaylibMessages
{
    // no display, no OpenGL, an older one, no fitting picture format
    private static readonly string[] fatal = ["Failed to initialize GLFW", "Error: 65542", "Error: 65543", "Error: 65545"];

    /// <summary>Whether there is one. The same words then mean less: a clipboard without text is a format that does not fit, too.</summary>
    public static bool IsWindowOpen { get; set; }

    public static void Take()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Tell);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Tell(int level, sbyte* text, sbyte* arguments)
    {
        string message = Logging.GetLogMessage((nint)text, (nint)arguments);
        // a machine without a sound device is none of the player's worries
        if (message.StartsWith("AUDIO:")) return;
        Log.Warning(message);
        if (IsWindowOpen || !fatal.Any(message.Contains)) return;
        // the library would go on without a window, and crash
        Console.Error.WriteLine("No window can be opened: there is no display, or it has no OpenGL 3.3.");
        Environment.Exit(1);
    }
}
