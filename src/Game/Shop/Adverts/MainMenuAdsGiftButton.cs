namespace QuayMeadow.Game;

/// <summary>A gift that an advert opens, and how long it stays.</summary>
[MenuButton("btn_ads_gift", MenuPlace.Right, 3, Icon = "ui/advert")]
public sealed class MainMenuAdsGiftButton : MenuButton
{
    public override string[] RefreshAfter => [AdsInfoDataManager.TRIGGER_ADS_GIFT_EVENT, VideoAdPlayer.FILM_READY];

    protected override bool IsOpen => AdsHelper.IsAdOpen(AdsHelper.AdsType.ChestBox) && AdsInfoDataManager.Instance.GetAdsGiftRemainTime() > 0;
    protected override int EndTime => AdsInfoDataManager.Instance.adInfo?.EndTime ?? 0;

    protected override void OnClick() => AdsGiftView.ShowChestBox();
}
