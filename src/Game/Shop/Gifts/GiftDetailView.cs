namespace QuayMeadow.Game;

/// <summary>Tells what each thing in a gift pack is good for.</summary>
public sealed class GiftDetailView : LayoutBase
{
    public Label txtName;
    public GiftDetailItem[] rewards;
    public PayButton btnPay;

    /// <param name="id">a row of the payment table</param>
    public static void Show(int id) => GUIManager.Instance.ShowLayout<GiftDetailView>(view => view.SetData(PaymentConfig.GetRow(id)!));

    public void SetData(PaymentConfig row)
    {
        txtName.Text = UtilsFunc.I18n(row.name);
        var gifts = row.Gifts.ToList();
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Node.Active = i < gifts.Count;
            if (i < gifts.Count) rewards[i].SetData(gifts[i]);
        }
        btnPay.SetData(row, WhileOpen(Hide));
    }
}
