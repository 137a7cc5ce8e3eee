/*
 * Dresses statues with pieces and gives gifts for the pieces that the player owns. Dress and Claim
 * both get the statue and its table row from Find, check the request, change the statue and pass
 * it to Keep, which stores it and tells the client. A statue without an entry comes from Find as a
 * new object that is not in the stored list until Keep.
 */
using System.Globalization;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Statues wear what the player finds, and thank for it.</summary>
internal static class Statues
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply("trimming_list", call.All);

    [ServerAction("trimming_save")]
    public static void Dress(Call call, int item_id, int map_id, string item_ids)
    {
        var (statue, row) = call.Find(item_id, map_id);
        // A part that is no number becomes -1 and keeps its position: "12|x|7" gives 12, -1 and 7
        // for CanWear to judge.
        int[] pieces = [.. item_ids.Split('|').Select(static id => int.TryParse(id, CultureInfo.InvariantCulture, out int piece) ? piece : -1)];
        call.Require(row.CanWear(pieces, call.Count), $"{item_id} cannot wear {item_ids}");
        statue.ItemIds = pieces;
        call.Keep(statue);
    }

    [ServerAction("trimming_claim")]
    public static void Claim(Call call, int item_id, int map_id, int index)
    {
        var (statue, row) = call.Find(item_id, map_id);
        call.Require(index >= 0 && index < row.foundation.Length && !statue.ClaimedIndexs.Contains(index), $"There is no gift {index}");
        // OwnedPieces gets the player's item counts, not statue.ItemIds, so pieces need not be
        // worn to count towards a gift.
        call.Require(row.OwnedPieces(call.Count) >= row.foundation[index] && row.IsNextGift(index, statue.ClaimedIndexs), $"Gift {index} has to wait");

        // the client lets them fly at once
        call.Award(call.Tables.Find<OrderRewardConfig>(row.foundation_rewards_id[index])!.Contents);
        // Recorded so that the check above refuses the same gift next time.
        statue.ClaimedIndexs.Add(index);
        call.Keep(statue);
    }

    extension(Call call)
    {
        private Player.TrimmingList All => call.Get<Player.TrimmingList>("trimming_list");

        private (Trimming, TrimmingConfig) Find(int itemId, int mapId)
        {
            var building = call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD);
            var row = call.Tables.Find<TrimmingConfig>(building.ResourceId);
            call.Require(row != null && building.Status == 0, $"{itemId} is no statue");
            return (call.All.Trimmings.Find(it => it.ItemId == itemId) ?? new Trimming { ItemId = itemId, ItemIds = new int[row.trimming_ids.Count] }, row);
        }

        // Sends this statue alone; the whole list goes out at login.
        private void Keep(Trimming statue)
        {
            call.All.Trimmings.AddOnce(statue);
            call.Reply("trimming_list", new Player.TrimmingList { Trimmings = { statue } });
        }
    }
}
