/*
 * Fills one card of the rift's key list. SetData keeps the given info and picks one of three
 * looks: coming soon, cooling down, or ready, the last either for sale at the gate or usable from
 * the bag. While the cooldown shows, OnUpdate drives ShowTime, which calls SetData again with the
 * same info once the wait is over, so the card turns ready by itself. Clicks end in requests to
 * RiftDataManager, with a question about gems or gold before those that cost something.
 */
using static QuayMeadow.Game.RiftDataManager;

namespace QuayMeadow.Game;

/// <summary>A key to the rift: one that lies at the gate or will wash up there, one from the bag, or the word where the next place comes from.</summary>
public sealed class RiftKeyItem : Component
{
    public Node obj_key, obj_locked, bg_key_select, bg_key_cooldown, obj_gold_enter, btn_gold_enter, btn_delete_key, btn_skip, btn_use_bag;
    public Label key_name, text_cooldown_time, text_btn_tips, gold_price, skip_price, unlock_map_name;
    public RawImage key_icon, price_icon;
    public RawImage[] rewards;

    private RiftKeyInfo _info;
    /// <summary>
    /// The seconds last written to the labels, so that frames within the same second change
    /// nothing. SetData puts it back to 0 because a card may be filled with another key.
    /// </summary>
    private int shown_left;

    private static RiftDataManager Rift => RiftDataManager.Instance;

    /// <summary>
    /// Info without server_info counts as 0, so only a key that the server has placed can cool
    /// down. A RefreshTime of 1000 at server time 940 gives 60; after 1000 the result is negative.
    /// </summary>
    private int SecondsLeft => _info.server_info is { } place ? place.RefreshTime - TimeManager.Instance.GetServerTime() : 0;

    public void SetData(RiftKeyInfo info)
    {
        _info = info;
        shown_left = 0;
        bool is_cooling = SecondsLeft > 0;
        obj_locked.Active = info.type == RIFT_KEY_TYPE.COMING_SOON;
        obj_key.Active = !obj_locked.Active;
        bg_key_cooldown.Active = btn_skip.Active = is_cooling;
        bg_key_select.Active = !is_cooling;
        btn_use_bag.Active = info.type == RIFT_KEY_TYPE.IN_BAG;
        obj_gold_enter.Active = btn_delete_key.Active = info.type == RIFT_KEY_TYPE.SERVER && !is_cooling;
        text_btn_tips.Node.Active = is_cooling || btn_use_bag.Active;
        // Coming soon is tested first, as such a card needs no key row. The key's id comes from
        // server_info where there is one, otherwise from item_id, and that id must have a row in
        // RiftKeyConfig.
        if (obj_locked.Active) SetComingSoon();
        else if (is_cooling) SetCooling();
        else SetReady(RiftKeyConfig.GetRow(info.server_info?.KeyId ?? info.item_id)!);
    }

    protected override void OnUpdate()
    {
        if (bg_key_cooldown.Active) ShowTime();
    }

    private void SetComingSoon()
    {
        int map = _info.open_map_level;
        unlock_map_name.Text = UtilsFunc.I18n(MapConfig.GetRow(map)!.name);
        EventListener.Get(obj_locked).onClick = _ =>
        {
            GUIManager.Instance.HideLayout(LayoutType.RiftView);
            TaskDataManager.Instance.GotoMapID(map);
        };
    }

    private void SetCooling()
    {
        key_name.Text = UtilsFunc.I18n("mystery.newkeyin");
        text_btn_tips.Text = UtilsFunc.I18n("mystery.skip");
        ShowTime();
        EventListener.Get(btn_skip).onClick = _ => RequestSkipWaiting();
    }

    private void SetReady(RiftKeyConfig key)
    {
        key_name.Text = UtilsFunc.I18n(key.name);
        key_icon.SetTexture(new BagItemData(key.id).icon);
        // The card has a fixed number of picture slots. With five slots and three entries in
        // rare_res, slots 0 to 2 are filled and 3 and 4 are hidden; entries beyond the last slot
        // are not shown.
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Node.Active = i < key.rare_res.Count;
            if (!rewards[i].Node.Active) continue;
            int item = GetMainOutputByResourceTypeId(key.rare_res[i].type);
            rewards[i].SetTexture(new BagItemData(item).icon);
            ItemTipsView.ShowWhileHeld(rewards[i].Node, item);
        }
        if (_info.server_info is { } place)
        {
            price_icon.SetTexture(new BagItemData(key.price_id).icon);
            gold_price.Text = $"{key.price_num}";
            EventListener.Get(btn_gold_enter).onClick = _ =>
                ConfirmView.Ask(UtilsFunc.I18n("mystery.key.buy.title"), UtilsFunc.I18n("mystery.key.buy.tips"), () => RequestOpenMapByIndex(place),
                    yes: UtilsFunc.I18n("btn.confirm"), no: UtilsFunc.I18n("btn.cancel"));
            EventListener.Get(btn_delete_key).onClick = _ => RequestDeleteKey();
            return;
        }
        text_btn_tips.Text = UtilsFunc.I18n("mystery.own", BagDataManager.Instance.GetItemCountById(key.id));
        EventListener.Get(btn_use_bag).onClick = _ => RequestOpenMapByItem();
    }

    private void RequestOpenMapByItem() => Rift.RequestOpen(_info.item_id);
    private void RequestDeleteKey() => Rift.RequestDelete(_info.server_info!);

    private void RequestSkipWaiting()
    {
        var place = _info.server_info!;
        // The wait is measured again at the click, since it may have ended after the card was
        // drawn; then nothing is asked or paid.
        if (SecondsLeft > 0) CostGemConfirmView.Show(Rift.GetKeySkipCost(place), UtilsFunc.I18n("gems.for.wait"), () => Rift.RequestSkipWaiting(place));
    }

    /// <summary>
    /// A price in gems goes through the gem question. Any other price_id is checked against the
    /// player's gold: at a price of 500, 499 gold opens the gold page and 500 sends the request.
    /// </summary>
    private static void RequestOpenMapByIndex(Player.RiftKeyInfo place)
    {
        var key = RiftKeyConfig.GetRow(place.KeyId)!;
        if (key.price_id == ItemIds.Gem) CostGemConfirmView.Show(key.price_num, UtilsFunc.I18n(key.name), () => Rift.RequestOpen(place));
        else if (PlayerDataManager.Instance.GetGoldNum() < key.price_num) PaymentView.Show(PaymentView.GoldPage);
        else Rift.RequestOpen(place);
    }

    private void ShowTime()
    {
        int left = SecondsLeft;
        if (left == shown_left) return;
        shown_left = left;
        // it has washed up: the card becomes that of a key
        if (left <= 0)
        {
            // Hides the cooldown, which also stops OnUpdate from coming here again.
            SetData(_info);
            return;
        }
        text_cooldown_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        skip_price.Text = $"{Rift.GetKeySkipCost(_info.server_info!)}";
    }
}
