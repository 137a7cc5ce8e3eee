using Player;

namespace QuayMeadow.Game;

/// <summary>The energy pot: how much it has caught, and what makes it larger.</summary>
public sealed class EnergyPotDataManager : SessionSingleton<EnergyPotDataManager>
{
    public const int ENERGY_POT_BUILD_ID = BuildingIds.EnergyPot;
    public const string EVENT_ENERGY_POT_LEVEL_UP = nameof(EVENT_ENERGY_POT_LEVEL_UP);

    private EnergyPot? energy_pot_info;
    private bool is_claim;

    private static EnergyPotLevelConfig? LevelRow(int level) => EnergyPotLevelConfig.GetRow(level);

    private EnergyPotLevelConfig? Current => LevelRow(GetCurrentBuildLevel());
    private EnergyPotLevelConfig? Next => LevelRow(GetCurrentBuildLevel() + 1);

    [Reply("energy_pot", order: 1)]
    public void OnRpEnergyPotInfo(EnergyPot vo)
    {
        energy_pot_info = vo;
        EventManager.Instance.PostEvent(EVENT_ENERGY_POT_LEVEL_UP);
    }

    /// <summary>The energy that can be taken out now.</summary>
    public int GetCurrentEnergy()
    {
        if (energy_pot_info is not { } pot) return 0;
        int since = pot.EnergyPotTime != 0 ? pot.EnergyPotTime : PlayerDataManager.Instance.GetCurrentEnergyFullServerTime();
        return Math.Min(GetCurrentMaxEnergy(), pot.EnergyPotPower + Energy.Caught(TimeManager.Instance.GetServerTime(), since, GetCurrentRenewTime()));
    }

    public int GetCurrentBuildLevel() => energy_pot_info?.EnergyPotLevel ?? 1;

    /// <summary>Steps towards the next level that are paid.</summary>
    public int GetCurrentBuildStage() => energy_pot_info?.EnergyPotStatus ?? 0;

    public int GetCurrentMaxEnergy() => Current?.max_energy ?? 1;
    public int GetNextMaxEnergy() => Next?.max_energy ?? 1;

    /// <summary>Seconds for a point.</summary>
    public int GetCurrentRenewTime() => Current?.renew_time ?? 999;
    public int GetNextRenewTime() => Next?.renew_time ?? 999;

    public bool IsCurrentBuildMaxLevel() => Next == null;

    /// <summary>Steps to the next level.</summary>
    public int GetCurrentMaxBuildStage() => Next?.levelup_cost.Length ?? 0;

    /// <summary>What the next step takes.</summary>
    /// <returns>false when there is none</returns>
    public bool GetCurrentBuildCost(ref int[] item_ids, ref int[] item_count)
    {
        if (MapBuildingCostConfig.GetRow(Next?.levelup_cost.ElementAtOrDefault(GetCurrentBuildStage()) ?? 0) is not { } cost) return false;
        (item_ids, item_count) = (cost.cost_ids, cost.cost_nums);
        return true;
    }

    public int[] GetCurrentCostOwnedCount(int[] item_ids) => Array.ConvertAll(item_ids, BagDataManager.Instance.GetItemCountById);

    /// <param name="need_item">what the player has too little of, with all that the step takes</param>
    public bool IsCurrentBuildCostEnough(out List<StructIDNum> need_item)
    {
        int[] ids = [], counts = [];
        GetCurrentBuildCost(ref ids, ref counts);
        need_item = [];
        foreach (var (id, count) in ids.Zip(counts))
            if (BagDataManager.Instance.GetItemCountById(id) < count) need_item.Add(new StructIDNum { ItemId = id, ItemNum = count });
        return need_item.Count == 0;
    }

    public string GetBuildName() => UtilsFunc.I18n(MapBuildingConfig.GetRow(ENERGY_POT_BUILD_ID)!.name);

    public List<string> GetCurrentBuildIcon() => Current!.icon;

    /// <summary>Takes out all that is in it, while the player has room for it.</summary>
    public void OnClickClaim(Action? callback)
    {
        if (GetCurrentEnergy() == 0 || is_claim) return;
        var me = PlayerDataManager.Instance;
        if (me.GetCurPower() >= me.GetCurPowerMax())
        {
            HUDController.Tell("energypot.claim.tips");
            return;
        }
        is_claim = true;
        NetworkManager.Instance.Request("energy_pot_claim", null, OnAnswer, OnAnswer);

        void OnAnswer()
        {
            is_claim = false;
            callback?.Invoke();
        }
    }
}
