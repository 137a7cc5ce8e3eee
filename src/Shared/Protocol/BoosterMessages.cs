using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(BuffList))]
[ProtoSerializable(typeof(AcademyList))]
partial class MessageModel;

/// <summary>All buffs of the laboratory that run.</summary>
[ProtoContract]
public sealed class BuffList : Extensible
{
    [ProtoMember(1)] public List<Buff> Buffs { get; } = [];
}

[ProtoContract]
public sealed class Buff : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Its row.</summary>
    [ProtoMember(2)] public int BuffId { get; set; }

    [ProtoMember(3)] public int EndTime { get; set; }
}

/// <summary>New or changed levels that the academy has given.</summary>
[ProtoContract]
public sealed class AcademyList : Extensible
{
    [ProtoMember(1)] public List<Academy> Academies { get; } = [];
}

/// <summary>What the academy has made of a building, a train or an island: a level for each of its upgrades.</summary>
[ProtoContract]
public sealed class Academy : Extensible
{
    /// <summary>Its row.</summary>
    [ProtoMember(1)] public int ResourceId { get; set; }

    [ProtoMember(2)] public int LevelGold { get; set; }
    [ProtoMember(3)] public int LevelExp { get; set; }
    [ProtoMember(4)] public int LevelProductTime { get; set; }
    [ProtoMember(5)] public int LevelProductSpeed { get; set; }
    [ProtoMember(6)] public int LevelQueue { get; set; }
    [ProtoMember(7)] public int LevelPierTime { get; set; }
    [ProtoMember(8)] public int LevelPierRare { get; set; }
}
