using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>The merchant ship: what she wants and pays while she is in port, and before that how long she is still at sea.</summary>
public sealed class MerchantShipView : LayoutBase
{
    public Label lbl_desc_status, lbl_next_time;
    /// <summary>Shown while she is at sea, and while she is in port.</summary>
    public Node ShipNextInfo, ShipCurInfo;

    public ShipTargetUIItem[] targetUIItems;
    /// <summary>What full rows pay, and a mark on what is earned.</summary>
    public RewardItemEx[] tex_rewards;
    public Node[] spr_mark;
    public Label pays;
    public Node pay;
    public Node btn_deal;
    public ShipDealInfoItem deal_info_item;

    /// <summary>What her first row will want.</summary>
    public RawImage[] tex_deal_ids;
    public StuffTipsItem tipsItem;
    public SkipPanel skip;

    private OrderShipInfo _ship_info = new();
    private bool is_start;
    private int shown_time;

    /// <summary>Where the pay of a place begins to fly that is being loaded. Whoever refuses the load takes it out again.</summary>
    public static Queue<Vector3> AnimStartPos { get; } = [];

    private static OrderMerchantShipDataManager Data => OrderMerchantShipDataManager.Instance;
    private static bool IsVisit => MapManager.Instance.is_current_visit;

    /// <summary>Opens the window. What the last voyage has paid is handed over first.</summary>
    public static void Show()
    {
        if (IsVisit)
        {
            if (Data.CurInfo is not { } theirs) Logger.LogError("他人商船信息不存在");
            else if (OrderMerchantShipDataManager.IsInPort(theirs)) GUIManager.Instance.ShowLayout(LayoutType.MerchantShipView);
        }
        else if (Data.CurInfo is { LastRewardIds.Count: > 0 }) Data.RequestReward();
        else
        {
            Data.RequestShip();
            if (Data.CurInfo != null) GUIManager.Instance.ShowLayout(LayoutType.MerchantShipView);
        }
    }

    /// <summary>Tells about a place of the hold. Guests can fill only what they are asked for.</summary>
    public static void s_ShowDealInfo(Node trans_parent, OrderHelp deal_info, int cur_index)
    {
        if (IsVisit && !deal_info.SendHelp) return;
        if (GUIManager.Live<MerchantShipView>() is { } view)
            view.deal_info_item.SetData(trans_parent, deal_info, cur_index, is_top: cur_index >= view._ship_info.RowLength);
    }

    public override void OnShow()
    {
        _ship_info = new();
        deal_info_item.Node.Active = tipsItem.Node.Active = false;
        Listen(EventConfig.SHIP_INFO_UPDATE, EventUpdateShipInfo);
        Listen(EventConfig.BAG_INFO_UPDATE, ShowRows);
        EventUpdateShipInfo();
        if (!IsVisit) Data.Greet();
    }

    public override void OnHide() => AnimStartPos.Clear();

    public void SetData(OrderShipInfo shipInfo)
    {
        bool was_full = _ship_info.IsFull;
        _ship_info = shipInfo;
        is_start = OrderMerchantShipDataManager.IsInPort(_ship_info);
        shown_time = -1;
        ShipCurInfo.Active = is_start;
        ShipNextInfo.Active = !is_start;
        lbl_desc_status.Text = UtilsFunc.I18n(is_start ? "ui.merchantship.remaining" : "ui.arrivaltime.next");
        if (!is_start)
        {
            ShowVoyage();
            return;
        }
        ShowRows();
        pays.Node.Active = pay.Active = _ship_info.RewardIds.Count > 0;
        pays.Text = IsVisit ? UtilsFunc.I18n("ui.merchantship.pays.host", UserNames.OfHost) : UtilsFunc.I18n("ui.merchantship.pays");
        RewardItemEx.Fill(tex_rewards, _ship_info.RewardIds, tell: true);
        for (int i = 0; i < spr_mark.Length; i++) spr_mark[i].Active = i < _ship_info.FullRows;
        btn_deal.Active = !IsVisit;
        if (_ship_info.IsFull && !was_full && !IsVisit) OnSendMerchentShip();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_deal).onClick = _ => OnSendMerchentShip();
    }

    protected override void OnUpdate()
    {
        if (!isShow || IsClosing) return;
        btn_deal.Get<PressFeel>()!.Usable = !Data.RequestLock;
        int left = is_start ? OrderMerchantShipDataManager.GetStayLeft(_ship_info) : _ship_info.StartTime - TimeManager.Instance.GetServerTime();
        if (left == shown_time) return;
        shown_time = left;
        lbl_next_time.Text = UtilsFunc.formatH2M2S2Timer(Math.Max(0, left));
        // friends may load a place while the player looks on
        if (!IsVisit && Data.IsHaveAskHelp()) Data.RequestShip();
        // she comes in, or leaves: that is seen at the quay
        if (left <= 0) Hide();
    }

    private void EventUpdateShipInfo()
    {
        if (Data.CurInfo is not { OrderHelps.Count: > 0 } info) Hide();
        // when she has been sent away, the window does not turn round any more
        else if (!IsClosing) SetData(info);
    }

    private void ShowRows()
    {
        if (!is_start) return;
        for (int i = 0; i < targetUIItems.Length; i++) targetUIItems[i].SetData(_ship_info.Row(i), i);
    }

    private void ShowVoyage()
    {
        skip.SetData(AdsUIType.TradeShip, 0, () => MerchantShips.GemsToSkip(Data.GetNextShipTime()), Data.RequestSpeedUp);
        var row = _ship_info.Row(0);
        for (int i = 0; i < tex_deal_ids.Length; i++)
        {
            tex_deal_ids[i].Node.Parent!.Active = i < row.Count;
            if (i >= row.Count) continue;
            var item = new BagItemData(row[i].ItemId);
            tex_deal_ids[i].SetTexture(item.icon);
            EventListener.Get(tex_deal_ids[i].Node).onClick = it => tipsItem.GrowOver(it, item, Hide);
        }
    }

    /// <summary>Asks before she leaves; with a full hold there is no question.</summary>
    private void OnSendMerchentShip()
    {
        bool full = _ship_info.IsFull;
        ConfirmView.Show(UtilsFunc.I18n(full ? "ui.congratulations" : "ui.attention"), UtilsFunc.I18n(full ? "ui.full.merchant" : "ui.nextmerchant.1"), true, () =>
        {
            SendAllThankNote();
            Data.RequestLeave();
            Hide();
        }, full, full ? UtilsFunc.I18n("ui.sail.tips") : null, null, null, null, false, false, ConfirmView.Top);
    }

    private void SendAllThankNote()
    {
        foreach (var row in targetUIItems) row.SendThankNote();
    }
}
