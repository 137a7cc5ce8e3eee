namespace QuayMeadow.Game;

/// <summary>The player's friends.</summary>
public sealed class FriendDataManager : SessionSingleton<FriendDataManager>
{
    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskAtHome(int map_id)
    {
        if (map_id == MapManager.HomeMap) NetworkManager.Instance.Request("social_info");
    }
}
