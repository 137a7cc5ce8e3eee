using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Packs that are offered for a while. There is a window for one, for two, and for three that belong together.</summary>
public abstract class GiftView : LayoutBase
{
    private const float PopSeconds = 0.2f;

    public Label tx_time;
    public StuffTipsItem TipsItem;
    public RechargeGiftItem[] Gifts;

    private int shown;

    /// <summary>When what is on offer now is over; 0 when there is nothing.</summary>
    public static int OfferEnds => PlayerDataManager.Instance.GetGiftData() is { } gift ? gift.EndTime
        : TripleGiftDataManager.Instance.NowIsTripleGift() ? TripleGiftDataManager.Instance.GetData()!.EndTime : 0;

    /// <summary>Of what this window shows.</summary>
    protected virtual int EndTime => PlayerDataManager.Instance.GetGiftData()?.EndTime ?? 0;

    /// <summary>Opens the window for what is on offer now.</summary>
    /// <returns>whether there is anything</returns>
    public static bool Show()
    {
        List<PaymentConfig> rows = PlayerDataManager.Instance.GetGiftData() is { } gift ? [.. (gift.GiftIds ?? []).Select(PaymentConfig.GetRow).OfType<PaymentConfig>()]
            : TripleGiftDataManager.Instance.NowIsTripleGift() ? TripleGiftDataManager.Instance.GetPayments() : [];
        if (rows.Count == 0) return false;
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        if (rows.Count == 1) GUIManager.Instance.ShowLayout<BuyGiftView>(view => view.SetData(rows));
        else if (rows.Count == 2) GUIManager.Instance.ShowLayout<RechargeGiftView>(view => view.SetData(rows));
        else GUIManager.Instance.ShowLayout(LayoutType.TripleGiftView);
        return true;
    }

    public void SetData(List<PaymentConfig> rows)
    {
        for (int i = 0; i < Gifts.Length; i++) Gifts[i].SetData(rows[i], ShowTip, () => PlayerDataManager.Instance.OnBuyGiftSuccess(rows.Count > 1));
    }

    public override void OnShow()
    {
        TipsItem.Node.Active = false;
        UpdatePerSecond();
    }

    public override void OnHide() => MainMenuView.Show(false);

    /// <summary>Tells what a reward is, over its cell.</summary>
    public void ShowTip(BagItemData item, Node cell)
    {
        TipsItem.SetData(item, null);
        var tip = TipsItem.Node;
        tip.Active = true;
        tip.Position = cell.Position;
        Tween.Kill(tip);
        tip.Scale = Vector2.Zero;
        Tween.Scale(tip, 1, PopSeconds).Ease(Ease.OutBack);
    }

    protected override void OnUpdate() => UpdatePerSecond();

    private void UpdatePerSecond()
    {
        int left = EndTime - TimeManager.Instance.GetServerTime();
        if (left < 0) Hide();
        left = Math.Max(0, left);
        if (left != shown) tx_time.Text = UtilsFunc.formatH2M2S2Timer(shown = left);
    }
}

public sealed class BuyGiftView : GiftView;

public sealed class RechargeGiftView : GiftView;
