namespace QuayMeadow.Game;

/// <summary>A gift for whoever has found enough pieces. Held, it tells what is in it; it pulses when it can be taken.</summary>
public abstract class TrimmingBag : Component
{
    public Image gift_ioc;
    /// <summary>It waits to be taken.</summary>
    public Node ready;

    private bool click_lock;

    protected static TrimmingManager Data => TrimmingManager.Instance;

    /// <param name="gift">its place among all gifts of the statue</param>
    /// <param name="gift_tips">shown over it while it is held</param>
    /// <returns>whether the gift has been taken</returns>
    protected bool Fill(int gift, GiftTipItemsViewItem gift_tips)
    {
        var row = Data.Config!;
        bool reached = Data.GetHaveItemNum() >= row.foundation[gift], taken = reached && Data.ClaimedIndexs.Contains(gift);
        click_lock = false;
        ready.Active = reached && !taken;
        gift_ioc.Node.SetButtonEffect(reached && !taken, false);
        if (!reached || taken) gift_ioc.Node.Scale = new(1);
        var listener = EventListener.Get(Node);
        listener.onClick = _ =>
        {
            if (!reached) HUDController.Tell("trimming.desc3");
            else if (!taken && !click_lock) click_lock = TryClaim(gift);
        };
        listener.onLongPress = (_, held) =>
        {
            gift_tips.Node.Active = held;
            if (!held) return;
            gift_tips.SetData(row.foundation_rewards_id[gift]);
            gift_tips.Node.Position = Node.Position;
        };
        return taken;
    }

    /// <returns>whether it is on its way: until the statue has been told of it, nothing more can be asked</returns>
    protected abstract bool TryClaim(int gift);
}
