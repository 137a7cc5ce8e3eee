/*
 * Checks the task window: claiming a reward, opening and closing a task's sheet, and the hint for
 * a task that waits for others. The constructor logs in, enters a map and has the real task list
 * answered. Ask then replaces the client's tasks with chosen rows of the tables, of which the
 * server knows nothing, and Open or TaskView.Show brings up the window on them. Ask must therefore
 * come before the window is shown, and View may be used only afterwards.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class TaskViewTests : IDisposable
{
    /// <summary>
    /// Three tasks in a row, each waiting for the one before. Their ids are consecutive, so a
    /// difference of ids is also the number of tasks in between.
    /// </summary>
    private const int First = 40401, Second = 40402, Third = 40403;

    private readonly GameFixture game = new GameFixture().Login();

    /// <summary>
    /// A task list that arrived later would overwrite what a case puts in with Ask.
    /// </summary>
    public TaskViewTests()
    {
        GameFixture.Enter();
        // what is asked on arrival is answered before
        game.Ask("task_list");
    }

    private static TaskView View => GUIManager.Live<TaskView>()!;
    private static TaskDataManager Tasks => TaskDataManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>As if the server had told these tasks; it knows nothing of them.</summary>
    private static void Ask(bool done, params int[] tasks)
    {
        // Each id must be a row of TaskMainConfig. The row's id serves as the task's own id too,
        // and done applies to all its sub-tasks alike.
        var rows = tasks.Select(static id => TaskMainConfig.GetRow(id)!).ToList();
        var list = new TaskList();
        list.MainTasks.AddRange(rows.Select(static it => new MainTask { Id = it.id, ConfigId = it.id, MapId = it.map_id, SubTaskIds = it.sub_task_ids }));
        list.SubTasks.AddRange(rows.SelectMany(static it => it.sub_task_ids).Select(id => new SubTask { Id = id, ConfigId = id, IsFinish = done }));
        Tasks.UpdateTaskDatas(list);
    }

    private static void Open()
    {
        TaskView.Show(false, 0);
        Headless.Step(30);
    }

    [Theory]
    [InlineData(First, Second)]
    [InlineData(First)]
    public void A_reward_is_asked_for_once_also_when_the_window_closes_before_it_has_flown_and_a_refused_one_comes_back(params int[] done)
    {
        // Noted before Ask puts invented tasks in their place; the refused claim must bring
        // exactly this list back.
        var true_list = Tasks.GetMainTaskList(false).ConvertAll(static it => it.Id);
        Ask(done: true, done);
        Open();
        View.OnClickTaskMainItem(View.gv_main_list.GetItemByIndex(0)!.Get<TaskMainItem>()!, 0);
        Headless.Step(10);
        // Ten steps after the click the claimed task is still listed, and the window is closed in
        // that state.
        Assert.Equal(done, Tasks.GetMainTaskList(false).Select(static it => it.Id));
        View.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TaskView));
        // the server knows of no such task: what it has told counts again
        Headless.Until(() => Tasks.GetMainTaskList(false).Select(static it => it.Id).SequenceEqual(true_list));
    }

    [Fact]
    public void A_tap_on_the_sheet_of_a_task_leaves_it_open_and_one_beside_it_closes_it()
    {
        Ask(done: false, First, Second);
        Open();
        View.ShowTaskDetail(0);
        Headless.Step(30);
        // Both points belong to the sheet, so neither tap may close the window; the tap at height
        // 5 further down lies outside it.
        foreach (var point in (System.Numerics.Vector2[])[new(640, 120), Headless.PointOf("gridPage")])
        {
            Headless.Tap(point);
            Headless.Step(60);
            Assert.True(GUIManager.IsShow(LayoutType.TaskView));
        }
        Headless.Tap(new System.Numerics.Vector2(640, 5));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TaskView));
    }

    /// <summary>The way to its goal lies where the card was.</summary>
    [Fact]
    public void Who_taps_a_card_twice_reads_its_sheet_and_is_led_nowhere()
    {
        Ask(done: false, First, Second);
        Open();
        // The second tap follows after ten steps, when the sheet has only just taken the card's
        // place, and must not set off the way to the goal. The same tap 60 steps later does so and
        // closes the window.
        for (int i = 0; i < 2; i++)
        {
            Headless.Tap(Host.ScreenSize / 2);
            Headless.Step(10);
        }
        Headless.Step(60);
        Assert.True(View.obj_sub.Active);
        Assert.True(GUIManager.IsShow(LayoutType.TaskView));
        Headless.Tap(Host.ScreenSize / 2);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TaskView));
    }

    [Fact]
    public void A_sheet_has_room_for_all_that_a_task_says()
    {
        Ask(done: false, First);
        Open();
        View.ShowTaskDetail(0);
        Headless.Step(30);
        var place = View.gv_sub_list.GetItemByIndex(0)!.Get<TaskSubItem>()!.lblDesc;

        // VisibleCharacters tells how much of a text the label can show. A text that fits equals
        // its own beginning of that length; one that does not fails with the cut visible. The
        // label of one task is measured against the descriptions of all main tasks.
        Assert.All(TaskMainConfig.config.Values.Select(static it => UtilsFunc.I18n(it.desc)), text => Assert.Equal(text, text[..place.VisibleCharacters(text)]));
    }

    /// <summary>Else the story seems to have come to an end.</summary>
    [Fact]
    public void A_task_for_a_building_that_opens_later_says_when()
    {
        const int AllAboard = 40117, Ferry = 20756;
        Ask(done: false, AllAboard);
        Open();
        View.ShowTaskDetail(0);
        Headless.Step(30);
        // unlock[0] of the ferry's row is the level that the hint has to name.
        Assert.Contains(UtilsFunc.I18n("ui.requires.level", MapBuildingConfig.GetRow(Ferry)!.unlock[0]), View.gv_sub_list.GetItemByIndex(0)!.Get<TaskSubItem>()!.sub_tasks_ui[0].lbl_desc.Text, StringComparison.Ordinal);
    }

    /// <summary>Each task waits for the one before it.</summary>
    [Theory]
    [InlineData(First, First, true)]
    [InlineData(Second, First, true)]
    [InlineData(Third, First, true)]
    [InlineData(First, Third, false)]
    public void What_waits_for_a_task_leads_to_the_one_that_can_be_done_now(int locked_by, int has, bool leads)
    {
        Ask(done: false, has);
        // Looks from the blocking task back to the one the player has. When the player has Third
        // and First is asked for, there is nothing to lead to, and the button only confirms.
        Assert.Equal(leads, TaskView.TaskChainUnlock(locked_by, out string why, out string button));
        Assert.Equal(UtilsFunc.I18n(leads ? "button.goto" : "key.confirm"), button);
        if (!leads) return;
        // who has done the one task is not sent to the next by surprise
        string first = UtilsFunc.I18n(TaskMainConfig.GetRow(has)!.name);
        // For Third with First in hand the text names First and the number 40403 - 40401 = 2. When
        // the blocking task is the one in hand, the shorter text is used.
        Assert.Contains(locked_by == has ? UtilsFunc.I18n("ui.task.first", first) : UtilsFunc.I18n("ui.task.first.more", first, locked_by - has), why, StringComparison.Ordinal);
        TaskView.Show(locked_by);
        Headless.Step(30);
        // The window opens on the task in hand, not on the one asked for, and of these cases
        // next_task_npc shows only for Third.
        Assert.Equal((has, locked_by == Third), (View.CurMainID, View.next_task_npc.Node.ActiveInTree));
    }
}
