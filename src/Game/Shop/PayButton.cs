namespace QuayMeadow.Game;

/// <summary>Buys a row of the payment table. Its price stands on it, in money or in gems.</summary>
public sealed class PayButton : Component
{
    public Label lbl_price;
    public Node gem;
    public Image face;

    /// <param name="row">what is bought</param>
    /// <param name="bought">runs when it is paid</param>
    public void SetData(PaymentConfig row, Action? bought = null)
    {
        gem.Active = row.gift_price > 0;
        lbl_price.Text = PriceOf(row).now;
        EventListener.Get(Node).onClick = _ => PaymentDataManager.Buy(row, bought);
    }

    /// <summary>Lets a light run over it once.</summary>
    /// <param name="delay">seconds until then</param>
    public void Flash(float delay) => face.SetFlashEffect(true, false, delay, 0.2f, 1);

    /// <summary>The price as the player reads it, and the one that is crossed out.</summary>
    public static (string now, string before) PriceOf(PaymentConfig row)
    {
        if (row.gift_price > 0) return ($"{row.gift_price}", row.original_price);
        if (row.price == 0) return (UtilsFunc.I18n("btn.free"), "");
        PlatformManager.Instance.PlatformSDK.GetPaymentPrice(row, out string price, out string original);
        return (price, original);
    }
}
