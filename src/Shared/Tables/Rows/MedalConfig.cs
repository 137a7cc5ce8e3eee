/*
 * Defines the medals and decides who has earned one. A row names its condition by type and param,
 * and IsEarned tests that against the player's level or a count of items that the caller supplies,
 * so the row itself keeps no player state.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A medal that players wear beside their name.</summary>
[ProtoContract]
public sealed class MedalConfig : TableRow<int, MedalConfig, MedalList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(2), TextKey("item.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(3), Asset("itemicon", "{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(4)] public int sort { get; set; }
    [ProtoMember(5)] public int type { get; set; }    // earned 1: at a player level, 2: with an item
    /// <summary>
    /// Read according to type: a level for 1, an item id for 2. With type 1 and param 20, level 20
    /// earns the medal and 19 does not; with type 2 a single item is enough. Any other type is
    /// never earned.
    /// </summary>
    [ProtoMember(6)] public int param { get; set; }
    [ProtoMember(7), TextKey("item.desc.{0}")] public string desc { get; set; } = "";

    public override int Key => id;

    /// <inheritdoc cref="AvatarConfig.IsLocked"/>
    public bool IsEarned(int level, Func<int, int> count_of) => type switch
    {
        1 => level >= param,
        2 => count_of(param) > 0,
        _ => false,
    };
}

[ProtoContract]
public sealed class MedalList : IRowList<MedalConfig>
{
    [ProtoMember(1)] public List<MedalConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(MedalList))]
partial class TableModel;
