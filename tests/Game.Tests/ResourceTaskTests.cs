using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class ResourceTaskTests : IDisposable
{
    private const int Cove = 2;

    private readonly GameFixture game = new GameFixture().Login();

    private static ResourceTaskDataManager Tasks => ResourceTaskDataManager.Instance;
    private static ResourceTaskView? Window => GUIManager.Instance.GetLayoutData(LayoutType.ResourceTaskView)!.LayoutIntance() as ResourceTaskView;

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_cleared_pays_group_by_group_and_then_for_the_whole()
    {
        game.Give(ItemIds.Exp, RoleLevelConfig.GetRow(10)!.exp_sum);
        game.Give(ItemIds.Energy, 5000);
        GameFixture.EnterInPeace();
        var map = GameFixture.Enter(Cove);
        Headless.Until(() => map.IsLoginFinish, 10);
        Assert.Equal((Cove, false), (Tasks.MapId, Tasks.LastDraw));
        Assert.True(Node.Root.InChildren<ResourceTaskMenuButton>()!.Node.Active);

        var targets = ResourceTaskConfig.GetRow(Cove)!.achieve_target;
        foreach (var target in targets)
        {
            int gold = PlayerDataManager.Instance.Player!.GoldNum;
            Clear(target.group_id, target.count);
            // it opens by itself, lets the reward fly and takes it; closing it early loses nothing
            Headless.Until(() => Window != null, 5);
            if (target == targets[1]) Headless.Step(30);
            if (target == targets[1]) Window!.Hide();
            Headless.Until(() => Window == null && Tasks.ResourceTaskList.Exists(it => it.type == target.group_id && it.is_draw), 10);
            if (target == targets[0]) Assert.Equal(gold + 150, PlayerDataManager.Instance.Player!.GoldNum);
        }
        Assert.True(Tasks.LastDraw);
        Headless.Step(30);
        Assert.Null(Window);
        Assert.False(game.Ask("resource_task_claim", new() { { "group_id", targets[0].group_id }, { "map_id", Cove } }));
    }

    /// <summary>As the server sees it: the way there is not what is tested.</summary>
    private void Clear(int group, int count)
    {
        var map = MapManager.Instance;
        var all = map.DictSceneObjData.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id)!.group == group).Take(count).ToList();
        Assert.Equal(count, all.Count);
        foreach (var it in all)
        {
            game.Ask("gm", new() { { "gm", $"fog {it.logic_pos.x / 4} {it.logic_pos.y / 4}" } });
            Assert.True(game.Ask("mine", new() { { "map_id", Cove }, { "item_id", it.id }, { "mine_power", it.LeftCost } }));
        }
    }
}
