using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ActivityShopExchangeInfo))]
partial class MessageModel;

/// <summary>What the player has bought at the shop of the event that runs.</summary>
[ProtoContract]
public sealed class ActivityShopExchangeInfo : Extensible
{
    /// <summary>Rows of the shop, and how often each was bought; one that is missing never was.</summary>
    [ProtoMember(1)] public List<StructIDNum> ExchangeItems { get; } = [];
}
