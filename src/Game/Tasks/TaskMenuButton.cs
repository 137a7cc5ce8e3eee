using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// A way to what the player has been asked to do. It says what has happened there: a word for a new or a finished task, an arrow
/// for a goal that is reached.
/// </summary>
public abstract class TaskMenuButton : MenuButton
{
    private const float GrowSeconds = 0.2f, TipSeconds = 2, ArrowSeconds = 5;

    /// <summary>No window covers the button, or is about to.</summary>
    private static IWaitable InSight => Wait.Until(static () => !GUIManager.Instance.IsAnyOpen && !InTurn.Instance.IsFirst);

    public Node obj_task_new, obj_task_done, tips_task, arrow_task;
    public Label lbl_task_tips;

    public override string[] RefreshAfter => [EventConfig.TASK_INFO_UPDATE];

    /// <summary>The tasks of an event, not those of the story.</summary>
    protected abstract bool IsSpecial { get; }

    public override void Refresh()
    {
        base.Refresh();
        bool done = TaskDataManager.Instance.IsDoneTask(IsSpecial);
        obj_task_done.Active = done;
        obj_task_new.Active = !done && TaskDataManager.Instance.IsNewTask(IsSpecial);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Instance.RegisterEvent(EventConfig.TASK_INFO_UPDATE, OnTasks);
    }

    protected override void OnDestroy() => EventManager.Instance.UnRegisterEvent(EventConfig.TASK_INFO_UPDATE, OnTasks);

    /// <summary>The next time the menu is there, they are old news.</summary>
    protected override void OnDisable()
    {
        StopRoutines();
        tips_task.Active = arrow_task.Active = false;
    }

    private void OnTasks(object[] args)
    {
        var change = (TaskChange)args[0];
        if (change == TaskChange.None || !Node.ActiveInTree) return;
        // whatever happens last is what the player looks at, here or at the other button
        StopRoutines();
        tips_task.Active = arrow_task.Active = false;
        if (change is TaskChange.NewSpecial or TaskChange.DoneSpecial or TaskChange.GoalDoneSpecial != IsSpecial) return;
        if (change is TaskChange.GoalDone or TaskChange.GoalDoneSpecial) StartRoutine(ShowArrow());
        else StartRoutine(ShowTip(change is TaskChange.New or TaskChange.NewSpecial ? "ui.new.title" : "button.complete.1"));
    }

    private IEnumerator ShowTip(string text)
    {
        yield return InSight;
        lbl_task_tips.Text = UtilsFunc.I18n(text);
        tips_task.Active = true;
        tips_task.Scale = new(0, 1);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
        yield return Tween.Scale(tips_task, 1, GrowSeconds);
        yield return Wait.Seconds(TipSeconds);
        yield return Tween.ScaleX(tips_task, 0, GrowSeconds);
        tips_task.Active = false;
    }

    private IEnumerator ShowArrow()
    {
        yield return InSight;
        arrow_task.Active = true;
        yield return Wait.Seconds(ArrowSeconds);
        arrow_task.Active = false;
    }
}
