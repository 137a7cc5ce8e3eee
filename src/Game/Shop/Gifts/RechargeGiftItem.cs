namespace QuayMeadow.Game;

/// <summary>A gift pack: what it holds, and its price with the one before it.</summary>
public sealed class RechargeGiftItem : Component
{
    public Label lbl_name, tx_off, tx_price_ori;
    public Node off;
    public RawImage icon;
    public RewardItemEx[] rewards;
    public PayButton btn_buy;

    private List<string> effects = [];
    private Node? objEffect;

    /// <param name="row">the pack</param>
    /// <param name="tip">tells what a reward is: the item and its cell</param>
    /// <param name="bought">runs when it is paid</param>
    public void SetData(PaymentConfig row, Action<BagItemData, Node> tip, Action? bought = null)
    {
        lbl_name.Text = UtilsFunc.I18n(row.name);
        icon.SetTexture(row.icon);
        ShowEffect(row.effects);
        off.Active = tx_price_ori.Node.Active = row.gift_off != "";
        tx_off.Text = row.gift_off;
        tx_price_ori.Text = PayButton.PriceOf(row).before;
        RewardItemEx.Fill(rewards, [.. row.Gifts]);
        foreach (var cell in rewards) EventListener.Get(cell.Node).onClick = _ => tip(new BagItemData(cell.item_id), cell.Node);
        btn_buy.SetData(row, bought);
    }

    /// <summary>Plays around the picture. A cell that comes to show the same pack again lets it play on.</summary>
    private void ShowEffect(List<string> wanted)
    {
        if (effects.SequenceEqual(wanted)) return;
        if (objEffect != null) ObjectPoolManager.Instance().ReturnObject(effects[0], effects[1], objEffect, true);
        effects = wanted;
        objEffect = wanted is [var bundle, var asset] ? ObjectPoolManager.Instance().GetObjectSync(bundle, asset, true) : null;
        objEffect?.SetParent(icon.Node, false);
        objEffect?.Rect!.Anchored = default;
    }
}
