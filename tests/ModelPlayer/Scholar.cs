/*
 * Spends surplus goods on lessons and mixtures through Study, and keeps one plant going through
 * Grow. Study asks the plan before each purchase whether it can spare the whole price, so goods
 * that others wait for are left alone. Grow takes no plan and looks only at the gold and energy in
 * hand. Each of these parts is skipped while its building does not stand at home.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Learns: grows plants in the potting shed, and spends what nobody waits for on lessons and mixtures.</summary>
internal sealed class Scholar(Session session)
{
    private Call Look => session.Look;

    private GraduateInfo Plant => Look.Get<GraduateInfo>("graduate_info");

    public void Study(Plan plan)
    {
        if (Look.StandsAtHome(BuildingIds.Academy)) Learn(plan);
        if (Look.StandsAtHome(Laboratory.LaboratoryBuilding)) Mix(plan);
    }

    /// <summary>The shed comes first: its plants take more energy than the island leaves.</summary>
    public void Grow()
    {
        // Harvesting comes before the check below, because a plant that is still under way ends
        // the method and nothing new is begun.
        if (Plant.IsReady(Look.Now) && Look.Count(ItemIds.Energy) > 0) session.Do("graduate_mine");
        if (Plant.IsUnderWay()) return;
        // Of the plants whose first cost can be paid in gold, the one with the highest resource
        // cost wins. With none to choose from, DefaultIfEmpty supplies a 0, which the next line
        // takes as nothing to grow.
        int plant = Look.Tables.All<MapBuildingConfig>().Where(it => it.type == (int)BuildType.Research && Look.StandsAtHome(it.id)).SelectMany(static it => it.compose_item_id)
            .Where(it => Look.Tables.Find<ItemComposeConfig>(it)!.cost_num[0] <= Look.Count(ItemIds.Gold)).DefaultIfEmpty().MaxBy(it => Look.Tables.Find<MapResourceConfig>(it)?.cost);
        if (plant != 0) session.Do("graduate", ("product_id", plant));
    }

    private void Learn(Plan plan)
    {
        foreach (var row in Look.Tables.All<AcademyConfig>().Where(it => AcademyLessons.CanBeTaught(Look, it)))
        {
            var levels = Look.AcademyOf(row.id) ?? new Academy { ResourceId = row.id };
            // Takes the first lesson in the row's own order that can still be raised; 0 means
            // there is none.
            int lesson = row.type.FirstOrDefault(it => levels.CanRaise((AcademyUpgrade)it, row));
            if (lesson == 0) continue;
            // The needs are listed from level 1 on, so level 3 reads the element at index 2.
            var needs = Look.Tables.Find<AcademyNeedsConfig>(row.upgrade_needs_id[levels.Level - 1])!;
            if (plan.Spares(needs.item_id.Zip(needs.item_num), Look)) session.Do("academy_update", ("resource_id", row.id), ("type", lesson));
        }
    }

    private void Mix(Plan plan)
    {
        foreach (var row in Look.Tables.All<LaboratoryConfig>().Where(it => it.cost.Count > 0 && Look.IsBuffUnlocked(it)))
        {
            // Checked anew for each row, since every purchase can add a running buff and use up
            // goods that the next row would need.
            if (Look.RunningBuffs.Count < Buffs.Most && !Look.RunningBuffs.Exists(it => it.BuffId == row.buff_id) && plan.Spares(row.cost.Select(static it => (it.item_id, it.count)), Look))
                session.Do("laboratory_buy", ("buff_config_id", row.buff_id));
        }
    }
}
