/*
 * Fills one island tile and decides what a tap on it does. setData sorts the island into coming
 * soon, too high a level, ready to unlock, or open, and text, mask and tap all follow from that.
 * The state is worked out once per call, so setData has to run again after an unlock or a level
 * gain.
 */
namespace QuayMeadow.Game;

/// <summary>An island to choose, or to open first.</summary>
public sealed class IslandModuleScript : Component
{
    public RawImage textureIma;
    public Label islandName, timeTx, unlockText, lbl_lv;
    /// <summary>Lies over what the player cannot open yet.</summary>
    public Node islandMask;
    public RawImage[] specialtyTex;
    /// <summary>Seen on an open island.</summary>
    public Node needHide, btn_lv;

    /// <param name="island_ID">the island</param>
    /// <param name="choose">called for one that is open</param>
    public void setData(int island_ID, Action<int> choose)
    {
        var island = IslandConfig.GetRow(island_ID)!;
        textureIma.SetTexture(island.res_bg_name);
        islandName.Text = UtilsFunc.I18n(island.name);
        timeTx.Text = TripForecast.Time(island);
        // Runs over the slots, not the rewards: the island needs at least as many rewards as there
        // are slots.
        for (int i = 0; i < specialtyTex.Length; i++) specialtyTex[i].SetTexture(new BagItemData(island.reward[i].id).icon);

        // Coming soon outranks everything: it makes both open and reached false, whatever the
        // player's level.
        bool soon = IslandDataManager.IslockIsland(island_ID), open = !soon && IslandDataManager.Instance.IsUnlocked(island_ID);
        bool reached = !soon && PlayerDataManager.Instance.Player!.Level >= island.unlock_level;
        unlockText.Text = soon ? UtilsFunc.I18n("map.coming.soon") : reached ? UtilsFunc.I18n("wharf.unlock.island1") : UtilsFunc.I18n("wharf.unlock.island", island.unlock_level);
        needHide.Active = open;
        unlockText.Node.Active = !open;
        islandMask.Active = !reached;
        // An island that is neither open nor reached ignores the tap.
        EventListener.Get(Node).onClick = _ =>
        {
            if (open) choose(island_ID);
            else if (reached) UnlockCostView.ShowIsland(island);
        };

        btn_lv.Active = open && AcademyDataManager.Instance.IsAcademyUnlocked();
        lbl_lv.Text = $"{AcademyDataManager.Instance.getBuildingLv(island_ID)}";
        EventListener.Get(btn_lv).onClick = _ => AcademyUpgradeView.Show(island_ID, null);
    }
}
