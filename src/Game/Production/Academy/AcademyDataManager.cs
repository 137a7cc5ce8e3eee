using Player;

namespace QuayMeadow.Game;

/// <summary>What the academy has made better for good: buildings, trains and islands.</summary>
public sealed class AcademyDataManager : SessionSingleton<AcademyDataManager>
{

    private readonly List<int> building_id_list = [];
    private Player.AcademyList? _info;
    private bool is_academy_build_finish;

    /// <summary>The answer speaks only of what has changed.</summary>
    [Reply("academy_list", order: 1)]
    public void RpAcademyInfos(Player.AcademyList data)
    {
        if (_info == null) _info = data;
        else
            foreach (var renewed in data.Academies)
            {
                _info.Academies.Remove(Find(renewed.ResourceId)!);
                _info.Academies.Add(renewed);
            }
        EventManager.Instance.PostEvent(EventConfig.ACADEMY_INFO_UPDATE);
    }

    /// <param name="_building_id">its row</param>
    /// <param name="type">an <see cref="AcademyUpgrade"/></param>
    public int getBuildingUpgradeTypeLv(int _building_id, int type) => Find(_building_id)?.LevelOf((AcademyUpgrade)type) ?? 0;

    /// <summary>Its level as players see it: 1, and one more for each upgrade.</summary>
    public int getBuildingLv(int building_id) => Find(building_id)?.Level ?? 1;

    /// <summary>How far an upgrade can go at the building's level; -1 when it cannot have it, or no more of anything.</summary>
    public int getBuildingUpgradeLimit(int _building, int type) => AcademyConfig.GetRow(_building)?.LimitOf((AcademyUpgrade)type, getBuildingLv(_building)) ?? -1;

    /// <summary>The first level of the building at which an upgrade can go further than it is; 0 when there is none.</summary>
    public int getUpgradeTypeNextAddLevel(int _building_id, int type) =>
        AcademyConfig.GetRow(_building_id)?.LevelBeyond((AcademyUpgrade)type, getBuildingUpgradeTypeLv(_building_id, type)) ?? 0;

    /// <summary>What an upgrade has come to, as players read it; what its first level would be worth when it has none.</summary>
    /// <param name="_building_id">its row</param>
    /// <param name="type">an <see cref="AcademyUpgrade"/></param>
    /// <param name="is_next_level">with one more level</param>
    /// <param name="is_sign">whether it says that it adds or takes away</param>
    public string GetBuildingUpgradeValue(int _building_id, int type, bool is_next_level, bool is_sign)
    {
        int level = getBuildingUpgradeTypeLv(_building_id, type) + (is_next_level ? 1 : 0);
        string value = TextOf(type, getUpgradePerLevelValue(_building_id, type) * Math.Max(1, level));
        if (!is_sign) return value;
        return (AcademyUpgrade)type is AcademyUpgrade.ProductTime or AcademyUpgrade.PierTime ? $"-{value}" : $"+{value}";
    }

    /// <summary>What one level of an upgrade is worth, as players read it.</summary>
    public string GetBuildingUpgradePerLevelValue(int _building_id, int type) => TextOf(type, getUpgradePerLevelValue(_building_id, type));

    /// <summary>One more level of an upgrade, for what the building's level costs.</summary>
    public void RequestUpgrade(int building_id, int type, Action done) =>
        NetworkManager.Instance.Request("academy_update", new() { { "resource_id", building_id }, { "type", type } }, done);

    /// <summary>What one level of an upgrade is worth.</summary>
    public int getUpgradePerLevelValue(int _building_id, int _type) => AcademyConfig.GetRow(_building_id)?.ValueOf((AcademyUpgrade)_type) ?? 0;

    /// <param name="_building_id">its row</param>
    /// <param name="building_type">1 for what it makes, 2 for its trips</param>
    public float GetAdditionResultTime(int _building_id, int building_type) => (Find(_building_id), building_type) switch
    {
        ({ } levels, 1) => levels.ProductTimeFactor(AcademyConfig.GetRow(_building_id)),
        ({ } levels, 2) => levels.TripTimeFactor(AcademyConfig.GetRow(_building_id)),
        _ => 1,
    };

    /// <param name="_building_id">its row</param>
    /// <param name="type">1 for gold, 2 for experience</param>
    public float getBuildingExpAndGoldAdditionValue(int _building_id, int type) =>
        (AcademyUpgrade)type is AcademyUpgrade.Gold or AcademyUpgrade.Exp ? Worth(_building_id, (AcademyUpgrade)type) / 100f + 1 : 1;

    /// <summary>The same for an item that is delivered: what counts is the building that makes it.</summary>
    public float GetItemOrderAddition(int _order_id, int type) =>
        getBuildingExpAndGoldAdditionValue(TaskDataManager.Instance.GetBuildingIDByOutput(_order_id, find_in_fog: false).FirstOrDefault(), type);

    /// <summary>Percent more for a rare find on an island.</summary>
    public int getIslandUpgradeProbability(int _building_id) => Worth(_building_id, AcademyUpgrade.PierRare);

    public bool IsAcademyUnlocked() => PlayerDataManager.Instance.Player!.Level >= MapBuildingConfig.GetRow(BuildingIds.Academy)!.unlock[0];

    /// <summary>Away from home it stays as it was known last.</summary>
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    [Hears(EventConfig.MAP_INFO_UPDATE)]
    public void RefreshAcademyBuildStatus()
    {
        if (MapManager.Instance is { IsAtHome: true } map) is_academy_build_finish = map.IsExistGameObjectByResourceID(BuildingIds.Academy);
    }

    public bool IsAcademyBuildFinish() => is_academy_build_finish;

    /// <summary>Whether the player has what it can work on. Trains and islands do not stand on the map.</summary>
    /// <param name="id">the row of a building, a train or an island</param>
    public bool IsOwned(int id)
    {
        if (AcademyConfig.GetRow(id) is { IsIsland: true }) return IslandDataManager.Instance.IsUnlocked(id);
        return Array.IndexOf(RailwayDataManager.Train_IDs, id) is >= 0 and var train
            ? RailwayDataManager.Instance.GetTrainInfoByIndex(train) != null : MapManager.Instance.IsExistGameObjectByResourceID(id);
    }

    /// <summary>The rows of what the academy can work on: first what stands, then what is still to be built.</summary>
    public List<int> getAllUnlockBuilding()
    {
        building_id_list.Clear();
        building_id_list.AddRange(AcademyConfig.config.Values.Where(IsKnown).Select(static it => it.id).OrderBy(id => !IsOwned(id)));
        return building_id_list;
    }

    /// <summary>0 behind the end of the list.</summary>
    public int GetBuildingID(int index) => building_id_list.ElementAtOrDefault(index);

    /// <summary>The player could have it at this level.</summary>
    private static bool IsKnown(AcademyConfig subject)
    {
        int level = PlayerDataManager.Instance.Player!.Level;
        if (subject.IsIsland) return IslandDataManager.Instance.GetMainID() != 0 && level >= IslandConfig.GetRow(subject.id)!.unlock_level;
        return MapBuildingConfig.GetRow(subject.id) is { } row && level >= row.unlock[0];
    }

    private static string TextOf(int type, int value) => (AcademyUpgrade)type == AcademyUpgrade.Queue ? $"{value}" : $"{value}%";

    // PERF: windows ask in every frame
    private Academy? Find(int id)
    {
        if (_info == null) return null;
        foreach (var levels in _info.Academies)
            if (levels.ResourceId == id) return levels;
        return null;
    }

    private int Worth(int id, AcademyUpgrade upgrade) => Find(id)?.Worth(upgrade, AcademyConfig.GetRow(id)) ?? 0;
}
