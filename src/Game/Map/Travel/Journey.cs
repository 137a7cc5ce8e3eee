namespace QuayMeadow.Game;

/// <summary>What the player wants on another map: the way there does not end at the landing stage.</summary>
public sealed class Journey : SessionSingleton<Journey>
{
    private (int Map, Action Then)? wish;

    /// <summary>Leads to something on a map: at once for who is there, else when they have arrived.</summary>
    public void To(int map_id, Action then)
    {
        if (MapManager.Instance.CurMapId == map_id)
        {
            then();
            return;
        }
        Plan(map_id, then);
        TaskDataManager.Instance.GotoMapID(map_id);
    }

    /// <summary>For who sets out by themselves.</summary>
    /// <inheritdoc cref="To"/>
    public void Plan(int map_id, Action then) => wish = (map_id, then);

    /// <summary>The player stays where they are.</summary>
    public void GiveUp() => wish = null;

    /// <summary>The player has arrived somewhere, and nothing else asks for them.</summary>
    internal void GoOn()
    {
        if (wish is not var (map_id, then)) return;
        wish = null;
        // whoever has gone elsewhere has changed their mind, unless the way leads through there
        if (map_id == MapManager.Instance.CurMapId || MapConfig.GetRow(map_id)?.map_main == MapManager.Instance.CurMapId) To(map_id, then);
    }
}
