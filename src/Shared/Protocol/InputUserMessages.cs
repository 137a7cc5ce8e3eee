using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(InputUserInfo))]
[ProtoSerializable(typeof(InputUserTasks))]
[ProtoSerializable(typeof(InputUserTask))]
partial class MessageModel;

/// <summary>Whether the maker's other game is open to the player, and who they are there.</summary>
[ProtoContract]
public sealed class InputUserInfo : Extensible
{
    /// <summary>Of <see cref="Status"/>. Whatever else it is, the game is open, and the player has not been there.</summary>
    public const int Closed = 0, Invited = 1, Registered = 2;

    [ProtoMember(1)] public int Status { get; set; }
    [ProtoMember(2)] public int RemoteGameId { get; set; }
    [ProtoMember(3)] public long RemotePlayerId { get; set; }

    /// <summary>Until when tasks count there; 0 = not yet.</summary>
    [ProtoMember(4)] public int FinishTime { get; set; }

    /// <summary>Whether the present for the first visit is taken.</summary>
    [ProtoMember(5)] public bool GiftStatus { get; set; }
}

[ProtoContract]
public sealed class InputUserTasks : Extensible
{
    [ProtoMember(1)] public List<InputUserTask> input_user_task { get; } = [];
}

/// <summary>Something that the player can do in the other game for a reward here.</summary>
[ProtoContract]
public sealed class InputUserTask : Extensible
{
    [ProtoMember(1)] public int ConfigId { get; set; }
    [ProtoMember(2)] public bool FinishStatus { get; set; }
    [ProtoMember(3)] public bool ReceivedStatus { get; set; }
}
