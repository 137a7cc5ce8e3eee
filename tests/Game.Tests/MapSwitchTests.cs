/*
 * Loads real islands one after another and checks what carries over: cleared objects, camera size
 * and where the two led persons stand. The maps share one MapManager, whose DictSceneObjData holds
 * the current map, so ids and sizes are noted before the next Enter. Enter returns once the map is
 * loaded and the player is there.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The real islands, with all that stands on them.</summary>
public sealed class MapSwitchTests
{
    private const int Maze = 4500;

    [Fact]
    public void What_was_cleared_on_one_map_is_still_there_on_the_next()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(3);
        var map = MapManager.Instance;
        Enter(2);
        // A copy of the keys, as the dictionary is refilled when another map loads.
        var there = map.DictSceneObjData.Keys.ToArray();
        Enter(1);
        CameraController.Instance!.SetCameraSize(-1);
        float size = CameraController.Instance.CameraSize;
        // The chosen id exists on both maps, so it would show if clearing it on map 1 also removed
        // its namesake on map 2.
        var cleared = map.DictSceneObjData.Values.First(it => it.type == OBJECT_TYPE.RESOURCE && !it.IsInFog() && it.IsCanMine() && there.Contains(it.id));

        map.RequestMine(1, cleared.id);
        // The map changes without waiting for the answer to the request.
        Enter(2);
        Assert.Equal(there.Order(), map.DictSceneObjData.Keys.Order());
        Assert.Equal(size, CameraController.Instance.CameraSize);       // as near as the player likes it
        Enter(1);
        Assert.Null(map.GetGameObjectData(cleared.id));
    }

    [Fact]
    public void While_nothing_happens_at_home_nothing_is_allocated()
    {
        using var game = new GameFixture().Login();
        Enter(1);
        // These frames let the allocations of loading and first use pass before counting begins.
        Headless.Step(300);
        Assert.Equal(0, Headless.Garbage(120));
    }

    [Fact]
    public void Who_works_side_by_side_arrives_side_by_side()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(18);
        foreach (int id in (int[])[MapIds.Home, 2, Maze, MapIds.Home])
        {
            GameFixture.Enter(id);
            AssertSideBySide();
        }
    }

    /// <summary>The two whom the player leads, on ground of their own.</summary>
    internal static void AssertSideBySide()
    {
        var map = MapManager.Instance;
        var places = map.GetActorIds().ConvertAll(it => map.GetActorObjectData(it)!.logic_pos);
        Assert.Equal(2, places.Count);
        Assert.All(places, static it => Assert.Equal(BlockType.None, MapGridDataManager.Instance.GetGridBlockType(it.x, it.y)));
        var apart = places[0] - places[1];
        // The larger of the two differences counts: (2, 4) gives 4 and passes, while 0 would mean
        // the same cell.
        Assert.InRange(Math.Max(Math.Abs(apart.x), Math.Abs(apart.y)), 1, 4);
    }

    private static void Enter(int id)
    {
        var map = MapManager.Instance;
        map.LoadMap(id, 0);
        // The map id alone would not do, since the player and the end of loading may come later.
        Headless.Until(() => map.CurMapId == id && map.CurPlayerGameobject != null && !map.is_loading, 20);
    }
}
