/*
 * Checks production chains against the fixture's server. A good is broken down through its recipes
 * until only goods without a maker are left; those are given, and the rest is made from the bottom
 * up. GiveWhatItTakes fills the bag and Make spends it, and both walk the same tree through
 * MakerOf and PartsOf, so a change to either must suit both. The second test drives Begin alone
 * and uses the line to lose one answer.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whatever a workshop makes, made by the real server out of nothing but what grows, lies about or comes from an animal.</summary>
public sealed class ChainTests : IDisposable
{
    private const int Windmill = 20003, Sunflower = 10034, SunflowerOil = 10101;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public ChainTests()
    {
        line = game.OverFaultyLine();
        game.Login().Give(ItemIds.Gold, 100_000);
        GameFixture.Enter();
    }

    private static BagDataManager Bag => BagDataManager.Instance;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    // Windmill, Bakery, Dairy, Loom House, Sawbench, Smithy, Kiln, Jam Kitchen, Tea House, Feed Barn
    [Theory]
    [InlineData(Windmill)]
    [InlineData(20004)]
    [InlineData(20005)]
    [InlineData(20006)]
    [InlineData(20007)]
    [InlineData(20008)]
    [InlineData(20015)]
    [InlineData(20016)]
    [InlineData(20017)]
    [InlineData(20019)]
    public void Raw_goods_become_all_that_a_workshop_makes_as_soon_as_the_level_allows_it(int workshop)
    {
        // Sorted by level so that no RiseTo asks for a lower level than the one before it.
        foreach (int good in MapBuildingConfig.GetRow(workshop)!.compose_item_id.OrderBy(LevelOf))
        {
            game.RiseTo(LevelOf(good));
            // Counted before the raw goods are given, so a part left over from the making shows as
            // a difference too, not just a missing product.
            var before = Owned();
            GiveWhatItTakes(good);
            Make(good);
            Assert.Equal([good], Owned().Except(before).Select(static it => it.Item));
        }
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_workshop_begins_only_what_the_level_and_the_bag_allow_and_once_though_the_answer_is_lost()
    {
        var mill = game.Build(Windmill);
        game.RiseTo(LevelOf(SunflowerOil) - 1);
        game.Give(Sunflower, 3);
        Assert.False(Begin(mill, SunflowerOil));
        game.RiseTo(LevelOf(SunflowerOil));
        game.Give(Sunflower, 2);
        line.Faults.Enqueue(Fault.AnswerLost);
        Assert.True(Begin(mill, SunflowerOil));
        Assert.False(Begin(mill, SunflowerOil));        // one is missing
        // 3 and 2 sunflowers were given and one oil takes 3, so 2 stay and one order is listed:
        // the lost answer neither undid the order nor doubled it.
        Assert.Equal((2, 1), (Bag.GetItemCountById(Sunflower), ComposeDataManager.Instance.GetComposeListByBuilding(mill.id).Count));
    }

    /// <summary>
    /// A good without an item row is looked up among the buildings, where unlock is a list and its
    /// first entry counts. An id in neither table throws.
    /// </summary>
    private static int LevelOf(int good) => ItemConfig.GetRow(good)?.unlock ?? MapBuildingConfig.GetRow(good)!.unlock[0];

    /// <summary>
    /// Pairs of id and count, so Except also finds a good that was there before: 2 pieces that
    /// become 3 leave (id, 3).
    /// </summary>
    private static HashSet<(int Item, int Count)> Owned() => [.. ItemConfig.config.Keys
        .Union(ItemComposeConfig.config.Keys)
        .Where(static id => id != ItemIds.Gold)
        .Select(static id => (id, Bag.GetItemCountById(id)))];

    /// <summary>The workshop or furnace that makes it; null for a raw good.</summary>
    private static MapBuildingConfig? MakerOf(int good) => MapBuildingConfig.config.Values.FirstOrDefault(row =>
        row.type is (int)BuildType.Compose or (int)BuildType.Melt && row.compose_item_id.Contains(good));

    /// <summary>What it is made of, piece by piece.</summary>
    private static IEnumerable<int> PartsOf(int good, MapBuildingConfig maker)
    {
        // One entry for each ore, by whole division: a melt_point of 100 and an energy_value of 20
        // give five. Only the first kind in melt_from is used.
        if (maker.type == (int)BuildType.Melt) return Enumerable.Repeat(maker.melt_from[0], maker.melt_point / ItemConfig.GetRow(maker.melt_from[0])!.energy_value);
        var recipe = ItemComposeConfig.GetRow(good)!;
        // Costs a and b with the numbers 2 and 1 become a, a, b.
        return recipe.cost_id.Zip(recipe.cost_num).SelectMany(static it => Enumerable.Repeat(it.First, it.Second));
    }

    private void GiveWhatItTakes(int good)
    {
        if (MakerOf(good) is not { } maker) game.Give(good, 1);
        else foreach (int part in PartsOf(good, maker)) GiveWhatItTakes(part);
    }

    /// <summary>
    /// Parts come first, so they are in the bag when the building is asked. One call makes one
    /// piece; a raw good ends the descent.
    /// </summary>
    private void Make(int good)
    {
        if (MakerOf(good) is not { } maker) return;
        foreach (int part in PartsOf(good, maker)) Make(part);
        var building = game.Build(maker.id);
        if (maker.type == (int)BuildType.Melt)
        {
            // A furnace takes one ore per request, and no request fetches what it makes: once
            // melt_cd has passed, the good counts as made.
            foreach (int ore in PartsOf(good, maker)) Assert.True(game.Ask("melt", new() { { "map_id", 1 }, { "item_id", building.id }, { "ingredients_id", ore } }));
            game.Server.Clock.Advance(maker.melt_cd);
            return;
        }
        Assert.True(Begin(building, good), $"{good}");
        game.Server.Clock.Advance(ItemComposeConfig.GetRow(good)!.cost_time);
        Assert.True(game.Ask("getting_production", new() { { "map_id", 1 }, { "item_id", building.id } }));
    }

    private bool Begin(BaseGameObjectData workshop, int good) => game.Ask("compose", new() { { "map_id", 1 }, { "item_id", workshop.id }, { "product_id", good } });
}
