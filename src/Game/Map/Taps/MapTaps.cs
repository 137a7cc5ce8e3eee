using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What a tap on the map does. Windows and bubbles that it closes listen to <see cref="EventConfig.EVENT_ON_CLICK_SCENE"/>.</summary>
internal sealed class MapTaps(MapManager map)
{
    private const string FloorEffect = "putongdianji", FogEffect = "yunwudianji";
    private const float EffectSeconds = 5, WalkSpeed = 7;

    private static readonly List<HitShape> touched = [];

    private BaseGameObject? last;
    private bool on_sea;

    /// <summary>
    /// What a finger touches there: the uppermost object that is seen, else the one in whose gap it is; but a gift's balloon before all
    /// that lies below it, and people without a wish after it.
    /// </summary>
    public static BaseGameObject? ObjectAt(Vector2 screen_pos)
    {
        if (Camera.Main is not { } camera) return null;
        var point = camera.ScreenToWorld(screen_pos);
        HitShape.At(point, MapLayer.MapUnit, touched);
        // what is in the player's hand lies over everything
        if (touched.Exists(static it => it.Node.InParents<BaseGameObject>() is { IsBeingPlaced: true })) return MapCameraController.instance!.CurEditingObj;
        // What a story or an arrow points at may be half hidden behind a roof, or behind the player. Most arrows have gone with the touch; of what
        // they showed only what can be cleared is meant, for the stones of a ring stand before it and are tapped one by one.
        foreach (var shape in touched)
            if (shape.Node.InParents<BaseGameObject>() is { IsHideModel: false } meant
                && (StoryDataManager.Instance.Awaited.Means(meant.Data) || meant == GuideArrow.Instance?.GetFollowObj || meant.Data.IsCanMine() && GuideArrow.HasLedTo(meant))) return meant;
        BaseGameObject? best = null, bystander = null, offered = MapManager.Instance.Shown.Choice.Offered;
        bool is_seen = false, is_offered = false;
        for (int i = touched.Count - 1; i >= 0; i--)
        {
            if (touched[i].Node.InParents<BaseGameObject>() is not { IsHideModel: false } found) continue;
            if (found == offered)
            {
                is_offered = true;
                continue;
            }
            // they like to stand before what is to be cleared next
            if (found is ActorGameObject { HasWish: false }) bystander = found;
            bool seen = touched[i].Shows(point);
            if (found == bystander || is_seen && !seen || is_seen == seen && found.render_order < (best?.render_order ?? 0)) continue;
            if (found.GetObjectType() == OBJECT_TYPE.BalloonGift) return found;
            (best, is_seen) = (found, seen);
        }
        // who taps another kind of thing behind it, a boat behind a palm, has not asked for it to be cleared
        if (is_offered && !(is_seen && (best!.GetConfigID() != offered!.GetConfigID() || best.render_order > offered.render_order))) return offered;
        return best ?? bystander;
    }

    /// <summary>
    /// Where something stands that sleeps, or shows through thin fog, and cannot be touched itself: a finger looks for a tree at its crown, behind
    /// which lies another cell.
    /// </summary>
    public static Cell? SleeperAt(Vector2 screen_pos) => MapManager.Instance.DictSceneObjData.Values
        .Where(it => it.mBaseGameObject is { IsHideModel: false } shown && shown.Alive()
            && (FogManager.Instance.FogOver(it.logic_pos) == FogGridType.Half || it.IsLocked() && !it.IsInFog()) && shown.IsAt(screen_pos))
        .MaxBy(static it => it.mBaseGameObject!.render_order)?.logic_pos;

    /// <summary>Whether a finger touches the sea around the home island, beyond all land.</summary>
    public bool IsSea(Vector2 screen_pos, out Vector3 world_pos)
    {
        world_pos = default;
        if (map.CurMapId != MapIds.Home || Camera.Main is not { } camera || ObjectAt(screen_pos) != null) return false;
        world_pos = new(camera.ScreenToWorld(screen_pos), 0);
        HitShape.At(new(world_pos.X, world_pos.Y), MapLayer.MapBackground, touched);
        return touched.Count == 0;
    }

    /// <summary>Before each tap of a finger: the sea answers with a ripple.</summary>
    public void TouchSea(Vector2 screen_pos)
    {
        on_sea = IsSea(screen_pos, out var world_pos) && FogManager.Instance.FogOver(map.GetLogicPosByScreenPos(screen_pos)) != FogGridType.Full;
        if (on_sea) SeaRenderer.ShowClickEffect(world_pos, is_home: true);
    }

    /// <inheritdoc cref="MapManager.OnClickScene"/>
    public void Tap(BaseGameObject? target, Cell pos, bool show_nearby, bool ignore_story)
    {
        if (target == null) ShowFloorTap(pos);
        // the first half has done it: collected what was ready, or opened a gate
        if (Input.IsSecondClick && !(target.Alive() && target.TakesEveryTap)) return;
        var story = StoryDataManager.Instance;
        if (story.IsCurrentStoryPlaying() && !ignore_story && !story.Awaited.IsOnMap || !GUIManager.Instance.IsInit)
        {
            story.Remind();
            return;
        }
        EventManager.Instance.PostEvent(EventConfig.EVENT_ON_CLICK_SCENE, target!);
        if (map.is_current_visit)
        {
            if (target is not BuildGameObject building) return;
            building.SetIsClick();
            building.OnClickOthers();
            return;
        }
        map.CheckClickSimpleModel(target);
        if (MapCameraController.instance is { InputStatus: not MapInputStatus.Normal } placing) placing.OnClickWhilePlacing(target, pos);
        else if (target == null)
        {
            if (!story.IsCurrentStoryPlaying()) TapFloor(pos);
        }
        else if (!story.IsCurrentStoryPlaying() || story.CheckCanClickSceneObject(target)) TapObject(target, pos, show_nearby);
        else if (target is ResourceGameObject { OnlySpeaks: true }) target.CheckClick();
        else story.Remind();
    }

    /// <summary>Shows what was tapped as it is, while the map reads like a plan.</summary>
    public void ShowAsItIs(BaseGameObject? target)
    {
        if (last.Alive() && last != target) last.Data.SetSimpleShow(map.IsSimpleShowModel);
        target?.Data.SetSimpleShow(false);
        last = target;
    }

    public static void PlayFloorEffect(Vector3 pos, bool is_fog)
    {
        string name = is_fog ? FogEffect : FloorEffect;
        MapEffect.Play(name, name, pos, EffectSeconds);
    }

    private void ShowFloorTap(Cell pos)
    {
        if (on_sea || FogManager.Instance.GetFogGridData(pos.x, pos.y) == null) return;
        bool fog = FogManager.Instance.IsFogOver(pos);
        if (fog || !BlockManager.Instance.IsBlock(pos.x, pos.y)) map.PlayerClickSenceEffect(new(map.Logic2WorldPos(pos.x + 0.5f, pos.y + 0.5f), 0), fog);
    }

    private void TapFloor(Cell pos)
    {
        map.SelectResObject(null, show_nearby: true);
        // what sleeps, or shows through thin fog, looks as if it could be had
        var there = MapGridDataManager.Instance.GetRegistObj(pos.x, pos.y);
        // a large thing reaches beyond the fog that lies on it, as a harbour into the sea
        var seen = there?.logic_pos ?? pos;
        if (there != null && there.IsLocked() && !there.IsInFog()) Ways.ToLockOf(there);
        else if (FogManager.Instance.IsEdgeOfFog(seen.FogTile)) Ways.ToKeeperOf(seen);
        if (map.Actors.Idle is not { } actor || FogManager.Instance.IsFogOver(pos)) return;
        var grid = MapGridDataManager.Instance;
        if (grid.GetGridBlockType(pos.x, pos.y) != BlockType.None && grid.GetRegistObj(pos.x, pos.y)?.IsWalkable() != true) return;
        actor.Move(pos, WalkSpeed);
        map.UdpateCurrentMainActor(default, null);
    }

    private void TapObject(BaseGameObject target, Cell pos, bool show_nearby)
    {
        // before the click, which may point at something else; who taps what it points at has found it
        GuideArrow.Hide(force_hide: GuideArrow.Instance?.GetFollowObj == target);
        int task = map.GetLockTaskId(target.Data);
        if (task > 0)
        {
            map.SelectResObject(null, show_nearby: true);
            if (target.Data.show_lock_task_window) TellOfTask(task);
            return;
        }
        bool stays = target.TakesEveryTap;
        if (target.Data.IsCanMine()) map.SelectResObject(target, show_nearby);
        else
        {
            map.SelectResObject(null, show_nearby: true);
            if (target is BuildGameObject building) building.OnBeforeClick();
            else target.CheckClick();
        }
        if (stays)
        {
            CameraController.Instance?.TapOn();
            return;
        }
        float height = target.GetHUDWorldPosition().Y - map.Logic2WorldPos(pos.x, pos.y).Y;
        CameraController.Instance?.ShowWhenCalm(target, pos, height);
    }

    /// <summary>Something waits for a task: the player can go to what has to be done first.</summary>
    public static void TellOfTask(int task)
    {
        Action show = TaskView.IsOfMaze(task) ? static () => RankingView.Show(RankingView.MazeMissions) : () => TaskView.Show(task);
        var go = TaskView.TaskChainUnlock(task, out string text, out string button) ? show : null;
        ConfirmView.Show("", text, false, go, true, button, null, null, null, false, false, ConfirmView.Top);
    }
}
