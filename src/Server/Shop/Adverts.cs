using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// An advert is about to be offered: who makes the player wait for something tells until when. What would be over soon is not worth one.
/// </summary>
internal readonly record struct AdvertSought(int Now, List<Wait> Waits)
{
    private const int Least = 600;

    /// <param name="building">a building, an order, a train; 0 where the place says it all</param>
    /// <param name="ends">when the player has it anyway</param>
    public void Add(AdsUIType place, int building, int ends) => Add(place, building, ends, ends - Now);

    /// <param name="seconds">that the player waits in all, where one of several things is offered</param>
    public void Add(AdsUIType place, int building, int ends, int seconds)
    {
        if (seconds >= Least) Waits.Add(new(place, building, ends));
    }
}

/// <summary>Something that an advert would end.</summary>
internal readonly record struct Wait(AdsUIType Place, int Building, int Ends);

/// <summary>Adverts that the player may watch for a good turn: one at a time, and few.</summary>
internal static class Adverts
{
    private const int Between = 45 * 60, ADay = 6, AtOnePlace = 2;

    /// <summary>Who does nothing for longer does not play.</summary>
    private const int Pause = 300;

    /// <summary>The game's own films serve the reward of the day, the gift, the candy house and all offers. The airship drops its first bomb for nothing.</summary>
    private static readonly int[] kinds = [1, 3, 4, 5];

    private const int OwnFilm = 2;

    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        call.Player.AdStatus.Clear();
        call.Player.AdStatus.AddRange(kinds.Select(static kind => new StructIDNum { ItemId = kind, ItemNum = OwnFilm }));
        // he would call at once
        if (!call.IsOffered(AdsUIType.BusinessmanMarket, building: 0)) call.Reply("global_ad", call.Get<GlobalAd>("global_ad"));
        call.Reply("global_ad_watch_count", call.LeftToday());
    }

    [Hears]
    public static void OnDid(Call call, Did _)
    {
        // a friend's help can be the player's deed, but the player is not there
        if (call == call.Everybody[0]) call.OfferSometimes();
    }

    /// <summary>The player lacks workers, or waits for other offers in the maze.</summary>
    [ServerAction("worker_ad_check")]
    [ServerAction("maze_ad_check")]
    public static void OnWish(Call call) => call.OfferSometimes();

    extension(Call call)
    {
        /// <param name="ends">What the player has anyway by then needs no advert.</param>
        public void Offer(AdsUIType place, int building, int ends = int.MaxValue)
        {
            var offer = call.Get<GlobalAd>("global_ad");
            offer.Id++;
            offer.AdType = (int)place;
            offer.BuildingId = building;
            offer.Expiration = Math.Min(call.Now + call.Tables.Number("ads_exist_time"), ends);
            offer.GlobalAdStatus = (int)AdsStatusType.Activate;
            call.Reply("global_ad", offer);
        }

        /// <summary>The player has watched what was offered, and gets what it was for. An offer pays once.</summary>
        /// <param name="building">Which it was offered for; null where it does not matter.</param>
        public void Redeem(int id, AdsUIType place, int? building)
        {
            var offer = call.Get<GlobalAd>("global_ad");
            call.Require(
                offer.Id == id && call.IsOffered(place, building) && offer.Expiration + AdvertOffers.Grace > call.Now,
                $"Advert {id} was not offered for {place} {building}");
            call.EndOffer(place, offer.BuildingId);
        }

        /// <summary>The wait is over: whatever is offered for it has become useless.</summary>
        public void EndOffer(AdsUIType place, int building)
        {
            if (!call.IsOffered(place, building)) return;
            var offer = call.Get<GlobalAd>("global_ad");
            offer.GlobalAdStatus = (int)AdsStatusType.None;
            call.Reply("global_ad", offer);
        }

        private bool IsOffered(AdsUIType place, int? building) => call.Get<GlobalAd>("global_ad") is var offer
            && offer.GlobalAdStatus == (int)AdsStatusType.Activate && offer.AdType == (int)place && (building == null || offer.BuildingId == building);

        /// <summary>
        /// Offers an advert for one of the player's waits, after enough play without any. The last offer is long over by then, and
        /// whoever watched it has been paid.
        /// </summary>
        /// <param name="canSilasCall">He comes to tell the player of his own.</param>
        public void OfferSometimes(bool canSilasCall = true)
        {
            var history = call.Get<AdvertHistory>("advert_history");
            if (history.SeenTime != 0) history.Played += Math.Clamp(call.Now - history.SeenTime, 0, Pause);
            history.SeenTime = call.Now;
            if (history.Played < Between) return;

            var left = call.LeftToday();
            var sought = new AdvertSought(call.Now, []);
            if (left.Of(AdsUIType.None) > 0) call.Happened(sought);
            var waits = sought.Waits.FindAll(it => left.Of(it.Place) > 0 && (canSilasCall || it.Place != AdsUIType.BusinessmanMarket));
            if (waits.Count == 0) return;

            // each place has the same chance, however many trains are away
            var places = waits.GroupBy(static it => it.Place).ToArray();
            var wait = Random.Shared.GetItems([.. Random.Shared.GetItems(places, 1)[0]], 1)[0];
            call.Offer(wait.Place, wait.Building, wait.Ends);
            history.Played = 0;
            left.Count(AdsUIType.None);
            left.Count(wait.Place);
            call.Reply("global_ad_watch_count", left);
        }

        /// <summary>How many may still come today.</summary>
        private GlobalAdWatchCount LeftToday()
        {
            var (left, history) = (call.Get<GlobalAdWatchCount>("global_ad_watch_count"), call.Get<AdvertHistory>("advert_history"));
            if (history.Day == call.Today) return left;
            history.Day = call.Today;
            left.GlobalAdWatchCountItems.Clear();
            left.GlobalAdWatchCountItems.AddRange(Enum.GetValues<AdsUIType>()
                .Select(static place => new GlobalAdWatchCountItem { AdType = (int)place, WatchCount = place == AdsUIType.None ? ADay : AtOnePlace }));
            return left;
        }
    }

    extension(GlobalAdWatchCount left)
    {
        private int Of(AdsUIType place) => left.At(place).WatchCount;
        private void Count(AdsUIType place) => left.At(place).WatchCount--;
        private GlobalAdWatchCountItem At(AdsUIType place) => left.GlobalAdWatchCountItems.Find(it => it.AdType == (int)place)!;
    }
}
