/*
 * Shows one kind of goods at a time: SetShowType picks the rows for the kind and fills the cells
 * with them, and each cell then handles its own purchase. The free hour stands apart from the
 * rows: RefreshAdvert sets it when the kind changes and again when the advert news arrives while
 * the window is open.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Sells energy, bombs and workers' time for gems.</summary>
public sealed class GemChargeView : LayoutBase
{
    public Node tips_item;
    public Label lbl_title, tips_title, tips_desc;
    public GemChargeItem[] items;
    /// <summary>An hour of a worker's time, as long as an advert for it is on offer.</summary>
    public Node free_hour;
    public Label lbl_free_hour;
    public SliderEffect btn_free;

    private GemCostType shown;

    public enum GemCostType { power = 0, bomb = 1, worker = 2 }

    public static void Show(GemCostType kind) => GUIManager.Instance.ShowLayout<GemChargeView>(view => view.SetShowType(kind));

    public override void OnShow()
    {
        Listen(EventConfig.ADS_INFO_REDER, RefreshAdvert);
    }

    public void SetShowType(GemCostType kind)
    {
        // The wall comes first, and only from WallLevel on: energy then takes four cells,
        // otherwise three. Each id must have a row in the table, and rows beyond the length of
        // items are not shown.
        var (title, rows) = kind switch
        {
            GemCostType.power => ("ui.more.energy", PlayerDataManager.Instance.Player!.Level >= AdvertOffers.WallLevel ? (int[])[AdvertOffers.WallEnergy, 5, 4, 3] : [5, 4, 3]),
            GemCostType.bomb => ("ui.more.barrel", [6, 7, 8]),
            _ => ("ui.gembuying.worker", [9, 10, 11, 12]),
        };
        // Must be set before RefreshAdvert, which reads it to decide on the free hour.
        shown = kind;
        tips_item.Active = false;
        RefreshAdvert();
        lbl_title.Text = UtilsFunc.I18n(title);
        for (int i = 0; i < items.Length; i++)
        {
            items[i].Node.Active = i < rows.Length;
            if (i < rows.Length) Fill(items[i], rows[i]);
        }
    }

    // the window hears by itself when the offer has gone
    protected override void OnCreate() => EventListener.Get(btn_free.Node).onClick = static _ => GemBuying.Instance.Earn(AdsUIType.Worker, AdvertOffers.WorkerHour);

    private void RefreshAdvert()
    {
        free_hour.Active = shown == GemCostType.worker && AdsDataManager.Instance.GetAdsByType(AdsUIType.Worker) != null;
        lbl_free_hour.Text = AdsHelper.Words("ad.worker");
        // The countdown hides the hour once nothing is left, without waiting for an event.
        if (free_hour.Active) btn_free.SetData(AdsUIType.Worker, left => free_hour.Active = left > 0);
    }

    private void Fill(GemChargeItem item, int id)
    {
        item.SetData(id);
        EventListener.Get(item.Node).onLongPress = (cell, is_pressed) =>
        {
            // Release comes through here as well and hides the tip; the wall's cell has none.
            tips_item.Active = is_pressed && id != AdvertOffers.WallEnergy;
            if (!tips_item.Active) return;
            tips_item.Position = tips_item.Position with { X = cell.Position.X };
            tips_title.Text = item.Title;
            tips_desc.Text = UtilsFunc.I18n(GemBuyingConfig.GetRow(id)!.desc);
        };
    }
}
