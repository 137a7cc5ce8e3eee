namespace QuayMeadow.Game;

/// <summary>The shop for real money: a page for gold and one for gems. It opens at a few columns; a button leads to all.</summary>
public sealed class PaymentView : LayoutBase
{
    public const int GoldPage = 1, GemPage = 2;

    /// <summary>Widths of a column of packs, and of anything else.</summary>
    private const int Narrow = 335, Wide = 440;
    private const float FadeStep = 0.1f, MoveSeconds = 0.4f;

    public RawImage iconMoney;
    public Label txtMoneyNum, lbl_purse;
    public ListView lvItems;
    public StuffTipsItem tips_item;

    private List<(int first, int second)> offerIDs = [];
    private int curMoney;
    private bool centerMode, showMore, playTween;

    private static PaymentDataManager Shop => PaymentDataManager.Instance;

    /// <summary>Opens the shop on one of its pages.</summary>
    public static void Show(int page) => GUIManager.Instance.ShowLayout<PaymentView>(view => view.SetMoneyType(page));

    /// <summary>The same with everything that there is.</summary>
    /// <param name="page">see above</param>
    /// <param name="item">what the player looks for: a pack that holds it comes into sight; 0 = nothing</param>
    public static void ShowMore(int page, int item = 0) => GUIManager.Instance.ShowLayout<PaymentView>(view =>
    {
        view.SetMoneyType(page);
        if (view.showMore) view.ShowMore();
        int pack = view.offerIDs.FindIndex(it => PaymentConfig.GetRow(it.first)?.gift_item_ids.Contains(item) == true);
        if (pack >= 0) view.lvItems.MoveToItemPos(pack, true, MoveSeconds, true);
    });

    public override void OnShow()
    {
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        Listen(EventConfig.GIFT_INFO_UPDATE, Refresh);
        tips_item.Node.Active = false;
        lvItems.getItemCountHandler = () => offerIDs.Count;
        lvItems.GetItemSizeHandler = index => PaymentItem.IsPack(offerIDs[index].first) ? Narrow : Wide;
        lvItems.updateItemHandler = (cell, index) =>
            cell.Get<PaymentItem>()!.SetData(offerIDs[index], showMore && index == offerIDs.Count - 1, playTween ? index * FadeStep : null, this);
    }

    public void SetMoneyType(int page)
    {
        curMoney = page;
        offerIDs = [];
        centerMode = playTween = true;
        Refresh();
        lvItems.MoveToItemPos(0, false, 0, true);
    }

    public void Refresh()
    {
        int item = curMoney == GoldPage ? ItemIds.Gold : ItemIds.Gem;
        iconMoney.SetTexture("itemicon", $"{item}");
        txtMoneyNum.Text = $"{BagDataManager.Instance.GetItemCountById(item)}";
        lbl_purse.Text = UtilsFunc.I18n("shop.test.sign", PlatformSDK.Dollars(Shop.PurseCents));

        // the gift of the day stays where it is taken: no price slips under the finger
        bool has_gift = offerIDs.Exists(static it => it.first == PaymentDataManager.DAILY_FREE_GIFT_ID || it.second == PaymentDataManager.DAILY_FREE_GIFT_ID), is_all = true;
        offerIDs = centerMode ? Shop.GetPaymentSimpleOfferIDs(curMoney, out is_all, has_gift) : Shop.GetPaymentOfferIDs(curMoney);
        showMore = !is_all;
        lvItems.ReloadData();
        playTween = false;
    }

    /// <summary>Shows everything, and moves on to what could not be seen yet.</summary>
    public void ShowMore()
    {
        centerMode = false;
        Refresh();
        lvItems.MoveToItemPos(offerIDs.Count - 1, true, MoveSeconds, true);
        Shop.newGifts = false;
    }

    /// <summary>Tells what somebody gets, over its cell.</summary>
    public void ShowTips(BagItemData item, Node cell)
    {
        tips_item.ShowOver(cell, item);
        TweenHelper.GrowIn(tips_item.Node);
    }
}
