/*
 * Describes with icon and text the upgrades that AcademyConfig.type lists by id.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A kind of academy upgrade.</summary>
[ProtoContract]
public sealed class AcademyTypeConfig : TableRow<int, AcademyTypeConfig, AcademyTypeList>
{
    /// <summary>
    /// AcademyConfig searches its type column for (int)AcademyUpgrade, so the id has to equal that
    /// enum value; otherwise ValueOf finds no place and returns 0.
    /// </summary>
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset("itemicon", "academy{0}")] public List<string> icon { get; set; } = [];
    [ProtoMember(3), TextKey("academy.type.{0}")] public string describe { get; set; } = "";

    public override int Key => id;
}

[ProtoContract]
public sealed class AcademyTypeList : IRowList<AcademyTypeConfig>
{
    [ProtoMember(1)] public List<AcademyTypeConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(AcademyTypeList))]
partial class TableModel;
