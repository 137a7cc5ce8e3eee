using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Of some actions a client first shows what they bring, in a window or as icons that fly, and then lets its counters rise. It
/// knows them by their names. Others that are shown in the same way borrow one.
/// </summary>
internal static class ShownGains
{
    private const string Known = "receive_chest", Mine = "mine";

    private static readonly HashSet<string> borrowers =
    [
        Mine, "act_sign", "free_gift_claim", "adventure_reward", "upgrade", "npc_turn_in", "claim_box_building", "pan_fried_receive", "pier_claim",
        "pier_claim_chest", "offer_wall_claim",
    ];

    public static string NameFor(string action) => borrowers.Contains(action) ? Known : action;

    /// <summary>What the client holds back until it is shown. From the map experience comes without an icon.</summary>
    public static IEnumerable<StructIDNum> Of(string action, IEnumerable<StructIDNum> gains) =>
        action == Mine ? gains.Where(static it => it.ItemId != ItemIds.Exp) : gains;
}
