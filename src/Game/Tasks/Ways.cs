using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Leads the player over the map to what they need: to what lies open, else to where it is hidden under fog.</summary>
internal sealed class Ways(MapManager map)
{
    /// <summary>A building of a kind: the arrow stands over one that can be seen. When none does, it may be for sale.</summary>
    /// <param name="made">what is chosen there; 0 = as the player left it</param>
    public bool ToBuilding(int id, int made, bool in_fog, bool fog_first, bool unfinished) =>
        To(it => it.resource_id == id && (!unfinished || it.status != 0), in_fog, fog_first, (target, all) =>
        {
            Point(target, all);
            if (made != 0) ComposeDataManager.Instance.compose_index_cache[target.id] = MapBuildingConfig.GetRow(id)!.compose_item_id.IndexOf(made);
        }) || !(in_fog && fog_first) && ToShop(id) || Tell(in_fog);

    /// <summary>Buildings are sold at home.</summary>
    public bool ToShop(int id)
    {
        if (MapBuildingConfig.GetRow(id)?.tag is not (>= 1 and <= 6)) return false;
        if (map.CurMapId == MapManager.HomeMap) MarketView.Show(id);
        else TaskDataManager.Instance.GotoMapID(MapManager.HomeMap);
        return true;
    }

    /// <summary>What an item is found in. A resource is chosen at once, so that one more tap clears it.</summary>
    public bool ToSource(int item, bool in_fog, bool fog_first) =>
        To(it => it.type == OBJECT_TYPE.RESOURCE && it.YieldsFirst(item) || it.type == OBJECT_TYPE.CHEST && it.Yields(item), in_fog, fog_first, Choose) || !in_fog && Tell(in_fog);

    public bool ToChest(int item, bool in_fog, bool fog_first) =>
        To(it => it.chest_id >= 1 && it.YieldsFirst(item), in_fog, fog_first, Point) || Tell(in_fog);

    /// <summary>A chest of a kind.</summary>
    public bool ToChestOf(int id, Vector3 offset, bool in_fog, bool fog_first) =>
        To(it => it.chest_id == id, in_fog, fog_first, (target, _) => GuideArrow.Show(target.mBaseGameObject!, true, offset)) || Tell(in_fog: true);

    public bool ToObject(int id, bool in_fog)
    {
        if (map.GetGameObjectData(id) is not { mBaseGameObject: { } shown } target) return false;
        if (!in_fog && target.IsInFog()) return Tell(in_fog);
        GuideArrow.Show(shown, true, default);
        return true;
    }

    private bool To(Func<BaseGameObjectData, bool> fits, bool in_fog, bool fog_first, Action<BaseGameObjectData, List<BaseGameObject>> arrive)
    {
        if (!(in_fog && fog_first) && map.Search.Nearest(fits, false, false, out var all) is { mBaseGameObject: not null } open)
        {
            arrive(open, all);
            return true;
        }
        if (!in_fog || map.Search.Nearest(fits, true, fog_first, out all) is not { } hidden) return false;
        Mark(hidden, all, fog_first);
        return true;
    }

    private void Choose(BaseGameObjectData target, List<BaseGameObject> all)
    {
        if (target.IsLocked()) Mark(target, all, fog_first: false);
        else if (StoryDataManager.Instance.IsCurrentStoryPlaying()) Point(target, all);
        else CameraController.Instance?.TweenCameraPos(target, () =>
        {
            if (target is { type: OBJECT_TYPE.RESOURCE, mBaseGameObject: { } shown }) map.OnClickSceneObj(shown, show_nearby: true, ignore_story: true);
            else UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, target, false);
        });
    }

    private static void Point(BaseGameObjectData target, List<BaseGameObject> all) => GuideArrow.Show(target.mBaseGameObject!, true, default);

    private static void Mark(BaseGameObjectData target, List<BaseGameObject> all, bool fog_first) =>
        CameraController.Instance?.TweenCameraPos(target, () => UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, target, fog_first));

    private static bool Tell(bool in_fog)
    {
        string tip = in_fog ? "ui.continueexplore.othermap" : "ui.continueexplore";
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n(tip), tip, false);
        return false;
    }
}
