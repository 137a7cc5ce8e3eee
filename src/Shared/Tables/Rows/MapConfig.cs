using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A map: the home island, the chapters' maps, and those of events, rift and maze.</summary>
[ProtoContract]
public sealed class MapConfig : TableRow<int, MapConfig, MapList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("map.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), TextKey("map.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(6)] public string bgm { get; set; } = "";
    [ProtoMember(7), Asset("mapicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(8)] public string icon_bundle { get; set; } = "";
    [ProtoMember(9, IsPacked = true)] public int[] pos { get; set; } = [];    // its entry's place in the map list
    [ProtoMember(10), RefersTo<NPCConfig>(Required = true)] public int player_id { get; set; }    // the main actor
    [ProtoMember(11)] public int x_pos { get; set; }    // where the camera starts
    [ProtoMember(12)] public int y_pos { get; set; }
    [ProtoMember(13), Holds<MapType>] public int type { get; set; }
    [ProtoMember(14), RefersTo<MapConfig>] public int map_main { get; set; }    // the map that a sub-map belongs to
    [ProtoMember(15)] public int unlock { get; set; }    // player level
    [ProtoMember(17)] public int start_time { get; set; }
    [ProtoMember(19), RefersTo<TaskMainConfig>] public int final_task { get; set; }
    [ProtoMember(20)] public int rift_key_num { get; set; }
    [ProtoMember(21, IsPacked = true), Goods] public int[] achieve_ids { get; set; } = [];    // to be found while its event runs
    [ProtoMember(22), Goods] public int achieve_reward { get; set; }    // for all of them
    [ProtoMember(25)] public int activity_evaluation_switch { get; set; }

    public override int Key => id;

    /// <summary>An airship has no business at home, and none at the bottom of the sea or in a cellar.</summary>
    public bool TakesAirships => (MapType)type is not (MapType.HOME or MapType.RIFT or MapType.SUB_MAP);

    /// <summary>The map that it opens and closes with: its own, unless it lies below another.</summary>
    public int MainMap => map_main != 0 ? map_main : id;

    /// <summary>Whether the next map may follow: the chapters' maps are finished one after the other, home never is and need not be.</summary>
    public bool IsDone(Predicate<int> isFinished) => (MapType)type != MapType.NORMAL || final_task == 0 || isFinished(final_task);

    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        !NPCConfig.config.ContainsKey(row.player_id) | SelfCheck.LacksIcon(row.id, row.icon, "Map"));
}

public enum MapType
{
    HOME = 1,
    NORMAL = 2,
    CHALLEGE = 3,
    LIMITED = 4,
    ACTIVITY = 5,
    SUB_MAP = 6,
    RIFT = 7,
    MAZE = 8,
}

[ProtoContract]
public sealed class MapList : IRowList<MapConfig>
{
    [ProtoMember(1)] public List<MapConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MapList))]
partial class TableModel;
