/*
 * Start spreads the making of a map's objects over several frames, and each object reports to
 * Place once it is there. The count in left leads on to ShowPlayer after the last one, in whatever
 * order they finish. A visit ends there with the curtain lifted; on the player's own map the main
 * actor comes next, and then DoAfterInitFinish. An instance serves one arrival.
 */
using System.Collections;
using System.Diagnostics;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>The objects of a map come, then the player, then what waits for the player there.</summary>
/// <param name="map">has its ground</param>
/// <param name="view">what the player wants to see; null = whoever leads</param>
internal sealed class MapArrival(MapManager map, Vector3? view)
{
    private const float NextFrame = 0.01f;

    /// <summary>Objects are made for so long, then the screen gets a frame.</summary>
    private const double CreateMilliseconds = 8;

    private int left;

    public void Start()
    {
        MapGridDataManager.Instance.Update();
        map.StartRoutine(CreateObjects());
    }

    private IEnumerator CreateObjects()
    {
        var here = map.Shown;
        int[] ids = [.. map.DictSceneObjData.Keys];
        var place = map.Shown.WhileHere<BaseGameObject?>(Place);
        // The extra one is held until the loop ends, so objects that are there at once cannot end
        // the count early, and a map without objects still reaches ShowPlayer. With three ids, one
        // of them without data, it starts at 4, the missing one and two calls leave 1, and
        // place(null) makes it 0.
        left = ids.Length + 1;
        long frame = Stopwatch.GetTimestamp();
        foreach (int id in ids)
        {
            if (map.Shown != here) yield break;
            if (map.GetGameObjectData(id) is { } data) map.CreateGameObject(data, place);
            else left--;
            // Checked after each object: at 3 ms apiece, the frame ends after the third.
            if (Stopwatch.GetElapsedTime(frame).TotalMilliseconds < CreateMilliseconds) continue;
            yield return null;
            frame = Stopwatch.GetTimestamp();
        }
        place(null);
    }

    private void Place(BaseGameObject? created)
    {
        if (created != null)
        {
            // Fog is left out here for each object; ShowPlayer updates its edges once for all.
            created.SetLogicPosition(created.GetLogicPosition(), updateRegister: true, updateFog: false);
            created.SetRotate(created.GetRotate(), null, updateRegister: true);
            created.OnPlaced();
        }
        if (--left == 0) ShowPlayer();
    }

    private void ShowPlayer()
    {
        MapGridDataManager.Instance.Update();
        FogManager.Instance.UpdateFogEdgeEffect();
        if (map.is_current_visit)
        {
            if (MapConfig.GetRow(map.CurMapId) is { } row) LookAt(new(row.x_pos, row.y_pos));
            map.is_loading = false;
            EventManager.Instance.PostEvent(EventConfig.EVENT_MAP_SWITCH_FINISH);
            GUIManager.Instance.HideLayout(LayoutType.SwitchSceneView);
            return;
        }
        var start = map.Actors.StartCell();
        if (view is { } before) CameraController.Instance?.MoveCameraTo(before.X, before.Y);
        else LookAt(start);
        var then = map.Shown.WhileHere(() => map.UdpateCurrentMainActor(start, () =>
        {
            MapGridDataManager.Instance.Update();
            ChestGameObject.CheckChestTipsInfo();
            map.DoAfterInitFinish(is_have_air_bomb: map.DictSceneObjData.Values.Any(static it => it.resource_id == MapManager.AirShipBuildingID));
        }));
        TimerManager.Instance.DelayCallFunc(_ => then(), NextFrame);
    }

    private void LookAt(Cell cell) => CameraController.Instance?.Arrive(map.Logic2WorldPos(cell.x, cell.y));
}
