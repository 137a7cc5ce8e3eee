using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// The inside of the Wishing Pond. The player drops things into it one by one; after the last one a treasure comes up, and the tap that
/// takes it makes the wish. Until then nothing is spent.
/// </summary>
public sealed class WishingPondView : LayoutBase
{
    public Node mask, btn_close, help;
    /// <summary>Things that are let go over it fall in.</summary>
    public Node drag_root;
    /// <summary>Shows the way until the first wish.</summary>
    public Node finger;
    public Label top_txt, wishes_txt;
    public PondWater water;
    public RewardBar gifts;
    public StuffUIItem[] items;
    public WishingPondDragDropItem[] drag_items;
    public StuffTipsItem stuff_tips;

    private WishingPoolConfig config = null!;
    private int build_id;

    /// <summary>What has been thrown in, by what the pond takes.</summary>
    private int[] thrown = [];

    private static WishingPondDataManager Ponds => WishingPondDataManager.Instance;
    private static BagDataManager Bag => BagDataManager.Instance;

    public static void Show(int resource_id, int build_id)
    {
        if (WishingPoolConfig.GetRow(resource_id) is { } row) GUIManager.Instance.ShowLayout<WishingPondView>(view => view.SetData(row, build_id));
    }

    public override void OnShow()
    {
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = _ => Close();
        EventListener.Get(help).onClick = _ => WishingPondHelpView.Show(config);
        EventListener.Get(water.treasure).onClick = _ => OnClickTreasure();
        stuff_tips.Node.Active = false;
    }

    public override void OnHide()
    {
        water.Clear();
        GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
    }

    public void SetData(WishingPoolConfig row, int build_id)
    {
        (config, this.build_id) = (row, build_id);
        thrown = new int[row.cost_ids.Length];
        top_txt.Text = UtilsFunc.I18n("wishingpool.word.05", row.cost_count, new BagItemData(row.cost_ids[0]).Name);
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Node.Active = i < row.cost_ids.Length;
            if (i < row.cost_ids.Length) Offer(i);
        }
        water.Clear();
        Listen(EventConfig.WISHING_POLL_INFO_REDER, ShowGifts);
        Listen(EventConfig.BAG_INFO_UPDATE, ShowItems);
        ShowGifts();
        ShowItems();
    }

    /// <summary>Throws something in.</summary>
    /// <param name="id">its place among what the pond takes</param>
    /// <param name="from">where the player has let go of it, in the world</param>
    public void PushItem(int id, Vector3? from = null)
    {
        int place = thrown.Sum();
        if (place >= config.cost_count) return;
        if (LeftOf(id) < 1)
        {
            Buy(id);
            return;
        }
        thrown[id]++;
        water.Take(place, new(config.cost_ids[id]), new(config.under_ids[id]), from);
        water.RiseTo((place + 1f) / config.cost_count);
        if (place + 1 == config.cost_count) water.BringUp(new(Treasure()));
        ShowItems();
    }

    private void Offer(int place)
    {
        drag_items[place].SetData(place, this);
        var listener = EventListener.Get(drag_items[place].Node);
        listener.onClick = slot => stuff_tips.GrowOver(slot, new BagItemData(config.cost_ids[place]), Hide);
        listener.onPress = (_, pressed) => items[place].spr_guide_arrow.Active = pressed;
        items[place].spr_guide_arrow.Active = false;
    }

    private int LeftOf(int id) => Bag.GetItemCountById(config.cost_ids[id]) - thrown[id];

    private void ShowItems()
    {
        for (int i = 0; i < thrown.Length; i++) items[i].ShowOwned(new BagItemData(config.cost_ids[i]), LeftOf(i));
        finger.Active = Ponds.MissingCount(build_id) + thrown.Sum() == 0 && LeftOf(0) > 0;
    }

    private void ShowGifts()
    {
        int wishes = Ponds.MissingCount(build_id);
        wishes_txt.Text = UtilsFunc.I18n("wishingpool.wishes", wishes);
        gifts.SetData(wishes, [.. config.wish_count.Zip(config.wish_count_rewards, static (at, gift) => (at, gift.reward_id, gift.num))],
            Ponds.ClaimedIndexs(build_id), (gift, refused) => Ponds.GetWishingClaimReward(build_id, gift, refused));
    }

    private void Buy(int id)
    {
        var item = new BagItemData(config.cost_ids[id]);
        if (item.GemCost() < 1) HUDController.Tell("ui.continueexplore");
        else ConfirmView.Show(item.Name, UtilsFunc.I18n("wishingpool.word.06", item.GemCost()), false,
            () => CostGemConfirmView.Show(item.GemCost(), item.Name, () => Bag.RequestBuyItem(item.Id, 1, WhileOpen(() => PushItem(id)))), false, null, null, null, [.. item.icon], true, false, ConfirmView.Top);
    }

    /// <summary>What can be seen of it. A piece of a set is the one that the player owns least.</summary>
    private int Treasure()
    {
        int worth = config.cost_ids.Zip(thrown, static (id, count) => ItemConfig.GetRow(id)!.energy_value * count).Sum();
        int picture = config.TreasureFor(worth).Picture;
        return ItemCollectionConfig.GetRowByItemID(picture)?.Rarest(Bag.GetItemCountById) ?? picture;
    }

    private void OnClickTreasure()
    {
        if (thrown.Sum() < config.cost_count) return;
        int[] wished = [.. Enumerable.Range(0, thrown.Length).Where(it => thrown[it] > 0)], counts = [.. wished.Select(it => thrown[it])];
        Array.Clear(thrown);
        water.Pop();
        Ponds.GetTreasutr(build_id, [.. wished.Select(it => config.cost_ids[it])], counts);
    }

    /// <summary>Who leaves without a wish is told once that nothing is lost.</summary>
    private void Close()
    {
        if (thrown.Sum() == 0 || Ponds.is_have_show) Hide();
        else
        {
            Ponds.is_have_show = true;
            ConfirmView.Ask(new BagItemData(config.id).Name, UtilsFunc.I18n("wishingpool.word.01"), Hide);
        }
    }
}
