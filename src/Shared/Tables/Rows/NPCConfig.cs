using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A character: main actor, neighbour or trader.</summary>
[ProtoContract]
public sealed class NPCConfig : TableRow<int, NPCConfig, NPCList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public int type { get; set; }
    [ProtoMember(3), TextKey("npc.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(4), Asset("npc{0}", "npc{0}")] public List<string> res_name { get; set; } = [];
    [ProtoMember(5), Asset("npcicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(6), Asset("npcicon", "{0}_round")] public List<string> icon_round { get; set; } = [];
    [ProtoMember(7), RefersTo<MapBuildingCostConfig>] public int item_cost { get; set; }    // what is handed in to him
    [ProtoMember(8)] public int get_exp { get; set; }

    [ProtoMember(9), Asset("npcfigure", "{0}")] public List<string> figure { get; set; } = [];    // whole, from the parts that walk on the map

    public override int Key => id;

    /// <summary>As large as there is one.</summary>
    public List<string> Portrait => figure.Count > 0 ? figure : icon;

    public bool IsTrader => type == 1;
}

[ProtoContract]
public sealed class NPCList : IRowList<NPCConfig>
{
    [ProtoMember(1)] public List<NPCConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(NPCList))]
partial class TableModel;
