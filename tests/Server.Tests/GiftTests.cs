/*
 * Gains a level, enters the map to be offered a pack, lets time pass and then tries to pay for a
 * pack twice.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public class GiftTests : ServerTest
{
    private const int Pack = 321, Other = 322;

    [Theory]
    [InlineData(0, Pack, 200, 120)]
    [InlineData(0, Other, 400, 20)]         // not this one
    [InlineData(3600, Pack, 400, 20)]       // too late
    public async Task A_level_brings_a_pack_for_a_while(int later, int id, int code, int gems)
    {
        await Wren.Post("gm", new { gm = $"give {ItemIds.Exp} 15", p_node = StoryConfig.EndOfIntroduction });
        Server.Clock.Advance(Calendar.Week);        // its time begins when the player hears of it
        var offer = await Wren.Post("enter_map", new { map_id = 1 });
        Assert.Equal([Pack], offer.Get<Gift>("gift")!.GiftIds!);
        Server.Clock.Advance(later);

        Assert.Equal(code, (await Wren.Post("pay", new { id })).Code);
        // Wren has 20 gems without a purchase, and the pack adds 100. The second try is refused in
        // each row: after a purchase as well as after a refusal.
        Assert.Equal(gems, Wren.Record.GemNum);
        Assert.Equal(400, (await Wren.Post("pay", new { id })).Code);
    }
}
