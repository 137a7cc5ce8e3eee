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
        var map = GoHome();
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

    [Fact]
    public void What_has_grown_on_a_building_is_harvested()
    {
        using var game = new GameFixture().Login();
        var map = GoHome();
        var patch = new BaseGameObjectData { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = 20028, logic_pos = map.CurPlayerGameobject!.GetLogicPosition() };
        map.CreateMapGameObject(patch, null);
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = patch.id, CropId = 30064, LeftCost = 6 });

        map.NoticeActorMine(patch);
        Headless.Until(() => NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "harvest");
        Assert.True(map.IsTargetMining(patch));
        Headless.Until(() => !map.IsTargetMining(patch));
    }

    private static MapManager GoHome()
    {
        var map = MapManager.Instance;
        MapFileUpdateManager.Instance.LoadMap(MapManager.HomeMap, () => map.LoadMap(MapManager.HomeMap, 0));
        Headless.Until(() => map.CurPlayerGameobject != null && !map.is_loading, 10);
        return map;
    }
}
