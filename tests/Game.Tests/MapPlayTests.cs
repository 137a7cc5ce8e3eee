using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The first minutes on the island, played against the real server.</summary>
public sealed class MapPlayTests
{
    [Fact]
    public void The_first_minutes_on_the_island()
    {
        using var game = new GameFixture().Login();
        var map = MapManager.Instance;
        MapFileUpdateManager.Instance.LoadMap(1, () => map.LoadMap(1, 0));
        Headless.Until(() => map.CurPlayerGameobject != null && !map.is_loading, 10);

        var player = PlayerDataManager.Instance;
        int energy = player.GetCurPower();
        var tree = map.DictSceneObjData.Values.First(it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && !it.IsInFog());
        int cost = tree.LeftCost;
        map.OnClickSceneObj(tree.mBaseGameObject!, true, false);
        map.OnClickSceneObj(tree.mBaseGameObject!, true, false);
        Headless.Until(() => map.GetGameObjectData(tree.id) == null, 2000);
        Assert.Equal(energy - cost, player.GetCurPower());
        Assert.Empty(Headless.Errors);
    }
}
