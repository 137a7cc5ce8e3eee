/*
 * Fills one cell from a row of the gem buying table and wires its button. An ordinary row leads to
 * GemBuying, the wall's row to the platform's own offers. The wall's id needs a row too, since
 * title, price and icon are read from it.
 */
namespace QuayMeadow.Game;

/// <summary>One offer of <see cref="GemChargeView"/>, or the way to the offer wall.</summary>
public sealed class GemChargeItem : Component
{
    public RawImage tex_icon;
    public Label lbl_price, lbl_power_get_num, lbl_bomb_get_num;
    public Node btn_request_add, btn_tapjoy, tapjoy_reddot;

    /// <summary>What it is, and how much.</summary>
    public string Title { get; private set; } = "";

    public void SetData(int id)
    {
        var row = GemBuyingConfig.GetRow(id)!;
        // The wall never counts as power, so its title goes to the bomb label even if its row
        // gives energy.
        bool is_wall = id == AdvertOffers.WallEnergy, is_power = !is_wall && row.item_id == ItemIds.Energy;
        btn_tapjoy.Active = is_wall;
        btn_request_add.Active = !is_wall;
        if (is_wall) SetOfferWall();
        Title = is_power ? $"+{row.item_num}" : UtilsFunc.I18n(row.name, row.item_num);
        lbl_power_get_num.Node.Active = is_power;
        lbl_bomb_get_num.Node.Active = !is_power;
        lbl_power_get_num.Text = Title;
        lbl_bomb_get_num.Text = Title;
        lbl_price.Text = $"{row.gem}";
        tex_icon.SetTexture(row.icon);
        EventListener.Get(btn_request_add).onClick = _ => GemBuying.Instance.Buy(id);
    }

    private void SetOfferWall()
    {
        tapjoy_reddot.Active = OfferReminder.Energy.IsDue;
        EventListener.Get(btn_tapjoy).onClick = _ =>
        {
            // Put out by hand, because IsDue is read only when the cell is filled.
            tapjoy_reddot.Active = false;
            OfferReminder.Energy.Note();
            PlatformManager.Instance.PlatformSDK.TapJoyShowEnergy();
        };
    }
}
