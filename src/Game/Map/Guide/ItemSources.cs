namespace QuayMeadow.Game;

/// <summary>Shows the player where an item comes from.</summary>
internal sealed class ItemSources(MapManager map)
{
    /// <summary>It is decoration: nobody who needs an apple is sent to buy one.</summary>
    private const int PottedAppleTree = 20032;

    /// <summary>So many things are cleared to get at what the fog hides.</summary>
    private const int FewKeepers = 3;

    /// <summary>Who gives the pieces of a set.</summary>
    public static string WordsFor(ItemCollectionConfig set) => MapBuildingConfig.GetRow(set.house) is { } house
        ? UtilsFunc.I18n("collection.from", UtilsFunc.I18n(house.name))
        : UtilsFunc.I18n("collection.from.traders");

    /// <summary>Where there are more of a piece of a set; null for all other items.</summary>
    public static string? WordsFor(int item_id) =>
        ItemCollectionConfig.GetRowByItemID(item_id) is { } set ? WordsFor(set)
        : SpecialCollectionConfig.GetRowByItemID(item_id) is { } special ? UtilsFunc.I18n(special.chest != 0 ? "collection.from.chests" : "collection.from.trips")
        : null;

    /// <summary>Goes to the nearest place where it is found or made; when this map has none, to where the player gets one.</summary>
    public void GoTo(int item_id)
    {
        var sources = map.DictSceneObjData.Values.Where(it => it.Yields(item_id)).ToList();
        var distance = map.Search.Distances();
        // what can be seen comes first, then what has not just been emptied, and what only has to be taken before what has to be made
        var nearest = sources.MinBy(it => (it.IsInFog(), MapResourceManager.Instance.IsResCoolingDown(it.id), it.type == OBJECT_TYPE.BUILD, WorkLeft(it, item_id), distance(it)));
        bool is_made = ItemConfig.GetRow(item_id)?.type == ItemConfig.MadeGoods;
        // nobody searches the clouds for what a workshop makes
        if (nearest == null ? !is_made && GoToMaker(item_id) : is_made && nearest.IsInFog() && GoToMaker(item_id)) CloseWorkshop();
        else if (nearest != null)
        {
            CloseWorkshop();
            if (nearest.IsInFog())
            {
                var ways = new Ways(map, in_fog: true);
                // nobody clears half a wood for a stone that lies on the next beach
                bool is_deep = FogManager.Instance.KeepersOf(nearest.logic_pos.FogTile) > FewKeepers;
                if (!is_deep || !ways.ToOtherIsland(Ways.GroupOf(item_id))) ways.ToHidden(item_id);
                return;
            }
            ComposeDataManager.Instance.Choose(nearest, item_id);
            List<BaseGameObject> shown = [.. sources.Select(static it => it.mBaseGameObject).OfType<BaseGameObject>()];
            CameraController.Instance?.TweenCameraPos(nearest, () => UIItemAnimationManager.Instance.PlayPurpleGuideArrow(shown, nearest, false));
        }
        else if (is_made) HUDController.Tell("building.compose.tips");
        else if (Ways.GroupOf(item_id) is > 0 and var group)
        {
            CloseWorkshop();
            new Ways(map).ToMapOf(group);
        }
        else if (PaymentDataManager.Instance.GiftsIsHaveItem(item_id)) CloseWorkshop();
        else HUDController.Tell("ui.continueexplore.othermap");
    }

    /// <summary>A bed may have the crop already, or have room for it, or be taken by another.</summary>
    private static int WorkLeft(BaseGameObjectData source, int crop) => CropsDataManager.Instance.GetCropsData(source.id)?.CropId switch
    {
        null or 0 => 2,
        var grown when grown != crop => 3,
        _ => CropsDataManager.Instance.IsRipe(source.id) ? 0 : 1,
    };

    /// <summary>A building that makes it may be for sale at home.</summary>
    public bool GoToMaker(int item_id) =>
        (TaskDataManager.Instance.GetOutputBuilding(item_id) ?? GetCollectors(item_id)).Find(static it => it.tag is >= 1 and <= 6 && it.id != PottedAppleTree) is { } maker
        && new Ways(map).ToBuilding(maker.id, item_id, unfinished: false);

    /// <summary>Where it gathers by itself, as salt does: no product, and yet there has to be a pan.</summary>
    private static List<MapBuildingConfig> GetCollectors(int item_id) =>
        [.. MapBuildingConfig.config.Values.Where(it => it.type == (int)BuildType.AutoOutputCycle && it.compose_item_id.Contains(item_id))];

    private static void CloseWorkshop() =>
        GUIManager.Instance.HideLayout(GUIManager.IsShow(LayoutType.ItemComposeView) ? LayoutType.ItemComposeView : LayoutType.ItemMeltView);
}
