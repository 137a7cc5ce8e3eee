using Player;

namespace QuayMeadow.Game;

/// <summary>A place of the merchant ship's hold: an open crate with what it wants, or a full one and who has filled it.</summary>
public sealed class ShipDealUIItem : Component
{
    /// <summary>The open crate, the full one, and the mark of a row that friends are asked for.</summary>
    public Node obj_todo, obj_done, obj_help;
    public RawImage tex_icon;
    public Label lbl_num;
    public CargoHelper helper;

    /// <param name="deal">what it wants</param>
    /// <param name="index">which place it is, from 0</param>
    public void SetData(OrderHelp deal, int index)
    {
        bool done = deal.ItemNum == 0;
        obj_done.Active = done;
        obj_todo.Active = !done;
        obj_help.Active = deal.SendHelp;
        helper.SetData(deal, () => OrderMerchantShipDataManager.RequestThanks(index));
        EventListener.Get(Node).onClick = _ =>
        {
            if (done) helper.Tap();
            else MerchantShipView.s_ShowDealInfo(Node, deal, index);
        };
        if (done) return;
        tex_icon.SetTexture(new BagItemData(deal.ItemId).icon);
        lbl_num.Text = $"x{deal.ItemNum}";
        bool held = BagDataManager.Instance.GetItemCountById(deal.ItemId) >= deal.ItemNum;
        lbl_num.Colour = held ? SettingConfig.Instance.FullColor : SettingConfig.Instance.OrderLackColor;
    }
}
