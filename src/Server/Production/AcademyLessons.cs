/*
 * Sends the academy's records at login and raises one upgrade of a building or island at a time,
 * paid for in materials.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the academy teaches the people of a building stays with it for good.</summary>
internal static class AcademyLessons
{

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply("academy_list", call.Get<Player.AcademyList>("academy_list"));

    [ServerAction("academy_update")]
    public static void Upgrade(Call call, int resource_id, int type)
    {
        var row = call.Tables.Find<AcademyConfig>(resource_id);
        call.Require(row != null && call.StandsAtHome(BuildingIds.Academy) && CanBeTaught(call, row), $"The academy cannot teach {resource_id}");
        // A first lesson starts from a new record, which joins the stored list only after the
        // materials are taken.
        var (levels, upgrade) = (call.AcademyOf(resource_id) ?? new Academy { ResourceId = resource_id }, (AcademyUpgrade)type);
        call.Require(levels.CanRaise(upgrade, row), $"{upgrade} of {resource_id} waits for a higher level");

        // Level counts from 1, so level 1 pays by the first entry. This must be read before Raise.
        var needs = call.Tables.Find<AcademyNeedsConfig>(row.upgrade_needs_id[levels.Level - 1])!;
        foreach (var (item, count) in needs.item_id.Zip(needs.item_num))
            call.Take(item, count);
        var all = call.Get<Player.AcademyList>("academy_list").Academies;
        if (!all.Contains(levels)) all.Add(levels);
        levels.Raise(upgrade);
        call.Reply("academy_list", new Player.AcademyList { Academies = { levels } });
    }

    /// <summary>
    /// Islands must be open. Buildings need a known row and the player's level; an empty unlock
    /// list asks for level 0.
    /// </summary>
    public static bool CanBeTaught(Call call, AcademyConfig row) =>
        row.IsIsland ? call.IsIslandOpen(row.id) : call.Tables.Find<MapBuildingConfig>(row.id) is { } building && call.Player.Level >= building.unlock.FirstOrDefault();
}
