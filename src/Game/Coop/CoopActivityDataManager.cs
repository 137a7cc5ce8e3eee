namespace QuayMeadow.Game;

/// <summary>What the members of a cooperative do together.</summary>
public sealed class CoopActivityDataManager : SessionSingleton<CoopActivityDataManager>
{
    /// <summary>Whether the player wants to take part from the next time on.</summary>
    public void RequestSetJoinActivity(bool is_join) => NetworkManager.Instance.Request("change_join_tag", new() { { "v", is_join ? 1 : 0 } });
}
