namespace QuayMeadow.Game;

/// <summary>Something that brings a boat luck. It is dragged aboard, and off again.</summary>
public sealed class IslandAddtionItem : DragDropItem
{
    public RawImage icon;
    public Label? numTx;

    /// <summary>0 for an empty place.</summary>
    [Unbound] public int itemID;

    /// <summary>Gets the cell on which it was let go, or null.</summary>
    [Unbound] public Action<IslandAddtionItem?>? OnLetGo;

    public void setData(int id, int count)
    {
        itemID = id;
        icon.Node.Active = id != 0;
        numTx?.Text = $"{count}";
        if (id == 0) return;
        icon.SetTexture(new BagItemData(id).icon);
        ItemTipsView.ShowWhileHeld(Node, id);
    }

    public override void OnBeginDrag(PointerEvent e)
    {
        base.OnBeginDrag(e);
        GUIManager.Instance.HideLayout(LayoutType.ItemTipsView);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var target = Input.UiHits(e.Position).Select(static hit => hit.InParents<IslandAddtionItem>()).FirstOrDefault(it => it != null && it != this);
        base.OnEndDrag(e);
        if (itemID != 0) OnLetGo?.Invoke(target);
    }
}
