using Player;

namespace QuayMeadow.Shared;

/// <summary>Silas's market: the client shows it, the server goes by it.</summary>
public static class BusinessmanMarkets
{
    public const int Building = 29019, Silas = 206;

    /// <summary>The item that hires Silas for a day.</summary>
    public const int HireToken = 10001;

    /// <summary>Ways to pay him: a token, or the row of gem offers that stands for an advert. The other rows cost gems.</summary>
    public const int ByToken = 0, ByAdvert = 13;

    private const int ForGood = -1;

    extension(BusinessmanMarket market)
    {
        public bool IsHired(int now) => market.BusinessmanLeaseTime is ForGood || now < market.BusinessmanLeaseTime;

        public bool IsResting(int now) => now < market.BusinessmanCoolingTime;

        public bool HasOffers => market.BusinessmanBlocks is [{ Count: > 0 }, _, _];

        /// <summary>Seconds for which he can still be had for less, after he has been hired; 0 = no longer, or not yet.</summary>
        /// <param name="now">the server's time</param>
        /// <param name="seconds">how long he stays in the mood</param>
        public int DiscountLeft(int now, int seconds) =>
            market.BusinessmanLeaseTime > 0 && now >= market.BusinessmanLeaseTime ? Math.Max(0, market.BusinessmanLeaseTime - now + seconds) : 0;

        /// <summary>A buff of the laboratory begins to shorten a wait of the market, or is over.</summary>
        /// <param name="buff">its row</param>
        /// <param name="since">from then on</param>
        /// <param name="speed">by what the rest of the wait is divided</param>
        public void Rescale(LaboratoryConfig buff, int since, float speed)
        {
            if ((BuffType)buff.type == BuffType.MarketRefresh) market.MarketRefreshTime = Buffs.Rescaled(market.MarketRefreshTime, since, speed);
            if ((BuffType)buff.type == BuffType.MarketRest) market.BusinessmanCoolingTime = Buffs.Rescaled(market.BusinessmanCoolingTime, since, speed);
        }

        /// <summary>Gems for other goods at once.</summary>
        /// <param name="now">the server's time</param>
        /// <param name="seconds">a whole wait for them</param>
        /// <param name="gems">what that would cost</param>
        public int GemsToRefresh(int now, int seconds, int gems) => Prices.OfShare(Math.Max(0, market.MarketRefreshTime - now - 1), seconds, gems);
    }

    extension(BusinessmanMarketBlock block)
    {
        public int Cost => block.Price * block.Count;

        /// <summary>What one gets: rows of the market's goods, and how many.</summary>
        public List<StructIDNum> Parts => block.Type == MarketBlockType.Chest ? block.BmChestInfoes : [new() { ItemId = block.Item, ItemNum = block.Count }];

        /// <summary>How much cheaper it is than usual.</summary>
        public int PercentSaved(BusinessmanMarketConfig good) => (good.price - block.Price) * 100 / good.price;

        /// <summary>The item that pays for it.</summary>
        /// <param name="good">the row of its goods</param>
        public int PaidWith(BusinessmanMarketConfig good) => block.Type is MarketBlockType.Bargain or MarketBlockType.Chest ? ItemIds.Gem : good.cost_id;
    }

    /// <summary>Gems for a time with Silas.</summary>
    public static int HirePrice(GemBuyingConfig offer, bool is_discount) => is_discount && offer.discount != 0 ? Prices.OfShare(offer.discount, 100, offer.gem) : offer.gem;
}
