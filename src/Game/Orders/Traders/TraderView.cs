using Player;

namespace QuayMeadow.Game;

/// <summary>A trader on an island: four things for gold, a special one that does not wait for ever, and a present for all of it.</summary>
public sealed class TraderView : LayoutBase
{
    public Node mask, btn_close, btn_claim_all, obj_claimed;
    public RawImage tex_figure;
    public Label lbl_title, lbl_words, lbl_limited_time;
    public TraderDealUIItem[] simple_deals;
    public TraderDealUIItem limited_deal;
    public RewardItemEx[] special_rewards, all_rewards;

    private int _map_item_id, shown_time;

    private static MapTraderDataManager Data => MapTraderDataManager.Instance;

    private BusinessmanInfo? Trader => Data.GetTraderInfoByID(_map_item_id);

    /// <summary>Opens the window, once it is known what the trader wants.</summary>
    /// <param name="trader_id">of the trader on the map</param>
    public static void Show(int trader_id)
    {
        if (Data.GetTraderInfoByID(trader_id) is { } known && !(known.Status == RewardStatus.Claimed && TimeLeft(known) <= 0)) Open();
        else Data.RequestAppear(trader_id, Open);

        void Open() => GUIManager.Instance.ShowLayout<TraderView>(view => view.SetData(trader_id));
    }

    public override void OnShow()
    {
        Listen(EventConfig.TRADER_INFO_UPDATE, Refresh);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
    }

    public void SetData(int item_id)
    {
        _map_item_id = item_id;
        int npc = MapManager.Instance.GetGameObjectData(item_id)!.resource_id;
        var row = NPCConfig.GetRow(npc)!;
        tex_figure.SetTexture([.. row.figure]);
        lbl_title.Text = UtilsFunc.I18n(row.name);
        lbl_words.Text = UtilsFunc.I18n($"trader.words.{npc}");
        Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        EventListener.Get(btn_claim_all).onClick = _ => Data.RequestAward(_map_item_id, Hide);
    }

    protected override void OnUpdate()
    {
        if (!isShow || Trader is not { } trader || TimeLeft(trader) == shown_time) return;
        bool ends = shown_time > 0 && TimeLeft(trader) <= 0;
        ShowTime(trader);
        if (ends) Refresh();
    }

    private static int TimeLeft(BusinessmanInfo trader) => trader.EndTime - TimeManager.Instance.GetServerTime();

    private void Refresh()
    {
        if (Trader is not { } trader || MapManager.Instance.GetGameObjectData(_map_item_id) is not { } person) return;
        var wishes = OrderBusinessmanConfig.GetRow(person.trader_id)!;
        for (int i = 0; i < simple_deals.Length; i++) simple_deals[i].SetData(trader, wishes, i);
        limited_deal.SetData(trader, wishes, Traders.Special);
        RewardItemEx.Fill(special_rewards, [.. wishes.SpecialGifts]);
        RewardItemEx.Fill(all_rewards, [.. wishes.CompleteGifts]);
        obj_claimed.Active = trader.Status == RewardStatus.Claimed;
        btn_claim_all.Active = !obj_claimed.Active;
        btn_claim_all.Get<PressFeel>()!.Usable = trader.HasAll(TimeManager.Instance.GetServerTime());
        ShowTime(trader);
    }

    private void ShowTime(BusinessmanInfo trader)
    {
        shown_time = TimeLeft(trader);
        string left = UtilsFunc.formatH2M2S2Timer(Math.Max(0, shown_time));
        lbl_limited_time.Text = trader.Status == RewardStatus.Claimed ? UtilsFunc.I18n("ui.trader.again", left)
            : trader.SaleInfoes![Traders.Special] == 0 ? UtilsFunc.I18n("ui.sold.title")
            : shown_time < 1 ? UtilsFunc.I18n("ui.expired.tips")
            : left;
    }
}
