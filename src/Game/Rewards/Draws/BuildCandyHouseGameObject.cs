namespace QuayMeadow.Game;

/// <summary>The Sweet House: its wheel turns every few hours, and once more for an advert.</summary>
[Building(BuildType.CandyHouse)]
public sealed class BuildCandyHouseGameObject : BuildGameObject
{
    private hud_candy_next? next;

    public BuildCandyHouseGameObject()
    {
        AddSign(hud_candy_info.Show, () => IsReady(GetID()));
        AddSign(hud_ads_common.Show, () => HasAdvert(GetID()));
    }

    /// <summary>Whether the free draw is due.</summary>
    public static bool IsReady(int id) => MapBuildingManager.Instance.GetCandyData(id) is { } house && house.EndTime < TimeManager.Instance.GetServerTime();

    /// <summary>Whether an advert pays for another one.</summary>
    public static bool HasAdvert(int id) => !IsReady(id) && MapBuildingManager.Instance.GetCandyData(id) is { DrawCount: 1 } && AdsHelper.IsAdOpen(AdsHelper.AdsType.CandyHouse);

    public override void OnClick()
    {
        if (IsReady(GetID()) || HasAdvert(GetID())) CandyHouseView.Show(m_data);
        else if (MapBuildingManager.Instance.GetCandyData(GetID()) != null && next?.HangsOver(m_data) != true) next = hud_candy_next.Show(this);
    }
}
