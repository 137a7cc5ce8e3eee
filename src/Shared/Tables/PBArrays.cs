/*
 * Wraps a row of ints, strings or bools in its own message, because protobuf has no repeated field
 * of repeated fields.
 */
using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>One inner row of a two-dimensional column.</summary>
[ProtoContract]
public sealed class PBintArray
{
    [ProtoMember(1, IsPacked = true)] public int[] Items { get; set; } = [];
}

[ProtoContract]
public sealed class PBstringArray
{
    /// <summary>
    /// Not packed like the other two: protobuf packs only numeric, bool and enum values.
    /// </summary>
    [ProtoMember(1)] public List<string> Items { get; set; } = [];
}

[ProtoContract]
public sealed class PBboolArray
{
    [ProtoMember(1, IsPacked = true)] public bool[] Items { get; set; } = [];
}
