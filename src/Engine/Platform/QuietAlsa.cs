using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>Linux's sound library writes pages to the console while it looks for a device on a machine that has none.</summary>
internal static unsafe class QuietAlsa
{
    public static void Apply()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libasound.so.2", out nint library)
            && NativeLibrary.TryGetExport(library, "snd_lib_error_set_handler", out nint set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
    }

    // its arguments vary, and none is wanted
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore() { }
}
