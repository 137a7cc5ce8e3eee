namespace QuayMeadow.Game;

/// <summary>The game's own adverts: small puppet plays, each a layout and a score of the same name. They take turns.</summary>
public static class Films
{
    private const string Seen = "films_seen";

    private static readonly string[] all = ["film_bread", "film_bargain", "film_airship"];

    /// <summary>The one that has not been on for the longest time.</summary>
    public static string Next => all[Prefs.GetInt(Seen) % all.Length];

    public static void GoOn() => Prefs.SetInt(Seen, Prefs.GetInt(Seen) + 1);
}
