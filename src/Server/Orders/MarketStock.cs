using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What Silas has: things that the player knows, and other ones than last time. A block is worth about an order.</summary>
internal sealed class MarketStock(Call call, Player.BusinessmanMarket market)
{
    private const int ChestKinds = 3, GoldOfAGem = 30, Most = 20, ForGems = 3;

    /// <summary>Percent of the price, for one, two and three times as many.</summary>
    private static readonly int[] haggled = [100, 90, 80];

    private readonly List<BusinessmanMarketConfig> goods = [.. call.Tables.All<BusinessmanMarketConfig>().Where(call.IsKnown).Shuffle().OrderBy(it => market.MarketBlocks.Exists(old => old.Item == it.id))];

    /// <summary>For all places: a chest, a bargain, and plain goods.</summary>
    public BusinessmanMarketBlock[] All(int places)
    {
        // not everything can be a bargain: it is chosen first
        BusinessmanMarketBlock[] blocks = [Bargain(), Chest(), .. Enumerable.Range(2, places - 2).Select(Goods)];
        Random.Shared.Shuffle(blocks);
        foreach (var (place, block) in blocks.Index()) block.Id = place;
        return blocks;
    }

    public BusinessmanMarketBlock Goods(int place)
    {
        var good = Next(static _ => true);
        return new() { Id = place, Item = good.id, Type = MarketBlockType.Goods, Price = good.price, Count = CountOf(good) };
    }

    /// <summary>What Silas brings when he is sent for something. The more one takes, the cheaper is each.</summary>
    public IEnumerable<BusinessmanMarketBlock> Lots(BusinessmanMarketConfig good) => haggled.Select((percent, i) => new BusinessmanMarketBlock
    {
        Id = i, Item = good.id, Type = MarketBlockType.Goods, Price = Prices.OfShare(percent, 100, good.price), Count = (i + 1) * CountOf(good),
    });

    private BusinessmanMarketBlock Bargain()
    {
        var good = Next(static it => it.cost_id == ItemIds.Gem);
        return new() { Item = good.id, Type = MarketBlockType.Bargain, Price = Prices.OfShare(Random.Shared.Next(50, 80), 100, good.price), Count = CountOf(good) };
    }

    private BusinessmanMarketBlock Chest()
    {
        var chest = new BusinessmanMarketBlock { Type = MarketBlockType.Chest, Count = 1 };
        int gold = 0;
        for (int i = 0; i < ChestKinds; i++)
        {
            var good = Next(static it => it is { cost_id: ItemIds.Gold, IsSearchable: true });
            int count = (CountOf(good) + 1) / 2;
            chest.BmChestInfoes.Add(new StructIDNum { ItemId = good.id, ItemNum = count });
            gold += good.price * count;
        }
        chest.Item = chest.BmChestInfoes[0].ItemId;
        chest.Price = Prices.OfTime(gold, GoldOfAGem);
        return chest;
    }

    private BusinessmanMarketConfig Next(Predicate<BusinessmanMarketConfig> fits)
    {
        var good = goods.Find(fits)!;
        goods.Remove(good);
        return good;
    }

    private int CountOf(BusinessmanMarketConfig good) => good.cost_id == ItemIds.Gem ? ForGems : Math.Clamp(OrderWriter.Worth(call.Player.Level) / good.price, 1, Most);
}
