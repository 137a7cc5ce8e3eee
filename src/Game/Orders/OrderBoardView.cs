/*
 * Draws the orders held by OrderBoardDataManager as notes and shows who asks for what on the
 * chosen one, or a countdown while its place is empty. UpdateOrderBoardInfo runs on opening and on
 * bag or academy events, fills the notes and selects one; each note gets OnSelectOrder as its
 * callback, which fills the details. The choice lives outside the window in the static
 * OrderBoardItem.current_select, so handlers read it through Selected and must expect null.
 * OnUpdate keeps the button's fill and the advert offer current, and a one-second tick runs the
 * countdown. Deliver sends the goods, and Celebrate closes the window once the server has agreed.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The order board: all notes on it, and who asks for what on the one that is chosen.</summary>
public sealed class OrderBoardView : LayoutBase
{
    private const int commit_button_width_long = 320, commit_button_width_short = 240;
    private const float GiftSeconds = 2;

    public OrderBoardItem[] order_items;
    public Node obj_cost_root, obj_cooldown_root;
    public RawImage tex_npc_icon;
    public Label lbl_npc_name, lbl_remain_time, lbl_cost_gem;
    /// <summary>A picture, a count and a button for each line of an order.</summary>
    public RawImage[] tex_cost_item;
    /// <summary>
    /// Runs parallel to tex_cost_item, as do the info buttons: one index is one line of the order,
    /// so both arrays must be at least as long as the pictures.
    /// </summary>
    public Label[] lbl_cost_num;
    public Node[] btn_info_cost_nums;
    /// <summary>The button fills up until there may be another delivery.</summary>
    public Image btn_commit, btn_commit_bg;
    public Node rect_commit_bg, btn_delete, obj_speed_up_order;
    /// <summary>Covers the word on the button while gems would have to pay for what is missing.</summary>
    public Node buys_rest;
    public VipPerk vipMoreGold;
    public SliderEffect silder_btn_ads_speed_up;
    public StuffTipsItem tips_item;

    /// <summary>The window while it is open.</summary>
    public static OrderBoardView? instance { get; private set; }

    private static OrderBoardDataManager Data => OrderBoardDataManager.Instance;
    private static bool IsAtHome => MapManager.Instance.CurMapId == MapIds.Home;

    /// <summary>
    /// Null when no note is chosen, when the chosen one is no longer alive, or when it has no data
    /// yet.
    /// </summary>
    private static OrderBoardItemData? Selected => OrderBoardItem.current_select.Alive() ? OrderBoardItem.current_select.item_data : null;

    public override void OnShow()
    {
        instance = this;
        tips_item.Node.Active = false;
        Listen(EventConfig.ACADEMY_INFO_UPDATE, RefushLv);
        Listen(EventConfig.BAG_INFO_UPDATE, UpdateOrderBoardInfo);
        UpdateOrderBoardInfo();
    }

    public override void OnHide()
    {
        base.OnHide();
        instance = null;
    }

    public void RefushLv(object[] param) => UpdateOrderBoardInfo();

    /// <summary>Shows the board as the server has it. Without any orders there is nothing to look at.</summary>
    public void UpdateOrderBoardInfo()
    {
        var orders = Data.GetOrderItemData();
        if (orders.Count == 0)
        {
            // Leaving here also ensures that the first note has an order when it is selected
            // further down, as happens if the chosen order is no longer in the list.
            Hide();
            return;
        }
        // Spare cells are hidden: with 5 orders and 8 cells, cells 5 to 7 go. Orders beyond the
        // last cell are not shown.
        for (int i = 0; i < order_items.Length; i++)
        {
            order_items[i].Node.Active = i < orders.Count;
            if (i >= orders.Count) continue;
            // The callback needs copies of its own; all lambdas would share the loop's i and see
            // its final value.
            var (order, index) = (orders[i], i);
            order_items[i].Node.Name = $"Item{i}";
            order_items[i].SetData(order, () => OnSelectOrder(order, index));
        }
        (Selected is { } chosen && orders.Contains(chosen) ? OrderBoardItem.current_select! : order_items[0]).SetSelected(true);

        btn_delete.Active = IsAtHome && Orders.CanDiscard(PlayerDataManager.Instance.Player!.Level);
        // Reads the delete button's state, so it must come after the line that sets it: 240 wide
        // beside that button, 320 without it.
        rect_commit_bg.Rect!.Width = btn_delete.Active ? commit_button_width_short : commit_button_width_long;
        vipMoreGold.Refresh(UtilsFunc.I18n(PlayerDataManager.Instance.IsVIP() ? "ui.order.vip.paid" : "ui.order.vip"), Hide);
    }

    /// <summary>Shows who asks for what, or how long the place stays empty.</summary>
    public void OnSelectOrder(OrderBoardItemData item_data, int index)
    {
        // An end_time of 0 means that an order is there; anything else means that the place is
        // still waiting for one.
        bool waits = item_data.end_time != 0;
        obj_cost_root.Active = !waits;
        obj_cooldown_root.Active = waits;
        if (waits)
        {
            ShowWait(item_data);
            return;
        }
        tex_npc_icon.SetTexture(item_data.GetNPCIcon());
        lbl_npc_name.Text = item_data.GetNPCName();
        var lines = item_data.GetCostItemIdsNums();
        // Past the last line ElementAtOrDefault gives null, which makes ShowLine hide the row: an
        // order of 2 lines leaves rows 2 and up empty.
        for (int i = 0; i < tex_cost_item.Length; i++) ShowLine(i, lines.ElementAtOrDefault(i));
        // At home gems can pay for what is missing, so the button stays lit and only its word is
        // covered; elsewhere an unfilled order turns it grey.
        buys_rest.Active = IsAtHome && !item_data.IsFinish();
        btn_commit.SetGreyColor(!IsAtHome && !item_data.IsFinish());
        // An unfilled order keeps its button only if every line can be produced; a single item
        // without a finished maker hides it.
        rect_commit_bg.Active = item_data.IsFinish() || lines.TrueForAll(static it => IsProducible(it.ItemId));
    }

    /// <summary>An advert that is offered for a place stands where gems would pay.</summary>
    public void RefreshAds(OrderBoardItemData item_data)
    {
        // For this kind of advert building_id carries the id of an order. Without an advert the
        // left side is null, which never equals an id, so the gem button shows.
        bool offered = AdsDataManager.Instance.GetAdsByType(AdsUIType.OrderBoard)?.building_id == item_data.OrderId;
        obj_speed_up_order.Active = !offered;
        // This runs in every frame, so the slider is set up only when the offer appears, not again
        // while it stays.
        if (silder_btn_ads_speed_up.Node.Active == offered) return;
        silder_btn_ads_speed_up.Node.Active = offered;
        if (offered) silder_btn_ads_speed_up.SetData(AdsUIType.OrderBoard, null);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        btn_commit_bg.SetGreyColor(true);
        EventListener.Get(rect_commit_bg).onClick = _ => Deliver();
        EventListener.Get(btn_delete).onClick = _ => Discard();
        EventListener.Get(obj_speed_up_order).onClick = _ => SpeedUp();
        EventListener.Get(silder_btn_ads_speed_up.Node).onClick = _ => WatchAdvert();
        Every(1, UpdatePerSecond);
    }

    protected override void OnUpdate()
    {
        // Runs up to 1, at which Deliver lets the next delivery through.
        btn_commit.Amount = Data.GetDeliverCoolDown();
        if (Selected is not { } selected) return;
        RefreshAds(selected);
        foreach (var cell in order_items) cell.RefreshBg();
    }

    /// <summary>Whether the player has, on this map, what makes an item. What no building makes can always be had.</summary>
    private static bool IsProducible(int item) =>
        TaskDataManager.Instance.GetOutputBuilding(item) is not { } makers
        || makers.Exists(static it => (BuildType)it.type is not (BuildType.Compose or BuildType.Melt) || MapManager.Instance.GetBuildingFinishCountByResourceId(it.id) > 0);

    private static void PlayConfirm() => SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);

    private static void SpeedUp()
    {
        if (Selected is { } place) CostGemConfirmView.Show(place.GetSpeedupCostGem(), UtilsFunc.I18n("gems.for.wait"), () => Data.RequestSpeedUp(Selected ?? place));
    }

    private static void WatchAdvert()
    {
        if (Selected is not { } place || AdsDataManager.Instance.GetAdsByType(AdsUIType.OrderBoard) is not { } offer) return;
        // The order and the offer are fixed before the advert starts, so a change of selection
        // while it plays does not move the reward to another place.
        AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => Data.RequestAdsSpeedUp(place.OrderId, offer.id), null);
    }

    private static void Discard()
    {
        if (Selected is not { } order) return;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.cant_use);
        Data.RequestDelete(order);
    }

    private void UpdatePerSecond()
    {
        if (!isShow || Selected is not { end_time: > 0 } place) return;
        ShowWait(place);
        // The new order has to come from the server. While the selected place still waits at 0,
        // the next tick asks again.
        if (place.GetRemainTime() == 0) Data.RequestOrderList();
    }

    /// <summary>
    /// Called on selection as well as by the tick, so a newly chosen place does not show the last
    /// one's time for up to a second.
    /// </summary>
    private void ShowWait(OrderBoardItemData place)
    {
        lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(place.GetRemainTime());
        lbl_cost_gem.Text = $"{place.GetSpeedupCostGem()}";
    }

    private void ShowLine(int index, StructIDNum? line)
    {
        tex_cost_item[index].Node.Active = lbl_cost_num[index].Node.Active = btn_info_cost_nums[index].Active = line != null;
        if (line == null) return;
        var (item, held) = (new BagItemData(line.ItemId), BagDataManager.Instance.GetItemCountById(line.ItemId));
        tex_cost_item[index].SetTexture(item.icon);
        lbl_cost_num[index].Text = $"{held}/{line.ItemNum}";
        // Holding 3 of 5 gives "3/5" in the lack colour; from 5 on it is the full colour.
        lbl_cost_num[index].Colour = held < line.ItemNum ? SettingConfig.Instance.OrderLackColor : SettingConfig.Instance.FullColor;
        EventListener.Get(btn_info_cost_nums[index]).onClick = it => tips_item.GrowOver(it, item, Hide);
    }

    private void Deliver()
    {
        if (Selected is not { } order || Data.GetDeliverCoolDown() < 1)
        {
            HUDController.Tell("order.not.back.tips", UtilsFunc.formatH2M2S2Timer(Data.GetDeliverWait()));
            return;
        }
        // A filled order goes out at once. An unfilled one is refused away from home, while at
        // home the player is first asked to buy the rest.
        if (order.IsFinish()) Send(buy: false);
        else if (!IsAtHome) HUDController.Tell("tips.ordertask.notenough");
        else
        {
            PlayConfirm();
            BuyOrderItemView.Show(order.GetCostItemIdsNums(), () => Send(buy: true));
        }

        void Send(bool buy)
        {
            // by the boosters that work now
            var rewards = order.GetRewards();
            // Made when the request goes out and called by Celebrate when the reply is in.
            var close = WhileOpen(Hide);
            Data.RequestDeliver(order, buy, () => Celebrate(close, rewards, order.IsItemReward()));
        }
    }

    /// <summary>
    /// True ranks above false in MaxBy, so a note that can be filled is chosen first, and otherwise
    /// the first one with an order. If none has one, the selection stays as it is.
    /// </summary>
    private void Celebrate(Action close, List<ClaimRewardsView.RewardItemNumDivided> rewards, bool has_gift)
    {
        PlayConfirm();
        Courier.TakeGoods();
        // whoever comes back finds a note to fill, not the place that has just become empty
        order_items.Where(static it => it.Node.Active && it.item_data is { end_time: 0 }).MaxBy(static it => it.item_data!.IsFinish())?.SetSelected(true);
        close();
        ClaimRewardsView.Show(rewards, useMask: false);
        if (has_gift) TimerManager.Instance.DelayCallFunc(static _ => InTurn.Instance.Show(LayoutType.OrderBoardItemRewardAnimView), GiftSeconds);
    }
}
