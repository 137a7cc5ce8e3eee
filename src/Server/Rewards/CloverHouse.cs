using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Clovers buy the choice between eggs. All prizes are there each time, and luck alone decides which egg has which.</summary>
internal static class CloverHouse
{
    private const int Prizes = 1302;

    /// <param name="index">The egg.</param>
    [ServerAction("lucky_draw")]
    public static void Draw(Call call, int index)
    {
        call.Require(call.StandsAtHome(BuildingIds.CloverHouse), "The player has no Clover House");
        StructIDNum[] eggs = [.. call.Tables.Find<OrderRewardConfig>(Prizes)!.Contents, .. call.PiecesFrom(BuildingIds.CloverHouse)];
        call.Require(index >= 0 && index < eggs.Length, $"There is no egg {index}");
        call.Take(ItemIds.Clover, CloverRules.Price);
        Random.Shared.Shuffle(eggs);
        call.Award(eggs[index].ItemId, eggs[index].ItemNum);
        call.Reply<LuckyDrawList>("lucky_draw_list").DrawInfoes.AddRange(eggs);
    }
}
