/*
 * Checks where a walking or working person comes to stand on a 64 by 64 map, and which bushes may
 * show a price. The first two tests hang an ActorGameObject on data made by hand: Init takes the
 * data, mBaseGameObject then points back at the actor, and only after that is it sent off and
 * given time to arrive. The last one needs no actor and asks ResourceGameObject for the next price
 * until there is none.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapActorTests() : MapTest(64, 64)
{
    [Fact]
    public void Who_stands_where_something_else_does_walks_on_from_there()
    {
        Put(Bush, 5, 5);
        var data = Put(101, 5, 2, shown: false);
        var actor = new Node("actor", Node.Root).Add<ActorGameObject>();
        actor.Init(data);
        data.mBaseGameObject = actor;

        // The bush fills the target cell, so the actor halts one short of it. The second order has
        // to start from that spot: more than 0.2 between the two positions would be a jump.
        actor.Move(new Cell(5, 5), 7);
        Headless.Advance(2);
        Headless.Step();
        var stood = actor.FloatActorPos;
        Assert.Equal(new Cell(5, 4), data.logic_pos);
        actor.Move(new Cell(5, 8), 7);
        Assert.InRange(Vector2.Distance(actor.FloatActorPos, stood), 0, 0.2f);
    }

    [Theory]
    [InlineData(6, 10, 6, 9)]       // at the walls that nobody sees: behind the house
    [InlineData(11, 12, 12, 12)]
    [InlineData(6, 13, 6, 14)]      // at those with the windows: before it
    [InlineData(5, 12, 4, 12)]
    public void Who_works_at_a_house_is_drawn_on_the_side_of_the_wall_where_they_stand(int x, int y, int drawn_x, int drawn_y)
    {
        // The house then covers x 5 to 11 and y 10 to 13, so each target lies inside it and the
        // actor should end one cell beyond the nearest wall: (11, 12) becomes (12, 12).
        MapBuildingConfig.GetRow(House)!.size_x = 7;
        MapBuildingConfig.GetRow(House)!.size_y = 4;
        Put(House, 5, 10);
        var data = Put(101, 2, 2, shown: false);
        var actor = new Node("actor", Node.Root).Add<ActorGameObject>();
        actor.Init(data);
        data.mBaseGameObject = actor;
        actor.StartRoutine(actor.MoveCoroutine(new(2, 2), new(x, y), 100, simple: true));
        Headless.Advance(2);
        Assert.Equal(new Cell(drawn_x, drawn_y), data.logic_pos);
    }

    [Fact]
    public void A_cost_is_told_only_of_what_can_be_cleared_now()
    {
        var chosen = Put(Bush, 1, 1);
        var (other, growing, rooted) = (Put(Bush, 2, 1), Put(Bush, 1, 2), Put(Stump, 2, 2));
        foreach (var data in (BaseGameObjectData[])[chosen, other, growing, rooted]) data.LeftCost = 3;
        MapResourceConfig.GetRow(Bush)!.kind = 1;
        // This bush is back only in 60 seconds, and the stump cannot be cleared, so one of the
        // three candidates remains and the second question gets null.
        MapResourceManager.RpServerDatas(new() { Infinites = { new() { MapId = 2, ItemId = growing.id, RepairTime = TimeManager.Instance.GetServerTime() + 60 } } });

        ResourceGameObject.SetResCostInfo(chosen, show_nearby: true);
        Assert.Same(other, ResourceGameObject.ShowNextCostInfo());
        Assert.Null(ResourceGameObject.ShowNextCostInfo());
    }
}
