namespace QuayMeadow.Game;

/// <summary>
/// The method gets the message that an answer of the server carries under this key. The parameter's type tells which message.
/// Of one answer the handlers with a smaller order run first.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class ReplyAttribute(string key, int order) : Attribute
{
    public string Key => key;
    public int Order => order;
}

/// <summary>The method gets what the server sends by itself under this number.</summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class PushAttribute(SOCKET_REQUEST_ID id) : Attribute
{
    public SOCKET_REQUEST_ID Id => id;
}

/// <summary>The method is told when the server refuses an action with one of these codes: (int code, string reason).</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ServerErrorAttribute(params int[] codes) : Attribute
{
    public int[] Codes => codes;
}
