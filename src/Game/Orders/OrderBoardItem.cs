/*
 * Fills one note of the order board with the goods asked for and the pay, or with the wait for the
 * next order, and handles its selection. SetData stores the order and a callback; a tap runs
 * SetSelected, which takes the frame from the note chosen before, records this one in the shared
 * current_select and then calls back. RefreshBg can also be called on its own when the advert on
 * offer changes.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A note pinned to the order board: what is asked for, and what it pays.</summary>
public sealed class OrderBoardItem : Component
{
    public Label lbl_gold_reward, lbl_exp_reward;
    public Node obj_item_reward, obj_item_reward_other_map, spr_select, obj_finish, obj_reward_root, obj_cooldown;
    public RawImage tex_first_reward_in_other_map;
    public RawImage[] tex_goods;
    public Image img_bg, img_ads;
    public Sprite spr_normal, spr_ads;
    [Unbound] public Action? OnSelect;
    [Unbound] public OrderBoardItemData? item_data;

    /// <summary>The one that is chosen. It stays so while the window is closed.</summary>
    public static OrderBoardItem? current_select { get; private set; }

    public void SetData(OrderBoardItemData data, Action on_click)
    {
        item_data = data;
        OnSelect = on_click;
        // The flags tell whether a booster raised the amount; a raised one is written in green.
        // GetExpReward leaves its flag false.
        int gold = data.GetGoldReward(out bool more_gold, out _, out _, out _), exp = data.GetExpReward(out bool more_exp, out _);
        lbl_gold_reward.Text = string.Format(more_gold ? BuffManager.DeepGreenFormat : "{0}", gold);
        lbl_exp_reward.Text = string.Format(more_exp ? BuffManager.DeepGreenFormat : "{0}", exp);
        ShowGoods(data.GetCostItemIdsNums());

        bool at_home = MapManager.Instance.CurMapId == MapIds.Home;
        obj_item_reward.Active = data.IsItemReward() && at_home;
        obj_item_reward_other_map.Active = data.IsItemReward() && !at_home;
        if (obj_item_reward_other_map.Active && ItemConfig.GetRow(data.GetFirstItemReward()) is { } reward) tex_first_reward_in_other_map.SetTexture([.. reward.icon]);
        obj_finish.Active = data.CanDeliver;
        // Only the frame is cleared; current_select may still point to this note until another is
        // selected.
        spr_select.Active = false;
        obj_reward_root.Active = data.end_time < 1;
        obj_cooldown.Active = data.end_time >= 1;
        EventListener.Get(Node).onClick = _ => SetSelected(true);
        RefreshBg();
    }

    public void SetSelected(bool is_select)
    {
        spr_select.Active = is_select;
        if (!is_select) return;
        // current_select is static and can outlive the note it points to, hence the Alive check
        // before it is touched.
        if (current_select != this && current_select.Alive()) current_select.SetSelected(false);
        current_select = this;
        OnSelect?.Invoke();
    }

    /// <summary>A place that an advert would fill looks different.</summary>
    public void RefreshBg()
    {
        bool offered = item_data != null && AdsDataManager.Instance.GetAdsByType(AdsUIType.OrderBoard)?.building_id == item_data.OrderId;
        img_bg.Sprite = offered ? spr_ads : spr_normal;
        img_ads.Node.Active = offered;
    }

    private void ShowGoods(List<StructIDNum> goods)
    {
        // Icons beyond the list are hidden; goods beyond the icons are not shown.
        for (int i = 0; i < tex_goods.Length; i++)
        {
            tex_goods[i].Node.Active = i < goods.Count;
            if (i < goods.Count) tex_goods[i].SetTexture(new BagItemData(goods[i].ItemId).icon);
        }
    }
}
