/*
 * Lists the looks that the sign does not wear at present, with the player's likes, gold and gems.
 * OnShow marks the looks as seen, wires the list and subscribes to data changes, and Refresh
 * rebuilds the ids whenever one of them comes.
 */
namespace QuayMeadow.Game;

/// <summary>What the Like Sign could look like.</summary>
public sealed class ThumbUpBrandView : LayoutBase
{
    public Node bg_like;
    public ListView lvItems;
    public Label like_txt;
    public MainMenuGoldGemObj obj_gold, obj_gem;
    /// <summary>Tells where likes come from.</summary>
    public Node tip_obj, tip_mask;

    private List<int> thumb_up_brand_id_list = [];

    public override void OnShow()
    {
        // From here on GetHaveNewItem returns false, so the sign stops announcing looks.
        HomeLikeAppearanceDataManager.Instance.SetSeen();
        tip_obj.Active = lvItems.item_temp.Active = false;
        EventListener.Get(bg_like).onClick = _ => tip_obj.Active = true;
        EventListener.Get(tip_mask).onClick = _ => tip_obj.Active = false;
        lvItems.getItemCountHandler = () => thumb_up_brand_id_list.Count;
        // Reads the field at call time, so it follows the list that Refresh puts in place.
        lvItems.updateItemHandler = (cell, index) => cell.Get<ThumbUpBrandItem>()!.SetData(thumb_up_brand_id_list[index], this);
        // Ownership hangs on the bag, prices and levels on the player, likes and the worn look on
        // the friend data.
        foreach (string change in (string[])[EventConfig.BAG_INFO_UPDATE, EventConfig.PLAYER_INFO_UPDATE, EventConfig.FRIEND_INFO_UPDATE]) Listen(change, Refresh);
        Refresh();
        // Only on opening; Refresh leaves it out.
        lvItems.ResetPosition();
    }

    private void Refresh()
    {
        like_txt.Text = $"{FriendDataManager.Instance.GetPraiseInfo(0)?.LikeCount ?? 0}";
        thumb_up_brand_id_list = HomeLikeAppearanceDataManager.Instance.GetCurAllShopItemID();
        lvItems.ReloadData();
        obj_gold.Refresh();
        obj_gem.Refresh();
    }
}
