namespace QuayMeadow.Game;

/// <summary>The same with its name, for something that the player may see for the first time.</summary>
public sealed class NamedRewardItem : RewardItemEx
{
    public Label lbl_name;

    public override void SetData(int item_id_, int item_count_, Action<BagItemData, Node>? click)
    {
        base.SetData(item_id_, item_count_, click);
        lbl_name.Text = new BagItemData(item_id).Name;
    }
}
