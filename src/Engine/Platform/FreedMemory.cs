using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>
/// Linux's C library keeps what large pictures leave behind, 80 MB after a few minutes, unless they have memory of their own that
/// ends with them.
/// </summary>
internal static unsafe class FreedMemory
{
    private const int OwnMemoryFrom = -3, Large = 1 << 18;

    public static void GiveBack()
    {
        // other C libraries do so by themselves, and have no such call
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint library) && NativeLibrary.TryGetExport(library, "mallopt", out nint set))
            ((delegate* unmanaged[Cdecl]<int, int, int>)set)(OwnMemoryFrom, Large);
    }
}
