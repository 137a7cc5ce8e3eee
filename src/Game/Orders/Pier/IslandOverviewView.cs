/*
 * Shows the player's berths as a list with the count of free boats above it, and rebuilds both
 * whenever island or player data changes.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>All boats, and the next one to be had.</summary>
public sealed class IslandOverviewView : LayoutBase
{
    public Node btn_tips;
    public Label txt_free_ship;
    public ListView lv_ships;

    private List<PierShip?> ship_count = [];

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.IslandOverviewView);

    public override void OnShow()
    {
        Listen(EventConfig.ISLAND_INFO_UPDATE, Refresh);
        // The row for the next boat depends on the player's level, so player changes matter here
        // too.
        Listen(EventConfig.PLAYER_INFO_UPDATE, Refresh);
        EventListener.Get(btn_tips).onClick = static _ => IslandTipsView.Show();
        lv_ships.item_temp.Active = false;
        lv_ships.getItemCountHandler = () => ship_count.Count;
        lv_ships.updateItemHandler = (cell, index) => cell.Get<IslandShipItem>()!.SetData(ship_count[index]);
        Refresh();
    }

    public void Refresh()
    {
        txt_free_ship.Text = UtilsFunc.I18n("wharf.free.ship") + IslandDataManager.Instance.GetFreeShipCount();
        // Replaced before ReloadData, because the list handlers read this field for the count and
        // for each row.
        ship_count = IslandDataManager.Instance.GetBerths();
        lv_ships.ReloadData();
    }
}
