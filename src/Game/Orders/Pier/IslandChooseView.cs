/*
 * Offers the islands for one boat: Show keeps the boat's id, Refresh redraws each island when the
 * pier or the academy changes, and a choice closes this window before opening the dispatch window
 * with that island and boat.
 */
namespace QuayMeadow.Game;

/// <summary>Where shall the boat go?</summary>
public sealed class IslandChooseView : LayoutBase
{
    /// <summary>The first one stands for island 1.</summary>
    public IslandModuleScript[] islandObject;

    private int ship_ID;

    public static void Show(int _ship_ID) => GUIManager.Instance.ShowLayout<IslandChooseView>(view => view.setData(_ship_ID));

    public override void OnShow()
    {
        Listen(EventConfig.ISLAND_INFO_UPDATE, Refresh);
        Listen(EventConfig.ACADEMY_INFO_UPDATE, Refresh);
    }

    public void setData(int ship)
    {
        ship_ID = ship;
        Refresh();
    }

    public void Refresh()
    {
        for (int i = 0; i < islandObject.Length; i++) islandObject[i].setData(i + 1, Choose);
    }

    private void Choose(int island)
    {
        Hide();
        IslandDispatchView.show(island, ship_ID);
    }
}
