namespace QuayMeadow.Game;

/// <summary>Switches that nothing but a patch turns on.</summary>
public static class HotfixSetting
{
    /// <summary>Whether the server clock allows for the time that an answer was on its way.</summary>
    public static bool UseTimeDelay { get; set; }

    public static void Init() => UseTimeDelay = false;
}
