using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A row of a ranking as it is shown: the head of a band of places, or somebody who has one of them.</summary>
/// <param name="Player">null in the head of a band</param>
/// <param name="Band">in its head</param>
public sealed record RankingItemData(RankInfo? Player, RankBand Band = default)
{
    // PERF: written once, so that scrolling makes no texts
    public string Place { get; } = Player == null ? "" : Write(Player.RankIndex + 1);
    public string Name { get; } = Player == null ? UtilsFunc.I18n(Band.Name) : UserNames.Of(Player.UserId, Player.UserName);
    public string Score { get; } = Player == null ? "" : Write(Player.Score);

    /// <summary>Places that the player has won since the last look; negative when they have lost some.</summary>
    public int PlacesWon { get; init; }

    /// <summary>The player's own row is on its way to here.</summary>
    public bool IsAway { get; init; }

    public bool IsOwn => Player?.UserId == NetworkManager.Instance.UserID;

    /// <summary>Puts a head before each band in which there is somebody. Who comes after the last band is not shown.</summary>
    public static List<RankingItemData> Build(IEnumerable<RankBand> bands, IEnumerable<RankingItemData> players)
    {
        RankingItemData[] ranked = [.. players.OrderBy(static it => it.Player!.RankIndex)];
        List<RankingItemData> rows = [];
        int placed = 0;
        foreach (var band in bands)
        {
            if (placed >= ranked.Length) break;
            rows.Add(new(null, band));
            while (placed < band.End && placed < ranked.Length) rows.Add(ranked[placed++]);
        }
        return rows;
    }

    private static string Write(int number) => number.ToString(CultureInfo.InvariantCulture);
}
