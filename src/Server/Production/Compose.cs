using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The workshops: what the player has them make of other goods.</summary>
internal static class Compose
{
    [ServerAction("get_compose_list")]
    public static void Show(Call call, int map_id)
    {
        call.Reply<ComposeList>("compose_list").ComposeItems.AddRange(call.QueueOf(map_id));
        call.Reply("ad_queue_time_list", call.LentPlaces(map_id));
    }

    /// <summary>Guests see who is at work.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (shown.IsVisit) call.Reply<ComposeList>("compose_list").ComposeItems.AddRange(shown.Owner.QueueOf(shown.MapId));
    }

    [ServerAction("compose")]
    public static void Begin(Call call, int map_id, int item_id, int product_id) => new Workshop(call, map_id, item_id).Begin(product_id);

    [ServerAction("getting_production")]
    public static void Collect(Call call, int map_id, int item_id) => new Workshop(call, map_id, item_id).Collect();

    /// <param name="status">1 = an advert pays, not gems.</param>
    [ServerAction("speed_production")]
    public static void Finish(Call call, int map_id, int item_id, int ad_id, int status) => new Workshop(call, map_id, item_id).Finish(secondsLeft =>
    {
        if (status == 1)
            call.Redeem(ad_id, AdsUIType.ComposeSpeed, item_id);
        // the first one is for nothing, with the story that shows how it works
        else if (!call.HasHeard(Composing.FirstSpeedUpStory))
        {
            call.HearOut(Composing.FirstSpeedUpStory);
            call.TellStories();
        }
        else
            call.Take(ItemIds.Gem, Composing.GemsToFinish(secondsLeft, call.Tables.Number));
        call.EndOffer(AdsUIType.ComposeSpeed, item_id);
    });

    /// <summary>An advert ends a long piece, or lends a place to who has filled all.</summary>
    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        var (home, working) = (call.Map(MapIds.Home), call.QueueOf(MapIds.Home).Where(it => it.EndTime > call.Now).Select(static it => it.ItemId).ToHashSet());
        foreach (var building in home.FinishedBuildings.Where(it => working.Contains(it.ItemId) && home.IsInReach(it)))
        {
            var workshop = new Workshop(call, home.Id, building.ItemId);
            sought.Add(AdsUIType.ComposeSpeed, building.ItemId, workshop.NextReady);
            if (workshop.IsFull) sought.Add(AdsUIType.ComposeQueue, building.ItemId, workshop.NextReady);
        }
    }

    /// <param name="ad_id">The advert that lends a place for a time; 0 = gems buy one for good.</param>
    [ServerAction("add_queue_num")]
    public static void AddPlace(Call call, int map_id, int item_id, int ad_id)
    {
        var workshop = new Workshop(call, map_id, item_id);
        if (ad_id == 0)
        {
            workshop.BuyPlace();
            return;
        }
        call.Redeem(ad_id, AdsUIType.ComposeQueue, item_id);
        workshop.LendPlace();
    }

    /// <summary>The client has seen the time of a lent place end.</summary>
    [ServerAction("delete_tmp_queue")]
    public static void TakeBackPlace(Call call, int map_id, int item_id) => new Workshop(call, map_id, item_id).TakeBackPlace();

    /// <summary>A workshop that has something in it stays where it is.</summary>
    [Hears]
    public static void OnTakenUp(Call call, TakenUp taken)
    {
        call.Require(!call.QueueOf(taken.MapId).Exists(it => it.ItemId == taken.Building.ItemId), $"{taken.Building.ItemId} is at work");
        call.LentPlaces(taken.MapId).AdQueueTimes.RemoveAll(it => it.ItemId == taken.Building.ItemId);
    }

    extension(Call call)
    {
        /// <summary>All that the workshops of a map have to make, and what lies ready in them.</summary>
        public List<ComposeItem> QueueOf(int mapId) => call.Get<ComposeList>($"compose_list.{mapId}").ComposeItems;

        public AdQueueTimeList LentPlaces(int mapId) => call.Get<AdQueueTimeList>($"ad_queue_time_list.{mapId}");
    }
}
