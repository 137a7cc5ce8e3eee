/*
 * Lets the player drag a mixture out of its cell and starts it when it is dropped on a free place.
 * Taking it out moves the node under DragDropRoot, and letting go brings it back to its cell
 * whatever was hit. A good drop leads to a question, and only its confirmation sends the request,
 * if need be after the missing materials are bought.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The picture of a mixture. Dropped on a free place it starts.</summary>
public sealed class LaboratoryDragDropItem : SidewaysDragItem
{
    private Node father = null!;

    /// <summary>Its row.</summary>
    [Unbound] public int BuffID;

    protected override void OnTakenOut(PointerEvent e)
    {
        base.OnTakenOut(e);
        father = Node.Parent!;
        // The cell is found through the node's parents, so this must come before the move to
        // another parent.
        Node.InParents<LaboratoryBuffItem>()!.tips_item.Node.Active = false;
        if (DragDropRoot.root is { } above) Node.SetParent(above, true);
    }

    protected override void OnLetGo(PointerEvent e)
    {
        // The pattern fails for a hit outside the places as well as for a place with a running
        // buff.
        bool on_free_place = Input.UiHits(e.Position).Any(static hit => hit.InParents<LaboratoryBuffInfoItem>() is { BuffID: 0 });
        Node.SetParent(father, true);
        Node.SiblingIndex = 0;
        base.OnLetGo(e);
        Node.Scale = new(1);
        if (on_free_place) RequestActiveBuff();
    }

    /// <summary>Who has one ready is asked once; others are told what it takes, and may buy what is missing.</summary>
    public void RequestActiveBuff()
    {
        var (row, bag) = (LaboratoryConfig.GetRow(BuffID)!, BagDataManager.Instance);
        // Fixed when the question is asked, whereas the missing materials are counted on
        // confirmation.
        bool ready = row.item_id != 0 && bag.GetItemCountById(row.item_id) > 0;
        string price = string.Join(" + ", row.cost.Select(static it => $"{new BagItemData(it.item_id).Name} x{it.count}"));
        string question = ready ? UtilsFunc.I18n("Laboratory.active.free") : UtilsFunc.I18n("Laboratory.confirm", price);
        ConfirmView.Show(UtilsFunc.I18n(row.name), $"{LaboratoryTipsItem.TextOf(row)}\n{question}", false, Start, oneBtn: !ready,
            null, null, null, [.. row.icon], false, false, ConfirmView.Top);

        void Start()
        {
            // Needing 5 with 3 in the bag gives 2; with 8 it gives 0, not -3.
            var missing = row.cost.ConvertAll(it => Math.Max(0, it.count - bag.GetItemCountById(it.item_id)));
            if (ready || missing.TrueForAll(static it => it == 0)) LaboratoryDataManager.Instance.RequestBuy(row.buff_id);
            else
                BuyOrderItemView.Show(row.cost.ConvertAll(static it => new StructIDNum { ItemId = it.item_id, ItemNum = it.count }),
                    () => bag.RequestBuyItem(row.cost.ConvertAll(static it => it.item_id), missing, () => LaboratoryDataManager.Instance.RequestBuy(row.buff_id)));
        }
    }
}
