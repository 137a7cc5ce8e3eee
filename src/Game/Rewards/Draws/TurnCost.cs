namespace QuayMeadow.Game;

/// <summary>What a turn of something costs, a wheel or a lens: its row says so.</summary>
internal static class TurnCost
{
    /// <summary>How much the player has of what it costs.</summary>
    public static int OwnedFor(MapBuildingConfig row) =>
        row.turntable_cost_item == ItemIds.Energy ? PlayerDataManager.Instance.GetCurPower() : BagDataManager.Instance.GetItemCountById(row.turntable_cost_item);

    /// <summary>Whether the player can pay. If not, energy is offered, and of everything else they are told the name.</summary>
    public static bool IsThere(MapBuildingConfig row)
    {
        if (OwnedFor(row) >= row.turntable_cost_count) return true;
        if (row.turntable_cost_item == ItemIds.Energy) GemChargeView.Show(GemChargeView.GemCostType.power);
        else TellMissing(row.turntable_cost_item);
        return false;
    }

    /// <summary>Says what the player has too little of.</summary>
    public static void TellMissing(int item) => HUDController.Tell("turntable.item.short.tips", new BagItemData(item).Name);

    /// <summary>What has been paid is gone until the server has answered.</summary>
    public static PendingChange Spend(MapBuildingConfig row) => row.turntable_cost_item == ItemIds.Energy
        ? PlayerDataManager.Instance.CacheCurPower(row.turntable_cost_count)
        : BagDataManager.Instance.UpdateBagCache(row.turntable_cost_item, -row.turntable_cost_count);
}
