using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>The language of this machine. The program itself runs without culture data, which would cost start-up time and a library.</summary>
internal static partial class SystemLanguage
{
    /// <summary>Such as "en", "pt-BR", "zh-TW".</summary>
    public static string Current => (OperatingSystem.IsWindows() ? FromWindows() : FromEnvironment()).Replace('_', '-');

    private static string FromEnvironment()
    {
        foreach (var name in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(name) is { Length: > 1 } value)
                return value is "C" or "POSIX" || value.StartsWith("C.") ? "en" : value.Split('.', '@')[0];
        return "en";
    }

    private static unsafe string FromWindows()
    {
        const int longest = 85;
        char* name = stackalloc char[longest];
        int length = GetUserDefaultLocaleName(name, longest);
        return length > 1 ? new string(name, 0, length - 1) : "en";
    }

    [LibraryImport("kernel32.dll")]
    private static unsafe partial int GetUserDefaultLocaleName(char* name, int length);
}
