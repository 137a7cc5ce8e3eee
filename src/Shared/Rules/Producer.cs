using Player;

namespace QuayMeadow.Shared;

/// <summary>What animals live on, and where hens lay.</summary>
public interface IFarm
{
    /// <summary>Takes a meal; false when there is none.</summary>
    /// <param name="feed">the building that holds such meals</param>
    bool Eat(int feed);

    /// <summary>Puts an egg into a yard; false when all are full.</summary>
    /// <param name="hen">the building that lays it</param>
    bool Lay(int hen);
}

/// <summary>
/// A kind of animal, or of well. It works by itself, cycle after cycle, and each cycle gives one product. An animal eats at the
/// beginning of each, and grows old with them.
/// </summary>
/// <param name="row">the building</param>
/// <param name="recipe">of an animal's product</param>
/// <param name="pace">of what works without feed</param>
public sealed class Producer(MapBuildingConfig row, ItemComposeConfig? recipe, ItemComposeAutoConfig? pace)
{
    /// <summary>So many eggs lie in a yard.</summary>
    public const int YardRoom = 6;

    /// <summary>Cycles that are left of a life without end.</summary>
    public const int Endless = 9999;

    public BuildType Kind => (BuildType)row.type;
    public bool IsAnimal => row.IsAnimal;

    public int Product => row.compose_item_id.FirstOrDefault();
    public int ProductsOfACycle => row.compose_item_num.FirstOrDefault();

    /// <summary>The building that it eats from; 0 = it needs nothing.</summary>
    public int Feed => IsAnimal && recipe != null ? recipe.cost_id.FirstOrDefault() : 0;

    /// <summary>Seconds.</summary>
    public int Cycle => Kind switch
    {
        BuildType.AutoOutput => pace?.cost_time ?? 0,
        BuildType.AutoOutputCycle => row.melt_cd,
        _ => recipe?.cost_time ?? 0,
    };

    /// <summary>Cycles of a whole life; 0 = without end.</summary>
    public int Life => row.total_cost;

    /// <summary>Products that wait on it at most.</summary>
    public int Room => row.queue_unlock.Length;

    public static bool Is(MapBuildingConfig row) => row.IsAnimal || (BuildType)row.type is BuildType.AutoOutput or BuildType.AutoOutputCycle;

    public int CyclesLeft(LivestockData one) => Life == 0 ? Endless : Life - one.TotalProductNum;

    /// <summary>It has given all that it had, and leaves a chest.</summary>
    public bool IsGoldChest(LivestockData one) => IsAnimal && CyclesLeft(one) == 0 && one.ProductNum == 0;

    /// <summary>When its cycle ends; 0 = none is running.</summary>
    public int EndOf(LivestockData one) => one.LastProductStartTime < 1 ? 0 : one.LastProductStartTime + Cycle;

    /// <summary>Sets an idle one to work, if it has room for a product, years left, and something to eat.</summary>
    public bool Begin(LivestockData one, int at, IFarm farm)
    {
        if (one.LastProductStartTime > 0 || CyclesLeft(one) < 1 || Kind != BuildType.Poultry && one.ProductNum >= Room) return false;
        if (Feed != 0 && !farm.Eat(Feed)) return false;
        one.LastProductStartTime = at;
        return true;
    }

    /// <summary>Ends its cycle if that is over, and begins the next one where it ended.</summary>
    /// <returns>whether it has given something</returns>
    public bool Finish(LivestockData one, int now, IFarm farm)
    {
        int end = EndOf(one);
        if (end == 0 || end > now) return false;
        if (Kind != BuildType.Poultry) one.ProductNum++;
        else if (!farm.Lay(one.ResourceId))
        {
            // she keeps the egg until there is room, and makes no other meanwhile
            one.LastProductStartTime = now - Cycle;
            return false;
        }
        one.TotalProductNum++;
        one.LastProductStartTime = 0;
        Begin(one, end, farm);
        return true;
    }

    /// <summary>Gems for the rest of a cycle.</summary>
    /// <param name="seconds">that are left of it</param>
    /// <param name="product">its row</param>
    public int PriceOf(int seconds, ItemConfig? product)
    {
        var (gems, all) = IsAnimal ? (product?.level ?? 0, Cycle) : (pace?.cost_gem ?? 0, pace?.cost_time ?? 0);
        return all == 0 ? 0 : Prices.OfShare(seconds, all, gems);
    }
}
