using Player;

namespace QuayMeadow.Game;

/// <summary>A car of a train in the window: what it still wants, or what it has brought.</summary>
public sealed class RailwayOrderItem : Component
{
    public Image img_bg;
    public Sprite spr_order, spr_help, spr_reward;
    public RawImage img_icon;
    public Label txt_num;
    /// <summary>The goods below their cloth, and the mark that says so.</summary>
    public Node obj_done, obj_done_mark;
    public CargoHelper helper;

    private int _train_id, _order_index, reward_id;

    private static RailwayDataManager Data => RailwayDataManager.Instance;
    private static bool IsVisit => MapManager.Instance.is_current_visit;

    public void SetOrder(OrderHelp order, int train_id, int order_index)
    {
        bool isFull = order.ItemNum == 0;
        Show(order.SendHelp ? spr_help : spr_order, train_id, order_index, order.ItemId, order.ItemNum);
        ShowHelper(order);
        obj_done_mark.Active = isFull;
        Hear(click: isFull ? helper.Tap : FillingItems, claims: false);
    }

    /// <summary>Unloaded by a touch, or by a finger that draws across it. A neighbour's goods stay below their cloth.</summary>
    public void SetRewards(StructIDNum reward, int train_id, int order_index)
    {
        reward_id = reward.ItemId;
        Show(spr_reward, train_id, order_index, reward_id, IsVisit ? 0 : reward.ItemNum);
        helper.Node.Active = obj_done_mark.Active = false;
        obj_done.Active = IsVisit;
        Hear(click: null, claims: img_icon.Node.Active);
    }

    /// <summary>The train leaves: there is nothing more to load.</summary>
    public void SetFullStatus()
    {
        ShowGoods(0, 0);
        obj_done.Active = !helper.Node.Active;
        obj_done_mark.Active = true;
        Hear(click: null, claims: false);
    }

    /// <summary>Thanks the friend who has loaded it, unless that is done.</summary>
    public void SendThankNote(OrderHelp order)
    {
        ShowHelper(order);
        helper.SendThankNote();
    }

    private void Show(Sprite box, int train_id, int order_index, int item, int count)
    {
        (_train_id, _order_index) = (train_id, order_index);
        img_bg.Sprite = box;
        ShowGoods(item, count);
    }

    private void ShowGoods(int item, int count)
    {
        img_icon.Node.Active = txt_num.Node.Active = count > 0;
        if (count == 0) return;
        img_icon.SetTexture(new BagItemData(item).icon);
        txt_num.Text = $"x{count}";
    }

    private void ShowHelper(OrderHelp order)
    {
        helper.SetData(order, () => Data.RequestNote(_train_id, _order_index));
        obj_done.Active = order.ItemNum == 0 && !helper.Node.Active;
    }

    private void Hear(Action? click, bool claims)
    {
        var finger = EventListener.Get(Node);
        finger.onClick = click == null ? null : _ => click();
        finger.onPress = claims ? (_, down) => { if (down) ClaimRewards(false); } : null;
        finger.onEnter = claims ? _ => ClaimRewards(true) : null;
    }

    private void FillingItems() => Node.InParents<RailwayView>()!.obj_fill_tips.ShowFillTips(img_icon.Node, _train_id, _order_index);

    /// <param name="is_enter">a finger comes over it; that counts only while it draws</param>
    private void ClaimRewards(bool is_enter)
    {
        if (is_enter && !Data.IsEnter) return;
        int item = reward_id;
        Data.RequestClaim(_train_id, _order_index, () => UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(item), img_icon.Node.Position));
    }
}
