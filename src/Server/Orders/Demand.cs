using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What neighbours and cities want: goods that the player can make, worth about as much as they mean to pay.</summary>
internal sealed class Demand(Call call)
{
    private const int MostOfOne = 20, SoonSeconds = 600;

    private readonly Goods goods = new(call);
    private List<(ItemOrderConfig Row, int Most)>? known;

    private List<(ItemOrderConfig Row, int Most)> Known => known ??= AtMost(call.Tables.All<ItemOrderConfig>(), goods.Most);

    /// <summary>How many different goods the player can make.</summary>
    public int Kinds => Known.Count;

    /// <param name="worth">In gold, all together.</param>
    /// <param name="count">How many different goods; fewer when the player makes fewer.</param>
    /// <param name="before">Goods that were asked for last time.</param>
    /// <param name="elsewhere">Goods that others ask for now: rather not these, if there is a choice.</param>
    public List<StructIDNum> Think(int worth, int count, IReadOnlyCollection<int> before, IReadOnlyCollection<int> elsewhere) => Think(Known, worth, count, before, elsewhere);

    /// <summary>The same of what can be there within ten minutes, though others wait for something too.</summary>
    public List<StructIDNum> ThinkOfSoon(int worth, int count, IReadOnlyCollection<int> before, IReadOnlyCollection<StructIDNum> others)
    {
        goods.Promise(others);
        var soon = AtMost(Known.Select(static it => it.Row), item => goods.Within(SoonSeconds, item));
        return Think(soon.Count > 0 ? soon : Known, worth, count, before, [.. others.Select(static it => it.ItemId)]);
    }

    private static List<StructIDNum> Think(List<(ItemOrderConfig Row, int Most)> from, int worth, int count, IReadOnlyCollection<int> before, IReadOnlyCollection<int> elsewhere)
    {
        var (left, lines) = (from.ToList(), new List<StructIDNum>());
        for (count = Math.Min(count, left.Count); count > 0; count--)
        {
            int share = worth / count;
            var fitting = left.Where(it => it.Row.gold_num <= share * 5 / 4 && it.Most * it.Row.gold_num >= share).ToList();
            // a young farm has nothing that is worth so much: then as much of its best as it can make
            if (fitting.Count == 0) fitting = [.. left.OrderBy(it => Math.Abs(share - it.Most * it.Row.gold_num)).Take(2)];
            var fresh = fitting.FindAll(it => !before.Contains(it.Row.id) && !elsewhere.Contains(it.Row.id));
            if (fresh.Count == 0) fresh = fitting.FindAll(it => !before.Contains(it.Row.id));
            var (row, most) = Random.Shared.GetItems([.. fresh.Count > 0 ? fresh : fitting], 1)[0];

            var line = new StructIDNum { ItemId = row.id, ItemNum = Math.Clamp((share + row.gold_num / 2) / row.gold_num, 1, most) };
            lines.Add(line);
            worth -= line.ItemNum * row.gold_num;
            left.RemoveAll(it => it.Row == row);
        }
        return lines;
    }

    private static List<(ItemOrderConfig Row, int Most)> AtMost(IEnumerable<ItemOrderConfig> rows, Func<int, int> most) =>
        [.. rows.Select(row => (Row: row, Most: Math.Min(MostOfOne, most(row.id)))).Where(static it => it.Most > 0)];
}
