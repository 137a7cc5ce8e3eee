using Player;

namespace QuayMeadow.Shared;

/// <summary>The merchant ship. What it wants lies in three rows of its hold.</summary>
public static class MerchantShips
{
    public const int Harbour = 29020, Rows = 3;

    private const int SecondsOfAGem = 600;

    /// <summary>Gems that bring it at once.</summary>
    public static int GemsToSkip(int seconds) => Prices.OfTime(seconds, SecondsOfAGem);

    extension(OrderShipInfo ship)
    {
        public int RowLength => Math.Max(1, ship.OrderHelps.Count / Rows);

        public bool IsFull => ship.OrderHelps.Count > 0 && ship.FullRows == Rows;

        public int FullRows
        {
            get
            {
                int full = 0;
                for (int i = 0; i < Rows; i++)
                    if (ship.Row(i) is { Count: > 0 } row && row.TrueForAll(static it => it.ItemNum == 0)) full++;
                return full;
            }
        }

        public List<OrderHelp> Row(int index) => [.. ship.OrderHelps.Skip(index * ship.RowLength).Take(ship.RowLength)];

        /// <summary>Friends are asked once for a row.</summary>
        public bool CanIndexSendHelp(int index) => ship.Row(index / ship.RowLength).TrueForAll(static it => !it.SendHelp);
    }
}
