using Player;

namespace QuayMeadow.Game;

/// <summary>A place of the order board as it is shown: an order, or the wait for the next one.</summary>
public sealed class OrderBoardItemData(OrderInfo info)
{
    /// <summary>Server time at which the next order comes; 0 = there is one.</summary>
    public int end_time => info.EndTime;

    /// <summary>The number of the place, by which the server knows it.</summary>
    public int OrderId => info.OrderId;

    /// <summary>Whether the player has all that it asks for.</summary>
    public bool IsFinish()
    {
        foreach (var line in info.OrderLists)
            if (BagDataManager.Instance.GetItemCountById(line.ItemId) < line.ItemNum) return false;
        return true;
    }

    /// <summary>Whether it hangs there and the player has all of it.</summary>
    public bool CanDeliver => end_time == 0 && IsFinish();

    /// <param name="ischange">a booster makes it more; what the academy adds is not marked</param>
    /// <param name="academy_add">what of it the academy adds</param>
    /// <param name="lab_add">and the laboratory</param>
    /// <param name="vip_add">and being a VIP</param>
    public int GetGoldReward(out bool ischange, out int academy_add, out int lab_add, out int vip_add)
    {
        float laboratory = LaboratoryDataManager.Instance.GetOutputBonusByItemID(Orders.Board);
        int vip = PlayerDataManager.Instance.IsVIP() ? GlobalConfig.Number("vip_order_gold_up") : 0;
        var pay = default(OrderPay);
        foreach (var line in info.OrderLists)
            if (ItemOrderConfig.GetRow(line.ItemId) is { } row)
                pay += Orders.GoldFor(row, line.ItemNum, AcademyDataManager.Instance.GetItemOrderAddition(row.id, (int)AcademyUpgrade.Gold), laboratory, vip);
        ischange = laboratory != 1 || vip >= 1;
        academy_add = pay.Academy;
        lab_add = pay.Laboratory;
        vip_add = pay.Vip;
        return pay.Total;
    }

    /// <param name="ischange">never: only the academy adds to it</param>
    /// <param name="academy_add_num">what of it the academy adds</param>
    public int GetExpReward(out bool ischange, out int academy_add_num)
    {
        var pay = default(OrderPay);
        foreach (var line in info.OrderLists)
            if (ItemOrderConfig.GetRow(line.ItemId) is { } row)
                pay += Orders.ExpFor(row, line.ItemNum, AcademyDataManager.Instance.GetItemOrderAddition(row.id, (int)AcademyUpgrade.Exp));
        ischange = false;
        academy_add_num = pay.Academy;
        return pay.Total;
    }

    /// <summary>Whether it pays an item too.</summary>
    public bool IsItemReward() => info.WithTools;
    public int GetFirstItemReward() => info.FirstReward;

    /// <summary>Bundle and asset.</summary>
    public string[] GetNPCIcon() => [.. NPCConfig.GetRow(info.NpcId)?.icon_round ?? []];
    public string GetNPCName() => UtilsFunc.I18n(NPCConfig.GetRow(info.NpcId)?.name ?? "");

    /// <summary>Seconds until the next order.</summary>
    public int GetRemainTime() => Math.Max(0, info.EndTime - TimeManager.Instance.GetServerTime());

    /// <summary>Gems that bring it at once.</summary>
    public int GetSpeedupCostGem() => Orders.GemsToSkip(GetRemainTime());

    /// <summary>What it asks for.</summary>
    public List<StructIDNum> GetCostItemIdsNums() => info.OrderLists;

    /// <summary>What it pays, part by part.</summary>
    public List<ClaimRewardsView.RewardItemNumDivided> GetRewards()
    {
        int exp = GetExpReward(out _, out int lessons), gold = GetGoldReward(out _, out int academy, out int lab, out int vip);
        return
        [
            new() { item_id = ItemIds.Exp, base_num = exp - lessons, academy_add = lessons },
            new() { item_id = ItemIds.Gold, base_num = gold - academy - lab - vip, academy_add = academy, lab_add = lab, vip_add = vip },
        ];
    }
}
