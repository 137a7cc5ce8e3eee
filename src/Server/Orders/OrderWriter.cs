using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Writes the notes on the order board. They are worth about the same to everybody of a level.</summary>
internal sealed class OrderWriter(Call call)
{
    private const int Lines = 3, GiftEvery = 5;

    private static readonly int[] neighbours = [203, 204, 205, 206, 207];

    private readonly Demand demand = new(call);

    /// <summary>Gold for an order, more or less.</summary>
    public static int Worth(int level) => 20 + 12 * level;

    /// <summary>How many different goods can be asked for.</summary>
    public int Kinds => demand.Kinds;

    /// <summary>Fills a place of the board with something else than was asked there before.</summary>
    /// <returns>false when the player can make nothing at all</returns>
    public bool Write(OrderInfo place, List<OrderInfo> board)
    {
        if (Kinds == 0) return false;
        var others = board.Where(it => it != place).ToList();
        // beside a small order hangs a large one, or a board would look like a price list
        int worth = Worth(call.Player.Level) * (Random.Shared.Next(70, 91) + 20 * (place.OrderId % 3)) / 100;
        int count = Random.Shared.Next(IsSoon(place) ? 2 : 1, Lines + 1);
        List<StructIDNum> asked = [.. others.Where(static it => it.EndTime == 0).SelectMany(static it => it.OrderLists)];
        var lines = IsSoon(place) ? demand.ThinkOfSoon(worth, count, Goods(place), asked) : demand.Think(worth, count, Goods(place), [.. asked.Select(static it => it.ItemId)]);

        place.EndTime = 0;
        place.OrderLists.Clear();
        place.OrderLists.AddRange(lines);
        place.NpcId = neighbours.Where(id => id != place.NpcId).Shuffle().MinBy(id => others.Count(it => it.NpcId == id));
        place.WithTools = ++call.Get<OrderBoardHistory>("order_board_history").Orders % GiftEvery == 0;
        place.FirstReward = place.WithTools ? Random.Shared.GetItems<int>([.. LaboratoryConfig.cost_ids], 1)[0] : 0;
        return true;
    }

    /// <summary>Every other place: who stays to play has something to do, and who goes away something to come back for.</summary>
    private static bool IsSoon(OrderInfo place) => place.OrderId % 2 == 1;

    private static int[] Goods(OrderInfo order) => [.. order.OrderLists.Select(static it => it.ItemId)];
}
