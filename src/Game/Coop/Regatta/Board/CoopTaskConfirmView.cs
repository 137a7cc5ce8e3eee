/*
 * Asks the player to confirm one step with a regatta task and then passes it to
 * CoopActivityDataManager. Show opens the view and hands step and task to SetData, which chooses
 * texts, icon, button and whether a time is shown. OnShow wires both buttons to Agree and starts a
 * tick that renews the time each second until OnHide. Agree reads the stored step and task, so
 * these decide what is sent, not the button that was pressed.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What the player can do with a task of the regatta's board.</summary>
public enum CoopTaskStep { GiveUp = 1, Reserve = 3, Release, Delete, Start = 7 }

/// <summary>Says what follows from a step with a task, and takes it once the player agrees.</summary>
public sealed class CoopTaskConfirmView : LayoutBase
{
    public Node random_icon, time;
    /// <summary>The red one is for what is lost by it.</summary>
    public Node btn_ok, btn_red;
    public Label lbl_title, give_up_desc, reserve_tips, reserve_time, lbl_ok, lbl_red;
    public RawImage give_up_icon;

    private CooperativeActivityTask? task;
    private CoopTaskStep step;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public static void Show(CoopTaskStep step, CooperativeActivityTask task) => GUIManager.Instance.ShowLayout<CoopTaskConfirmView>(view => view.SetData(step, task));

    public override void OnShow()
    {
        EventListener.Get(btn_ok).onClick = EventListener.Get(btn_red).onClick = _ => Agree();
        Every(1, ShowTime);
    }

    public override void OnHide() => CancelCalls();

    public void SetData(CoopTaskStep chosen, CooperativeActivityTask about)
    {
        (step, task) = (chosen, about);
        // A secret task shows the random icon, and its real one is not even loaded.
        random_icon.Active = task.IsSecret();
        give_up_icon.Node.Active = !random_icon.Active;
        if (give_up_icon.Node.Active) give_up_icon.SetTexture(OrderCoopConfig.GetRow(task.ConfigId)?.GetIcon());
        var (title, text, tips, word) = step switch
        {
            CoopTaskStep.Start => ("co-op_activities.61", "co-op_activities.83", "", "ui.regatta.start"),
            CoopTaskStep.Reserve => ("co-op_activities.66", Data.IsHaveReserve() ? "co-op_activities.131" : "co-op_activities.67", "co-op_activities.68", "co-op_activities.66"),
            CoopTaskStep.Release => ("co-op_activities.66", "co-op_activities.64", "co-op_activities.65", "ui.regatta.release"),
            CoopTaskStep.Delete => ("co-op_activities.36", "co-op_activities.80", "", "ui.regatta.delete"),
            _ => ("co-op_activities.36", "co-op_activities.37", "", "ui.regatta.giveup"),
        };
        (lbl_title.Text, give_up_desc.Text, lbl_ok.Text) = (UtilsFunc.I18n(title), UtilsFunc.I18n(text), lbl_red.Text = UtilsFunc.I18n(word));
        reserve_tips.Text = tips == "" ? "" : UtilsFunc.I18n(tips);
        // Giving up and deleting get the red button, the other steps the plain one; exactly one of
        // the two is visible.
        btn_red.Active = step is CoopTaskStep.GiveUp or CoopTaskStep.Delete;
        btn_ok.Active = !btn_red.Active;
        time.Active = step is CoopTaskStep.Reserve or CoopTaskStep.Release;
        // Called at once, so that the time does not stay blank or old until the next tick.
        ShowTime();
    }

    private void ShowTime()
    {
        // The tick starts in OnShow and does not rely on SetData having run.
        if (task == null || !time.Active) return;
        // A release counts from the time stored with the task. A reservation has not begun yet, so
        // the current server time is passed afresh at each tick.
        int left = CoopActivityDataManager.GetReserveTime(step == CoopTaskStep.Release ? task.Time : TimeManager.Instance.GetServerTime());
        reserve_time.Text = UtilsFunc.FormatH2M2S2Trim(left, 2);
    }

    private void Agree()
    {
        if (task == null) return;
        switch (step)
        {
            case CoopTaskStep.Start: Data.AcceptTask(task.Id); break;
            case CoopTaskStep.Reserve: Data.ReserveTask(task.Id); break;
            case CoopTaskStep.Release: Data.GiveupReserveTask(task.Id); break;
            case CoopTaskStep.Delete: Data.DeleteTask(task.Id); break;
            case CoopTaskStep.GiveUp: Data.GiveUpTask(task.Id); break;
        }
        // Closes without waiting for the server's answer.
        Hide();
    }
}
