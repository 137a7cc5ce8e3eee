namespace QuayMeadow.Game;

// What waits for the player on a map.
public sealed partial class MapManager
{
    /// <summary>The player's actor stands on the map: the cover can go.</summary>
    public void DoAfterInitFinish(bool is_have_air_bomb)
    {
        is_loading = false;
        GUIManager.Instance.HideLayout(LayoutType.SwitchSceneView, static _ => Milestones.Reach(Milestones.Island));
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAP_SWITCH_FINISH);
        LoginViewPopUp();
    }

    /// <summary>Opens the next window that waits for a login, one at a time: each calls this again when it closes.</summary>
    public void LoginViewPopUp() { }
}
