using Player;

namespace QuayMeadow.Shared;

/// <summary>What client and server must agree on about the orders of a marathon.</summary>
public static class MarathonOrders
{
    /// <summary>The one that runs stands apart: together they fill a square.</summary>
    public const int Places = 8;

    /// <summary>How it stands with a place of the board. Of those that run there is one at most.</summary>
    public const int Offered = 0, Running = 1, Deleted = 2;

    /// <summary>It counts whatever happens now, also when its time is over.</summary>
    public static bool IsFull(this MarathonOrder order, OrderMarathonConfig? row) => order.Status == Running && row != null && order.Progress >= row.target_num;

    /// <summary>Seconds until the next order comes.</summary>
    public static int Wait(this MarathonOrder order, int now) => order.Status == Deleted ? Math.Max(0, order.EndTime - now) : 0;
}
