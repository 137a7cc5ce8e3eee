using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Thinks of orders that the player can fill, and that are worth about the same to everybody of a level.</summary>
internal sealed class OrderWriter(Call call)
{
    private const int Lines = 3, MostOfOne = 20, GiftEvery = 5;

    private static readonly int[] neighbours = [203, 204, 205, 206, 207], boosterMaterials = [10576, 10577, 10579];

    private readonly List<(ItemOrderConfig Row, int Most)> known = Known(call);

    /// <summary>Fills a place of the board with something else than was asked there before.</summary>
    /// <returns>false when the player can make nothing at all</returns>
    public bool Write(OrderInfo place, List<OrderInfo> board)
    {
        if (known.Count == 0) return false;
        int[] before = [.. place.OrderLists.Select(static it => it.ItemId)];
        var others = board.Where(it => it != place).ToList();
        var lines = Think(before, others);

        place.EndTime = 0;
        place.OrderLists.Clear();
        place.OrderLists.AddRange(lines);
        place.NpcId = neighbours.Where(id => id != place.NpcId).Shuffle().MinBy(id => others.Count(it => it.NpcId == id));
        place.WithTools = ++call.Get<OrderBoardHistory>("order_board_history").Orders % GiftEvery == 0;
        place.FirstReward = place.WithTools ? Pick(boosterMaterials) : 0;
        return true;
    }

    private List<StructIDNum> Think(int[] before, List<OrderInfo> others)
    {
        // the sums differ a little, or a board would look like a price list
        int worth = (20 + 12 * call.Player.Level) * Random.Shared.Next(70, 131) / 100;
        int count = Math.Min(Random.Shared.Next(1, Lines + 1), known.Count);
        var (left, lines) = (known.ToList(), new List<StructIDNum>());
        for (; count > 0; count--)
        {
            int share = worth / count;
            var fitting = left.Where(it => it.Row.gold_num <= share * 5 / 4 && it.Most * it.Row.gold_num >= share).ToList();
            // a young farm has nothing that is worth so much: then as much of its best as it can make
            if (fitting.Count == 0) fitting = [.. left.OrderBy(it => Math.Abs(share - it.Most * it.Row.gold_num)).Take(2)];
            var fresh = fitting.Where(it => !before.Contains(it.Row.id) && !others.Exists(other => other.OrderLists.Exists(line => line.ItemId == it.Row.id))).ToList();
            if (fresh.Count == 0) fresh = fitting.FindAll(it => !before.Contains(it.Row.id));
            var (row, most) = Pick(fresh.Count > 0 ? fresh : fitting);

            var line = new StructIDNum { ItemId = row.id, ItemNum = Math.Clamp((share + row.gold_num / 2) / row.gold_num, 1, most) };
            lines.Add(line);
            worth -= line.ItemNum * row.gold_num;
            left.RemoveAll(it => it.Row == row);
        }
        return lines;
    }

    private static List<(ItemOrderConfig Row, int Most)> Known(Call call)
    {
        var goods = new Goods(call);
        return [.. call.Tables.Orderable.Select(row => (Row: row, Most: Math.Min(MostOfOne, goods.Most(row.id)))).Where(static it => it.Most > 0)];
    }

    private static T Pick<T>(IEnumerable<T> all) => Random.Shared.GetItems([.. all], 1)[0];
}
