namespace QuayMeadow.Game;

/// <summary>When a window may open by itself to sell something: at home, once the player has seen it and comes back, and once a day.</summary>
public sealed class SalesTalk : SessionSingleton<SalesTalk>
{
    private const string LastTime = "sales_talk";
    private const int Day = 24 * 3600;

    private int homecomings;

    public bool IsWelcome =>
        homecomings > 1 && MapManager.Instance.CurMapId == MapIds.Home && TimeManager.Instance.GetServerTime() - UtilsFunc.GetInt(LastTime) >= Day;

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public void OnEnterMap(int map_id)
    {
        if (map_id == MapIds.Home) homecomings++;
    }

    public void Remember() => UtilsFunc.SetInt(LastTime, TimeManager.Instance.GetServerTime());
}
