using Player;

namespace QuayMeadow.Game;

/// <summary>A trader on an island: four things for gold, a special one that does not wait for ever, and a present for all of it.</summary>
public sealed class TraderView : LayoutBase
{
    public Node btn_claim_all, obj_claimed, clock;
    public RawImage tex_figure;
    public Label lbl_title, lbl_words, lbl_limited_time, lbl_again;
    public TraderDealUIItem[] simple_deals;
    public TraderDealUIItem limited_deal;
    public RewardItemEx[] special_rewards, all_rewards;

    private int _map_item_id, _trader_id, shown_time;

    private static MapTraderDataManager Data => MapTraderDataManager.Instance;

    /// <summary>Opens the window, once it is known what the trader wants.</summary>
    /// <param name="trader_id">of the trader on the map</param>
    public static void Show(int trader_id)
    {
        if (Data.GetTraderInfoByID(trader_id) is { } known && !(known.Status == RewardStatus.Claimed && TimeLeft(known) <= 0)) Open();
        else Data.RequestAppear(trader_id, Open);

        void Open()
        {
            // a server may say nothing of them
            if (Data.GetTraderInfoByID(trader_id) != null) GUIManager.Instance.ShowLayout<TraderView>(view => view.SetData(trader_id));
        }
    }

    /// <summary>What a trader hands over takes the window's place.</summary>
    /// <param name="gifts">what it is</param>
    /// <param name="then">runs when the player has taken it</param>
    public static void ShowGifts(List<StructIDNum> gifts, Action? then = null)
    {
        GUIManager.Instance.HideLayout(LayoutType.TraderView);
        ClaimChestRewardsView.Show(gifts, then);
    }

    public override void OnShow()
    {
        Listen(EventConfig.TRADER_INFO_UPDATE, EventRefresh);
        Listen(EventConfig.BAG_INFO_UPDATE, EventRefresh);
    }

    public void SetData(int item_id)
    {
        if (Data.GetTraderInfoByID(item_id) is not { } trader || MapManager.Instance.GetGameObjectData(item_id) is not { } person) return;
        (_map_item_id, _trader_id) = (item_id, person.trader_id);
        var (row, wishes) = (NPCConfig.GetRow(person.resource_id)!, OrderBusinessmanConfig.GetRow(_trader_id)!);
        tex_figure.SetTexture(row.Portrait);
        lbl_title.Text = UtilsFunc.I18n(row.name);
        lbl_words.Text = UtilsFunc.I18n($"trader.words.{row.id}");

        for (int i = 0; i < simple_deals.Length; i++) simple_deals[i].SetData(item_id, _trader_id, i);
        limited_deal.SetData(item_id, _trader_id, Traders.Special);
        RewardItemEx.Fill(special_rewards, [.. wishes.SpecialGifts], tell: true);
        RewardItemEx.Fill(all_rewards, [.. wishes.CompleteGifts], tell: true);
        ShowTime(trader);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_claim_all).onClick = _ =>
        {
            List<StructIDNum> gifts = [.. OrderBusinessmanConfig.GetRow(_trader_id)!.CompleteGifts];
            Data.RequestAward(_map_item_id, () => ShowGifts(gifts));
        };
    }

    protected override void OnUpdate()
    {
        if (!isShow || Data.GetTraderInfoByID(_map_item_id) is not { } trader || TimeLeft(trader) == shown_time) return;
        if (shown_time > 0 && TimeLeft(trader) <= 0) EventRefresh();
        else ShowTime(trader);
    }

    private static int TimeLeft(BusinessmanInfo trader) => trader.EndTime - TimeManager.Instance.GetServerTime();

    private void EventRefresh() => SetData(_map_item_id);

    private void ShowTime(BusinessmanInfo trader)
    {
        shown_time = TimeLeft(trader);
        string left = UtilsFunc.formatH2M2S2Timer(Math.Max(0, shown_time));
        bool sold = trader.SaleInfoes![Traders.Special] == 0;
        clock.Active = !sold && shown_time > 0;
        lbl_limited_time.Text = clock.Active ? left : UtilsFunc.I18n(sold ? "ui.sold.title" : "ui.expired.tips");
        obj_claimed.Active = trader.Status == RewardStatus.Claimed;
        // who has sailed on has a day left here: what the trader thinks of after that is of no use
        bool closes = MapChapterDataManager.Instance.GetMapInfo(MapManager.Instance.CurMapId) is { Timestamp: not 0 and var end } && end <= trader.EndTime;
        lbl_again.Text = closes ? UtilsFunc.I18n("ui.trader.farewell") : UtilsFunc.I18n("ui.trader.again", left);
        btn_claim_all.Active = !obj_claimed.Active && trader.HasAll(TimeManager.Instance.GetServerTime());
    }
}
