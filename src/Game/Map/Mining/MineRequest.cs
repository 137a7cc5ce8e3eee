namespace QuayMeadow.Game;

/// <summary>
/// One resource that the actor has cleared. The player sees its energy spent and its fog opened before the server has
/// answered; a refusal takes both back.
/// </summary>
internal sealed class MineRequest(MapManager map, int map_id, BaseGameObjectData data)
{
    /// <summary>What a look around for more to clear may spend beyond the resource itself.</summary>
    private const int LookAround = 100;

    private readonly int mined = data.resource_id;
    private readonly FogOpening fog = new();
    // what has slept behind it
    private readonly List<BaseGameObjectData> woken = [.. map.DictSceneObjData.Values.Where(it => it.IsLockedBy(data.id))];
    private readonly Form form = new() { { "map_id", map_id }, { "item_id", data.id } };

    public void Send()
    {
        var player = PlayerDataManager.Instance;
        int power = player.GetCurPower();
        // what is too much for the player's energy is cleared in part
        bool clears = power >= data.LeftCost;
        if (clears && data.mine_sub_task_id > 0) form.Add("task_id_on_mine", data.mine_sub_task_id);
        if (clears && map.CurMapId == MapIds.Home && map.GetBombIds(data.logic_pos, data.LeftCost + LookAround).Count == 1) form.Add("is_home_clear", 1);
        int spent = Math.Min(power, data.LeftCost);
        form.Add("mine_power", spent);
        if (StoryDataManager.Instance.Awaited.Is(TapTarget.Clearing, mined)) StoryDataManager.Instance.AddStepTo(form);

        if (data.mBaseGameObject is { } target) UIItemAnimationManager.Instance.cache_world_position = target.GetBaseWorldPos();
        FogManager.Instance.RequestUnlockFog("mine", form, clears ? OpenFog : null, OnMined, OnRefused, player.CacheCurPower(spent));
    }

    private void OpenFog()
    {
        fog.FromCleared(data);
        fog.AddTo(form);
    }

    private void OnMined()
    {
        ShowNormal();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mine_item_out);
        fog.Show();
        StoryDataManager.Instance.OnDone(TapTarget.Clearing, mined);
        // whoever opens a gate into fog is told what holds that; one that is cleared in part is still there
        if (map.GetGameObjectData(data.id) == null && woken.Count > 0 && woken.TrueForAll(static it => it.IsInFog())) Ways.ToKeeperOf(woken.MinBy(it => it.logic_pos.DistanceTo(data.logic_pos))!.logic_pos);
        if (fog.Triggered.triggered_story_id > 0) StoryDataManager.Instance.CheckOpenFogTriggered(fog.Triggered.triggered_story_id);
    }

    private void OnRefused()
    {
        ShowNormal();
        map.ResWaitListClear(data.id);
        StoryDataManager.Instance.OnMineRefused(mined);
    }

    /// <summary>What grows again, or was cleared in part, is still there.</summary>
    private void ShowNormal() => map.GetGameObjectData(data.id)?.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
}
