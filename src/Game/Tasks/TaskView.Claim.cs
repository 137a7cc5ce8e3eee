using System.Collections;
using Player;

namespace QuayMeadow.Game;

// Taking a reward: it is asked for once its flight is over, or when the window closes before.
public sealed partial class TaskView
{
    public RewardItemEx[] rewardItemEx;
    /// <summary>Takes the touches while rewards fly.</summary>
    public Node canvas_effect_mask;

    /// <summary>The task whose reward is flying.</summary>
    private MainTask? flying;
    /// <summary>The one whose reward has been asked for.</summary>
    private int claimed;

    /// <summary>What becomes of prizes that the player may have already; null for all tasks but those of an event that is open again.</summary>
    private SecondPrizes? second_prizes;

    /// <param name="task">all its goals are reached</param>
    /// <param name="index">its place among the cards</param>
    /// <param name="card">its card</param>
    public void FinishTaskFunc(MainTask task, int index, TaskMainItem card)
    {
        if (task.Id == claimed || IsClosing) return;
        SendClaim();
        flying = task;
        var row = TaskMainConfig.GetRow(task.ConfigId)!;
        if (second_prizes == null ? TaskRewards.ShowApart(row) : TaskRewards.StandApart(row))
        {
            SendClaim();
            Hide();
            return;
        }
        gv_main_list.MoveToItemPos(index, true);
        StopRoutines();
        StartRoutine(RewardEffectCoroutine(task.ConfigId, card));
    }

    /// <summary>Asks for a task's reward. Its card leaves at once when others are there to take its place.</summary>
    public void Finish(int id)
    {
        // the server may have closed it meanwhile
        if (!TaskDataManager.Instance.IsListed(id)) return;
        claimed = id;
        Form form = new() { { "task_id", id } };
        if (second_prizes is { Choices: not "" and var choices }) form.Add("is_change", choices);
        bool is_last = main_task_list.Count < 2;
        NetworkManager.Instance.Request("task_get", form, second_prizes == null ? null : second_prizes.Show, () =>
        {
            claimed = 0;
            // its card has faded, and comes back with the list
            if (is_last) TaskDataManager.AskForTasks();
        }, localSimulateData: is_last ? null : new() { { "main_task_list", TaskDataManager.Instance.Without(id) } });
    }

    /// <param name="task_id">its row</param>
    /// <param name="card">its card, which leaves with the reward</param>
    public IEnumerator RewardEffectCoroutine(int task_id, TaskMainItem card)
    {
        card.CloseBtnClaim();
        canvas_effect_mask.Active = true;
        yield return RewardFlight.OfTask.Play(rewardItemEx, TaskRewards.Of(TaskMainConfig.GetRow(task_id)!), card.CloseActivity);
        canvas_effect_mask.Active = false;
        SendClaim();
    }

    private void AskForChoices(MainTask task, Action answered)
    {
        // the last one still has its own choices
        SendClaim();
        var row = TaskMainConfig.GetRow(task.ConfigId)!;
        second_prizes = is_special && ActivityRetroDataManager.Instance.IsOpenAgain(row.map_id) ? new(row) : null;
        if (second_prizes == null) answered();
        else second_prizes.Ask(answered);
    }

    private void PrepareClaim()
    {
        StopRoutines();
        RewardFlight.Hide(rewardItemEx);
        canvas_effect_mask.Active = false;
    }

    private void SendClaim()
    {
        if (flying is not { Id: var id }) return;
        flying = null;
        Finish(id);
    }
}
