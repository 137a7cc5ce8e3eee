using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(CropList))]
partial class MessageModel;

[ProtoContract]
public sealed class CropList : Extensible
{
    [ProtoMember(1)] public List<CropData> CropDatas { get; } = [];
}

/// <summary>What grows on one field.</summary>
[ProtoContract]
public sealed class CropData : Extensible
{
    /// <summary>The field on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>0 = nothing is planted.</summary>
    [ProtoMember(2)] public int CropId { get; set; }

    /// <summary>When it is ripe.</summary>
    [ProtoMember(3)] public int EndTime { get; set; }

    /// <summary>Seconds that it grows; below 1 = as its recipe says.</summary>
    [ProtoMember(4)] public int TotalTime { get; set; }

    /// <summary>How often the field has been planted.</summary>
    [ProtoMember(5)] public int Times { get; set; }

    /// <summary>Energy that mining it still takes.</summary>
    [ProtoMember(6)] public int LeftCost { get; set; }
}
