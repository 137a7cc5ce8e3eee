using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    private const string Identifier = "DEVICE_ID";

    public static string Model => $"Desktop {RuntimeInformation.OSArchitecture}";
    public static string OperatingSystem => RuntimeInformation.OSDescription;
    public static string Processor => $"{RuntimeInformation.ProcessArchitecture} x {Environment.ProcessorCount}";
    public static long MemoryMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes / 1_000_000;
    public static string Graphics => "OpenGL 3.3";

    /// <summary>Made up once for each data folder: it tells nothing about the machine or its owner.</summary>
    public static string Id
    {
        get
        {
            if (Prefs.GetString(Identifier, "") == "") Prefs.SetString(Identifier, Guid.NewGuid().ToString("N"));
            return Prefs.GetString(Identifier, "");
        }
    }

    /// <summary>Whether any network is connected that may lead to an address; a server on this machine needs none.</summary>
    public static bool Reaches(string url) => new Uri(url).IsLoopback || NetworkInterface.GetIsNetworkAvailable();
}
