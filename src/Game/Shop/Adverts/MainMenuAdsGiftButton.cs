using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A gift that an advert opens, and how long it stays.</summary>
[MenuButton("btn_ads_gift", MenuPlace.Right, 3, Icon = "ui/advert")]
public sealed class MainMenuAdsGiftButton : MenuButton
{
    private const float Swell = 0.3f, SwellSeconds = 0.3f, Pause = 0.5f, FlightSeconds = 0.7f;

    private Node icon = null!;
    private Vector3 home;
    /// <summary>The end of the last gift that has flown here.</summary>
    private int greeted;

    public override string[] RefreshAfter => [AdsInfoDataManager.TRIGGER_ADS_GIFT_EVENT, VideoAdPlayer.FILM_READY];

    protected override bool IsOpen => AdsHelper.IsAdOpen(AdsHelper.AdsType.ChestBox) && AdsInfoDataManager.Instance.GetAdsGiftRemainTime() > 0;
    protected override int EndTime => AdsInfoDataManager.Instance.adInfo?.EndTime ?? 0;

    public override void Refresh()
    {
        base.Refresh();
        if (!Node.ActiveInTree || EndTime == greeted || AdsInfoDataManager.Instance.adInfo is not { IsNew: true }) return;
        greeted = EndTime;
        StartRoutine(Arrive());
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        icon = Node.Find("face/icon")!;
        home = icon.LocalPosition;
    }

    protected override void OnClick() => AdsGiftView.ShowChestBox();

    protected override void OnDisable()
    {
        Tween.Kill(icon);
        (icon.LocalPosition, icon.Scale) = (home, Vector2.One);
    }

    /// <summary>A new gift comes from the middle of the screen, once the clouds have left it.</summary>
    private IEnumerator Arrive()
    {
        while (!EventListener.handleEvent) yield return null;
        icon.Position = GUIManager.Instance.HUDController.Node.Position;
        Tween.Punch(icon, new(Swell), SwellSeconds, 1, 0);
        Tween.LocalMove(icon, home, FlightSeconds).Delay(Pause);
    }
}
