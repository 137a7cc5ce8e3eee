using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>
/// Leads the player over the map to what they need: to what lies open, else to where it is hidden under fog. Every way answers
/// whether there is one; when there is none, the player is told where else to look.
/// </summary>
/// <param name="map">where they are</param>
/// <param name="in_fog">also to what lies under fog</param>
/// <param name="fog_first">rather to something there than to what is nearer</param>
internal sealed class Ways(MapManager map, bool in_fog = false, bool fog_first = false)
{
    private const string MoreFog = "ui.continueexplore", OtherMap = "ui.continueexplore.othermap", OnIsland = "ui.found.on",
        FogFirst = "ui.fog.first", FogHolders = "ui.fog.first.more", LockFirst = "ui.lock.first", TwinFirst = "ui.twin.first", NothingBelow = "ui.fog.nothing";

    /// <summary>So long the player sees what lies under the fog before they are led to what has to go first.</summary>
    private const float LookSeconds = 1.2f;

    /// <summary>Brings the player to something in the open.</summary>
    private delegate void Arrive(BaseGameObjectData target, List<BaseGameObject> all);

    private bool OnlyFog => in_fog && fog_first;

    /// <summary>A building of a kind: the arrow stands over one that can be seen. When none does, it may be for sale.</summary>
    /// <param name="id">its row</param>
    /// <param name="made">what is chosen there; 0 = as the player left it</param>
    /// <param name="unfinished">only one that is still being built</param>
    public bool ToBuilding(int id, int made, bool unfinished) =>
        To(it => it.resource_id == id && (!unfinished || it.status != 0), (target, all) =>
        {
            Point(target, all);
            ComposeDataManager.Instance.Choose(target, made);
        }) || !OnlyFog && ToShop(id, home => home.ToBuilding(id, made, unfinished)) || Tell(MoreFog);

    /// <summary>A field where a crop waits to be harvested.</summary>
    public bool ToRipe(int crop) =>
        To(it => CropsDataManager.Instance.GetCropsData(it.id)?.CropId == crop && CropsDataManager.Instance.IsRipe(it.id), Point);

    public bool ToBuildingOfGroup(int group, bool unfinished) =>
        To(it => it.type == OBJECT_TYPE.BUILD && (!unfinished || it.status != 0) && MapBuildingConfig.GetRow(it.resource_id)?.group == group, Point) || Tell();

    /// <summary>Buildings are sold at home.</summary>
    /// <param name="id">its row; 0 = the shop itself</param>
    public bool ToShop(int id) => ToShop(id, home => home.ToShop(id));

    /// <param name="id">its row; 0 = the shop itself</param>
    /// <param name="at_home">how the way goes on for who comes from another map</param>
    private bool ToShop(int id, Func<Ways, bool> at_home)
    {
        if (id == 0)
        {
            MarketView.Show(0);
            return true;
        }
        if (MapBuildingConfig.GetRow(id) is not { tag: >= 1 and <= 6 } row) return false;
        if (map.CurMapId != MapIds.Home) Journey.Instance.To(MapIds.Home, () => at_home(new(map, in_fog, fog_first)));
        else
        {
            MarketView.Show(id);
            MarketView.ShowRoomFor(row);
        }
        return true;
    }

    /// <summary>Something that is cleared. It is chosen at once, so that one more tap clears it.</summary>
    /// <param name="id">its row</param>
    /// <param name="goal">rather one that the map has put there for this goal; -1 = any</param>
    public bool ToResource(int id, int goal) =>
        goal > 0 && To(it => it.resource_id == id && it.mine_sub_task_id == goal, Choose) || To(it => it.resource_id == id, Choose) || Tell();

    /// <param name="group">of resources</param>
    /// <param name="other_map">sails to where such are left when this map has none</param>
    public bool ToResourceOfGroup(int group, bool other_map)
    {
        // what waits for another task leads back to the list
        if (To(it => it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id)?.group == group && map.GetLockTaskId(it) < 1, Choose)) return true;
        return other_map ? ToMapOf(group) : Say(MoreFog);
    }

    /// <summary>To the island where resources of a group were left when the player was there last. The rift has its gate at home.</summary>
    public bool ToMapOf(int group) => ShowOnChart(group) || Say(OtherMap) || new Ways(map).ToBuilding(Rifts.Gate, 0, false);

    /// <summary>The same, though this map has some too, if only under its fog.</summary>
    public bool ToOtherIsland(int group) => MapChapterDataManager.Instance.FindOtherIsland(group) is not 0 and var island && ShowOnChart(island, group);

    /// <summary>What an item is found in; else a building that makes it may be for sale.</summary>
    public bool ToSource(int item)
    {
        // where all that is known for it waits for a later task, other things may hold some too
        return To(it => IsSource(it) && !WaitsForTask(it), Choose)
            || map.DictSceneObjData.Values.Any(IsSource) && To(it => it.type == OBJECT_TYPE.RESOURCE && it.Yields(item) && !WaitsForTask(it), Choose)
            || To(IsSource, Choose) || map.CheckHomeMarketBuild(item)
            || GroupOf(item) is > 0 and var group && ShowOnChart(group) || Tell();

        bool IsSource(BaseGameObjectData it) => it.type == OBJECT_TYPE.RESOURCE && it.YieldsFirst(item) || it.type == OBJECT_TYPE.CHEST && it.Yields(item);
    }

    /// <summary>Whatever yields an item that only the fog still holds, with what has to go first.</summary>
    public bool ToHidden(int item) => To(it => it.Yields(item), Mark);

    /// <summary>A chest that holds an item.</summary>
    public bool ToChest(int item) => To(it => it.chest_id >= 1 && it.YieldsFirst(item), Point) || Tell(MoreFog);

    /// <summary>A chest of a kind.</summary>
    /// <param name="id">its row</param>
    /// <param name="offset">of the arrow</param>
    public bool ToChestOf(int id, Vector3 offset) =>
        To(it => it.chest_id == id, (target, _) => GuideArrow.Show(target.mBaseGameObject!, true, offset)) || Tell();

    public bool ToPerson(int npc) => To(it => it.type == OBJECT_TYPE.ACTOR && it.resource_id == npc, Point) || Tell();

    /// <summary>The one object with an id.</summary>
    public bool ToObject(int id) => To(it => it.id == id, Point) || Tell();

    /// <summary>The group of the resources that yield an item; 0 when none does.</summary>
    public static int GroupOf(int item) =>
        TaskDataManager.Instance.GetMapResourceIDsByOutput(item) is [var resource, ..] && MapResourceConfig.GetRow(resource) is { } row ? row.group : 0;

    /// <summary>What has to go before the fog over a place lifts.</summary>
    /// <param name="hidden">the place</param>
    /// <param name="wanted">what the player looks for there, if anything</param>
    public static void ToKeeperOf(Cell hidden, BaseGameObjectData? wanted = null)
    {
        var fog = FogManager.Instance;
        if (fog.KeeperOf(hidden.FogTile) is not { } keeper)
        {
            if (fog.GetFogGridData(hidden.x, hidden.y)?.GetObjsInFog() is []) HUDController.Tell(NothingBelow);
            return;
        }
        int count = fog.KeepersOf(hidden.FogTile);
        ToFirst(keeper, count > 1 ? FogHolders : FogFirst, wanted, count);
    }

    /// <summary>What has to go before something that sleeps can be touched.</summary>
    public static void ToLockOf(BaseGameObjectData asleep) => ToFirst(asleep, LockFirst, asleep);

    /// <summary>Names and shows the one thing to begin with: what sleeps, or lies under fog itself, waits for another.</summary>
    private static void ToFirst(BaseGameObjectData last, string tip, BaseGameObjectData? wanted, int count = 1)
    {
        List<BaseGameObjectData> way = [last];
        while (Before(way[^1]) is { } before && !way.Contains(before)) way.Add(before);
        var first = way[^1];
        if (first.mBaseGameObject is not { } shown) return;
        GuideArrow.ShowNearby(shown);
        if (first.LockingTask() is > 0 and var task)
        {
            // whoever is sent to a locked gate would only be sent on from there
            TaskView.TaskChainUnlock(task, out string before, out _);
            GUIManager.Instance.HUDController.AddStaticTips(before, tip, false);
        }
        // nothing comes before itself, and one heap of driftwood looks like the next
        else if (first != wanted) HUDController.Tell(wanted != null && NameOf(first) == NameOf(wanted) ? TwinFirst : tip, NameOf(first), count);
    }

    private static BaseGameObjectData? Before(BaseGameObjectData thing) =>
        thing.GetLock() ?? (thing.IsInFog() ? FogManager.Instance.KeeperOf(thing.logic_pos.FogTile) : null);

    private static string NameOf(BaseGameObjectData thing) =>
        UtilsFunc.I18n((thing.type == OBJECT_TYPE.RESOURCE ? MapResourceConfig.GetRow(thing.resource_id)?.name : MapBuildingConfig.GetRow(thing.resource_id)?.name) ?? "");

    /// <summary>Another task comes first, for it or for what it sleeps behind.</summary>
    private static bool WaitsForTask(BaseGameObjectData thing)
    {
        for (var at = thing; at != null; at = at.GetLock())
            if (at.LockingTask() > 0) return true;
        return false;
    }

    private bool To(Func<BaseGameObjectData, bool> fits, Arrive arrive)
    {
        if (ToOpen(grown: true)) return true;
        // an empty pit is of more use than nothing, but of less than what the fog still holds
        return in_fog && ToFog() || ToOpen(grown: false);

        bool ToOpen(bool grown)
        {
            // what waits behind something else is as far away as what lies under fog
            if (OnlyFog || map.Search.Nearest(it => !it.IsLocked() && fits(it) && MapResourceManager.Instance.IsResCoolingDown(it.id) != grown, false, false, out var all) is not { mBaseGameObject: not null } open) return false;
            arrive(open, all);
            return true;
        }

        bool ToFog()
        {
            // rather a farther one than one behind a gate that another task opens
            var near = new Dictionary<Cell, bool>();
            var hidden = map.Search.Nearest(it => FitsNow(it) && IsNear(it.logic_pos.FogTile), true, fog_first, out var all) ?? map.Search.Nearest(FitsNow, true, fog_first, out all);
            if (hidden == null) return false;
            Mark(hidden, all);
            return true;

            // many things lie on one tile
            bool IsNear(Cell tile) => near.TryGetValue(tile, out bool known) ? known : near[tile] = FogManager.Instance.IsWithinReach(tile);
        }

        bool FitsNow(BaseGameObjectData it) => fits(it) && !MapResourceManager.Instance.IsResCoolingDown(it.id);
    }

    private void Choose(BaseGameObjectData target, List<BaseGameObject> all)
    {
        if (StoryDataManager.Instance.IsCurrentStoryPlaying()) Point(target, all);
        else CameraController.Instance?.TweenCameraPos(target, () =>
        {
            if (target is { type: OBJECT_TYPE.RESOURCE, mBaseGameObject: { } shown }) map.OnClickSceneObj(shown, show_nearby: true, ignore_story: true);
            else UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, target, false);
        });
    }

    private static void Point(BaseGameObjectData target, List<BaseGameObject> all) => GuideArrow.Show(target.mBaseGameObject!, true, default);

    private void Mark(BaseGameObjectData target, List<BaseGameObject> all) => CameraController.Instance?.TweenCameraPos(target, () =>
    {
        UIItemAnimationManager.Instance.PlayPurpleGuideArrow(all, target, OnlyFog);
        var then = map.Shown.WhileHere(() => ToKeeperOf(target.logic_pos, target));
        if (target.IsInFog()) TimerManager.Instance.DelayCallFunc(_ => then(), LookSeconds);
    });

    /// <summary>There is no way: tells where else to look.</summary>
    /// <param name="none_hidden">said when only the fog was to be searched, and hides none</param>
    public bool Tell(string none_hidden = OtherMap) => Say(OnlyFog ? none_hidden : in_fog ? OtherMap : MoreFog);

    private static int IslandOf(int group)
    {
        int island = MapChapterDataManager.Instance.GetMapIDByResouceGroup(group, out bool is_rift);
        return is_rift ? MapIds.Home : island;
    }

    /// <summary>Names the other island that has resources of a group and points at it; there the way goes on to them.</summary>
    private bool ShowOnChart(int group) => ShowOnChart(IslandOf(group), group);

    private bool ShowOnChart(int island, int group)
    {
        if (island == map.CurMapId) return false;
        HUDController.Tell(OnIsland, UtilsFunc.I18n(MapConfig.GetRow(island)!.name));
        Journey.Instance.To(island, () => new Ways(map, in_fog: true).ToResourceOfGroup(group, other_map: true));
        return true;
    }

    private static bool Say(string tip)
    {
        HUDController.Tell(tip);
        return false;
    }
}
