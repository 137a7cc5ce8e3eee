/*
 * Shows the remaining time that AnimalDataManager reports for poultry, asked anew on each update,
 * and touches the nodes only when the number has changed.
 */
namespace QuayMeadow.Game;

/// <summary>Over an empty yard: when the next egg will lie in it.</summary>
public sealed class PoultryyardInfoView : BuildingPopup
{
    public Node no_poultry_root, poultry_remain_root;
    public Label lbl_remain_time;
    private int shown_time;

    public void SetYard(PoultryYardBuildGameObject yard)
    {
        StandOver(yard);
        // No countdown from 0 up equals -1, so the first Refresh draws even when 0 is left.
        shown_time = -1;
        Refresh();
    }

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        int left = AnimalDataManager.Instance.GetRecentlyPoultryData()?.GetRemainTime() ?? 0;
        if (left == shown_time) return;
        shown_time = left;
        no_poultry_root.Active = left == 0;
        poultry_remain_root.Active = left > 0;
        if (left > 0) lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(left);
    }
}
