/*
 * Runs timed buffs for the player. Start checks that a buff is unlocked and has room, takes its
 * price and adds an entry with an end time; End removes an entry early. Both finish through Show,
 * which drops what has run out, sends the list and raises BuffsCounted.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A buff has begun or ended, or nobody knows.</summary>
internal readonly record struct BuffsCounted;

/// <summary>The laboratory mixes things that make buildings better for a while.</summary>
internal static class Laboratory
{
    public const int LaboratoryBuilding = 29009;

    [ServerAction("laboratory_info")]
    public static void Show(Call call)
    {
        call.AllBuffs.RemoveAll(it => it.EndTime <= call.Now);
        call.Reply("buff_list", call.Get<BuffList>("buff_list"));
        call.Happened(new BuffsCounted());
    }

    /// <summary>One that lies ready in the bag saves the materials.</summary>
    [ServerAction("laboratory_buy")]
    public static void Start(Call call, int buff_config_id)
    {
        var row = call.Tables.Find<LaboratoryConfig>(buff_config_id);
        call.Require(row != null && call.StandsAtHome(LaboratoryBuilding) && call.IsBuffUnlocked(row), $"Buff {buff_config_id} cannot be mixed yet");
        // A buff with the same BuffId that still runs blocks a second one, so it can be neither
        // prolonged nor doubled.
        call.Require(call.RunningBuffs.Count < Buffs.Most && !call.RunningBuffs.Exists(it => it.BuffId == row.buff_id), $"There is no room for buff {buff_config_id}");

        if (row.item_id != 0 && call.Count(row.item_id) > 0)
            call.Take(row.item_id, 1);
        else
        {
            // Without this, a row with no materials would be free; it can be had only through its
            // ready item.
            call.Require(row.cost.Count > 0, $"Buff {buff_config_id} cannot be mixed");
            foreach (var material in row.cost)
                call.Take(material.item_id, material.count);
        }
        // Ids 1 and 3 give 4, and an empty list gives 1. End looks for this Id, not for BuffId.
        call.AllBuffs.Add(new Buff { Id = call.AllBuffs.Select(it => it.Id).DefaultIfEmpty().Max() + 1, BuffId = row.buff_id, EndTime = call.Now + row.duration });
        Show(call);
    }

    [ServerAction("laboratory_del")]
    public static void End(Call call, int buff_id)
    {
        call.Require(call.AllBuffs.RemoveAll(it => it.Id == buff_id) > 0, $"Buff {buff_id} does not run");
        Show(call);
    }

    extension(Call call)
    {
        public bool IsBuffUnlocked(LaboratoryConfig row) => Buffs.IsUnlocked(row, call.StandsAtHome, joins: call.Player.Level >= call.CrewRules.min_level);
    }
}
