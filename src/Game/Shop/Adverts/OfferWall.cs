using Player;

namespace QuayMeadow.Game;

/// <summary>The offer wall of a platform that has none of its own: a little play for energy and one for gems, each once a day.</summary>
public sealed class OfferWall : SessionSingleton<OfferWall>
{
    private readonly RequestGate gate = new();

    /// <summary>Null with a server that pays for none.</summary>
    private OfferWallInfo? info;

    [Reply("offer_wall", order: 1)]
    public void RpOfferWall(OfferWallInfo data) => info = data;

    /// <param name="id">the row of what it pays</param>
    public void Watch(int id)
    {
        if (info == null || !AdsHelper.IsAdOpen(AdsHelper.AdsType.MassAds)) Tell("tips.offers");
        else if (info.TimeOf(id) > TimeManager.Instance.GetServerTime()) Tell("tips.offers.taken");
        else AdsHelper.ShowRewardAd(AdsHelper.AdsType.MassAds, () => gate.Request("offer_wall_claim", new() { { "id", id } }), null);
    }

    private static void Tell(string text) => ConfirmView.Tell(UtilsFunc.I18n("ui.offers"), UtilsFunc.I18n(text));
}
