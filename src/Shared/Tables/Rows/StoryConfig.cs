using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>When a story starts, and what it needs.</summary>
[ProtoContract]
public sealed class StoryConfig : TableRow<int, StoryConfig, StoryList>
{
    /// <summary>The story that ends the introduction. Who is beyond this level needs none.</summary>
    public const int EndOfIntroduction = 70017, LastIntroducedLevel = 4;

    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<StoryTriggerType>] public int trigger_type { get; set; }
    [ProtoMember(3)] public int trigger_param { get; set; }
    [ProtoMember(4)] public int trigger_param2 { get; set; }
    [ProtoMember(5)] public int trigger_param3 { get; set; }
    [ProtoMember(6)] public int delay_time { get; set; }    // milliseconds
    [ProtoMember(7)] public string res_name { get; set; } = "";    // its steps in the bundle "story_config"
    [ProtoMember(8), RefersTo<MapConfig>] public int map_id { get; set; }
    [ProtoMember(9, IsPacked = true), RefersTo<NPCConfig>] public int[] npc_ids { get; set; } = [];
    [ProtoMember(10)] public string change_actor { get; set; } = "";    // main actors from then on, joined by "|"
    [ProtoMember(12, IsPacked = true), LeftBehind] public int[] change_to_id { get; set; } = [];
    [ProtoMember(13, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];

    // who says which line; a story without res_name is nothing but this
    [ProtoMember(14, IsPacked = true), RefersTo<NPCConfig>] public int[] talk { get; set; } = [];

    // where the player is led when it is over, as by the button of a task; they need not follow
    [ProtoMember(15), Holds<TaskGotoType>] public int goto_type { get; set; }
    [ProtoMember(16)] public int goto_param { get; set; }

    public override int Key => id;

    /// <summary>The text of a line of <see cref="talk"/>, the first being 1.</summary>
    public string KeyOf(int line) => $"story.{id}.{line}";

    public static bool CheckSelf() => SelfCheck.AnyFails(config.Values, row =>
        SelfCheck.Dangles(row.change_to_id, SelfCheck.IsLeftBehind)
        | SelfCheck.Dangles(row.chest_model_id, MapChestModelConfig.config.ContainsKey));
}

[ProtoContract]
public sealed class StoryList : IRowList<StoryConfig>
{
    [ProtoMember(1)] public List<StoryConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(StoryList))]
partial class TableModel;
