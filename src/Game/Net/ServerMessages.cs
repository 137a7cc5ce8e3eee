using System.Collections.Immutable;

namespace QuayMeadow.Game;

/// <summary>Who in the game takes what the server says: the messages of its answers, what it sends by itself, and its refusals.</summary>
internal sealed class ServerMessages
{
    private static readonly (ReplyAttribute Mark, BoundMethod Method)[] replyMethods = [.. MarkedMethods.Find<ReplyAttribute>()];
    private static readonly (PushAttribute Mark, BoundMethod Method)[] pushMethods = [.. MarkedMethods.Find<PushAttribute>()];
    private static readonly (ServerErrorAttribute Mark, BoundMethod Method)[] errorMethods = [.. MarkedMethods.Find<ServerErrorAttribute>()];

    private readonly Dictionary<int, BoundMethod> errors = [];
    // answers are read on other threads
    private ImmutableDictionary<string, ProtoHandler> replies = ImmutableDictionary<string, ProtoHandler>.Empty;
    private ImmutableDictionary<SOCKET_REQUEST_ID, ProtoHandler> pushes = ImmutableDictionary<SOCKET_REQUEST_ID, ProtoHandler>.Empty;

    public ServerMessages()
    {
        foreach (var (mark, method) in replyMethods) AddReply(mark.Key, new ProtoHandler(method.Takes!, message => method.Call(message), mark.Order));
        foreach (var (mark, method) in pushMethods) AddPush(mark.Id, new ProtoHandler(method.Takes!, message => method.Call(message), 0));
        foreach (var (mark, method) in errorMethods)
            foreach (int code in mark.Codes) errors.Add(code, method);
    }

    /// <exception cref="ArgumentException">The key has a handler already: one of them would never be called.</exception>
    public void AddReply(string key, ProtoHandler handler) => replies = replies.Add(key, handler);

    /// <exception cref="ArgumentException">The id has a handler already.</exception>
    public void AddPush(SOCKET_REQUEST_ID id, ProtoHandler handler) => pushes = pushes.Add(id, handler);

    public ProtoHandler? FindReply(string key) => replies.GetValueOrDefault(key);

    public ProtoHandler? FindPush(short id) => pushes.GetValueOrDefault((SOCKET_REQUEST_ID)id);

    /// <summary>Tells the feature that knows the code; many codes are nobody's.</summary>
    public void TellError(int code, string reason)
    {
        if (!errors.TryGetValue(code, out var method)) return;
        try { method.Call(code, reason); }
        catch (Exception e) { Logger.LogError(e, method); }
    }
}
