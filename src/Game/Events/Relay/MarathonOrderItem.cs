using Player;

namespace QuayMeadow.Game;

/// <summary>An order of a marathon on its bib. Where one was deleted, a clock tells when the next comes.</summary>
public sealed class MarathonOrderItem : Component
{
    public Node face, obj_normal, obj_delete;
    /// <summary>Around the chosen one, and in place of the white bib for the one that runs.</summary>
    public Node selected, running;
    public RawImage icon, icon_point;
    public Label points, txt_num, time_left;
    /// <summary>An advert can bring the next order at once.</summary>
    public Node img_clock, img_ads;

    private MarathonOrder? _order_info;
    private int shown_time;

    public void SetData(MarathonOrder order, bool is_selected)
    {
        _order_info = order;
        face.Active = !MarathonDataManager.IsGap(order);
        if (!face.Active) return;
        bool is_deleted = order.Status == MarathonOrders.Deleted;
        (selected.Active, running.Active) = (is_selected, order.Status == MarathonOrders.Running);
        (obj_normal.Active, obj_delete.Active) = (!is_deleted, is_deleted);
        if (!is_deleted && MarathonDataManager.RowOf(order) is { } row)
        {
            icon.SetTexture(row.GetIcon());
            icon_point.SetTexture(RankingDataManager.Instance.GetPointIcon());
            points.Text = $"{row.points}";
            txt_num.Text = running.Active ? $"{order.Progress}/{row.target_num}" : $"x{row.target_num}";
        }
        shown_time = -1;
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (_order_info is not { Status: > MarathonOrders.Offered } order)
        {
            time_left.Text = "";
            return;
        }
        if (obj_delete.Active)
        {
            img_ads.Active = AdsDataManager.Instance.GetAdsByType(AdsUIType.MrathonOrderBoard)?.building_id == order.Index;
            img_clock.Active = !img_ads.Active;
        }
        int left = order.IsFull(MarathonDataManager.RowOf(order)) ? 0 : Math.Max(0, order.EndTime - TimeManager.Instance.GetServerTime());
        if (left == shown_time) return;
        shown_time = left;
        time_left.Text = left > 0 ? UtilsFunc.formatH2M2S2Timer(left) : "";
    }
}
