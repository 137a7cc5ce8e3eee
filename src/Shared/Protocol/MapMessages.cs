using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(MapData))]
[ProtoSerializable(typeof(MapDelete))]
[ProtoSerializable(typeof(MapInfoList))]
[ProtoSerializable(typeof(InfiniteList))]
[ProtoSerializable(typeof(MapLight))]
partial class MessageModel;

/// <summary>New or changed objects of one map.</summary>
[ProtoContract]
public sealed class MapData : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }
    [ProtoMember(2)] public List<MapItem> mapItems { get; } = [];

    /// <summary>Base64 of the fog grid, a byte a cell.</summary>
    [ProtoMember(3)] public string FogData { get; set; } = "";

    /// <summary>The buildings that stand on the home map.</summary>
    [ProtoMember(4, IsPacked = true)] public int[]? Buildings { get; set; }

    /// <summary>Not 0 = to be applied later.</summary>
    [ProtoMember(5)] public int AttachCode { get; set; }

    /// <summary>Tiles in a row of the fog grid, for the day on which the map has grown. Only the server keeps it.</summary>
    [ProtoMember(6)] public int FogWidth { get; set; }
}

[ProtoContract]
public sealed class MapItem : Extensible
{
    /// <summary>The object, unique on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>Its row: a building, a resource or a chest.</summary>
    [ProtoMember(2)] public int ResourceId { get; set; }

    [ProtoMember(3)] public int X { get; set; }
    [ProtoMember(4)] public int Y { get; set; }
    [ProtoMember(5)] public int Rotate { get; set; }
    [ProtoMember(6)] public int Status { get; set; }

    /// <summary>For a resource the energy that clearing it still takes.</summary>
    [ProtoMember(7)] public int LeftCost { get; set; }

    [ProtoMember(8)] public int TotalCost { get; set; }
    [ProtoMember(9)] public int QueueNum { get; set; }
    [ProtoMember(10, IsPacked = true)] public int[]? Outputs { get; set; }
    [ProtoMember(11)] public int ResourceType { get; set; }
    [ProtoMember(12)] public bool CanEdit { get; set; }

    /// <summary>The chest attached to it, 0 = none.</summary>
    [ProtoMember(13)] public int ChestId { get; set; }
}

/// <summary>Objects that are gone from the current map.</summary>
[ProtoContract]
public sealed class MapDelete : Extensible
{
    [ProtoMember(1, IsPacked = true)] public int[]? ItemIdLists { get; set; }

    /// <summary>Not 0 = to be applied later.</summary>
    [ProtoMember(2)] public int AttachCode { get; set; }
}

/// <summary>The maps that are open to the player.</summary>
[ProtoContract]
public sealed class MapInfoList : Extensible
{
    [ProtoMember(1)] public List<MapInfo> MapInfoes { get; } = [];
}

[ProtoContract]
public sealed class MapInfo : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }
    [ProtoMember(2)] public MapStatus MapState { get; set; }
    [ProtoMember(3)] public bool IsEnter { get; set; }
    [ProtoMember(4)] public int BeginTime { get; set; }

    /// <summary>When it closes, 0 = never.</summary>
    [ProtoMember(5)] public int Timestamp { get; set; }

    /// <summary>The actors that the player moves there, joined by a vertical bar.</summary>
    [ProtoMember(6)] public string MainActors { get; set; } = "";

    /// <summary>The player's level on the first visit; rewards and costs of an event follow it.</summary>
    [ProtoMember(7)] public int EnterLevel { get; set; }
}

/// <summary>Resources that grow again after they were cleared.</summary>
[ProtoContract]
public sealed class InfiniteList : Extensible
{
    [ProtoMember(1)] public List<Infinite> Infinites { get; } = [];
}

[ProtoContract]
public sealed class Infinite : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }
    [ProtoMember(2)] public int ItemId { get; set; }

    /// <summary>When it will have grown.</summary>
    [ProtoMember(3)] public int RepairTime { get; set; }
}

/// <summary>How a story left the light of a map.</summary>
[ProtoContract]
public sealed class MapLight : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>JSON as base64.</summary>
    [ProtoMember(2)] public string LightInfo { get; set; } = "";
}

public enum MapStatus
{
    Locked = 0,
    UnLocked = 1,
    Done = 2,
    Deleted = 3,
}
