using System.Collections;
using System.Diagnostics;

namespace QuayMeadow.Game;

// The objects of a map come, then the player, then what waits for the player there.
public sealed partial class MapManager
{
    private const float NextFrame = 0.01f;

    /// <summary>Objects are made for so long, then the screen gets a frame.</summary>
    private const double CreateMilliseconds = 8;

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

    /// <summary>Builds all objects, a few in each frame.</summary>
    private IEnumerator OnMapDataInitFinish()
    {
        int this_visit = visit;
        MapGridDataManager.Instance.Update();
        var ids = m_dict_scene_obj_datas.Keys.ToArray();
        int left = ids.Length + 1;
        bool is_have_air_bomb = false;
        long frame = Stopwatch.GetTimestamp();
        foreach (int id in ids)
        {
            if (visit != this_visit) yield break;
            if (m_dict_scene_obj_datas.TryGetValue(id, out var data))
            {
                is_have_air_bomb |= data.resource_id == AirShipBuildingID;
                CreateGameObject(data, it => { if (visit == this_visit) Finish(it); });
            }
            else left--;
            if (Stopwatch.GetElapsedTime(frame).TotalMilliseconds < CreateMilliseconds) continue;
            yield return null;
            frame = Stopwatch.GetTimestamp();
        }
        Finish(null);

        void Finish(BaseGameObject? created)
        {
            if (created != null) Place(created);
            if (--left == 0) Arrive(is_have_air_bomb);
        }
    }

    private static void Place(BaseGameObject created)
    {
        created.SetLogicPosition(created.GetLogicPosition(), updateRegister: true, updateFog: false);
        created.SetRotate(created.GetRotate(), null, updateRegister: true);
        created.OnPlaced();
    }

    private void Arrive(bool is_have_air_bomb)
    {
        MapGridDataManager.Instance.Update();
        FogManager.Instance.UpdateFogEdgeEffect();
        if (is_current_visit)
        {
            EventManager.Instance.PostEvent(EventConfig.EVENT_MAP_SWITCH_FINISH);
            GUIManager.Instance.HideLayout(LayoutType.SwitchSceneView);
            return;
        }
        var start = StartCell(NetworkManager.Instance.UserID.ToString());
        var place = Logic2WorldPos(start.x, start.y);
        CameraController.Instance?.MoveCameraTo(place.X, place.Y);
        int this_visit = visit;
        TimerManager.Instance.DelayCallFunc(_ =>
        {
            if (visit != this_visit) return;
            UdpateCurrentMainActor(start, () =>
            {
                MapGridDataManager.Instance.Update();
                ChestGameObject.CheckChestTipsInfo();
                DoAfterInitFinish(is_have_air_bomb);
            });
        }, NextFrame);
    }
}
