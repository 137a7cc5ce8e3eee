namespace QuayMeadow.Game;

/// <summary>The shop for real money: a page for gold and one for gems.</summary>
public sealed class PaymentView : LayoutBase
{
    public const int GoldPage = 1, GemPage = 2;

    private const int PacksOfPage = 6;

    public Node mask, btn_close;
    public RawImage iconMoney;
    public Label txtMoneyNum;
    public PaymentItem[] items;

    private int curMoney;

    /// <summary>Opens the shop on one of its pages.</summary>
    public static void Show(int show_type) => GUIManager.Instance.ShowLayout<PaymentView>(view => view.SetMoneyType(show_type));

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
    }

    public void SetMoneyType(int page)
    {
        curMoney = page;
        for (int i = 0; i < items.Length; i++) items[i].SetData((page - 1) * PacksOfPage + i + 1);
        Refresh();
    }

    public void Refresh()
    {
        int item = curMoney == GoldPage ? ItemIds.Gold : ItemIds.Gem;
        iconMoney.SetTexture("itemicon", $"{item}");
        txtMoneyNum.Text = $"{BagDataManager.Instance.GetItemCountById(item)}";
    }
}
