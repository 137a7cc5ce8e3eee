using Player;

namespace QuayMeadow.Game;

/// <summary>The three ways to end the voyage of a ship, a train or a trip boat: gems, a fair wind, or the advert that is offered for it.</summary>
public sealed class SkipPanel : Component
{
    public Node btn_speed_up, btn_skip_item;
    public Label lbl_cost_gem, txt_skip_item_num;
    public RawImage skip_item_icon;
    /// <summary>Stands in the place of the gems while there is an advert.</summary>
    public SliderEffect slider_ads_speed_up;

    private readonly Listening listening = new();
    private AdsUIType place;
    private int id, shown_cost;
    private Func<int> cost = static () => 0;
    private Action<Form> skip = static _ => { };

    private AdsItem? Offer => IfForThis(AdsDataManager.Instance.GetAdsByType(place));

    /// <param name="place">where adverts for it are offered</param>
    /// <param name="id">which train or boat the advert is for; 0 where there is just one</param>
    /// <param name="cost">the gems that it takes now</param>
    /// <param name="skip">sends the request; the form says how it is paid</param>
    public void SetData(AdsUIType place, int id, Func<int> cost, Action<Form> skip)
    {
        (this.place, this.id, this.cost, this.skip) = (place, id, cost, skip);
        slider_ads_speed_up.Node.Active = false;
        shown_cost = -1;
        OnUpdate();
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_speed_up).onClick = _ => CostGemConfirmView.Show(cost(), UtilsFunc.I18n("gems.for.wait"), () => Skip(status: 0));
        EventListener.Get(btn_skip_item).onClick = _ => { if (SkipItem.Wind.IsHeld()) Skip(status: 0, SkipItem.Wind.Skip_item_id); };
        EventListener.Get(slider_ads_speed_up.Node).onClick = _ => WatchAdvert();
    }

    protected override void OnEnable()
    {
        listening.To(EventConfig.BAG_INFO_UPDATE, _ => ShowItem());
        ShowItem();
    }

    protected override void OnDisable() => listening.Stop();

    protected override void OnUpdate()
    {
        if (cost() is var gems && gems != shown_cost) lbl_cost_gem.Text = $"{shown_cost = gems}";
        bool offered = Offer != null;
        btn_speed_up.Active = !offered;
        if (slider_ads_speed_up.Node.Active == offered) return;
        slider_ads_speed_up.Node.Active = offered;
        if (offered) slider_ads_speed_up.SetData(place, null);
    }

    private AdsItem? IfForThis(AdsItem? offer) => id == 0 || offer?.building_id == id ? offer : null;

    private void ShowItem() => SkipItem.Wind.Show(skip_item_icon, txt_skip_item_num);

    private void WatchAdvert()
    {
        if (Offer is { } offer) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => Skip(status: 1, ad_id: offer.id), null);
    }

    private void Skip(int status, int cost_id = 0, int ad_id = 0)
    {
        // who pays for it does not need the advert that was to come
        if (ad_id == 0 && IfForThis(AdsDataManager.Instance.GetAdsFutureByType(place)) is { } offer) ad_id = offer.id;
        var form = new Form { { "status", status } };
        if (ad_id != 0) form.Add("ad_id", ad_id);
        if (cost_id != 0) form.Add("cost_id", cost_id);
        skip(form);
    }
}
