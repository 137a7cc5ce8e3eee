namespace QuayMeadow.Game;

/// <summary>A column of <see cref="PaymentView"/>: two packs, a gift pack, or the way to the subscriptions or to the pass.</summary>
public sealed class PaymentItem : Component
{
    private const float fadeTime = 0.3f;

    public PayItem[] pay_item;
    public Node objMore, newGifts, objNormal, objSubscribe, objPass;
    public RechargeGiftItem objGift;
    public CanvasGroup group;

    /// <summary>Whether an offer shares its column with another one.</summary>
    public static bool IsPack(int id) => PaymentConfig.GetRow(id) is null or { Kind: PaymentKind.Gold or PaymentKind.Gems };

    /// <param name="offer">what is offered here</param>
    /// <param name="show_more">the button for everything else takes the second place</param>
    /// <param name="fade_delay">seconds until it fades in; null when it is there already</param>
    /// <param name="shop">the window</param>
    public void SetData((int first, int second) offer, bool show_more, float? fade_delay, PaymentView shop)
    {
        bool is_pack = IsPack(offer.first);
        var row = PaymentConfig.GetRow(offer.first);
        objNormal.Active = is_pack;
        objSubscribe.Active = row?.Kind == PaymentKind.Subscription;
        objPass.Active = row?.Kind == PaymentKind.Pass;
        objGift.Node.Active = !is_pack && !objSubscribe.Active && !objPass.Active;
        if (is_pack) SetPacks(offer, show_more, shop);
        else if (objSubscribe.Active) EventListener.Get(objSubscribe).onClick = _ =>
        {
            shop.Hide();
            GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView);
        };
        else if (objPass.Active) EventListener.Get(objPass).onClick = _ =>
        {
            shop.Hide();
            PassBattleView.Show();
            PassBuyView.Show();
        };
        else
        {
            objGift.SetData(row!, shop.ShowTips);
            EventListener.Get(objGift.Node).onClick = _ => GiftDetailView.Show(row!.id);
        }
        if (fade_delay is { } delay) FadeIn(delay);
    }

    private void SetPacks((int first, int second) offer, bool show_more, PaymentView shop)
    {
        pay_item[0].SetData(offer.first);
        pay_item[1].SetData(show_more ? PaymentDataManager.NON_SHOWED_ID : offer.second);
        objMore.Active = show_more;
        newGifts.Active = PaymentDataManager.Instance.newGifts;
        EventListener.Get(objMore).onClick = _ => shop.ShowMore();
    }

    private void FadeIn(float delay)
    {
        Tween.Kill(group);
        group.Alpha = 0;
        Tween.Fade(group, 1, fadeTime).Delay(delay);
        foreach (var button in (PayButton[])[pay_item[0].btn_pay, pay_item[1].btn_pay, objGift.btn_buy])
            if (button.Node.ActiveInTree) button.Flash(delay + fadeTime);
    }
}
