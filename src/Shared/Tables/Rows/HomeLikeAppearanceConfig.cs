using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A look of the Like Sign; its id is that of its item.</summary>
[ProtoContract]
public sealed class HomeLikeAppearanceConfig : TableRow<int, HomeLikeAppearanceConfig, HomeLikeAppearanceList>
{
    [ProtoMember(1), RefersTo<ItemConfig>] public int id { get; set; }
    [ProtoMember(3)] public int sort { get; set; }
    [ProtoMember(4), Holds<AppearanceUnlockType>] public int unlock_type { get; set; }
    [ProtoMember(5)] public int unlock_param { get; set; }
    [ProtoMember(6), Asset("b{0}", "b{0}")] public List<string> like_style { get; set; } = [];
    [ProtoMember(7), Asset] public List<string> mirror_like_style { get; set; } = [];

    public override int Key => id;
}

/// <summary>How a look is obtained; Item means that it is not for sale.</summary>
public enum AppearanceUnlockType
{
    Default = 0,
    Diamond = 1,
    Gold = 2,
    Like = 3,
    Level = 4,
    Item = 5,
}

[ProtoContract]
public sealed class HomeLikeAppearanceList : IRowList<HomeLikeAppearanceConfig>
{
    [ProtoMember(1)] public List<HomeLikeAppearanceConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(HomeLikeAppearanceList))]
partial class TableModel;
