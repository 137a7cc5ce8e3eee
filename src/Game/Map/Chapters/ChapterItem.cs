/*
 * Shows one map with its state and passes a tap to the caller's callback; SetData sets every field
 * anew, so an item can be filled again.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A map in <see cref="ChapterView"/>.</summary>
public sealed class ChapterItem : Component
{
    public RawImage tex_map;
    public Label lbl_name, lbl_desc, lbl_state;
    public Node btn_go, obj_lock, obj_here;

    public void SetData(int map_id, Action<int> go)
    {
        var map = MapConfig.GetRow(map_id)!;
        bool is_here = map_id == MapManager.Instance.CurMapId, is_locked = MapChapterDataManager.Instance.GetMapStatusByID(map_id) == MapStatus.Locked;
        lbl_name.Text = UtilsFunc.I18n(map.name);
        lbl_desc.Text = UtilsFunc.I18n(map.desc);
        tex_map.SetTexture(map.icon);
        tex_map.SetGreyColor(is_locked);
        obj_lock.Active = is_locked;
        obj_here.Active = is_here;
        btn_go.Active = !is_here && !is_locked;
        // Being here goes before the lock: a locked map the player stands on reads as here, yet
        // stays grey.
        lbl_state.Text = is_here ? UtilsFunc.I18n("ui.map.here") : is_locked ? WhyLocked(map) : "";
        // Assigned, not added, so a refilled item drops the former map_id.
        EventListener.Get(btn_go).onClick = _ => go(map_id);
    }

    /// <summary>
    /// With unlock 12, level 11 is told 12; from level 12 on it says soon.
    /// </summary>
    private static string WhyLocked(MapConfig map) =>
        PlayerDataManager.Instance.Player!.Level < map.unlock ? UtilsFunc.I18n("barrage.unlock.level.1", map.unlock) : UtilsFunc.I18n("ui.map.soon");
}
