using Player;

namespace QuayMeadow.Game;

/// <summary>What is in the pans of the map that is shown, and how well it is done.</summary>
public sealed class PanFriedDataManager : SessionSingleton<PanFriedDataManager>
{
    private readonly PendingRecords<PanFriedData> m_panfried_datas = new();

    public PanFriedData? GetPanFriedData(int building_id) => m_panfried_datas[building_id];

    public PanFriedState GetState(int building_id) => (PanFriedState)(GetPanFriedData(building_id)?.State ?? 0);

    public void UpdateData(PanFriedData record)
    {
        m_panfried_datas.Put(record.BuildingId, record);
        TellChange();
    }

    public void RemoveData(int building_id) => m_panfried_datas.Remove(building_id);

    [Hears(EventConfig.CLEARMAP)]
    public void ClearData() => m_panfried_datas.Clear();

    /// <summary>Pans that the message does not name stay as they are.</summary>
    [Reply("pan_fried_data_list", order: 1)]
    public void RpPanFriedDataList(PanFriedDataList list) => list.PanFriedDatas.ForEach(UpdateData);

    [Reply("pan_fried_data", order: 1)]
    public void RpPanFriedData(PanFriedData message) => UpdateData(message);

    /// <param name="building_id">the pan</param>
    /// <param name="item_id">the dish</param>
    /// <param name="bag_cache">its ingredients with their counts</param>
    public void RequestCook(int building_id, int item_id, Dictionary<int, int> bag_cache)
    {
        var form = FormOf(building_id);
        form.Add("item_id", item_id);
        NetworkManager.Instance.Request("pan_fried_start", form, StoryDataManager.Instance.EndAwaitedDrag, pending:
        [
            Show(building_id, new() { ItemId = item_id, State = (int)PanFriedState.StartCook }),
            .. bag_cache.Select(static it => BagDataManager.Instance.UpdateBagCache(it.Key, -it.Value)),
        ]);
        EventManager.Instance.PostEvent(PanFriedView.EVENT_PAN_FRIED_START_COOK);
    }

    /// <param name="building_id">the pan</param>
    /// <param name="item_id">the dish</param>
    /// <param name="score_index">where the marker stood</param>
    /// <param name="milliseconds">that the player took</param>
    public void RequestSave(int building_id, int item_id, int score_index, int milliseconds)
    {
        int map_id = MapManager.Instance.CurMapId;
        var form = FormOf(building_id);
        form.Add("score_index", score_index);
        form.Add("milliseconds", milliseconds);
        form.Add("mac", NetworkManager.Instance.Seal(building_id, map_id, score_index, milliseconds));
        NetworkManager.Instance.Request("pan_fried_save", form, pending: Show(building_id, new()
        {
            ItemId = item_id, State = (int)PanFriedState.CookEnd, Score = score_index, Milliseconds = milliseconds,
            ResetTimes = GetPanFriedData(building_id)?.ResetTimes ?? 0,
        }));
    }

    /// <summary>Takes the dish; the pan is free at once.</summary>
    public void RequestClaim(int building_id)
    {
        if (GetState(building_id) == PanFriedState.CookEnd) NetworkManager.Instance.Request("pan_fried_receive", FormOf(building_id), pending: Show(building_id, new()));
    }

    /// <summary>Cooks the same dish once more. Who calls has asked the player for the gems.</summary>
    public void RequestReset(int building_id) =>
        NetworkManager.Instance.Request("pan_fried_reset", FormOf(building_id), static () => EventManager.Instance.PostEvent(PanFriedView.EVENT_PAN_FRIED_START_COOK));

    /// <returns>the points</returns>
    /// <param name="record">of something cooked</param>
    /// <param name="level_score">what the place of the marker is worth by itself</param>
    public static int GetScoreByScoreIndex(PanFriedData record, out int level_score)
    {
        level_score = Entry("steak_cooked_score_levels", record.Score);
        return PanFrying.Points(level_score, RowOf(record), record.Milliseconds);
    }

    /// <summary>Which of the marks it gets, from 1; 0 for none.</summary>
    public static int GetScoreLevelIconIndex(int score_index) => Entry("steak_cooked_score_level_icons", score_index);

    /// <param name="record">whose dish</param>
    /// <param name="cooked_level">place of the marker, in tenths of the bar's units</param>
    public static IReadOnlyList<string> GetCookedIcon(PanFriedData record, int cooked_level)
    {
        var dish = RowOf(record);
        return dish.icons[Math.Max(0, Array.FindIndex(dish.cooked_level, it => it >= cooked_level))].Items;
    }

    public static int GetResetCostGem(PanFriedData record) => RowOf(record).reset_cost_gem[record.ResetTimes];

    /// <inheritdoc cref="PanFrying.MayReset"/>
    public static bool CheckResetPanFried(PanFriedData record, int points) => PanFrying.MayReset(RowOf(record), points, record.ResetTimes);

    /// <summary>The first dish of a kind of pan for which the player has everything; else the first of all.</summary>
    public static int GetCurrentItemEnoughIndex(int resource_id) =>
        Math.Max(0, Array.FindIndex(MapBuildingConfig.GetRow(resource_id)!.compose_item_id, static dish =>
            ItemComposeConfig.GetRow(dish) is { } recipe && recipe.cost_id.Zip(recipe.cost_num).All(static it => BagDataManager.Instance.GetItemCountById(it.First) >= it.Second)));

    /// <summary>The place of the dish among those of its pan, from 1; 0 when the pan is gone.</summary>
    public static int GetStarCount(PanFriedData record) =>
        MapManager.Instance.GetGameObjectData(record.BuildingId) is { } pan ? Array.IndexOf(MapBuildingConfig.GetRow(pan.resource_id)!.compose_item_id, record.ItemId) + 1 : 0;

    public static ItemConfig? GetItemConfig(PanFriedData record) => ItemConfig.GetRow(record.ItemId);

    private static ItemPanFriedConfig RowOf(PanFriedData record) => ItemPanFriedConfig.GetRow(record.ItemId)!;

    private static int Entry(string list, int index) => GlobalConfig.Numbers(GlobalConfig.GetRow(list)).ElementAtOrDefault(index);

    private static Form FormOf(int building_id) => new() { { "building_id", building_id }, { "map_id", MapManager.Instance.CurMapId } };

    private static void TellChange() => EventManager.Instance.PostEvent(PanFriedView.EVENT_UPDATE_PAN_FRIED_VIEW);

    /// <summary>What a request is about to make of a pan. A refusal gives back what was there.</summary>
    private PendingChange Show(int building_id, PanFriedData record)
    {
        record.BuildingId = building_id;
        var change = m_panfried_datas.Show(building_id, record, TellChange);
        TellChange();
        return change;
    }
}
