using Player;

namespace QuayMeadow.Game;

/// <summary>How far one animal, or one well, has come. Its building and whoever shows it hold the same one.</summary>
public sealed class AnimalData
{
    // as the server knows it, brought up to now
    private LivestockData state = new();
    private Producer? kind;
    private int asked_for;

    /// <summary>The building on the map; its row.</summary>
    public int id => state.ItemId;
    public int resource_id => state.ResourceId;

    /// <summary>Made in its whole life.</summary>
    public int total_output_num { get => state.TotalProductNum; set => state.TotalProductNum = value; }
    /// <summary>Made and not yet collected, or asked for.</summary>
    public int retain_num { get => Math.Max(0, state.ProductNum - asked_for); set => state.ProductNum = value + asked_for; }
    /// <summary>When the running cycle began; below 1 = none is running.</summary>
    public int output_start_time { get => state.LastProductStartTime; set => state.LastProductStartTime = value; }

    private Producer Kind => kind ??= KindOf(resource_id);

    public int GetCostTime() => Kind.Cycle;
    public int GetRemainTime() => Math.Max(0, Kind.EndOf(state) - TimeManager.Instance.GetServerTime());
    public int GetFeedItemID() => Kind.Feed;
    public int GetTotalDurability() => Kind.Life;
    public int GetRemainDurability() => Kind.CyclesLeft(state);
    public int GetMaxRetainNum() => Kind.Room;
    public bool IsLiveStock() => Kind.Kind == BuildType.Livestock;
    public bool IsPoultry() => Kind.Kind == BuildType.Poultry;
    public bool IsAutoOutput() => Kind.Kind == BuildType.AutoOutput;
    public bool IsAutoOutputCycle() => Kind.Kind == BuildType.AutoOutputCycle;
    public bool IsGoldChest() => Kind.IsGoldChest(state);

    /// <summary>It could go on at once if it had something to eat.</summary>
    public bool IsHungry => this is { output_start_time: 0, retain_num: 0 } && GetRemainDurability() > 0;

    /// <summary>What it gives. Some wells give no item, only something that looks like one.</summary>
    public int GetOutputID() =>
        IsAutoOutputCycle() && ItemConfig.GetRow(Kind.Product) == null ? MapBuildingConfig.GetRow(resource_id)!.output_icon : Kind.Product;

    /// <summary>What waits on it: an entry for each.</summary>
    public List<int> GetWaiting() => [.. Enumerable.Repeat(GetOutputID(), retain_num)];

    /// <summary>Gems for the rest of the cycle, as long as that is now.</summary>
    public int GetSpeedPrice() => Kind.PriceOf(GetRemainTime(), ItemConfig.GetRow(Kind.Product));

    /// <summary>The feed that it goes for; null when there is none on the map.</summary>
    public BaseGameObjectData? FindFeedData() => AnimalDataManager.FindFeed(GetFeedItemID());

    /// <summary>Brings it up to now, as the server will.</summary>
    /// <returns>whether it has given something</returns>
    public bool UpdateRetainNum()
    {
        bool gives = false;
        while (Kind.Finish(state, TimeManager.Instance.GetServerTime(), AnimalDataManager.Instance)) gives = true;
        return gives;
    }

    /// <summary>All that waits is as good as collected.</summary>
    /// <param name="tell">shows how much there is</param>
    internal PendingChange Collect(Action tell)
    {
        int count = retain_num;
        asked_for += count;
        return new PendingChange(() => asked_for -= count, tell, () =>
        {
            asked_for -= count;
            state.ProductNum = Math.Max(0, state.ProductNum - count);
        });
    }

    /// <summary>The server's newer word on it.</summary>
    internal void Take(LivestockData data)
    {
        if (data.ResourceId != resource_id) kind = null;
        state = data;
    }

    private static Producer KindOf(int building)
    {
        var row = MapBuildingConfig.GetRow(building) ?? new();
        int product = row.compose_item_id.FirstOrDefault();
        return new(row, ItemComposeConfig.GetRow(product), ItemComposeAutoConfig.GetRow(product));
    }
}
