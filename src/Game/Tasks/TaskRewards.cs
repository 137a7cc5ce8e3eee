using Player;

namespace QuayMeadow.Game;

/// <summary>What a task gives, and how that is celebrated.</summary>
public static class TaskRewards
{
    public static List<StructIDNum> Of(TaskMainConfig task)
    {
        int which = TaskDataManager.Instance.GetTaskRewardLevel(task);
        return which >= task.reward_ids.Count ? []
            : [.. task.reward_ids[which].Items.Zip(task.reward_nums[which].Items, static (id, count) => new StructIDNum { ItemId = id, ItemNum = count })];
    }

    /// <summary>A building, and what the last task of a map gives, have a window of their own.</summary>
    /// <returns>false when the rewards only fly to their counters</returns>
    public static bool ShowApart(TaskMainConfig task)
    {
        if (Of(task) is not [{ ItemId: var first }, ..]) return false;
        if (MapConfig.GetRow(task.map_id)?.final_task == task.id) LoginFinalRewardView.Show(LoginFinalRewardView.OfTask, first);
        else if (new BagItemData(first).type == BagItemType.building) SpecialItemGetView.Show(first, SpecialItemGetView.Building);
        else return false;
        return true;
    }
}
