using Player;

namespace QuayMeadow.Game;

/// <summary>What a task gives, and how that is celebrated.</summary>
public static class TaskRewards
{
    /// <inheritdoc cref="TaskDataManager.GetTaskRewardLevel"/>
    public static List<StructIDNum> Of(TaskMainConfig task, int map_id = 0)
    {
        int which = TaskDataManager.Instance.GetTaskRewardLevel(task, map_id);
        return which >= task.reward_ids.Count ? []
            : [.. task.reward_ids[which].Items.Zip(task.reward_nums[which].Items, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count })];
    }

    /// <summary>A building, and what the last task of a map gives, have a window of their own.</summary>
    /// <returns>false when the rewards only fly to their counters</returns>
    public static bool ShowApart(TaskMainConfig task)
    {
        if (!StandApart(task)) return false;
        int first = Of(task)[0].ItemId;
        if (IsLast(task)) LoginFinalRewardView.Show(LoginFinalRewardView.OfTask, first);
        else SpecialItemGetView.Show(first, SpecialItemGetView.Building);
        return true;
    }

    /// <summary>Whether that is so of this task.</summary>
    public static bool StandApart(TaskMainConfig task) => Of(task) is [{ ItemId: var first }, ..] && (IsLast(task) || new BagItemData(first).type == BagItemType.building);

    private static bool IsLast(TaskMainConfig task) => MapConfig.GetRow(task.map_id)?.final_task == task.id;
}
