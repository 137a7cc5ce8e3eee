using System.Reflection;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The method takes a message that the client sends over either socket: <c>(Call call, Chats message)</c>. Who has sent it is in the
/// <see cref="Call"/>; what the message itself says of that is only a claim.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class SocketActionAttribute(SOCKET_REQUEST_ID id) : Attribute
{
    public SOCKET_REQUEST_ID Id => id;
}

/// <summary>The method behind the frames of one number.</summary>
internal sealed class SocketMethod(MethodInfo method)
{
    private readonly MethodInvoker invoker = MethodInvoker.Create(method);
    private readonly Type message = method.GetParameters()[1].ParameterType;

    public object Read(byte[] bytes) => MessageModel.Instance.Deserialize(message, bytes.AsMemory());

    public void Run(Call call, object sent) => invoker.Invoke(null, call, sent);
}
