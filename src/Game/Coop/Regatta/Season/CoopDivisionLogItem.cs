using Player;

namespace QuayMeadow.Game;

/// <summary>A division with the medals that a cooperative has won there.</summary>
public sealed class CoopDivisionLogItem : Component
{
    public Image icon;
    public Label tx_name;
    /// <summary>For the first, the second and the third place.</summary>
    public Label[] counts;

    public void SetData(int division, List<CooperativeActivityReview> reviews)
    {
        icon.SetDivision(division);
        tx_name.Text = DivisionLook.NameOf(division);
        for (int i = 0; i < counts.Length; i++) counts[i].Text = $"{reviews.Find(it => it.Rank == i + 1)?.Count ?? 0}";
    }
}
