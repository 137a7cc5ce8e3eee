namespace QuayMeadow.Game;

/// <summary>The sets of special pieces.</summary>
public sealed class SpecialCollectionDataManager : SessionSingleton<SpecialCollectionDataManager>
{
    private const int TreasureNook = 27004;

    /// <summary>Who has the building that shows the sets is reminded of them on other maps too.</summary>
    [Reply("map_data", order: 2)]
    [Reply("map_change", order: 4)]
    public static void RpMapDatas(Player.MapData data)
    {
        if (data.mapItems.Exists(static it => it.ResourceId == TreasureNook)) UtilsFunc.SetInt("HOME_EXIST_SPECIAL_COLLECT_BUILDING", 1);
    }

    public bool IsSpecialItem(int item_id) => SpecialCollectionConfig.GetRowByItemID(item_id) != null;
}
