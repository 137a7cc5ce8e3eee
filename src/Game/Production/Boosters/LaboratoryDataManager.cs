using Player;

namespace QuayMeadow.Game;

/// <summary>The laboratory's buffs that run, and what they do.</summary>
public sealed class LaboratoryDataManager : SessionSingleton<LaboratoryDataManager>
{
    /// <summary>First argument of BUFF_INFO_UPDATE when buffs have ended; the second is their list.</summary>
    public const string DirtyBuffs = "_ARGUMENTS_DIRTY_BUFF_LIST";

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
        if (LaboratoryConfig.config.Count == 0) LaboratoryConfig.Init();
        var running = calCurrBuff ? GetCurActiveBuffs() : null;
        float factor = 1;
        foreach (var row in LaboratoryConfig.config.Values)
            if (row.type == (int)type && row.target.Contains(targetId) && running?.Exists(it => it.BuffId == row.buff_id) != false) factor *= row.Factor;
        return factor;
    }

    private static bool IsOver(Buff buff) => buff.EndTime <= TimeManager.Instance.GetServerTime();
}
