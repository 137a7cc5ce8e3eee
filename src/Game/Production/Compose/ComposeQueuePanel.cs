/*
 * Draws the queue of one workshop and collects its pieces as they become ready. SetData chooses
 * the building and must come before anything that reads it; from then on UpdateQueue compares the
 * server's data with what is drawn in every frame and touches only what differs. Two kinds of
 * flying pictures lie over the places: those on their way in, which keep their place blank until
 * Land, and a single one for the finished product. Clear ends the incoming flights and lets a
 * piece be collected anew.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The queue of a workshop: what is being made, what waits, and the places that can still be had. It looks anew in every frame.</summary>
public sealed class ComposeQueuePanel : Component
{
    private const float FlightSeconds = 0.6f;

    /// <summary>One for each place; a workshop that has more shows no more.</summary>
    public Node[] queue_items;
    public RawImage[] queue_item_icons;
    /// <summary>How long a lent place is kept.</summary>
    public Label[] queue_item_text;
    public Label lbl_complete_time, lbl_speed_up_cost, lbl_free_speed_up, lbl_add_queue_price;
    public Node btn_speed_up, btn_add_queue_num;
    public RawImage effect_icon;
    public Node panel_effect;

    // products on their way, by place
    private RawImage?[] effect_queue_cur_use_ = [];
    private readonly Stack<RawImage> effect_queue_free_ = [];
    /// <summary>
    /// By place: the product drawn there, 0 for an empty place, -1 for one that was never drawn.
    /// </summary>
    private int[] shown_products = [];
    private RawImage? effect_done;
    private BaseGameObjectData building = null!;
    // pieces that were celebrated, and collected
    private int celebrated, collected;
    /// <summary>
    /// What the labels say now, so that a text is built again only when its number changes.
    /// </summary>
    private int shown_rest, shown_price, shown_lent;

    private static ComposeDataManager Data => ComposeDataManager.Instance;
    private static bool CostsGems => StoryDataManager.Instance.IsStoryFinish(Composing.FirstSpeedUpStory);

    private List<ComposeItem> Pieces => Data.GetComposeListByBuilding(building.id);

    public void SetData(BaseGameObjectData building_data)
    {
        building = building_data;
        int capacity = Data.GetCapacity(building);
        for (int i = 0; i < queue_items.Length; i++) queue_items[i].Active = i < capacity;
        var prices = MapBuildingConfig.GetRow(building.resource_id)!.queue_unlock;
        // A lent place counts as if it were bought: with 4 prices, 3 bought places and a lent one
        // the button is hidden, and without the loan it offers prices[3].
        btn_add_queue_num.Active = building.queue_num + (IsLentPlace ? 1 : 0) < prices.Length;
        if (building.queue_num < prices.Length) lbl_add_queue_price.Text = $"{prices[building.queue_num]}";
        (shown_rest, shown_price, shown_lent) = (-1, -1, int.MinValue);
        // The values just reset match no real ones, so the labels are written again even if the
        // new workshop has the same numbers.
        UpdateQueue();
    }

    /// <summary>The product flies from the workshop into its place. To be called before it is asked for.</summary>
    /// <param name="product">what it is</param>
    /// <param name="from">the workshop</param>
    public void ShowEffect(int product, Node from)
    {
        // With 2 places occupied out of 4 the search starts at index 2 and may go to 3, passing
        // places that something already flies to. With all 4 occupied it starts beyond the last
        // one and nothing flies.
        int place = Data.GetOccupied(building.id), last = Math.Min(Data.GetCapacity(building), queue_items.Length) - 1;
        while (place < last && effect_queue_cur_use_[place] != null) place++;
        if (place > last) return;
        // When the last place has a flight already, its picture is taken over and starts again;
        // otherwise a spare one is used before a new one is cloned.
        var icon = effect_queue_cur_use_[place] ??= effect_queue_free_.Count > 0 ? effect_queue_free_.Pop() : NewIcon();
        Tween.Kill(icon.Node);
        icon.Node.Active = true;
        icon.SetTexture(new BagItemData(product).icon);
        (icon.Node.Position, icon.Node.Scale) = (from.Position, new(1.8f));
        Tween.Scale(icon.Node, 1, FlightSeconds);
        TweenHelper.DOMoveParabola(icon.Node, queue_item_icons[place].Node.Position, FlightSeconds, onComplete: () => Land(place));
    }

    /// <summary>A product is ready and flies to where the player keeps it.</summary>
    public void ShowDoneEffect(int config_id, int server_id)
    {
        // A piece that was sped up may show up as ready in ShowFirst as well; the id keeps it from
        // flying twice.
        if (server_id == celebrated) return;
        celebrated = server_id;
        var icon = effect_done ??= NewIcon();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.item_finish);
        // The movement runs on the node and the fade on the picture, so both must be ended. A fade
        // left from the piece before would hide this one in mid-flight.
        Tween.Kill(icon.Node);
        Tween.Kill(icon);
        icon.Node.Active = true;
        icon.Colour = Colour.White;
        icon.SetTexture(new BagItemData(config_id).icon);
        icon.Node.Position = queue_item_icons[0].Node.Position;
        TweenHelper.DOMoveParabola(icon.Node, GUIManager.Instance.posHelper.GetTransformByItemId(config_id, false).Position, FlightSeconds);
        // InQuint holds the fade back: halfway only about 3% of it is done (0.5 to the fifth), so
        // the product stays visible until it nearly arrives.
        Tween.Fade(icon, 0, FlightSeconds).Ease(Ease.InQuint).OnDone(() => icon.Node.Active = false);
    }

    /// <summary>An advert that was watched pays for the piece that is being made.</summary>
    public void FinishForAdvert(int building_id, int ad_id)
    {
        // The building comes from the offer and need not be the one shown here. If its queue is
        // empty, neither the flight nor the request happens.
        if (Data.GetComposeListByBuilding(building_id) is not [var first, ..]) return;
        ShowDoneEffect(first.ResourceId, first.Id);
        Data.RequestAdsSpeedProduction(building_id, ad_id);
    }

    /// <summary>Points at the place that can be bought.</summary>
    public void BtnAddQueueAction()
    {
        // A second call may come in the middle of the pulse, so it starts again from full size.
        Tween.Kill(btn_add_queue_num);
        btn_add_queue_num.Scale = new(1);
        new Sequence()
            .Append(Tween.Scale(btn_add_queue_num, 0.9f, 0.2f)).Append(Tween.Scale(btn_add_queue_num, 1.1f, 0.1f))
            .Append(Tween.Scale(btn_add_queue_num, 0.9f, 0.2f)).Append(Tween.Scale(btn_add_queue_num, 1, 0.1f));
    }

    /// <summary>The window closes: nothing may be left in the air.</summary>
    public void Clear()
    {
        for (int i = 0; i < effect_queue_cur_use_.Length; i++)
            if (effect_queue_cur_use_[i] != null) Land(i);
        if (effect_done != null) effect_done.Node.Active = false;
        // what could not be collected is tried again the next time
        collected = 0;
    }

    protected override void OnCreate()
    {
        effect_queue_cur_use_ = new RawImage?[queue_items.Length];
        // -1 is neither a product nor the 0 of an empty place, so the first Put draws every place.
        shown_products = [.. queue_items.Select(static _ => -1)];
        effect_icon.Node.Active = false;
        EventListener.Get(btn_speed_up).onClick = _ => SpeedUp();
        EventListener.Get(btn_add_queue_num).onClick = _ => AddPlace();
    }

    protected override void OnUpdate() => UpdateQueue();

    private bool IsLentPlace => Data.GetStartTimeByBuildId(building.id, out _);

    private void UpdateQueue()
    {
        bool full = FillPlaces();
        ShowFirst();
        ShowLentPlace(full);
    }

    /// <returns>whether something lies in every place</returns>
    private bool FillPlaces()
    {
        int places = Math.Min(Data.GetCapacity(building), queue_items.Length), place = 0;
        var pieces = Pieces;
        // Pieces at the head that are already sped up are skipped. With one of those, pieces A, B,
        // C, a buffered D and 4 places, the queue shows B, C, D and an empty place.
        for (int i = Data.GetComposeSpeedUpBuffer(building.id); i < pieces.Count && place < places; i++) Put(place++, pieces[i].ResourceId);
        foreach (int product in Data.GetComposeBuffer(building.id))
            if (place < places) Put(place++, product);
        // Must be read before the rest is blanked, since that moves the index on to the end. A
        // place whose product is still in flight counts as taken.
        bool full = place == places;
        while (place < queue_items.Length) Put(place++, 0);
        return full;
    }

    private void Put(int place, int product)
    {
        // until it has arrived
        if (effect_queue_cur_use_[place] != null) product = 0;
        if (shown_products[place] == product) return;
        shown_products[place] = product;
        queue_item_icons[place].Node.Active = product != 0;
        if (product != 0) queue_item_icons[place].SetTexture(new BagItemData(product).icon);
    }

    /// <summary>The first piece is counted down. When it is ready it is collected: nobody has to leave the window for it.</summary>
    private void ShowFirst()
    {
        // While a product flies into the first place there is no first piece: no countdown, no
        // button, and nothing is collected until it lands.
        var first = Pieces.Count > 0 && effect_queue_cur_use_[0] == null ? Pieces[0] : null;
        int rest = first == null ? 0 : first.EndTime - TimeManager.Instance.GetServerTime(), paid = Data.GetComposeSpeedUpBuffer(building.id);
        lbl_complete_time.Node.Active = rest > 0 && paid == 0;
        // Sped-up pieces hide the countdown, but the button stays as long as one piece is not paid
        // for: with 3 pieces it shows at 2 paid and goes at 3.
        btn_speed_up.Active = rest >= 1 && paid < Pieces.Count;
        // This runs in every frame, so the id makes sure that a ready piece is asked for once.
        if (first != null && rest < 1 && first.Id != collected)
        {
            collected = first.Id;
            ShowDoneEffect(first.ResourceId, first.Id);
            Data.RequestGetProduction(building.id);
        }
        if (rest == shown_rest || rest < 1) return;
        shown_rest = rest;
        lbl_complete_time.Text = UtilsFunc.formatH2M2S2Timer(rest);
        ShowPrice(Composing.GemsToFinish(rest, GlobalConfig.Number));
    }

    private void ShowPrice(int gems)
    {
        // Set before the early return, so that finishing the story swaps the two labels even if
        // the price stays the same.
        bool costs = CostsGems;
        lbl_speed_up_cost.Node.Active = costs;
        lbl_free_speed_up.Node.Active = !costs;
        if (gems == shown_price) return;
        shown_price = gems;
        lbl_speed_up_cost.Text = $"{gems}";
    }

    private void ShowLentPlace(bool full)
    {
        bool lent = Data.GetStartTimeByBuildId(building.id, out int left);
        // The lent place is the last one: with a capacity of 4 it is index 3.
        int place = Data.GetCapacity(building) - 1;
        for (int i = 0; i < queue_item_text.Length; i++) queue_item_text[i].Node.Active = lent && i == place;
        if (!lent) return;
        // A loan that ran out is given back only once a place is empty; until then the label stays
        // at zero in the warning colour. SetData leads back into this method, so it relies on the
        // request ending the loan in the local data at once.
        if (left < 0 && !full)
        {
            Data.RequestDeleteQueue(building.id);
            SetData(building);
            return;
        }
        if (left == shown_lent || place >= queue_item_text.Length) return;
        shown_lent = left;
        queue_item_text[place].Text = UtilsFunc.formatH2M2S2Timer(Math.Max(0, left));
        queue_item_text[place].Colour = left < 1 ? SettingConfig.Instance.PowerLackColor : Colour.White;
    }

    private void SpeedUp()
    {
        if (Pieces is not [var first, ..]) return;
        if (!CostsGems) Finish();
        else CostGemConfirmView.Show(Composing.GemsToFinish(first.EndTime - TimeManager.Instance.GetServerTime(), GlobalConfig.Number),
            UtilsFunc.I18n("gems.for.now", new BagItemData(first.ResourceId).Name), Finish);

        void Finish()
        {
            // it may have become ready while the player thought about it
            if (Pieces is not [var now, ..] || now != first) return;
            ShowDoneEffect(first.ResourceId, first.Id);
            Data.RequestSpeedProduction(building.id);
        }
    }

    private void AddPlace()
    {
        var prices = MapBuildingConfig.GetRow(building.resource_id)!.queue_unlock;
        // The number of bought places is the index of the next price. A purchase passes 0 where an
        // advert passes its id.
        if (building.queue_num < prices.Length) CostGemConfirmView.Show(prices[building.queue_num], UtilsFunc.I18n("gems.for.place"), () => Data.RequestAddQueue(building.id, 0));
    }

    private void Land(int place)
    {
        var icon = effect_queue_cur_use_[place]!;
        effect_queue_cur_use_[place] = null;
        // Clear also lands flights that are still under way; ending the movement keeps it from
        // landing a second time, when the place no longer holds a picture.
        Tween.Kill(icon.Node);
        icon.Node.Active = false;
        effect_queue_free_.Push(icon);
    }

    private RawImage NewIcon() => effect_icon.Node.Clone(panel_effect).Get<RawImage>()!;
}
