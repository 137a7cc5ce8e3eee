namespace QuayMeadow.Game;

/// <summary>Celebrates buildings that the player has won, one after the other, and leads to where they wait for a place.</summary>
public sealed class SpecialItemGetView : LayoutBase
{
    /// <summary>A building among the prizes.</summary>
    public const int Building = 1;

    public Node mask, btnOK, btnGoto;
    public GreatReward reward;

    private readonly Queue<int> special_item_que = [];

    /// <param name="item_id">what was won</param>
    /// <param name="type">see <see cref="Building"/></param>
    public static void Show(int item_id, int type) => Show(new Queue<int>([item_id]), type);

    /// <inheritdoc cref="Show(int, int)"/>
    public static void Show(Queue<int> items, int type) => GUIManager.Instance.ShowLayout<SpecialItemGetView>(view =>
    {
        bool is_first = view.special_item_que.Count == 0;
        foreach (int item in items) view.special_item_que.Enqueue(item);
        if (is_first && items.Count > 0) view.SetData(items.Peek(), type);
    });

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btnOK).onClick = _ => Next();
        EventListener.Get(btnGoto).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.ShowLayout(LayoutType.PrizeClaimView);
        };
    }

    public override void OnHide() => special_item_que.Clear();

    public void SetData(int item_id, int type)
    {
        var item = new BagItemData(item_id);
        reward.SetData(item_id, UtilsFunc.I18n("ui.reward.acquire"), item.Name, item.Desc);
        btnGoto.Active = type == Building;
    }

    private void Next()
    {
        if (IsClosing) return;
        special_item_que.TryDequeue(out _);
        if (special_item_que.TryPeek(out int next)) SetData(next, Building);
        else Hide();
    }
}
