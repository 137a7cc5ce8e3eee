namespace QuayMeadow.Game;

/// <summary>The place of a piece. It lights up once the player has one.</summary>
public sealed class ItemCollectionUIItem : Component
{
    public RawImage tex_icon;
    public Node spr_bg;
    public Label lbl_nums;

    public void SetData(int item_id)
    {
        int count = BagDataManager.Instance.GetItemCountById(item_id);
        tex_icon.SetTexture(new BagItemData(item_id).icon);
        tex_icon.SetGreyColor(count < 1);
        spr_bg.Active = lbl_nums.Node.Active = count > 0;
        lbl_nums.Text = $"{count}";
        ItemTipsView.ShowWhileHeld(tex_icon.Node, item_id);
    }
}
