using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Some resources grow again after they were cleared.</summary>
internal static class Regrowth
{
    /// <summary>Gems pay for the rest of the time.</summary>
    [ServerAction("speed_infinite")]
    public static void Finish(Call call, int map_id, int item_id)
    {
        var map = call.Map(map_id);
        var left = map.GrowsUntil(item_id) - call.Now;
        var secondsOfAGem = call.Tables.Number("infinite_speed_one_gem");
        call.Require(left > 0 && secondsOfAGem > 0, $"{item_id} has nothing to skip");

        call.Take(ItemIds.Gem, Prices.OfTime(left, secondsOfAGem));
        map.Regrow(item_id, call.Now);
    }
}
