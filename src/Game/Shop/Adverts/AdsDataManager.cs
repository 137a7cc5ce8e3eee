using Player;

namespace QuayMeadow.Game;

/// <summary>The one advert at a time that the server offers for a good turn, and for what.</summary>
public sealed class AdsDataManager : SessionSingleton<AdsDataManager>
{
    private readonly Dictionary<AdsUIType, int> watch_dic = [];
    private AdsItem cur_item = new();

    [Reply("global_ad", order: 1)]
    public void RefreshADSInfo(GlobalAd data)
    {
        cur_item = new()
        {
            id = data.Id, AdsUIType = (AdsUIType)data.AdType, adsStatusType = (AdsStatusType)data.GlobalAdStatus, building_id = data.BuildingId,
            duration_time = GlobalConfig.Number("ads_exist_time"), expiration = data.Expiration, promised = data.Expiration,
        };
        EventManager.Instance.PostEvent(EventConfig.ADS_INFO_REDER);
    }

    [Reply("global_ad_watch_count", order: 1)]
    public void RefreshAdWatchCount(GlobalAdWatchCount data)
    {
        foreach (var item in data.GlobalAdWatchCountItems) watch_dic[(AdsUIType)item.AdType] = item.WatchCount;
    }

    /// <summary>What is offered at a place now; null when nothing is.</summary>
    public AdsItem? GetAdsByType(AdsUIType type) => GetAdsFutureByType(type) is { } offer && offer.action_time <= Now ? offer : null;

    /// <summary>The same, also before its time has begun.</summary>
    public AdsItem? GetAdsFutureByType(AdsUIType type) => cur_item.AdsUIType == type && IsOpen ? cur_item : null;

    /// <summary>Whether anything is offered, wherever.</summary>
    public bool GetIsHave() => IsOpen && cur_item.action_time < Now;

    /// <summary>Whether the player may still watch adverts for a place; as long as the server has said nothing, yes.</summary>
    public bool WatchCountIsNotZero(AdsUIType type) => watch_dic.GetValueOrDefault(AdsUIType.None, 1) >= 1 && watch_dic.GetValueOrDefault(type, 1) >= 1;

    /// <summary>Whether the player has been greeted since the program started.</summary>
    public static bool popped { get; set; }

    /// <summary>Greets the player with Silas when an advert would hire him.</summary>
    [ArrivalOffer(order: 80)]
    public bool CheckMarketPop()
    {
        if (popped) return false;
        popped = true;
        if (GetAdsByType(AdsUIType.BusinessmanMarket) == null) return false;
        MarketHireBusinessmanView.Show();
        return true;
    }

    /// <summary>
    /// Shows an advert for what is offered. While it plays, the offer's time stands still: who leaves it may come back to it, as long as
    /// the server still pays.
    /// </summary>
    public void ShowRewardAd(AdsHelper.AdsType type, Action? onRewarded, Action? onClose)
    {
        var (watched, began) = (cur_item, Now);
        bool is_rewarded = false;
        AdsHelper.ShowRewardAd(type,
            () =>
            {
                is_rewarded = true;
                onRewarded?.Invoke();
            },
            () =>
            {
                if (!is_rewarded) watched.Prolong(Now - began);
                EventManager.Instance.PostEvent(EventConfig.ADS_INFO_REDER);
                onClose?.Invoke();
            });
    }

    private static int Now => TimeManager.Instance.GetServerTime();

    private bool IsOpen => cur_item.adsStatusType == AdsStatusType.Activate && Now < cur_item.expiration;
}

/// <summary>An advert on offer. Times are the server's.</summary>
public sealed class AdsItem
{
    public int id { get; init; }
    public AdsUIType AdsUIType { get; init; }
    public AdsStatusType adsStatusType { get; init; }
    public int action_time => expiration - duration_time;
    public int duration_time { get; init; }
    public int expiration { get; set; }

    /// <summary>When it ends for the server, which pays a little longer.</summary>
    public int promised { get; init; }

    /// <summary>What it is for: a building, an order, a train.</summary>
    public int building_id { get; init; }

    /// <summary>Gives back time, but no more than leaves enough for a film that the server still pays for.</summary>
    public void Prolong(int seconds) => expiration = Math.Min(expiration + seconds, promised + AdvertOffers.Grace - AdvertOffers.LongestFilm);
}
