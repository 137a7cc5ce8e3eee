namespace QuayMeadow.Game;

/// <summary>What the workshops of the map that is shown are making.</summary>
public sealed class ComposeDataManager : SessionSingleton<ComposeDataManager>
{
    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForMap(int map_id) => NetworkManager.Instance.Request("get_compose_list", new() { { "map_id", map_id } });
}
