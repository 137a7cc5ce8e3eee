/*
 * Turns a tap on the map into an effect, a walk, a chosen resource, an order to clear it or a
 * click on an object. PlayClickEffect has to run before OnClickScene, because it leaves in
 * is_click_sea whether the sea has already answered the tap. OnClickScene then takes the tap past
 * story, visit and placing, and hands what is left to OnClickFloor or OnClickObject. Both go
 * through SelectResObject, which keeps the choice in selected_res between taps and gives a second
 * tap on it to NoticeActorMine.
 */
using System.Numerics;

namespace QuayMeadow.Game;

// What a tap on the map does.
public sealed partial class MapManager
{
    private const string FloorEffect = "putongdianji", FogEffect = "yunwudianji";
    private const float EffectSeconds = 5, WalkSpeed = 7, EdgeOfScreen = 0.1f;
    private const int EdgeCells = 12;

    /// <summary>These belong to the tap before.</summary>
    private static readonly LayoutType[] tap_views =
    [
        LayoutType.MarketView, LayoutType.CropsPlantView, LayoutType.CropsHarvestView, LayoutType.CropsInfoView, LayoutType.AnimalInfoView,
        LayoutType.PoultryyardFullView, LayoutType.PoultryyardInfoView, LayoutType.ResearchSpeedUpView,
    ];

    /// <summary>A second tap on it clears it.</summary>
    private BaseGameObject? selected_res;
    private BaseGameObject? last_click_obj;
    private bool is_click_sea;

    /// <param name="cur_down_obj">what was hit; null = the floor</param>
    /// <param name="cur_down_pos">the cell</param>
    /// <param name="show_nearby">tell the costs of a resource's neighbours too</param>
    /// <param name="ignore_story">also when a story waits for something else</param>
    public void OnClickScene(BaseGameObject? cur_down_obj, Cell cur_down_pos, bool show_nearby, bool ignore_story) => Guard.Run(() =>
    {
        var story = StoryDataManager.Instance;
        if (cur_down_obj == null) ShowFloorTap(cur_down_pos);
        // && binds before ||: a playing story stops the tap unless ignore_story is set or it waits
        // for the map, while a GUI that is not ready stops it in either case.
        if (story.IsCurrentStoryPlaying() && !ignore_story && !story.IsWaitingForMap || !GUIManager.Instance.IsInit) return;
        EventManager.Instance.PostEvent(EventConfig.EVENT_ON_CLICK_SCENE, cur_down_obj!);
        if (is_current_visit)
        {
            if (cur_down_obj?.GetObjectType() == OBJECT_TYPE.BUILD) cur_down_obj.OnClickOthers();
            return;
        }
        foreach (var view in tap_views) GUIManager.Instance.HideLayout(view);
        CheckClickSimpleModel(cur_down_obj);
        if (MapCameraController.instance is { InputStatus: not MapInputStatus.Normal } placing) placing.OnClickWhilePlacing(cur_down_obj, cur_down_pos);
        else if (cur_down_obj == null)
        {
            if (!story.IsCurrentStoryPlaying()) OnClickFloor(cur_down_pos);
        }
        else if (!story.IsCurrentStoryPlaying() || story.CheckCanClickSceneObject(cur_down_obj)) OnClickObject(cur_down_obj, cur_down_pos, show_nearby);
    });

    public void OnClickSceneObj(BaseGameObject click_gameobject, bool show_nearby, bool ignore_story) =>
        OnClickScene(click_gameobject, click_gameobject.GetLogicPosition(), show_nearby, ignore_story);

    /// <summary>Chooses a resource, or clears the one that is chosen already. Null chooses none.</summary>
    public void SelectResObject(BaseGameObject? obj, bool show_nearby)
    {
        // The old choice goes back to normal first, even when it is the one tapped again.
        // TRANSPARENT is left alone: NoticeActorMine gives it to things being cleared or queued,
        // and a reset would make them look untouched.
        if (selected_res.Alive() && selected_res.render_style != OBJ_RENDER_STYLE.TRANSPARENT) selected_res.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        // What is being cleared, queued or awaiting the server counts as no choice, so another tap
        // on it cannot order the same work twice.
        if (obj != null && (CurPlayerGameobject != null && IsTargetMining(obj.Data) || !obj.Data.IsCanMine())) obj = null;
        if (obj == null)
        {
            ResourceGameObject.HideResCostInfo();
            selected_res = null;
        }
        else if (obj == selected_res)
        {
            // The order may start at once, wait in the queue or be refused for lack of power; in
            // each case the choice moves on to what ShowNextCostInfo returns, and one more tap
            // clears that.
            NoticeActorMine(obj.Data);
            selected_res = ResourceGameObject.ShowNextCostInfo()?.mBaseGameObject;
        }
        else
        {
            obj.SetRenderStyle(OBJ_RENDER_STYLE.FADE_IN_FADE_OUT);
            ResourceGameObject.SetResCostInfo(obj.Data, show_nearby);
            selected_res = obj;
        }
    }

    /// <summary>Shows what was tapped as it is, while the map reads like a plan.</summary>
    public void CheckClickSimpleModel(BaseGameObject? cur_down_obj)
    {
        if (last_click_obj.Alive() && last_click_obj != cur_down_obj) last_click_obj.Data.SetSimpleShow(IsSimpleShowModel);
        cur_down_obj?.Data.SetSimpleShow(false);
        last_click_obj = cur_down_obj;
    }

    /// <summary>The main task that keeps the player from an object; 0 = none.</summary>
    public int GetLockTaskId(BaseGameObjectData data)
    {
        // lock_task_id locks until IsHaveMainTask is true for it, lock_own_task_id as long as it
        // is true. With 12 and 15 set, the answer is 12 while 12 is missing, 15 when both are
        // there, and 0 when only 12 is.
        if (data.lock_task_id > 0 && !TaskDataManager.Instance.IsHaveMainTask(data.lock_task_id)) return data.lock_task_id;
        return data.lock_own_task_id > 0 && TaskDataManager.Instance.IsHaveMainTask(data.lock_own_task_id) ? data.lock_own_task_id : 0;
    }

    public void PlayerClickSenceEffect(Vector3 pos, bool is_fog)
    {
        string name = is_fog ? FogEffect : FloorEffect;
        MapEffect.Play(name, name, pos, EffectSeconds);
    }

    /// <summary>Before each tap of a finger: the sea answers with a ripple.</summary>
    public void PlayClickEffect(Vector2 screen_pos)
    {
        var tile = GetLogicPosByScreenPos(screen_pos).FogTile;
        is_click_sea = IsClickSeaByScreenPos(screen_pos, out var world_pos) && FogManager.Instance.GetFogGridType(tile.x, tile.y) != FogGridType.Full;
        if (is_click_sea) SeaRenderer.ShowClickEffect(world_pos, is_home: true);
    }

    private void ShowFloorTap(Cell pos)
    {
        if (is_click_sea || FogManager.Instance.GetFogGridData(pos.x, pos.y) == null) return;
        // A fog tile is 4 by 4 cells: cell (9, 6) lies in tile (2, 1). Fog shows its effect even
        // over a blocked cell, open ground only where the cell is free. Adding 0.5 moves the
        // effect from the cell's corner to its centre.
        bool fog = FogManager.Instance.IsFog(pos.x / 4, pos.y / 4);
        if (fog || !BlockManager.Instance.IsBlock(pos.x, pos.y)) PlayerClickSenceEffect(new(Logic2WorldPos(pos.x + 0.5f, pos.y + 0.5f), 0), fog);
    }

    private void OnClickFloor(Cell pos)
    {
        SelectResObject(null, show_nearby: true);
        if (CurPlayerGameobject is not { } actor || FogManager.Instance.IsFog(pos.x / 4, pos.y / 4)) return;
        var grid = MapGridDataManager.Instance;
        // A blocked cell is still a goal when the object registered there can be walked over.
        // Blocked without any object, the null differs from true and the actor stays.
        if (grid.GetGridBlockType(pos.x, pos.y) != BlockType.None && grid.GetRegistObj(pos.x, pos.y)?.IsWalkable() != true) return;
        actor.Move(pos, WalkSpeed);
        UdpateCurrentMainActor(default, null);
    }

    private void OnClickObject(BaseGameObject target, Cell pos, bool show_nearby)
    {
        int task = GetLockTaskId(target.Data);
        if (task > 0)
        {
            SelectResObject(null, show_nearby: true);
            if (target.Data.show_lock_task_window) TaskView.ShowLockedBy(task);
            return;
        }
        if (target.Data.IsCanMine()) SelectResObject(target, show_nearby);
        else
        {
            SelectResObject(null, show_nearby: true);
            if (target is BuildGameObject building) building.OnBeforeClick();
            else target.CheckClick();
        }
        // Measured from the corner of the tapped cell up to the object's HUD point, in world
        // units, not in cells.
        float height = target.GetHUDWorldPosition().Y - Logic2WorldPos(pos.x, pos.y).Y;
        CameraController.Instance?.TweenCameraForShowingObjInEdge(new(pos.x, pos.y), EdgeOfScreen, EdgeCells, height);
    }
}
