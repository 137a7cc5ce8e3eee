using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Islands played to the end as they are, against the real server.</summary>
public sealed class IslandTaleTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();

    public void Dispose() => game.Dispose();

    /// <summary>Each task unlocks the way to what the next one asks for, and the last one leaves nothing behind.</summary>
    [Theory]
    [InlineData(2, 20002)]
    [InlineData(3, 27004)]
    [InlineData(4, 10706)]
    [InlineData(5, 10701)]
    public void Its_tasks_lead_over_the_whole_island(int mapId, int prize)
    {
        var row = MapConfig.GetRow(mapId)!;
        game.Give(ItemIds.Exp, RoleLevelConfig.GetRow(row.unlock)!.exp_sum);
        game.Give(ItemIds.Energy, 9999);
        var (map, tasks) = (GameFixture.Enter(mapId), TaskDataManager.Instance);
        Headless.Until(() => tasks.GetMainTaskList(isSpecial: false).Exists(it => it.MapId == mapId));
        int goals = TaskMainConfig.config.Values.Count(it => it.map_id == mapId), claimed = 0;

        while (claimed < goals)
        {
            while (InReach() is { } thing)
            {
                if (thing.type == OBJECT_TYPE.CHEST) Assert.True(game.Ask("receive_chest", new() { { "map_id", mapId }, { "item_id", thing.id } }));
                else map.RequestMine(mapId, thing.id);
                Headless.Until(() => map.GetGameObjectData(thing.id) != thing || thing.type == OBJECT_TYPE.RESOURCE && !thing.IsCanMine());
            }
            int done = tasks.GetFinishedTaskConfigIDs().Find(id => TaskMainConfig.GetRow(id)!.map_id == mapId);
            Assert.True(done != 0, $"after {claimed} of {goals} tasks there is no way on");
            Assert.True(game.Ask("task_get", new() { { "task_id", done } }));
            claimed++;
            if (done == row.final_task) Assert.Equal(1, BagDataManager.Instance.GetItemCountById(prize) + BagDataManager.Instance.GetPrizeCountByItemId(prize));
        }
        Assert.DoesNotContain(map.DictSceneObjData.Values, it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine());

        BaseGameObjectData? InReach() => map.DictSceneObjData.Values.FirstOrDefault(static it =>
            (it.type == OBJECT_TYPE.CHEST || it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine()) && !it.IsInFog() && !it.IsLocked() && it.LockingTask() == 0);
    }
}
