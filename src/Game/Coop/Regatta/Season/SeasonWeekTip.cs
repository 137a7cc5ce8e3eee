using Player;

namespace QuayMeadow.Game;

/// <summary>What a cooperative has done in a week: its points, its rowers and its chests.</summary>
public sealed class SeasonWeekTip : Component
{
    public Label tx_score, tx_members, tx_chests;

    /// <param name="week">as the season tells it</param>
    /// <param name="score">its points, which are newer than that while it runs</param>
    public void SetData(CooperativeActivity week, int score)
    {
        tx_score.Text = $"{score}";
        tx_members.Text = $"{week.ActivityJoinNum}";
        tx_chests.Text = $"{week.ChestClaimedNum}/{CoopActivityDataManager.GetChestUpLimitByDivision(week.CurrentLevel)}";
    }
}
