namespace QuayMeadow.Game;

/// <summary>A row of the season's page: the own way, the best of the last season, a heading, or a place of the ranking.</summary>
public sealed class CoopRankingGroupItem : Component
{
    public CoopSelfSeasonInfo season;
    public Node last_season, heading, btn_all;
    /// <summary>From the first place on.</summary>
    public RankedCoopItem[] podium;
    public CoopRankingItem place;

    public void SetData(int index, CoopTip tip, CoopSpecialTaskTips special)
    {
        Node.Rect!.Height = CoopActivityDataManager.RankingListItemSize(index);
        (season.Node.Active, last_season.Active, heading.Active, place.Node.Active) = (index == 0, index == 1, index == 2, index > 2);
        switch (index)
        {
            case 0:
                season.SetData(special);
                break;
            case 1:
                var last = CoopActivityDataManager.Instance.GetOldWorldRankingInfo()?.CooperativeRankGlobals ?? [];
                for (int i = 0; i < podium.Length; i++) podium[i].SetData(last.ElementAtOrDefault(i), tip);
                break;
            case 2:
                EventListener.Get(btn_all).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.CoopWorldRankView);
                break;
            default:
                place.SetData(index - 3, true, tip);
                break;
        }
    }
}
