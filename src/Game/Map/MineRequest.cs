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
    private readonly MapManager.TriggerParams trigger_params = new();
    private readonly List<Cell> opened = [];
    private readonly Form form = new() { { "map_id", map_id }, { "item_id", data.id } };

    public void Send()
    {
        var player = PlayerDataManager.Instance;
        int power = player.GetCurPower();
        // what is too much for the player's energy is cleared in part
        bool clears = power >= data.LeftCost;
        if (clears && data.mine_sub_task_id > 0) form.Add("task_id_on_mine", data.mine_sub_task_id);
        if (clears && map.CurMapId == MapManager.HomeMap && map.GetBombIds(data.logic_pos, data.LeftCost + LookAround).Count == 1) form.Add("is_home_clear", 1);
        int spent = Math.Min(power, data.LeftCost);
        form.Add("mine_power", spent);
        if (StoryDataManager.Instance.mine_trigger_id == mined) StoryDataManager.Instance.AddStepTo(form);

        UIItemAnimationManager.Instance.cache_world_position = new(map.Logic2WorldPos(data.logic_pos.x, data.logic_pos.y), 0);
        FogManager.Instance.RequestUnlockFog("mine", form, clears ? OpenFog : null, OnMined, OnRefused, player.CacheCurPower(spent));
    }

    private static bool OpensFog(int building) => MapBuildingConfig.GetRow(building)?.unlock_fog > 0;

    private void OpenFog()
    {
        var row = MapResourceConfig.GetRow(mined);
        bool opens = row?.unlock_fog > 0 && Open(data);
        // a gate opens with what held it shut
        foreach (int id in row?.change_id ?? [])
            if (OpensFog(id) && map.GetObjectDataByResourceID(id, false, out _) is { } gate) opens |= Open(gate);
        if (!opens) return;
        trigger_params.UpdateFormData(form);
        form.Add("unlock_fog_new", 1);
        form.Add("fog_data", Convert.ToBase64String(FogManager.Instance.GetFogData() ?? []));

        bool Open(BaseGameObjectData gone) => FogManager.Instance.CheckUnlockFog(gone, trigger_params, opened);
    }

    private void OnMined()
    {
        foreach (var tile in opened) FogManager.Instance.SetFog(tile.x, tile.y, setting: false, update_renderer: true, need_fade: true);
        ShowNormal();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mine_item_out);
        FogManager.Instance.UpdateFogEdgeEffect();
        StoryDataManager.Instance.OnMined(mined);
    }

    private void OnRefused()
    {
        ShowNormal();
        foreach (var tile in opened) FogManager.Instance.SetFog(tile.x, tile.y, setting: true, update_renderer: false, need_fade: false);
        map.ResWaitListClear(data.id);
    }

    /// <summary>What grows again, or was cleared in part, is still there.</summary>
    private void ShowNormal() => map.GetGameObjectData(data.id)?.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
}
