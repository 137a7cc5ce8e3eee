using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Tells about an item of the storehouse, beside its cell, and sells it.</summary>
public sealed class BagLayoutUITips : Component
{
    private const float StepSeconds = 0.1f;
    // from the middle of the bubble's side to where it grows round
    private const float TailReach = 125;

    public Node mask, trans_Bg, trans_InfoNode, objSell, btnSell, bubble, tail;
    public RawImage texIcon;
    public Label lblName, lblDesc, objNoSell, lblSellNum, lblSellPrice;
    public Image btnReduce, btnAdd;

    private int curItemID, bagNum, sellNum;
    private Routine? repeat;

    /// <param name="itemID">the item</param>
    /// <param name="target">its cell</param>
    /// <param name="bRight">opens to the right of the cell, not to the left</param>
    /// <param name="shelf">what the bubble stays on</param>
    public void SetData(int itemID, Node target, bool bRight, Node shelf)
    {
        Node.Active = true;
        trans_Bg.Position = target.Position;
        StayOn(shelf.Rect!);
        curItemID = itemID;
        bagNum = BagDataManager.Instance.GetItemCountById(itemID);
        // the text inside is mirrored once more, and reads as before
        trans_Bg.Scale = trans_InfoNode.Scale = new(bRight ? -1 : 1, 1);
        var item = ItemConfig.GetRow(itemID)!;
        lblName.Text = UtilsFunc.I18n(item.name);
        texIcon.SetTexture(item.icon);
        bool sells = item.sell_price != 0;
        objSell.Active = sells;
        objNoSell.Node.Active = !sells;
        (sells ? lblDesc : objNoSell).Text = new BagItemData(itemID).Desc;
        SetSellNum(bagNum / 2);
    }

    /// <summary>At least one, at most all.</summary>
    public void SetSellNum(int num)
    {
        SetUsable(btnReduce, num > 1);
        num = Math.Max(1, num);
        SetUsable(btnAdd, num < bagNum);
        sellNum = Math.Min(num, bagNum);
        lblSellNum.Text = $"x{sellNum}";
        lblSellPrice.Text = $"{ItemConfig.GetRow(curItemID)!.sell_price * sellNum}";
        btnSell.Active = sellNum > 0;
    }

    public void RequestSell()
    {
        var sold = BagDataManager.Instance.UpdateBagCache(curItemID, -sellNum);
        UIItemAnimationManager.Instance.PlayGoldGainAnim(ItemConfig.GetRow(curItemID)!.sell_price * sellNum, trans_Bg.Position);
        NetworkManager.Instance.Request("sell_item", new() { { "item_id", curItemID }, { "count", sellNum } }, pending: sold);
        Hide();
    }

    /// <summary>Counts on until it is stopped.</summary>
    public IEnumerator LongPressSetNum(bool is_add)
    {
        while (true)
        {
            SetSellNum(sellNum + (is_add ? 1 : -1));
            yield return Wait.Seconds(StepSeconds);
        }
    }

    protected override void OnCreate()
    {
        EventListener.Get(mask).onClick = _ => Hide();
        EventListener.Get(btnSell).onClick = _ => RequestSell();
        Bind(btnReduce, false);
        Bind(btnAdd, true);
    }

    private void Bind(Image button, bool is_add)
    {
        var listener = EventListener.Get(button.Node);
        listener.onClick = _ => SetSellNum(sellNum + (is_add ? 1 : -1));
        listener.onLongPress = (_, pressed) =>
        {
            repeat?.Stop();
            repeat = pressed ? StartRoutine(LongPressSetNum(is_add)) : null;
        };
    }

    /// <summary>The tail goes on pointing at the cell.</summary>
    private void StayOn(Rect shelf)
    {
        float free = (shelf.Height - bubble.Rect!.Height) / 2;
        float cell = shelf.ToLocal(new(trans_Bg.Position.X, trans_Bg.Position.Y)).Y - shelf.Area.Centre.Y;
        float shift = Math.Clamp(cell, -free, free) - cell;
        bubble.Rect.Anchored = bubble.Rect.Anchored with { Y = shift };
        tail.Rect!.Anchored = tail.Rect.Anchored with { Y = Math.Clamp(-shift, -TailReach, TailReach) };
    }

    private void Hide() => Node.Active = false;

    private static void SetUsable(Image button, bool usable)
    {
        button.SetGreyColor(!usable);
        button.HitTarget = usable;
    }
}
