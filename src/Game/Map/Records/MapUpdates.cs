using Player;

namespace QuayMeadow.Game;

/// <summary>Takes over what the server says of the objects of one map.</summary>
internal sealed class MapUpdates(MapManager map)
{
    // what a reward's animation would give away
    private readonly List<MapItem> late_items = [];
    private readonly List<int> late_removals = [];

    /// <summary>Set while a map is being entered: nothing is shown yet, so the records change alone.</summary>
    public bool IsEntering { get; set; }

    /// <summary>What the server said when the map was entered.</summary>
    public MapData? Entered { get; private set; }

    /// <summary>Other answers that come while a map is entered are late, and speak of the map before. One that is shown can be asked for anew.</summary>
    internal static bool AnswersEntering => MapManager.Instance is { Shown.Updates.IsEntering: true }
        && NetworkManager.Instance.GetCurRequestAction(out string? action) && action is "enter_map" or "visit_map";

    public static void Take(MapData data)
    {
        if (MapManager.Instance is not { } map || data.MapId != map.CurMapId) return;
        if (map.Shown.Updates.IsEntering)
        {
            if (AnswersEntering) map.UpdateOnEnter(data);
        }
        else if (data.AttachCode != 0) map.AddLateRefreshDatas(data.mapItems);
        else
        {
            // the whole map was asked for anew, and fog may have lifted unheard
            if (NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "enter_map") FogManager.Instance.UpdateFogFromServer(data, map.is_current_visit);
            map.UpdateMapFromServerData(data.mapItems);
        }
    }

    public static void Take(MapDelete data)
    {
        if (MapManager.Instance is not { CurMapId: > 0 } map) return;
        List<int> ids = [.. data.ItemIdLists ?? []];
        if (map.Shown.Updates.IsEntering)
        {
            if (AnswersEntering) map.UpdateOnEnter(ids);
        }
        else if (data.AttachCode != 0) map.AddLateRefreshDatas(ids);
        else map.UpdateMapFromServerData(ids, play_bomb_ani: NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "bomb");
    }

    public void Later(List<MapItem> items) => late_items.AddRange(items);
    public void Later(List<int> removals) => late_removals.AddRange(removals);

    /// <summary>Shows what waited for a reward's animation to end.</summary>
    public void ShowLate()
    {
        map.UpdateMapFromServerData(late_removals, play_bomb_ani: false);
        map.UpdateMapFromServerData(late_items);
        late_removals.Clear();
        late_items.Clear();
    }

    public void Change(List<MapItem> items)
    {
        foreach (var item in items)
        {
            if (map.GetGameObjectData(item.ItemId) is { } data)
            {
                MapGridDataManager.Instance.UnRegisterObject(data);
                data.UpdateDatasFromServer(item);
            }
            else map.CreateGameObject(new(item), static it => it?.Appear());
            map.ResWaitListClear(item.ItemId);
        }
        FogManager.Instance.UpdateFogEdgeEffect();
        map.sorting_order_dirty = true;
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }

    /// <param name="ids">what has gone</param>
    /// <param name="hit">by a bomb</param>
    public void Remove(List<int> ids, bool hit)
    {
        foreach (int id in ids)
        {
            if (hit && map.GetGameObjectData(id) is { } data) PlayHit(data);
            map.DestroyGameObject(id, now: false);
            map.Objects.NeverUseAgain(id);
            map.ResWaitListClear(id);
        }
        MapGridDataManager.Instance.Update();
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }

    public void OnEnter(MapData data)
    {
        Entered = data;
        foreach (var item in data.mapItems)
        {
            if (map.GetGameObjectData(item.ItemId) is { } known)
            {
                known.UpdateDatasFromServer(item);
                known.SetRotate((OBJ_ROTATE)item.Rotate);
            }
            else map.DictSceneObjData[item.ItemId] = new(item);
        }
    }

    public void OnEnter(List<int> removals)
    {
        foreach (int id in removals)
        {
            map.Objects.NeverUseAgain(id);
            map.DictSceneObjData.Remove(id);
        }
    }

    private void PlayHit(BaseGameObjectData data)
    {
        var centre = data.GetCenterPos();
        MapEffect.Play("bomb_effect", "hunthit", new(map.Logic2WorldPos(centre.X, centre.Y), 0));
    }
}
