using Player;

namespace QuayMeadow.Game;

/// <summary>A place of the merchant ship's hold: an open crate with what it wants, or a full one and who has filled it.</summary>
public sealed class ShipDealUIItem : Component
{
    /// <summary>The open crate, the full one, and the mark on one that the player has filled.</summary>
    public Node obj_todo, obj_done, objOK;
    public Image doneBox, emptyBoxFront, emptyBoxBehind;
    /// <summary>Crates of a row that friends are asked for are painted.</summary>
    public Sprite sprDoneBox, sprDoneBoxHelp, sprEmptyBoxFront, sprEmptyBoxFrontHelp, sprEmptyBoxBehind, sprEmptyBoxBehindHelp;
    public RawImage tex_icon;
    public Label lbl_num;
    public CargoHelper helper;

    /// <param name="deal_info">what it wants</param>
    /// <param name="cur_index">which place of the hold it is, from 0</param>
    public void SetData(OrderHelp deal_info, int cur_index)
    {
        bool done = deal_info.ItemNum == 0;
        obj_done.Active = done;
        obj_todo.Active = !done;
        (doneBox.Sprite, emptyBoxFront.Sprite, emptyBoxBehind.Sprite) = deal_info.SendHelp
            ? (sprDoneBoxHelp, sprEmptyBoxFrontHelp, sprEmptyBoxBehindHelp)
            : (sprDoneBox, sprEmptyBoxFront, sprEmptyBoxBehind);
        helper.SetData(deal_info, () => OrderMerchantShipDataManager.RequestThanks(cur_index));
        objOK.Active = !helper.Node.Active;
        EventListener.Get(Node).onClick = _ =>
        {
            if (done) helper.Tap();
            else MerchantShipView.s_ShowDealInfo(Node, deal_info, cur_index);
        };
        if (done) return;
        tex_icon.SetTexture(new BagItemData(deal_info.ItemId).icon);
        lbl_num.Text = $"X{deal_info.ItemNum}";
        bool held = BagDataManager.Instance.GetItemCountById(deal_info.ItemId) >= deal_info.ItemNum;
        lbl_num.Colour = held ? SettingConfig.Instance.FullColor : SettingConfig.Instance.OrderLackColor;
    }

    /// <summary>Thanks the friend who has filled it, unless that is done.</summary>
    public void SendThankNote() => helper.SendThankNote();
}
