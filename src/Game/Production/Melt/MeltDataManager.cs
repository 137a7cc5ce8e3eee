namespace QuayMeadow.Game;

/// <summary>What the furnaces of the map that is shown are melting.</summary>
public sealed class MeltDataManager : SessionSingleton<MeltDataManager>
{
    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForMap(int map_id) => NetworkManager.Instance.Request("get_melt_list", new() { { "map_id", map_id } });
}
