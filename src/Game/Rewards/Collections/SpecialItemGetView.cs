/*
 * Shows winnings one at a time from a queue whose head is the entry on the screen. Show adds to
 * the queue and fills the view only if nothing was waiting; Next removes the head and shows the
 * one behind it, or hides the view. The other button leaves for the prizes or the sets, and hiding
 * empties the queue.
 */
namespace QuayMeadow.Game;

/// <summary>Celebrates special pieces that were found, and buildings that were won, one after the other; and leads to where they belong.</summary>
public sealed class SpecialItemGetView : LayoutBase
{
    /// <summary>A piece of a special set.</summary>
    public const int Piece = 0;

    /// <summary>A building among the prizes.</summary>
    public const int Building = 1;

    public Node mask, btnOK, btnGoto, objNew;
    public Label txtGoto, txtOK;
    public GreatReward reward;
    public Image layout_bg;

    private readonly Queue<(int Item, int Type)> special_item_que = [];

    private static SpecialCollectionDataManager Collections => SpecialCollectionDataManager.Instance;

    /// <param name="item_id">what was won</param>
    /// <param name="type">see <see cref="Piece"/> and <see cref="Building"/></param>
    public static void Show(int item_id, int type) => Show(new Queue<int>([item_id]), type);

    /// <inheritdoc cref="Show(int, int)"/>
    public static void Show(Queue<int> items, int type) => GUIManager.Instance.ShowLayout<SpecialItemGetView>(view =>
    {
        // Read before the loop adds anything: if A is on the screen and B arrives, the queue
        // becomes A, B and A stays in view.
        bool is_first = view.special_item_que.Count == 0;
        foreach (int item in items) view.special_item_que.Enqueue((item, type));
        // An empty queue passed in would make Peek throw, hence the count.
        if (is_first && items.Count > 0) view.SetData(items.Peek(), type);
    });

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btnOK).onClick = _ => Next();
        EventListener.Get(btnGoto).onClick = _ =>
        {
            // Taken before Hide, because OnHide clears the queue and the type is still needed to
            // choose the way.
            if (!special_item_que.TryPeek(out var shown)) return;
            Hide();
            if (shown.Type == Building) GUIManager.Instance.ShowLayout(LayoutType.PrizeClaimView);
            else Collections.GoToSets();
        };
    }

    public override void OnHide() => special_item_que.Clear();

    public void SetData(int item_id, int type)
    {
        var item = new BagItemData(item_id);
        btnGoto.Active = type == Building || Collections.HasWayToSets;
        // Depends on the line before: with somewhere to go the button offers "later", otherwise a
        // plain OK.
        txtOK.Text = UtilsFunc.I18n(btnGoto.Active ? "ui.reward.later" : "ui.ok");
        Colour.TryParse(type == Building ? "#b8f0a890" : item.ItemConfig?.type switch { 9 => "#ffb8d090", 8 => "#a8d8ff90", _ => "#ffe9a090" }, out var light);
        layout_bg.Colour = light;
        if (type == Building)
        {
            objNew.Active = true;
            txtGoto.Text = UtilsFunc.I18n("ui.reward.check");
            reward.SetData(item_id, UtilsFunc.I18n("ui.reward.acquire"), item.Name, item.Desc);
            return;
        }
        // One in the bag and none handed in gives 1, a first find. One in the bag after an earlier
        // claim gives 2, and the text then tells the count and the date of the first.
        int found = Collections.FoundOf(item_id);
        objNew.Active = found < 2;
        // The shelf is checked first, so a set that could be claimed still gets the shelf's words
        // while there is no building for it. The piece must belong to a special set, as its row is
        // used unchecked.
        txtGoto.Text = UtilsFunc.I18n(!SpecialCollectionDataManager.HasShelf ? "ui.collection.shelf"
            : Collections.CanClaimRewards(SpecialCollectionConfig.GetRowByItemID(item_id)!) ? "ui.collection.goreward" : "ui.collection.guide");
        reward.SetData(item_id, UtilsFunc.I18n("ui.collection.acquire"), item.Name, found < 2 ? UtilsFunc.I18n("ui.collection.firsttext")
            : UtilsFunc.I18n("ui.collection.secendtext", found, UtilsFunc.GetDateStringYearMonDay(Collections.GetSpecialItemFirstGetTime(item_id))));
    }

    private void Next()
    {
        // The head has been seen and must go first, or the same entry would be shown again.
        special_item_que.TryDequeue(out _);
        if (special_item_que.TryPeek(out var next)) SetData(next.Item, next.Type);
        else Hide();
    }
}
