using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A letter that players get once, when what it tells of has happened; those of a Monday come in turn.</summary>
[ProtoContract]
public sealed class LetterConfig : TableRow<int, LetterConfig, LetterList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<LetterOccasion>] public int occasion { get; set; }
    [ProtoMember(3)] public int param { get; set; }    // the level, the task, the neighbour or the event
    [ProtoMember(4), RefersTo<NPCConfig>] public int npc_id { get; set; }    // who writes; none: the neighbour
    [ProtoMember(5), TextKey("letter.title.{0}")] public string title { get; set; } = "";
    [ProtoMember(6), TextKey("letter.text.{0}")] public string text { get; set; } = "";
    [ProtoMember(7), Asset] public List<string> picture { get; set; } = [];    // makes it a postcard
    [ProtoMember(8), Goods] public int reward_id { get; set; }
    [ProtoMember(9)] public int reward_num { get; set; }
    [ProtoMember(10)] public int goto_type { get; set; }    // a TaskGotoType, or from 12 on one that only letters have
    [ProtoMember(11)] public int goto_id { get; set; }
    [ProtoMember(12)] public int level { get; set; }    // nobody is told of an event before it

    public override int Key => id;
}

public enum LetterOccasion
{
    FirstDay = 0, Monday = 1, Level = 2, Task = 3,

    /// <summary>A neighbour whom the game plays thanks a friend for a present.</summary>
    Friendship = 4,
    /// <summary>An event runs. The letter leaves with it.</summary>
    Event = 5,
    /// <summary>An event is over, and what was left of it is gold now: the letter says how much.</summary>
    Swap = 6,
    /// <summary>An order of an event ran out of time, and the player was not there to see it.</summary>
    Late = 7,
}

[ProtoContract]
public sealed class LetterList : IRowList<LetterConfig>
{
    [ProtoMember(1)] public List<LetterConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(LetterList))]
partial class TableModel;
