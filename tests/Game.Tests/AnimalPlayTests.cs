/*
 * Plays out the life of farm animals on the home island: feeding, laying, collecting, ageing and
 * strolling. Place has the server build something and waits until its picture is there, so that a
 * test can click on it. Time passes by moving the server's clock and then asking for "player",
 * which carries the new time to the client. The tests compare the client's records, the objects on
 * the map and the bag, which have to agree after each step.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Animals on the home island, with the real server.</summary>
public sealed class AnimalPlayTests : IDisposable
{
    private const int Hen = 20013, Cow = 20009, Yard = 20097, Trough = 20021, Wood = 10081, Egg = 10060;

    private readonly GameFixture game = new GameFixture().Login();
    /// <summary>
    /// Field initialisers run from top to bottom, so game has logged in before the map is entered.
    /// Swapping the two fields would break the setup.
    /// </summary>
    private readonly MapManager map = GameFixture.Enter();

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_egg_lies_in_the_yard_when_it_is_due_and_a_tap_brings_it_home()
    {
        game.Give(Wood, 5);
        var yard = Place(Yard, 10, 14);
        Assert.True(game.Ask("upgrade", new() { { "map_id", 1 }, { "item_id", yard.id }, { "status", 1 } }));
        var (trough, hen) = (Place(Trough, 12, 12), Place(Hen, 12, 13));
        var record = AnimalDataManager.Instance.GetAnimalData(hen.id)!;
        // The remaining time equals the full time, so the hen has just begun her first round.
        Assert.Equal((11, record.GetCostTime()), (trough.LeftCost, record.GetRemainTime()));

        // nobody eats from a trough that is still being placed
        var placing = MapCameraController.instance!;
        placing.PreCreatBuilding(Trough, default, isPrize: false);
        var preview = placing.CurEditingObj;

        // the answer brings the time alone: the rest is known here
        game.Server.Clock.Advance(record.GetCostTime());
        // After one full round there is one egg, and the trough has gone from 11 to 10. The
        // preview trough must not have been chosen for the meal, or the placed one would still
        // hold 11.
        game.Ask("player");
        Headless.Until(() => yard.out_put.Count == 1);
        Assert.Equal((10, 1), (trough.LeftCost, record.total_output_num));
        Assert.False(preview!.Destroyed);
        placing.CancelBuilding();

        ((BuildGameObject)yard.mBaseGameObject!).OnClick();
        Headless.Until(() => yard.out_put.Count == 0);
        // The tap moves the egg to the bag but costs no further feed and does not count as another
        // product.
        Assert.Equal((1, 10, 1), (BagDataManager.Instance.GetItemCountById(Egg), trough.LeftCost, record.total_output_num));
    }

    [Fact]
    public void Whoever_comes_home_is_told_of_the_eggs_that_lie_in_the_yard()
    {
        const int Cove = 2;
        game.Give(Wood, 5);
        var yard = Place(Yard, 10, 14);
        Assert.True(game.Ask("upgrade", new() { { "map_id", 1 }, { "item_id", yard.id }, { "status", 1 } }));
        Place(Trough, 12, 12);
        game.Server.Clock.Advance(AnimalDataManager.Instance.GetAnimalData(Place(Hen, 12, 13).id)!.GetCostTime());
        game.Ask("player");
        Headless.Until(Told);
        GameFixture.Enter(Cove);
        // The wait for the sign to go matters: without it the last check could be met by the sign
        // from before the journey.
        Headless.Until(static () => !Told());
        GameFixture.Enter();
        Headless.Until(Told);

        static bool Told() => Node.FindActive("hud_poultryyard_eggs") != null;
    }

    [Fact]
    public void A_hungry_hen_leads_to_the_trough_in_the_bag()
    {
        // No trough is placed, so the hen has nothing to eat from, and the click has to open the
        // bag where the trough can be picked.
        var hen = Place(Hen, 12, 13);
        game.Give(Trough, 1);
        ((BuildGameObject)hen.mBaseGameObject!).OnClick();
        Headless.Until(static () => Node.FindActive($"building_{Trough}") != null);
    }

    [Fact]
    public void An_old_cow_turns_into_a_chest_that_stands_still_and_opens()
    {
        const int Hay = 20022, Mash = 10073, GoldenBell = 10254;
        var cow = Place(Cow, 12, 8);
        var record = AnimalDataManager.Instance.GetAnimalData(cow.id)!;
        // One portion of mash goes into each speed-up, so the cow's total durability is also the
        // number of portions needed.
        game.Give(Mash, record.GetTotalDurability());
        Form who = new() { { "item_id", cow.id }, { "map_id", 1 } };
        while (record.GetRemainDurability() > 0)
        {
            // Speeding up needs feed within reach, so new hay is placed when none is found. A full
            // store of products has to be emptied too, or the loop could not go on to durability
            // 0.
            if (record.FindFeedData() == null) Place(Hay, 12, 12);
            Assert.True(game.Ask("livestock_speed", [.. who, new("cost_type", $"{Mash}")]));
            if (record.retain_num == record.GetMaxRetainNum()) Assert.True(game.Ask("get_livestock_product", [.. who, new("claim_count", $"{record.retain_num}")]));
        }

        var chest = (LivestockBuildGameObject)cow.mBaseGameObject!;
        Headless.Until(() => chest.Node.Find("b20009_gold") != null);
        // A living animal would walk off on this call, so an unchanged position shows that the
        // chest has no more will to move.
        chest.ForceMoveAI();
        var place = chest.Node.Position;
        Headless.Step(60);
        Assert.Equal(place, chest.Node.Position);

        // what is put there does not bury it
        var buried = cow.logic_pos;
        Place(Hay, buried.x, buried.y);
        Headless.Until(() => cow.logic_pos != buried);
        Headless.Step(20);
        // The chest's data and its picture must have moved to the same cell, since clicks go to
        // the picture and the server is told of the data.
        Assert.Equal(cow.logic_pos, map.World2LogicPos(chest.Node.Position));
        chest.OnClick();
        Headless.Until(() => map.GetGameObjectData(cow.id) == null);
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(GoldenBell));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_the_server_refuses_to_hand_out_is_offered_again()
    {
        var cow = Place(Cow, 12, 8);
        var record = AnimalDataManager.Instance.GetAnimalData(cow.id)!;
        // The product exists on the client alone, so the server has to refuse it. The click takes
        // it to 0 at once, an unrelated answer must not bring it back, and the refusal then
        // restores 1. No frame is stepped before the first check, which keeps the refusal from
        // coming in too early.
        record.retain_num = 1;
        var animal = (BuildGameObject)cow.mBaseGameObject!;
        animal.OnClick();
        // an answer to something else knows nothing of it yet
        AnimalDataManager.Instance.UpdateAnimalData(cow.id, new() { ItemId = cow.id, ResourceId = Cow, ProductNum = 1 });
        Assert.Equal(0, record.retain_num);
        Headless.Until(() => record.retain_num == 1);
    }

    [Fact]
    public void Animals_stroll_near_their_home_and_stand_still_while_something_is_placed()
    {
        var hen = Place(Hen, 12, 12);
        var (animal, home) = ((LivestockBuildGameObject)hen.mBaseGameObject!, new Cell(12, 12));
        HashSet<Cell> seen = [];
        int frames = 0;
        Headless.Until(() =>
        {
            if (++frames % 60 == 0) animal.ForceMoveAI();
            seen.Add(hen.logic_pos);
            return seen.Count > 6;
        }, 120);
        // Home is (12, 12), so x and y may run from 7 to 17. The cell known to the server stays at
        // home, because strolling happens on the client.
        Assert.All(seen, it => Assert.True(Math.Abs(it.x - home.x) <= 5 && Math.Abs(it.y - home.y) <= 5, $"{it}"));
        Assert.Equal(home, animal.ServerLogicPos);

        MapCameraController.instance!.InputStatus = MapInputStatus.Editing;
        var place = animal.Node.Position;
        Headless.Step(60);
        Assert.Equal(place, animal.Node.Position);
        MapCameraController.instance.InputStatus = MapInputStatus.Normal;

        // she would rest for ten seconds at least, but not inside of something
        var taken = hen.logic_pos;
        for (int tries = 0; !Build(Trough, taken); tries++)
        {
            // where one walks is not always ground to build on
            Assert.True(tries < 50);
            animal.ForceMoveAI();
            Headless.Step(60);
            taken = hen.logic_pos;
        }
        // The limit of 5 is shorter than her rest, so a move within it can come only from the
        // trough that now stands on her cell.
        Headless.Until(() => hen.logic_pos != taken, 5);
        Assert.Empty(Headless.Errors);
    }

    private bool Build(int building, Cell at) => game.Ask("gm", new() { { "gm", $"build {building} {at.x} {at.y}" } });

    private BaseGameObjectData Place(int building, int x, int y)
    {
        Assert.True(Build(building, new(x, y)));
        // Takes the last object of that kind, so that a second trough or hay is not mistaken for
        // an earlier one. It throws if the object is not yet in the map's list when the request
        // returns.
        var placed = map.DictSceneObjData.Values.Last(it => it.resource_id == building);
        Headless.Until(() => placed.mBaseGameObject?.Node.InChildren<SpriteRenderer>() != null);
        return placed;
    }
}
