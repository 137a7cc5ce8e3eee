using Player;

namespace QuayMeadow.Game;

/// <summary>How often a cooperative has been among the first three of its group, in each division.</summary>
public sealed class CoopDivisionStateView : LayoutBase
{
    /// <summary>The highest first.</summary>
    public CoopDivisionLogItem[] division_items;

    public static void Show(int coop_id) => GUIManager.Instance.ShowLayout<CoopDivisionStateView>(view =>
    {
        view.Refresh([]);
        CoopActivityDataManager.Instance.RequestCoopDivision(coop_id);
    });

    public override void OnShow()
    {
        Listen(EventConfig.COOP_DIVISION_INFO, () => Refresh(CoopActivityDataManager.Instance.GetActivityDivision()?.cooperative_activity_review ?? []));
    }

    private void Refresh(List<CooperativeActivityReview> reviews)
    {
        for (int i = 0; i < division_items.Length; i++)
        {
            int division = division_items.Length - i;
            division_items[i].SetData(division, reviews.FindAll(it => it.Level == division));
        }
    }
}
