/*
 * Leads the player from an item to a source on this map, or tells in a tip why there is none to go
 * to. Objects that output the item come first, and buildings that yield it are searched if none is
 * found.
 */
namespace QuayMeadow.Game;

/// <summary>Shows the player where an item comes from.</summary>
internal sealed class ItemSources(MapManager map)
{
    /// <summary>Goes to the nearest place where it is found or made.</summary>
    public void GoTo(int item_id)
    {
        // The fallback search also overwrites the list, so the arrows match whichever search found
        // the source.
        if ((map.GetObjectDataByOutputItem(item_id, find_in_fog: true, out var all) ?? NearestMaker(item_id, out all)) is { } source)
        {
            GUIManager.Instance.HideLayout(GUIManager.IsShow(LayoutType.ItemComposeView) ? LayoutType.ItemComposeView : LayoutType.ItemMeltView);
            CameraController.Instance?.TweenCameraPos(source, () => UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, source, false));
            return;
        }
        string tip = ItemConfig.GetRow(item_id)?.type == ItemConfig.MadeGoods ? "building.compose.tips" : "ui.continueexplore.othermap";
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n(tip), tip, false);
    }

    private BaseGameObjectData? NearestMaker(int item_id, out List<BaseGameObject> all) =>
        map.Search.Nearest(it => it.type == OBJECT_TYPE.BUILD && it.Yields(item_id), find_in_fog: true, fog_first: false, out all);
}
