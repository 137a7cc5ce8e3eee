/*
 * Fills an island's sign from its config, the player's level and the academy. SetData chooses
 * between the open and the closed look, and WhyClosed supplies the reason that a closed island
 * shows in place of its unlock button. The two click handlers are set once and use the id of the
 * latest SetData.
 */
namespace QuayMeadow.Game;

/// <summary>The sign over an island: its name, its academy, or what keeps boats from it.</summary>
public sealed class Island3dIslandInfoHud : Component
{
    public Label txt_name, txt_name_open, txt_level, txt_name_lock, txt_lock_tips;
    public Node name_plate, name_board, obj_star, obj_unlock, btn_unlock, lock_tips;

    private int _island_id;

    /// <summary>Null for an island that the player can open.</summary>
    public static string? WhyClosed(IslandConfig island) =>
        IslandDataManager.IslockIsland(island.id) ? UtilsFunc.I18n("map.coming.soon")
        : PlayerDataManager.Instance.Player!.Level < island.unlock_level ? UtilsFunc.I18n("wharf.unlock.island", island.unlock_level)
        : null;

    public void SetData(int island_id, bool is_current)
    {
        _island_id = island_id;
        var island = IslandConfig.GetRow(island_id)!;
        bool open = IslandDataManager.Instance.IsUnlocked(island_id);
        txt_name.Text = txt_name_open.Text = txt_name_lock.Text = UtilsFunc.I18n(island.name);
        // An open island shows one of the two names, a closed one neither.
        name_plate.Active = open && is_current;
        name_board.Active = open && !is_current;
        obj_star.Active = open && AcademyDataManager.Instance.IsAcademyUnlocked();
        txt_level.Text = $"{AcademyDataManager.Instance.getBuildingLv(island_id)}";

        // At level 5 an island for level 8 gives a reason and no button; from level 8 on the
        // button shows, unless the island is coming soon.
        string? reason = WhyClosed(island);
        obj_unlock.Active = !open;
        lock_tips.Active = reason != null;
        txt_lock_tips.Text = reason ?? "";
        btn_unlock.Active = reason == null;
    }

    protected override void OnCreate()
    {
        EventListener.Get(obj_star).onClick = _ => AcademyUpgradeView.Show(_island_id, null);
        EventListener.Get(btn_unlock).onClick = _ => UnlockCostView.ShowIsland(IslandConfig.GetRow(_island_id)!);
    }
}
