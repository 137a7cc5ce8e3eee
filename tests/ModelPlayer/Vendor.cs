/*
 * Goes round the traders on all maps that the player has entered and that are open, and sells them
 * surplus goods. For each trader, Sell first has the wishes drawn up if there are none to serve,
 * then sells deal by deal, then collects the award. Before each action it goes to the trader's
 * map, and at the end it returns home.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Calls on the traders of the islands. They get what nobody else waits for; nothing is made for them.</summary>
internal sealed class Vendor(Session session)
{
    private Call Look => session.Look;

    /// <summary>
    /// The query runs anew each time it is enumerated, so Sell turns it into a list before its
    /// actions change the snapshot underneath.
    /// </summary>
    private IEnumerable<(int Map, int Person, OrderBusinessmanConfig Wishes)> People =>
        from map in Look.Tables.MapIds
        where Look.HasEntered(map) && Look.IsMapOpen(map)
        from person in Look.Tables.FindMap(map)!.Objects
        where person.trader_id != 0 && Look.Map(map).Find(person.id) is { } there && Look.Map(map).IsInReach(there)
        select (map, person.id, Look.Tables.Find<OrderBusinessmanConfig>(person.trader_id)!);

    public void Sell(Plan plan)
    {
        foreach (var (map, person, wishes) in People.ToList())
        {
            // Asks the trader to appear when no wishes are known, or when the award has been
            // claimed and the time is up. A claimed trader whose time still runs is left as it is.
            if (Find(map, person) is not { SaleInfoes: not null } known || known.Status == RewardStatus.Claimed && known.EndTime <= Look.Now)
            {
                session.GoTo(map);
                session.Do("businessman_appear", ("map_id", map), ("map_trader_id", person));
            }
            // A deal's number is its position in normal_ids, with the special wish after them:
            // with 3 normal wishes the special one is deal 3.
            foreach (var (deal, item, count) in Open(map, person, wishes).ToList())
            {
                // Checked at the moment of sale, as earlier deals may have used up the same item.
                // Anything the plan still lacks is not sold, even if some lies in store.
                if (plan.Missing(item) > 0 || plan.Spare(item) < count || Look.Count(item) < count) continue;
                session.GoTo(map);
                session.Do("businessman_sell", ("map_id", map), ("id", person), ("index", deal));
            }
            // Looked up again, because the sales above may just have completed the wishes.
            if (Find(map, person) is { } trader && trader.HasAll(Look.Now) && trader.Status != RewardStatus.Claimed)
            {
                session.GoTo(map);
                session.Do("get_businessman_award", ("map_id", map), ("id", person));
            }
        }
        session.GoTo(MapIds.Home);
    }

    /// <summary>What is still wanted, and how much of it.</summary>
    private IEnumerable<(int Deal, int Item, int Count)> Open(int map, int person, OrderBusinessmanConfig wishes) =>
        Find(map, person) is { } trader ? wishes.normal_ids.Append(wishes.special_id).Select((item, deal) => (Deal: deal, Item: item, Count: trader.Wanted(deal, Look.Now))).Where(static it => it.Count > 0) : [];

    private BusinessmanInfo? Find(int map, int person) => Look.Get<BusinessmanList>($"businessman_list.{map}").BusinessmanInfoes.Find(it => it.BusinessmanId == person);
}
