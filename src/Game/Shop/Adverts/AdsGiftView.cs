using Player;

namespace QuayMeadow.Game;

/// <summary>Tells what there is for an advert, and how long.</summary>
public sealed class AdsGiftView : LayoutBase
{
    public Label txtTitle, txtDesc, lblRemainTime, lbl_watch;
    /// <summary>What it is; one of them shows.</summary>
    public Node[] centerObjs;
    public Node btnWatch;

    private AdsHelper.AdsType adType;
    private Func<int> _leftTimeGetter = static () => 0;
    private Action? _successCallback;
    private int shown;

    /// <summary>The gift on the main menu.</summary>
    public static void ShowChestBox() => Show(AdsHelper.AdsType.ChestBox, UtilsFunc.I18n("ad.title"), AdsHelper.Words("ad.tips"), 0,
        AdsInfoDataManager.Instance.GetAdsGiftRemainTime, AdsInfoDataManager.Instance.Claim);

    /// <summary>Something more, for as long as the server offers an advert at a place.</summary>
    public static void ShowAda(AdsUIType place, Action success) =>
        ShowSweets(() => AdsDataManager.Instance.GetAdsByType(place) is { } offer ? offer.action_time + offer.duration_time : 0, success);

    /// <summary>Another turn of a Sweet House's wheel.</summary>
    /// <param name="building">on the map</param>
    /// <param name="success">turns it</param>
    public static void ShowCandyHouse(int building, Action success) => ShowSweets(() => MapBuildingManager.Instance.GetCandyData(building)?.EndTime ?? 0, success);

    /// <param name="type">the kind of advert</param>
    /// <param name="center">which of the pictures</param>
    /// <param name="leftTime">seconds that the offer stays</param>
    /// <param name="success">what the player has watched it for</param>
    public static void Show(AdsHelper.AdsType type, string title, string desc, int center, Func<int> leftTime, Action success) =>
        GUIManager.Instance.ShowLayout<AdsGiftView>(view =>
        {
            (view.adType, view._leftTimeGetter, view._successCallback) = (type, leftTime, success);
            (view.txtTitle.Text, view.txtDesc.Text, view.shown) = (title, desc, -1);
            for (int i = 0; i < view.centerObjs.Length; i++) view.centerObjs[i].Active = i == center;
        });

    public override void OnShow()
    {
        lbl_watch.Text = UtilsFunc.I18n(PlayerDataManager.Instance.IsVIP() ? "reward.take" : "ad.watch");
        EventListener.Get(btnWatch).onClick = _ => AdsHelper.ShowRewardAd(adType, _successCallback, null);
    }

    public override void OnHide() => _successCallback = null;

    protected override void OnUpdate()
    {
        // who watches the advert has come in time
        if (_successCallback == null || VideoAdPlayer.IsPlaying) return;
        int left = _leftTimeGetter();
        if (left <= 0) Hide();
        if (left != shown) lblRemainTime.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }

    private static void ShowSweets(Func<int> end, Action success) => Show(AdsHelper.AdsType.CandyHouse, UtilsFunc.I18n("ui.candyhouse.name"), UtilsFunc.I18n("ui.candyhouse.again"), 1,
        () => Math.Max(0, end() - TimeManager.Instance.GetServerTime()), () =>
        {
            success();
            GUIManager.Instance.HideLayout(LayoutType.AdsGiftView);
        });
}
