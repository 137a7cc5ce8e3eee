/*
 * Clears a whole island of its resources and watches the tasks that count them pay out. The loop
 * runs until LastDraw says that the final reward is taken: while no window is open, ClearNext
 * removes one more thing, and when the window has opened by itself, its reward is awaited and
 * compared with the bag. ClearNext also hands in finished story tasks, since these open up ground
 * that cannot be reached otherwise.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class ResourceTaskTests : IDisposable
{
    private const int Cove = 2;

    private readonly GameFixture game = new GameFixture().Login();

    private static ResourceTaskDataManager Tasks => ResourceTaskDataManager.Instance;
    private static ResourceTaskView? Window => GUIManager.Live<ResourceTaskView>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_is_cleared_pays_group_by_group_and_then_for_the_whole()
    {
        game.RiseTo(10);
        game.Give(ItemIds.Energy, 5000);
        GameFixture.EnterInPeace();
        var map = GameFixture.Enter(Cove);
        Headless.Until(() => map.IsLoginFinish, 10);
        Assert.Equal((Cove, false), (Tasks.MapId, Tasks.LastDraw));
        Assert.True(Node.Root.InChildren<ResourceTaskMenuButton>()!.Node.Active);

        int opened = 0;
        while (!Tasks.LastDraw)
        {
            if (Window == null)
            {
                ClearNext(map);
                continue;
            }
            // it opens by itself, lets the reward fly and takes it; closing it early loses nothing
            var reward = OrderRewardConfig.GetRow(Tasks.ResourceTaskList.Find(static it => it.current_num >= it.all_num && !it.is_draw)!.reward_id)!;
            int held = BagDataManager.Instance.GetItemCountById(reward.item_reward_ids[0]);
            // The second window is closed by hand after 30 steps and the others run their course;
            // either way the group must end up drawn.
            if (++opened == 2) Headless.Step(30);
            if (opened == 2) Window.Hide();
            Headless.Until(() => Window == null && !Tasks.ResourceTaskList.Exists(static it => it.current_num >= it.all_num && !it.is_draw), 10);
            // food is eaten at once
            if (reward.item_reward_ids[0] == ItemIds.Gold) Assert.Equal(held + reward.item_reward_nums[0], BagDataManager.Instance.GetItemCountById(reward.item_reward_ids[0]));
        }
        Assert.All(Tasks.ResourceTaskList, static it => Assert.True(it.is_draw));
        Assert.True(Tasks.LastDraw);
        Headless.Step(30);
        Assert.Null(Window);
        // A group pays once: the server refuses a second claim.
        Assert.False(game.Ask("resource_task_claim", new() { { "group_id", Tasks.ResourceTaskList[0].type }, { "map_id", Cove } }));
    }

    /// <summary>Clears what can be reached; when there is nothing left, a task leads on.</summary>
    private void ClearNext(MapManager map)
    {
        // Takes only what is free to be mined now: out of the fog, not locked, and with no task
        // that holds it back.
        if (map.DictSceneObjData.Values.FirstOrDefault(static it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && !it.IsInFog() && !it.IsLocked() && it.LockingTask() == 0) is { } thing)
        {
            map.RequestMine(Cove, thing.id);
            // Clearing may take more than one stroke, so either sign counts as progress: another
            // object or none under this id, or this one no longer minable.
            Headless.Until(() => map.GetGameObjectData(thing.id) != thing || !thing.IsCanMine());
            return;
        }
        int done = TaskDataManager.Instance.GetFinishedTaskConfigIDs().Find(static id => TaskMainConfig.GetRow(id)!.map_id == Cove);
        // The request has to succeed, because with nothing to clear the loop above would otherwise
        // turn for ever.
        Assert.True(game.Ask("task_get", new() { { "task_id", done } }));
    }
}
