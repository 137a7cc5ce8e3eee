namespace QuayMeadow.Game;

// Medals: the player's own, and those to be earned.
public sealed partial class PlayerDataManager
{
    /// <summary>The player's own first.</summary>
    public List<MedalConfig> medal_list { get; private set; } = [];

    /// <summary>There is one that the player has not looked at yet.</summary>
    public bool have_new_medal { get; private set; }

    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnItemsCounted(List<int> items)
    {
        if (items.Exists(static id => MedalConfig.config.Values.Any(it => it.param == id))) Instance.MedalListSort();
    }

    /// <summary>After a change of the player's level, of their medals or of what they have looked at.</summary>
    public void MedalListSort()
    {
        medal_list = [.. MedalConfig.config.Values.OrderByDescending(Medals.IsEarned).ThenBy(static it => it.sort)];
        have_new_medal = medal_list.Exists(Medals.IsNew);
    }
}
