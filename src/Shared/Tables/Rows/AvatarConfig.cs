using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A picture that stands for the player; its id is that of its item.</summary>
[ProtoContract]
public sealed class AvatarConfig : TableRow<int, AvatarConfig, AvatarList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2), TextKey("item.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3)] public int get_type { get; set; }    // 2: from a player level on, 3: with its item, otherwise free
    [ProtoMember(4)] public int get_param { get; set; }
    [ProtoMember(5), TextKey("item.desc.{0}")] public string tips { get; set; } = "";
    [ProtoMember(6)] public int sort { get; set; }
    [ProtoMember(7), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];

    [ProtoMember(8)] public bool is_surprise { get; set; }    // nobody hears of it before it is there

    public override int Key => id;

    /// <param name="level">the player's</param>
    /// <param name="count_of">how many of an item the player has</param>
    public bool IsLocked(int level, Func<int, int> count_of) => get_type switch
    {
        2 => level < get_param,
        3 => count_of(id) == 0,
        _ => false,
    };
}

[ProtoContract]
public sealed class AvatarList : IRowList<AvatarConfig>
{
    [ProtoMember(1)] public List<AvatarConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AvatarList))]
partial class TableModel;
