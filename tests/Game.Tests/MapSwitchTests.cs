using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapSwitchTests
{
    [Fact]
    public void What_was_cleared_on_one_map_is_still_there_on_the_next()
    {
        using var game = new GameFixture().Login();
        game.Give(ItemIds.Exp, 100);
        var map = MapManager.Instance;
        Enter(2);
        var there = map.DictSceneObjData.Keys.ToArray();
        Enter(1);
        var cleared = map.DictSceneObjData.Values.First(it => it.type == OBJECT_TYPE.RESOURCE && !it.IsInFog() && it.IsCanMine() && there.Contains(it.id));

        map.RequestMine(1, cleared.id);
        Enter(2);
        Assert.Equal(there.Order(), map.DictSceneObjData.Keys.Order());
        Enter(1);
        Assert.Null(map.GetGameObjectData(cleared.id));

        void Enter(int id)
        {
            map.LoadMap(id, 0);
            Headless.Until(() => map.CurMapId == id && map.CurPlayerGameobject != null, 20);
        }
    }
}
