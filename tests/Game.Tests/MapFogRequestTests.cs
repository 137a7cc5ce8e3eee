/*
 * Follows requests that open fog at once and take it back if the server says no. Ask hands
 * FogManager three callbacks, for opening, success and failure, and each writes a line to the
 * shared events list, so the tests read the order of things from there. Requests wait for one
 * another: the next one opens only when the one before it has been answered. The constructor
 * builds a small map by hand on top of a logged-in game.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Fog that opens before the server has agreed, with the real server.</summary>
public sealed class MapFogRequestTests : IDisposable
{
    private const int Side = 64, Tiles = Side / 4;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly List<string> events = [];
    private readonly BaseGameObjectData bush;

    public MapFogRequestTests()
    {
        var map = MapManager.Instance;
        map.CurMapId = 1;
        (map.GetMapData().width, map.GetMapData().height) = (Side, Side);
        BlockManager.Instance.Init(Side, Side, new byte[Side * Side]);
        var fog = new byte[Tiles * Tiles];
        // Tiles (0, 0) and (1, 0) start under fog. A tile is 4 cells wide, so the bush at cell (9,
        // 1) stands in the open tile (2, 0) right beside them.
        Array.Fill(fog, (byte)1, 0, 2);
        FogManager.Instance.Init(Tiles, Tiles, fog);
        MapGridDataManager.Instance.Init(Side, Side);
        bush = map.DictSceneObjData[5] = new() { id = 5, type = OBJECT_TYPE.RESOURCE, resource_id = 30003, logic_pos = new(9, 1) };
        MapGridDataManager.Instance.RegisterObject(bush);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_the_server_refuses_closes_again_before_the_next_one_opens()
    {
        Ask("first", "no_such_action");
        Ask("second", "player");
        Assert.Equal(["first opens 2"], events);
        Assert.False(FogManager.Instance.IsFog(1, 0));
        Headless.Until(() => events.Count == 4);
        // The second request counts 2 fogged tiles again, which shows that the refused opening was
        // undone before its turn came.
        Assert.Equal(["first opens 2", "first failed", "second opens 2", "second shown"], events);
        Assert.False(FogManager.Instance.IsFog(1, 0) || FogManager.Instance.IsFog(0, 0));
    }

    [Fact]
    public void A_refusal_leaves_everything_as_it_was()
    {
        Ask("it", "no_such_action");
        Headless.Until(() => events.Count == 2);
        Assert.Equal([1, 1, 0], FogManager.Instance.GetFogData()![..3]);
        Assert.Equal([bush], FogManager.Instance.GetFogGridData(9, 1)!.GetObjsInFog());
    }

    [Fact]
    public void What_was_asked_for_one_map_never_opens_the_next()
    {
        int energy = PlayerDataManager.Instance.GetCurPower();
        Ask("first", "player", PlayerDataManager.Instance.CacheCurPower(3));
        Ask("second", "player", PlayerDataManager.Instance.CacheCurPower(4));
        FogManager.Instance.Clear();
        Assert.Equal(["first opens 2", "first failed", "second failed"], events);
        // The second request was not sent, so its 4 energy are back at once. The 3 of the first
        // stay deducted until its answer comes, which the wait below looks for.
        Assert.Equal(energy - 3, PlayerDataManager.Instance.GetCurPower());

        FogManager.Instance.Init(Tiles, Tiles, [.. Enumerable.Repeat((byte)2, Tiles * Tiles)]);
        Headless.Until(() => PlayerDataManager.Instance.GetCurPower() == energy);
        Headless.Step(10);
        Assert.Equal(3, events.Count);
        Assert.DoesNotContain((byte)0, FogManager.Instance.GetFogData()!);
        Ask("third", "player");
        // The count looks for the value 1 and this map holds only 2, hence 0. What matters is that
        // the queue still takes requests after Clear.
        Assert.Equal("third opens 0", events[^1]);
    }

    private void Ask(string name, string action, params PendingChange[] pending)
    {
        var form = new Form { { "map_id", 1 } };
        var opening = new FogOpening();
        // The opening is worked out and added to the form only when the request's turn comes,
        // because an earlier refusal may have changed the fog by then.
        FogManager.Instance.RequestUnlockFog(action, form, () =>
        {
            events.Add($"{name} opens {FogManager.Instance.GetFogData()!.Count(it => it == 1)}");
            opening.From(bush);
            opening.AddTo(form);
        }, () =>
        {
            opening.Show();
            events.Add(name + " shown");
        }, () => events.Add(name + " failed"), pending);
    }
}
