using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>What the player has looked at on this device, so that the rest of its kind is marked as new; or what is still to be looked at.</summary>
/// <param name="key">where it is kept for each player</param>
public readonly record struct SeenIds(string key)
{
    private string[] All => UtilsFunc.GetString(key).Split('|', StringSplitOptions.RemoveEmptyEntries);

    public bool Contains(int id) => All.Contains(Text(id));

    public void Add(int id)
    {
        if (!Contains(id)) Keep([.. All, Text(id)]);
    }

    /// <summary>Forgets all others: they are no more.</summary>
    public void KeepOnly(IEnumerable<int> ids)
    {
        string[] seen = All;
        Keep(ids.Select(Text).Where(seen.Contains));
    }

    private static string Text(int id) => id.ToString(CultureInfo.InvariantCulture);

    private void Keep(IEnumerable<string> ids) => UtilsFunc.SetString(key, string.Join('|', ids));
}
