using Player;

namespace QuayMeadow.Shared;

/// <summary>Traders on the islands. After their deals for gold comes the special one, which ends.</summary>
public static class Traders
{
    public const int Special = 4;

    extension(BusinessmanInfo trader)
    {
        /// <summary>How many pieces a deal still wants; 0 when it is done or over.</summary>
        public int Wanted(int deal, int now) => trader.SaleInfoes is not { } deals || deal == Special && trader.EndTime <= now ? 0 : deals[deal];

        /// <summary>Whether nothing is wanted any more.</summary>
        public bool HasAll(int now)
        {
            for (int i = 0; i <= Special; i++)
                if (trader.Wanted(i, now) > 0) return false;
            return trader.SaleInfoes != null;
        }
    }
}
