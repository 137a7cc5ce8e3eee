using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>Somebody's place in a ranking.</summary>
public sealed class RankingListPlayerItem : Component
{
    private const int Medals = 3;

    /// <summary>Of the player's own row.</summary>
    public Node bg_self;
    /// <summary>For the first three places.</summary>
    public RawImage ranking_index_bg;
    public Label ranking_index, player_name, target_nums;
    public RawImage target_icon;
    /// <summary>How many places the player has won or lost since the last look.</summary>
    public Label txt_ranking_up, txt_ranking_down;

    private int shown_contest;

    public void SetData(RankingItemData row)
    {
        bg_self.Active = row.IsOwn;
        ShowMedal(row.Player!.RankIndex);
        (ranking_index.Text, player_name.Text, target_nums.Text) = (row.Place, row.Name, row.Score);
        if (shown_contest != RankingDataManager.Instance.GetCurRankID())
        {
            shown_contest = RankingDataManager.Instance.GetCurRankID();
            target_icon.SetTexture(RankingDataManager.Instance.Row!.RankingItemIcon);
        }
        (txt_ranking_up.Node.Active, txt_ranking_down.Node.Active) = (row.PlacesWon > 0, row.PlacesWon < 0);
        txt_ranking_up.Text = txt_ranking_down.Text = row.PlacesWon == 0 ? "" : Math.Abs(row.PlacesWon).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>On its way it has one after the other.</summary>
    /// <param name="place">from 0 on</param>
    public void ShowPlace(int place)
    {
        ShowMedal(place);
        ranking_index.Text = (place + 1).ToString(CultureInfo.InvariantCulture);
    }

    private void ShowMedal(int place)
    {
        ranking_index_bg.Node.Active = place < Medals;
        if (place < Medals) ranking_index_bg.SetTexture("rawtexture", $"rank_{place + 1}");
    }
}
