using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Goes into the maze in its week, and spends its leaves on the best that they buy. What its tasks ask for the explorer clears.</summary>
internal sealed class Wanderer(Session session)
{
    private Call Look => session.Look;

    private MazeShop Shop => Look.Get<MazeShop>("maze_shop");

    public void Wander()
    {
        if (Look.RunOn(MapIds.HedgeMaze) is not { } run || !run.IsOn(Look.Now) || Look.Player.Level < Look.Tables.Find<MapConfig>(MapIds.HedgeMaze)!.unlock) return;
        if (!Look.IsMazeOpen) session.Do("maze_init");
        session.GoTo(MapIds.HedgeMaze);
        if (Shop.EndTime <= Look.Now) session.Do("maze_shop_info");
        int leaf = Look.Tables.Find<RankActivityConfig>(run.Event.rank_activity_id)!.shop_cost_item_id;
        while (Shop.TradeInfoes.FindLastIndex(it => it.ItemNum > 0 && Look.Tables.Find<ActivityMarketConfig>(it.ItemId)!.cost_num <= Look.Count(leaf)) is >= 0 and var offer
            && session.Do("maze_shop_exchange", ("index", offer))) { }
        session.GoTo(MapIds.Home);
    }
}
