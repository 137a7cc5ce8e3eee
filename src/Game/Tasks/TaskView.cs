using Player;

namespace QuayMeadow.Game;

/// <summary>
/// What the player has been asked to do: a card for each task, and behind it a sheet with its goals. How a reward is taken stands
/// in <c>TaskView.Claim.cs</c>, what has to come before a task in <c>TaskView.Chain.cs</c>.
/// </summary>
public sealed partial class TaskView : LayoutBase
{
    /// <summary>From this level on nobody has to be shown what to tap.</summary>
    private const int Experienced = 5;
    private static readonly Colour Here = Colour.White, Elsewhere = new(0, 0, 0, 0.5f);

    public Node obj_main, obj_sub, btn_back_to_main, obj_finger_down, sprPageTemp, gridPage;
    public Label lbl_task_name;
    public GridView gv_main_list, gv_sub_list;

    /// <summary>The tasks of an event, not those of the story.</summary>
    private bool is_special;
    private List<MainTask> main_task_list = [], unfinished_main_task_list = [];
    private int cur_select_index;
    /// <summary>Comes into the middle when the tasks are next listed; -1 = none.</summary>
    private int move_CurMainID = -1;
    private readonly List<Image> pagePointList = [];

    /// <summary>The task in the middle.</summary>
    public int CurMainID
    {
        get;
        private set
        {
            field = value;
            cur_select_index = IndexOf(value);
        }
    }

    /// <param name="special">the tasks of an event, not those of the story</param>
    /// <param name="lockTaskID">the row of the one to begin with, or of what follows on it; 0 = one whose reward waits</param>
    public static void Show(bool special, int lockTaskID) => GUIManager.Instance.ShowLayout<TaskView>(view =>
    {
        view.is_special = special;
        view.is_task_chain = false;
        view.ShowTaskList(true);
        // not after the last reward, which would lie below the words
        if (view.main_task_list.Count == 0) HUDController.Tell("tips.notask");
        view.MoveToSomeoneDone();
        if (lockTaskID != 0) view.MoveToPreLockTask(lockTaskID);
    });

    public override void OnShow()
    {
        Listen(EventConfig.TASK_INFO_UPDATE, EventRefresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        gv_main_list.item_temp.Active = gv_sub_list.item_temp.Active = sprPageTemp.Active = false;
        EventListener.Get(btn_back_to_main).onClick = _ => ShowTaskList(!is_task_chain);
        InitCards();
        InitPages();
        PrepareClaim();
    }

    public override void OnHide()
    {
        SendClaim();
        lock_task_chain.Clear();
        if (!GUIManager.IsShow(LayoutType.LevelUpView)) MainMenuView.Show(false);
    }

    /// <summary>The cards.</summary>
    /// <param name="refresh_list">look at what the player has been asked to do by now</param>
    public void ShowTaskList(bool refresh_list)
    {
        obj_main.Active = true;
        obj_sub.Active = false;
        obj_finger_down.Active = !StoryDataManager.Instance.IsCurrentStoryPlaying() && PlayerDataManager.Instance.Player?.Level < Experienced;
        if (refresh_list) main_task_list = TaskDataManager.Instance.GetMainTaskList(is_special);
        unfinished_main_task_list = main_task_list.FindAll(static it => !TaskDataManager.Instance.IsDone(it));
        lbl_task_name.Node.Parent!.Active = main_task_list.Count > 0;
        if (move_CurMainID != -1) CurMainID = move_CurMainID;
        move_CurMainID = -1;
        ShowChain();

        // the next one stands where one has left
        int target = Math.Clamp(IndexOf(CurMainID) is >= 0 and int index ? index : cur_select_index, 0, Math.Max(0, main_task_list.Count - 1));
        gv_main_list.ReloadData();
        if (main_task_list.Count > 0) gv_main_list.MoveToItemPos(target, false);
        // the last reward has been taken: there would be nothing but a dark screen
        else Hide();
    }

    /// <summary>The sheet of a task that has goals left.</summary>
    public void ShowTaskDetail(int index)
    {
        obj_main.Active = obj_finger_down.Active = false;
        obj_sub.Active = true;
        CurMainID = main_task_list[index].Id;
        gv_sub_list.ReloadData();
        gv_sub_list.MoveToItemPos(Math.Max(0, unfinished_main_task_list.FindIndex(it => it.Id == CurMainID)), false);
    }

    /// <summary>Begins with a task whose reward waits, else with one that can be done on this map.</summary>
    public void MoveToSomeoneDone()
    {
        int done = main_task_list.FindIndex(it => !unfinished_main_task_list.Contains(it));
        int first = done >= 0 ? done : main_task_list.FindIndex(static it => TaskMainConfig.GetRow(it.ConfigId)?.map_id == MapManager.Instance.CurMapId);
        if (first >= 0) gv_main_list.MoveToItemPos(first, false);
    }

    public void OnClickTaskMainItem(TaskMainItem card, int index)
    {
        var task = main_task_list[index];
        TaskDataManager.Instance.ClearNewTaskBuffer(task.Id);
        if (!TaskDataManager.Instance.IsDone(task)) ShowTaskDetail(index);
        else AskForChoices(task, () => FinishTaskFunc(task, index, card));
    }

    private void EventRefresh()
    {
        is_task_chain = false;
        ShowTaskList(true);
    }

    private int IndexOf(int task) => main_task_list.FindIndex(it => it.Id == task);

    private void InitCards()
    {
        EventListener.VoidDelegate click = cell => OnClickTaskMainItem(cell.Get<TaskMainItem>()!, cell.Get<TaskMainItem>()!.TaskIndex);
        gv_main_list.getItemCountHandler = () => main_task_list.Count;
        gv_main_list.updateItemHandler = (cell, row, col) =>
        {
            int index = gv_main_list.RowColToIndex(row, col);
            cell.Get<TaskMainItem>()!.SetData(main_task_list[index], index);
            EventListener.Get(cell).onClick = click;
        };
        gv_main_list.onDragCenter = (cell, is_centre) =>
        {
            if (cell?.Get<TaskMainItem>() is not { } card) return;
            card.IsCenter = is_centre;
            if (!is_centre || card.TaskIndex >= main_task_list.Count) return;
            CurMainID = main_task_list[card.TaskIndex].Id;
            lbl_task_name.Text = UtilsFunc.I18n(TaskMainConfig.GetRow(main_task_list[card.TaskIndex].ConfigId)!.name);
        };
        gv_main_list.onClickContent = Hide;
    }

    private void InitPages()
    {
        gv_sub_list.getItemCountHandler = () => unfinished_main_task_list.Count;
        gv_sub_list.updateItemHandler = (cell, row, col) =>
        {
            int index = gv_sub_list.RowColToIndex(row, col);
            cell.Get<TaskSubItem>()!.SetData(unfinished_main_task_list[index], index);
        };
        gv_sub_list.onEndDragCenter = cell =>
        {
            if (cell?.Get<TaskSubItem>() is not { subIndex: var page }) return;
            CurMainID = unfinished_main_task_list[page].Id;
            TaskDataManager.Instance.ClearNewTaskBuffer(CurMainID);
            ShowPagePoints(page);
        };
        gv_sub_list.onClickContent = Hide;
    }

    /// <summary>A point for each sheet; the one of this sheet is white.</summary>
    private void ShowPagePoints(int page)
    {
        while (pagePointList.Count < unfinished_main_task_list.Count) pagePointList.Add(sprPageTemp.Clone(gridPage).Get<Image>()!);
        for (int i = 0; i < pagePointList.Count; i++)
        {
            pagePointList[i].Node.Active = unfinished_main_task_list.Count > 1 && i < unfinished_main_task_list.Count;
            pagePointList[i].Colour = i == page ? Here : Elsewhere;
        }
    }
}
