using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(SocketResponse))]
[ProtoSerializable(typeof(LoginProToBuf))]
[ProtoSerializable(typeof(Tick))]
partial class MessageModel;

[ProtoContract]
public sealed class SocketResponse : Extensible
{
    [ProtoMember(1)] public int Code { get; set; }
    [ProtoMember(2)] public string Msg { get; set; } = "";
}

/// <summary>The first message on a socket: who is there.</summary>
[ProtoContract]
public sealed class LoginProToBuf : Extensible
{
    [ProtoMember(1)] public int UserId { get; set; }

    /// <summary>As the login answered it; without it anybody could read what is sent to others.</summary>
    [ProtoMember(2)] public string Token { get; set; } = "";
}

/// <summary>The heartbeat of a socket.</summary>
[ProtoContract]
public sealed class Tick : Extensible
{
    [ProtoMember(1)] public int tick { get; set; }
}
