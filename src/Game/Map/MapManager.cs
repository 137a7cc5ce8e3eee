namespace QuayMeadow.Game;

/// <summary>The map that is shown: its objects, and all that can be done with them. Each file of the class has one side of it.</summary>
public sealed partial class MapManager : Component
{
    public const int AirShipBuildingID = 20128, PoultryYardID = 20097;

    /// <summary>The player's own island; the neighbour's, who is no player.</summary>
    public const int HomeMap = 1, NeighbourMap = 7000, NeighbourId = 1;

    private readonly Dictionary<int, BaseGameObjectData> m_dict_scene_obj_datas = [];
    private MapSaveData map_data { get; set; } = new();

    /// <summary>What the server has removed from this map.</summary>
    private readonly HashSet<int> cached_delete_ids = [];

    /// <summary>Rows of the buildings at home, while another map is shown.</summary>
    private readonly List<int> home_exist_building_config_ids = [];

    public static MapManager Instance { get; private set; } = null!;

    /// <summary>-1 while no map is shown.</summary>
    public int CurMapId { get; set; } = -1;

    /// <summary>All objects of the map by their ids. Who is met first counts where several fit.</summary>
    public Dictionary<int, BaseGameObjectData> DictSceneObjData => m_dict_scene_obj_datas;
    public Dictionary<int, BaseGameObjectData> GetGameObjectDict() => m_dict_scene_obj_datas;

    /// <summary>The person that the player leads.</summary>
    public ActorGameObject? CurPlayerGameobject => cur_player_data?.mBaseGameObject as ActorGameObject;

    /// <summary>From the start of a map's download until its stories have been looked at.</summary>
    public bool is_loading { get; set; }

    /// <summary>The map is another player's.</summary>
    public bool is_current_visit { get; private set; }
    public int current_visit_user_id { get; private set; }
    public bool IsVisitNPC() => is_current_visit && current_visit_user_id == NeighbourId;

    public int GetSceneID() => map_data.scene_id;
    public int GetMapWidth() => map_data.width;
    public int GetMapHeight() => map_data.height;
    public MapSaveData GetMapData() => map_data;

    protected override void OnCreate() => Instance = this;
}
