using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(CoatPaintList))]
partial class MessageModel;

/// <summary>All that somebody has painted; replaces the list.</summary>
[ProtoContract]
public sealed class CoatPaintList : Extensible
{
    [ProtoMember(1)] public List<CoatPaint> CoatPaints { get; } = [];
}

[ProtoContract]
public sealed class CoatPaint : Extensible
{
    /// <summary>The building that shows it.</summary>
    [ProtoMember(1)] public int ResourceId { get; set; }

    /// <summary>A JPEG in base64.</summary>
    [ProtoMember(2)] public string ColorContent { get; set; } = "";

    [ProtoMember(3)] public int Width { get; set; }
    [ProtoMember(4)] public int Height { get; set; }
}
