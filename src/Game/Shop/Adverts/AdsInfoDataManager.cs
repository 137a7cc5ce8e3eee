using Player;

namespace QuayMeadow.Game;

/// <summary>The gift on the main menu that an advert opens.</summary>
public sealed class AdsInfoDataManager : SessionSingleton<AdsInfoDataManager>
{
    public const string TRIGGER_ADS_GIFT_EVENT = nameof(TRIGGER_ADS_GIFT_EVENT);

    private readonly RequestGate gate = new();

    /// <summary>As the server last told it.</summary>
    public ADInfo? adInfo { get; private set; }

    [Reply("ad_info", order: 1)]
    public void OnRpAdInfo(ADInfo data)
    {
        adInfo = data;
        if (data.IsNew) EventManager.Instance.PostEvent(TRIGGER_ADS_GIFT_EVENT);
        AdsHelper.InitAdSDK();
    }

    /// <summary>Seconds that it stays.</summary>
    public int GetAdsGiftRemainTime() => Math.Max(0, (adInfo?.EndTime ?? 0) - TimeManager.Instance.GetServerTime());

    /// <summary>Takes it out, once the advert has been watched.</summary>
    public void Claim() => gate.Request("claim_ad_reward", null, static () => GUIManager.Instance.HideLayout(LayoutType.AdsGiftView));
}
