namespace QuayMeadow.Game;

/// <summary>
/// A bomb that goes off. What it hits is worked out when the request leaves: what was asked before it may have cleared some of
/// that already. It costs no energy.
/// </summary>
internal sealed class BombRequest(MapManager map, BombConfig bomb, Cell place, BaseGameObjectData? barrel)
{
    /// <summary>Somebody who clears more than this one bomb could is not done yet.</summary>
    private const int LookAround = 100;

    private const int StoryBarrel = 20176, BarrelStory = 70176;

    private readonly FogOpening fog = new();
    private readonly Form form = [];

    /// <param name="answered">gets whether the server has let it go off</param>
    public void Send(Action<bool>? answered)
    {
        UIItemAnimationManager.Instance.cache_world_position = new(map.Logic2WorldPos(place.x, place.y), 0);
        FogManager.Instance.RequestUnlockFog("bomb", form, GoOff, () =>
        {
            fog.Show();
            answered?.Invoke(true);
            if (barrel != null) StoryDataManager.Instance.OnDone(TapTarget.Clearing, barrel.resource_id);
            if (fog.Triggered.triggered_story_id > 0) StoryDataManager.Instance.CheckOpenFogTriggered(fog.Triggered.triggered_story_id);
        }, () =>
        {
            answered?.Invoke(false);
            if (barrel != null) StoryDataManager.Instance.OnMineRefused(barrel.resource_id);
        });
    }

    private void GoOff()
    {
        var targets = BombTargets.Around(place, bomb.power);
        form.Add("map_id", map.CurMapId);
        form.Add("bomb_id", bomb.type);
        form.Add("bomb_area_ids", JsonHelper.ToJson(targets.Keys));
        form.Add("bomb_area_nums", JsonHelper.ToJson(targets.Values));
        form.Add("bomb_delete", barrel?.id ?? 0);
        AddStory();

        List<BaseGameObjectData> cleared = [.. from target in targets
                                               let data = map.GetGameObjectData(target.Key)
                                               where target.Value >= data.LeftCost
                                               select data];
        cleared.ForEach(fog.FromCleared);
        form.Add("task_id_on_mine", string.Join('|', cleared.Select(static it => it.mine_sub_task_id).Where(static id => id > 0)));
        fog.AddTo(form);
        if (map.CurMapId == MapIds.Home && cleared.Count == targets.Count && BombTargets.Around(place, bomb.power + LookAround).Count <= targets.Count)
            form.Add("is_home_clear", 1);
    }

    private void AddStory()
    {
        if (barrel == null) return;
        if (StoryDataManager.Instance.Awaited.Is(TapTarget.Clearing, barrel.resource_id)) StoryDataManager.Instance.AddStepTo(form);
        else if (map.CurMapId == MapIds.FernHollow && barrel.resource_id == StoryBarrel)
        {
            form.Add("p_node", BarrelStory);
            form.Add("s_node", 1);
            form.Add("is_finish", 1);
        }
    }
}
