using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>
/// Linux's C library keeps what large pictures leave behind, 80 MB after a few minutes, unless they have memory of their own that
/// ends with them. What it does give back by itself is what every frame needs again.
/// </summary>
internal static unsafe class FreedMemory
{
    private const int OwnMemoryFrom = -3, Large = 1 << 18, GiveBackFrom = -1, Spare = 1 << 24;

    public static void GiveBack()
    {
        // other C libraries do so by themselves, and have no such call
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out nint library) || !NativeLibrary.TryGetExport(library, "mallopt", out nint address)) return;
        var set = (delegate* unmanaged[Cdecl]<int, int, int>)address;
        set(OwnMemoryFrom, Large);
        set(GiveBackFrom, Spare);
    }
}
