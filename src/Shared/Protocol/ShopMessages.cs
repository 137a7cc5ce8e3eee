using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ResidentGiftList))]
[ProtoSerializable(typeof(FreeGift))]
[ProtoSerializable(typeof(Purse))]
[ProtoSerializable(typeof(OfferWallInfo))]
[ProtoSerializable(typeof(BoughtGifts))]
partial class MessageModel;

/// <summary>The standing gift packs that the player may buy now.</summary>
[ProtoContract]
public sealed class ResidentGiftList : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? ResidentGiftIds { get; set; }
}

/// <summary>The daily gift.</summary>
[ProtoContract]
public sealed class FreeGift : Extensible
{
    /// <summary>0 = never taken.</summary>
    [ProtoMember(1)] public int Status { get; set; }

    /// <summary>When one that was taken comes again.</summary>
    [ProtoMember(2)] public int RefreshTime { get; set; }
}

/// <summary>The play money that the test shop takes.</summary>
[ProtoContract]
public sealed class Purse : Extensible
{
    [ProtoMember(1)] public int Cents { get; set; }

    /// <summary>When it held so much; 0 = nobody has opened it yet.</summary>
    [ProtoMember(2)] public int CountedAt { get; set; }
}

/// <summary>When the plays behind the offer wall pay again.</summary>
[ProtoContract]
public sealed class OfferWallInfo : Extensible
{
    [ProtoMember(1)] public int EnergyTime { get; set; }
    [ProtoMember(2)] public int GemTime { get; set; }

    /// <param name="id">The row of what a play pays.</param>
    public int TimeOf(int id) => id == QuayMeadow.Shared.AdvertOffers.WallGems ? GemTime : EnergyTime;

    public void Note(int id, int time)
    {
        if (id == QuayMeadow.Shared.AdvertOffers.WallGems) GemTime = time;
        else EnergyTime = time;
    }
}

/// <summary>What only the server knows: the standing packs that the player has bought in a week.</summary>
[ProtoContract]
public sealed class BoughtGifts : Extensible
{
    [ProtoMember(1)] public List<int> Ids { get; } = [];
    [ProtoMember(2)] public int WeekEnds { get; set; }
}
