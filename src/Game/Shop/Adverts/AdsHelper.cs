namespace QuayMeadow.Game;

/// <summary>Shows adverts that pay the player: those of somebody who delivers them to this platform, or the game's own films.</summary>
public sealed class AdsHelper : SessionSingleton<AdsHelper>
{
    public enum AdsType { SignIn = 1, Bomb = 2, ChestBox = 3, CandyHouse = 4, MassAds = 5 }

    public enum AdStatus { NotOpen = 0, External = 1, Internal = 2 }

    private static readonly AdsType[] kinds = Enum.GetValues<AdsType>();

    private static bool is_sdk_ready;

    private static PlatformSDK Sdk => PlatformManager.Instance.PlatformSDK;

    /// <summary>Who serves a kind of advert, as the server says.</summary>
    public static AdStatus GetAdStatus(AdsType type) =>
        (AdStatus)(PlayerDataManager.Instance.Player?.AdStatus.Find(it => it.ItemId == (int)type)?.ItemNum ?? 0);

    /// <summary>Whether an advert of a kind can be shown now.</summary>
    public static bool IsAdOpen(AdsType type) => GetAdStatus(type) switch
    {
        AdStatus.External => true,
        AdStatus.Internal => VideoAdPlayer.instance is { preloaded: true },
        _ => false,
    };

    /// <summary>Tells what an advert is good for. A VIP, who need not watch it, reads other words.</summary>
    public static string Words(string key) => UtilsFunc.I18n(PlayerDataManager.Instance.IsVIP() ? $"{key}.vip" : key);

    /// <param name="type">its kind</param>
    /// <param name="onRewarded">called when it has been watched to its end; a VIP need not watch it</param>
    /// <param name="onClose">called once it is over, watched or not, and also when there is none</param>
    public static void ShowRewardAd(AdsType type, Action? onRewarded, Action? onClose)
    {
        var status = GetAdStatus(type);
        if (status == AdStatus.NotOpen) onClose?.Invoke();
        else if (onRewarded != null && PlayerDataManager.Instance.IsVIP()) onRewarded();
        else if (status == AdStatus.External) Instance.ShowAdsSDKRewardAd(onRewarded, onClose);
        else ShowSelfRewardAd(onRewarded, onClose);
    }

    /// <summary>Makes ready what the server's choice needs, once it is known. What is ready already stays so.</summary>
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    public static void InitAdSDK()
    {
        if (!is_sdk_ready && Array.Exists(kinds, static it => GetAdStatus(it) == AdStatus.External))
        {
            is_sdk_ready = true;
            Sdk.InitRewardedVideo();
        }
        if (Array.Exists(kinds, static it => GetAdStatus(it) == AdStatus.Internal)) VideoAdPlayer.instance?.Preload(Films.Next, null);
    }

    /// <summary>Waits until somebody delivers an advert. Nobody is punished when there is none.</summary>
    private void ShowAdsSDKRewardAd(Action? onRewarded, Action? onClose)
    {
        bool is_over = false;
        AdsPreparingView.Show(
            onPrepared: () => Sdk.ShowRewardedVideo(is_watched => TaskManager.instance?.AddMainThreadTasks(() => End(is_watched))),
            onRewarded: () => End(is_watched: true),
            onCancel: () => End(is_watched: false));

        void End(bool is_watched)
        {
            // whoever delivers it may call twice, or when another account plays
            if (is_over || Instance != this) return;
            is_over = true;
            if (is_watched) onRewarded?.Invoke();
            onClose?.Invoke();
        }
    }

    private static void ShowSelfRewardAd(Action? onRewarded, Action? onClose)
    {
        if (VideoAdPlayer.instance is { } player) player.Preload(Films.Next, () => player.Show(onRewarded, onClose));
        else onClose?.Invoke();
    }
}
