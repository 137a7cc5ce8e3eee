using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Puzzle))]
partial class MessageModel;

/// <summary>The mural of the player's map. Each piece has the number of the cell where it belongs.</summary>
[ProtoContract]
public sealed class Puzzle : Extensible
{
    /// <summary>Pieces that lie where they belong.</summary>
    [ProtoMember(1, IsPacked = true)] public int[] Places { get; set; } = [];

    /// <summary>All that the player has found.</summary>
    [ProtoMember(2, IsPacked = true)] public int[] Gots { get; set; } = [];
}
