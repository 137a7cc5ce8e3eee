/*
 * Follows one player from placing a statue through laying pieces on it to claiming its gifts. Wear
 * and Claim post to the server and return the whole reply, so an assertion can read either its
 * code or the list in it. The steps lean on one another, because the bag and the claimed gifts
 * carry over from line to line.
 */
using Player;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

public class StatueTests : ServerTest
{
    [Fact]
    public async Task A_statue_keeps_on_what_the_player_has_and_thanks_for_it_once()
    {
        var placed = await Wren.Post("build", new { map_id = 1, x = 2, y = 0, resource_id = TestMap.Statue });
        int statue = Assert.Single(placed.Get<MapData>("map_change")!.mapItems).ItemId;
        await Wren.Gets(Keepsake, 1);
        // Refused in turn: no Egg in the bag yet, a Keepsake where only Egg or Milk may go, one
        // piece for two places.
        Assert.Equal((400, 400, 400), ((await Wear($"{Keepsake}|{Egg}")).Code, (await Wear($"0|{Keepsake}")).Code, (await Wear($"{Keepsake}")).Code));
        await Wren.Gets(Egg, 1);
        var worn = await Wear($"{Keepsake}|{Egg}");
        Assert.Equal([Keepsake, Egg], Assert.Single(worn.Get<TrimmingList>("trimming_list")!.Trimmings).ItemIds);

        Assert.Equal(400, (await Claim(2)).Code);
        await Wren.Gets(Milk, 1);
        Assert.Equal(400, (await Claim(2)).Code);       // stands come in their order
        var claimed = await Claim(1);
        Assert.Equal(1, Assert.Single(Assert.Single(claimed.Get<TrimmingList>("trimming_list")!.Trimmings).ClaimedIndexs));
        Assert.Equal((200, 400, 200, 400), ((await Claim(2)).Code, (await Claim(2)).Code, (await Claim(0)).Code, (await Claim(3)).Code));
        Assert.Equal((2, 1), (Wren.InBag(Flour), Wren.InBag(Bread)));

        Task<Reply> Wear(string pieces) => Wren.Post("trimming_save", new { item_id = statue, map_id = 1, item_ids = pieces });
        Task<Reply> Claim(int gift) => Wren.Post("trimming_claim", new { item_id = statue, map_id = 1, index = gift });
    }
}
