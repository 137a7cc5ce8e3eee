using Player;

namespace QuayMeadow.Game;

/// <summary>A car of a train in the window: what it still wants, or what it has brought.</summary>
public sealed class RailwayOrderItem : Component
{
    public Image img_bg;
    public Sprite spr_order, spr_help, spr_reward;
    public RawImage img_icon;
    public Label txt_num;
    /// <summary>The goods below their cloth.</summary>
    public Node obj_done;
    public CargoHelper helper;

    private static RailwayDataManager Data => RailwayDataManager.Instance;

    public void SetOrder(OrderHelp order, int train_id, int order_index)
    {
        bool loaded = order.ItemNum == 0;
        img_bg.Sprite = order.SendHelp ? spr_help : spr_order;
        ShowGoods(order.ItemId, order.ItemNum);
        helper.SetData(order, () => Data.RequestNote(train_id, order_index));
        obj_done.Active = loaded && !helper.Node.Active;
        Hear(click: _ =>
        {
            if (loaded) helper.Tap();
            else Node.InParents<RailwayView>()!.fill_tips.Show(img_icon.Node, train_id, order_index);
        }, claim: null);
    }

    /// <summary>Unloaded by a touch, or by a finger that draws across it.</summary>
    public void SetRewards(StructIDNum reward, int train_id, int order_index)
    {
        img_bg.Sprite = spr_reward;
        helper.Node.Active = false;
        // a neighbour's goods stay below their cloth
        obj_done.Active = MapManager.Instance.is_current_visit;
        ShowGoods(reward.ItemId, obj_done.Active ? 0 : reward.ItemNum);
        Hear(click: null, claim: !img_icon.Node.Active ? null : () => Data.RequestClaim(train_id, order_index, () =>
            UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(reward.ItemId), img_icon.Node.Position)));
    }

    /// <summary>Nothing is left to do with it before it drives off.</summary>
    public void Clear()
    {
        ShowGoods(0, 0);
        obj_done.Active = helper.Node.Active = false;
        Hear(click: null, claim: null);
    }

    private void ShowGoods(int item, int count)
    {
        img_icon.Node.Active = txt_num.Node.Active = count > 0;
        if (count == 0) return;
        img_icon.SetTexture(new BagItemData(item).icon);
        txt_num.Text = $"x{count}";
    }

    private void Hear(EventListener.VoidDelegate? click, Action? claim)
    {
        var finger = EventListener.Get(Node);
        finger.onClick = click;
        finger.onPress = claim == null ? null : (_, down) => { if (down) claim(); };
        finger.onEnter = claim == null ? null : _ => { if (Data.IsEnter) claim(); };
    }
}
