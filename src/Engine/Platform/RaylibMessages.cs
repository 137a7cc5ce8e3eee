using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>What the window library has to say goes to the game's log.</summary>
internal static unsafe class RaylibMessages
{
    // no display, no OpenGL, an older one, no fitting picture format
    private static readonly string[] fatal = ["Failed to initialize GLFW", "Error: 65542", "Error: 65543", "Error: 65545"];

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
        if (!fatal.Any(message.Contains)) return;
        // the library would go on without a window, and crash
        Console.Error.WriteLine("No window can be opened: there is no display, or it has no OpenGL 3.3.");
        Environment.Exit(1);
    }
}
