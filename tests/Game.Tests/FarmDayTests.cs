/*
 * Leads a new player through building, sowing, harvesting, keeping a hen and selling, in one long
 * test whose steps build on each other. At and Of make the forms, and Ask sends them straight to
 * the server, past the client's windows. Done wants a yes. Refused wants a no and compares a
 * snapshot of the player's goods and the map from before and after. What has changed is then read
 * from the client's own managers.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>A farm's first day against the real server. Each step is tried once when it is not allowed yet: nothing may come of that.</summary>
public sealed class FarmDayTests : IDisposable
{
    private const int Yard = 20097, Hen = 20013, Trough = 20021, Field = 20018, Wood = 10081, Wheat = 10030, Saffron = 10042, Egg = 10060;

    /// <summary>
    /// Initializers run from top to bottom: the login has to come before the map is entered.
    /// </summary>
    private readonly GameFixture game = new GameFixture().Login();
    private readonly MapManager map = GameFixture.Enter();

    private static BagDataManager Bag => BagDataManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_an_empty_plot_to_a_sold_egg()
    {
        Refused("build", At(Yard, 9, 14));     // for level 2
        game.RiseTo(2);
        Refused("build", At(Yard, 0, 0));       // in the sea
        var yard = Put(Yard, 9, 14);
        // The yard put at 9, 14 reaches over this place too.
        Refused("build", At(Hen, 10, 14));      // taken
        // The wood is still missing. The same request passes below with 5 pieces and uses up all
        // of them.
        Refused("upgrade", Of(yard, ("status", 1)));
        game.Give(Wood, 5);
        Done("upgrade", Of(yard, ("status", 1)));
        Assert.Equal((0, 0), (yard.status, Bag.GetItemCountById(Wood)));

        var field = map.GetGameObjectByResoureId(Field)[0];
        Refused("harvest", Of(field));
        Refused("seed", Of(field, ("crop_id", Saffron)));
        Done("seed", Of(field, ("crop_id", Wheat)));
        // A field that is sown takes no second seed, and until the cost time is over it gives no
        // harvest.
        Refused("seed", Of(field, ("crop_id", Wheat)));
        Refused("harvest", Of(field));
        game.Advance(ItemComposeConfig.GetRow(Wheat)!.cost_time);
        Done("harvest", Of(field));
        Assert.Equal(4, Bag.GetItemCountById(Wheat));

        Put(Hen, 12, 13);
        // An hour without a trough brings nothing. The time for an egg is waited in full once the
        // trough stands, and then exactly one is there.
        game.Advance(3600);
        Refused("get_eggs", Of(yard));          // she has had nothing to eat
        game.Give(Trough, 1);
        Put(Trough, 12, 12);
        game.Advance(ItemComposeConfig.GetRow(Egg)!.cost_time);
        Done("get_eggs", Of(yard));
        Assert.Equal(1, Bag.GetItemCountById(Egg));

        // One more than there is: the sale must fail as a whole and not sell the single egg.
        Refused("sell_item", new() { { "item_id", Egg }, { "count", 2 } });
        int gold = PlayerDataManager.Instance.GetGoldNum();
        Done("sell_item", new() { { "item_id", Egg }, { "count", 1 } });
        Assert.Equal((0, gold + ItemConfig.GetRow(Egg)!.sell_price), (Bag.GetItemCountById(Egg), PlayerDataManager.Instance.GetGoldNum()));
        Assert.Empty(Headless.Errors);
    }

    private static Form At(int building, int x, int y) =>
        new() { { "map_id", 1 }, { "x", x }, { "y", y }, { "resource_id", building }, { "resource_type", 2 }, { "rotate", 0 } };

    /// <summary>
    /// Names the thing by its own id on the map, not by the kind of building, and adds whatever
    /// else the action needs.
    /// </summary>
    private static Form Of(BaseGameObjectData thing, params (string Name, int Value)[] more)
    {
        Form form = new() { { "map_id", 1 }, { "item_id", thing.id } };
        foreach (var (name, value) in more) form.Add(name, value);
        return form;
    }

    /// <summary>
    /// Takes the last of its kind as the new one. The test puts up one yard, one hen and one
    /// trough, so there is nothing to mix up.
    /// </summary>
    private BaseGameObjectData Put(int building, int x, int y)
    {
        Done("build", At(building, x, y));
        return map.GetBuildingBaseGameDataByResourceId(building).Last();
    }

    private void Done(string action, Form form) => Assert.True(game.Ask(action, form), action);

    /// <summary>
    /// The answer alone is not enough: a server could say no and still have taken the price.
    /// </summary>
    private void Refused(string action, Form form)
    {
        var before = Everything();
        Assert.False(game.Ask(action, form), action);
        Assert.Equal(before, Everything());
    }

    /// <summary>
    /// The item counts are joined into a string so that two snapshots compare by content; a
    /// sequence inside a tuple would compare by reference.
    /// </summary>
    private (int, int, int, string, int) Everything() => (
        PlayerDataManager.Instance.GetGoldNum(), PlayerDataManager.Instance.GetGemNum(), PlayerDataManager.Instance.Player!.Exp,
        string.Join(' ', ItemConfig.config.Keys.Select(Bag.GetItemCountById)), map.DictSceneObjData.Count);
}
