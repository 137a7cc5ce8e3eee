/*
 * Leads the camera to the nearest source of an item, or else to a building that makes it, and
 * gives a tip when the map has neither.
 */
namespace QuayMeadow.Game;

// The way to what the player looks for.
public sealed partial class MapManager
{
    /// <summary>Shows the nearest place where an item is found or made.</summary>
    public void ItemTipsGoto(int item_id)
    {
        // Makers are searched only when the first search finds nothing; the second then fills the
        // list anew, so the arrows match the source chosen.
        if ((GetObjectDataByOutputItem(item_id, find_in_fog: true, out var all) ?? NearestMaker(item_id, out all)) is { } source)
        {
            GUIManager.Instance.HideLayout(GUIManager.IsShow(LayoutType.ItemComposeView) ? LayoutType.ItemComposeView : LayoutType.ItemMeltView);
            CameraController.Instance?.TweenCameraPos(source, () => UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, source, false));
            return;
        }
        string tip = ItemConfig.GetRow(item_id)?.type == ItemConfig.MadeGoods ? "building.compose.tips" : "ui.continueexplore.othermap";
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n(tip), tip, false);
    }

    private BaseGameObjectData? NearestMaker(int item_id, out List<BaseGameObject> all) =>
        FindNearest(it => it.type == OBJECT_TYPE.BUILD && Holds(MapBuildingConfig.GetRow(it.resource_id)?.compose_item_id, item_id), true, false, out all);
}
