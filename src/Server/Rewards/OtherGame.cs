using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Who also plays the maker's other game gets something for it here. There is no such game yet: only a developer's console opens this,
/// and says what the player has done over there.
/// </summary>
internal static class OtherGame
{
    private const string Info = "InputUserInfo", Tasks = "InputUserTasks";
    private const int Welcome = 1520, Stay = 14 * Calendar.Day;

    [ServerAction("input_user_info")]
    public static void Tell(Call call)
    {
        var info = call.Get<InputUserInfo>(Info);
        call.Reply(Info, info);
        if (info.Status != InputUserInfo.Closed) call.Reply(Tasks, call.TasksElsewhere());
    }

    /// <summary>The present for who has come there.</summary>
    [ServerAction("input_user_gift")]
    public static void Claim(Call call)
    {
        var info = Registered(call);
        call.Require(!info.GiftStatus, "The present is taken");
        info.GiftStatus = true;
        call.Reply(Info, info);
        call.Drop(DropOutType.ClaimRewards, call.Tables.Find<OrderRewardConfig>(Welcome)!.Contents);
    }

    /// <param name="task_id">What the task is called there.</param>
    [ServerAction("input_user_task")]
    public static void Claim(Call call, int task_id)
    {
        Registered(call);
        var row = call.Offered.FirstOrDefault(it => it.taskId == task_id);
        call.Require(row != null, $"There is no task {task_id}");
        var task = call.TasksElsewhere().input_user_task.Find(it => it.ConfigId == row.id);
        call.Require(task is { FinishStatus: true, ReceivedStatus: false }, $"Task {task_id} is not done, or paid");
        task.ReceivedStatus = true;
        call.Reply("InputUserTask", task);
        call.Drop(DropOutType.ClaimRewards, row.Rewards);
    }

    /// <summary>What the other game would tell.</summary>
    /// <param name="status">See <see cref="InputUserInfo"/>.</param>
    public static void Open(Call call, int status)
    {
        var info = call.Get<InputUserInfo>(Info);
        info.Status = status;
        (info.RemotePlayerId, info.FinishTime) = status == InputUserInfo.Registered ? (call.UserId, call.Now + Stay) : (0, 0);
        Tell(call);
    }

    /// <inheritdoc cref="Open"/>
    /// <param name="task">Its row.</param>
    public static void Finish(Call call, int task)
    {
        var done = call.TasksElsewhere().input_user_task.Find(it => it.ConfigId == task);
        call.Require(done != null, $"There is no task {task}");
        done.FinishStatus = true;
        call.Reply("InputUserTask", done);
    }

    private static InputUserInfo Registered(Call call)
    {
        var info = call.Get<InputUserInfo>(Info);
        call.Require(info.Status == InputUserInfo.Registered && call.Now < info.FinishTime, "The player has not been there, or that was long ago");
        return info;
    }

    extension(Call call)
    {
        private IEnumerable<InputUserTaskConfig> Offered => call.Tables.All<InputUserTaskConfig>().Where(static it => it.invalid == 0);

        private InputUserTasks TasksElsewhere()
        {
            var tasks = call.Get<InputUserTasks>(Tasks);
            foreach (var row in call.Offered.Where(row => !tasks.input_user_task.Exists(it => it.ConfigId == row.id))) tasks.input_user_task.Add(new() { ConfigId = row.id });
            return tasks;
        }
    }
}
