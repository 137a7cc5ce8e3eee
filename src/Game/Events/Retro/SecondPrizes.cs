using Player;

namespace QuayMeadow.Game;

/// <summary>The prizes of a task on an event's map that is open again: some are worth coins, and of what the player has won before they may choose.</summary>
public sealed class SecondPrizes(TaskMainConfig task)
{
    private readonly List<StructIDNum> rewards = TaskRewards.Of(task);
    // buildings that the player has won before, and whether they take the coins
    private Dictionary<int, bool> choices = [];

    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;

    /// <summary>For the server: 1 for coins, 0 for another one.</summary>
    public string Choices => string.Join('|', choices.Values.Select(static coins => coins ? 1 : 0));

    /// <param name="answered">runs once there is nothing to choose any more; never when the player would rather think about it</param>
    public void Ask(Action answered)
    {
        var again = rewards.FindAll(it => IsBuilding(it.ItemId) && Retro.IsAgainGetCurBuild(task.map_id, it.ItemId));
        if (again.Count == 0) answered();
        else ActivityRetroItemShowView.Show(task.map_id, again, chosen =>
        {
            choices = again.Zip(chosen).ToDictionary(static it => it.First.ItemId, static it => it.Second);
            answered();
        });
    }

    /// <summary>Shows what has become coins, and then the buildings that wait for a place.</summary>
    public void Show() => ActivityRetroItemShowView.Show(task.map_id, rewards.FindAll(it => IsChanged(it.ItemId)), () =>
    {
        var won = rewards.ConvertAll(static it => it.ItemId).FindAll(id => IsBuilding(id) && !IsChanged(id));
        if (won.Count > 0) SpecialItemGetView.Show(new Queue<int>(won), SpecialItemGetView.Building);
    });

    private bool IsChanged(int id) => IsBuilding(id) ? choices.GetValueOrDefault(id) : Retro.GetExchangeCoinNum(task.map_id, id) > 0;

    private static bool IsBuilding(int id) => new BagItemData(id).type == BagItemType.building;
}
