/*
 * A tap leads to the map named on the object, else to the one in its building row, and with
 * neither it only shows a tip.
 */
namespace QuayMeadow.Game;

/// <summary>A way to another map.</summary>
[Building(BuildType.Map_Exit)]
public sealed class BuildMapExitGameObject : BuildGameObject
{
    public override void OnClick()
    {
        int target = m_data.map_goto_id != 0 ? m_data.map_goto_id : build_config.goto_map_id;
        if (target != 0) TimerManager.Instance.DelayCallFunc(_ => TaskDataManager.Instance.GotoMapID(target), 0);
        else GUIManager.Instance.HUDController.AddTips(this, UtilsFunc.I18n("map.coming.soon"), "map_coming_soon");
    }
}
