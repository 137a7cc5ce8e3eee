using Player;

namespace QuayMeadow.Game;

/// <summary>The laboratory's buffs that run, and what they do.</summary>
public sealed class LaboratoryDataManager : SessionSingleton<LaboratoryDataManager>
{
    /// <summary>First argument of BUFF_INFO_UPDATE when buffs have ended; the second is their list.</summary>
    public const string DirtyBuffs = "_ARGUMENTS_DIRTY_BUFF_LIST";

    /// <summary>Whoever has none does not know of its buff.</summary>
    private const int FairSpark = 11119;

    private List<Buff> _buffs = [];

    [Reply("buff_list", order: 1)]
    public void RpLaboratoryBuffList(BuffList data)
    {
        _buffs = data.Buffs;
        _buffs.RemoveAll(IsOver);
        EventManager.Instance.PostEvent(EventConfig.BUFF_INFO_UPDATE);
    }

    /// <summary>Those that still run. Whoever ends is told to all.</summary>
    public List<Buff> GetCurActiveBuffs()
    {
        // PERF: asked in every frame
        bool any_over = false;
        foreach (var buff in _buffs) any_over |= IsOver(buff);
        if (!any_over) return _buffs;
        var over = _buffs.FindAll(IsOver);
        _buffs.RemoveAll(IsOver);
        EventManager.Instance.PostEvent(EventConfig.BUFF_INFO_UPDATE, DirtyBuffs, over);
        return _buffs;
    }

    /// <summary>By what the buffs multiply the time of a building.</summary>
    public float GetCostTimeReduction(int building_config_id) => Buffs.TimeFactor(_buffs, LaboratoryConfig.GetRow, building_config_id);

    /// <summary>By what the buffs multiply what a building gives.</summary>
    public float GetOutputBonusByItemID(int building_config_id) => Buffs.OutputFactor(_buffs, LaboratoryConfig.GetRow, building_config_id);

    /// <summary>What all rows of a type do to one target.</summary>
    /// <param name="targetId">a building</param>
    /// <param name="type">which rows</param>
    /// <param name="calCurrBuff">only those whose buff runs; else as if every one did</param>
    public float GetBuffCoefByTargetIdFromLabCfg(int targetId, BuffType type, bool calCurrBuff)
    {
        var running = calCurrBuff ? GetCurActiveBuffs() : null;
        float factor = 1;
        foreach (var row in LaboratoryConfig.config.Values)
            if (row.type == (int)type && row.target.Contains(targetId) && running?.Exists(it => it.BuffId == row.buff_id) != false) factor *= row.Factor;
        return factor;
    }

    /// <summary>Whether the player has anything that a buff would help.</summary>
    public bool IsBuffUnlocked(int buff_id) => LaboratoryConfig.GetRow(buff_id) is { } row && Buffs.IsUnlocked(
        row, static it => MapManager.Instance.IsExistGameObjectByResourceID(it), joins: PlayerDataManager.Instance.Player?.Level >= CooperativeConfig.instance!.min_level);

    /// <summary>Whether the laboratory has it on its list.</summary>
    public bool IsBuffShouldShow(int buff_id) => IsBuffUnlocked(buff_id)
        && (LaboratoryConfig.GetRow(buff_id)!.item_id is var item && item != FairSpark || BagDataManager.Instance.GetItemCountById(item) > 0);

    public bool IsBuffFull() => _buffs.Count >= Buffs.Most;

    /// <param name="buff_id">the running buff's own number, not its row</param>
    public Buff? GetBuffInfoByBuffID(int buff_id) => _buffs.Find(it => it.Id == buff_id);

    /// <param name="config_id">the row to start</param>
    public void RequestBuy(int config_id)
    {
        if (_buffs.Exists(it => it.BuffId == config_id)) HUDController.Tell("Laboratory.repetition");
        else NetworkManager.Instance.Request("laboratory_buy", new() { { "buff_config_id", config_id } });
    }

    /// <inheritdoc cref="GetBuffInfoByBuffID"/>
    public void RequestDelete(int buff_id) => NetworkManager.Instance.Request("laboratory_del", new() { { "buff_id", buff_id } });

    /// <summary>A buff has ended while the player looked at it.</summary>
    public void RequestRefreshBuffInfo()
    {
        EventManager.Instance.PostEvent(EventConfig.BUFF_INFO_UPDATE);
        NetworkManager.Instance.Request("laboratory_info");
    }

    private static bool IsOver(Buff buff) => buff.EndTime <= TimeManager.Instance.GetServerTime();
}
