using System.Collections.Immutable;

namespace QuayMeadow.Game;

/// <summary>Who in the game takes what the server says: the messages of its answers, what it sends by itself, and its refusals.</summary>
internal sealed class ServerMessages
{
    private static readonly (ReplyAttribute Mark, BoundMethod Method)[] replyMethods = [.. Marked.Methods<ReplyAttribute>()];
    private static readonly (PushAttribute Mark, BoundMethod Method)[] pushMethods = [.. Marked.Methods<PushAttribute>()];
    private static readonly (ServerErrorAttribute Mark, BoundMethod Method)[] errorMethods = [.. Marked.Methods<ServerErrorAttribute>()];

    private readonly Dictionary<int, BoundMethod> errors = [];
    // answers are read on other threads
    private ImmutableDictionary<string, ImmutableArray<ProtoHandler>> replies = ImmutableDictionary<string, ImmutableArray<ProtoHandler>>.Empty;
    private ImmutableDictionary<SOCKET_REQUEST_ID, ProtoHandler> pushes = ImmutableDictionary<SOCKET_REQUEST_ID, ProtoHandler>.Empty;

    public ServerMessages()
    {
        foreach (var (mark, method) in replyMethods) AddReply(mark.Key, new ProtoHandler(method.Takes!, message => method.Call(message), mark.Order));
        foreach (var (mark, method) in pushMethods) AddPush(mark.Id, new ProtoHandler(method.Takes!, message => method.Call(message), 0));
        foreach (var (mark, method) in errorMethods)
            foreach (int code in mark.Codes) errors.Add(code, method);
    }

    /// <summary>Several features may care for one message: it is read once, and each gets it in its place.</summary>
    /// <exception cref="ArgumentException">Others read another message under this key.</exception>
    public void AddReply(string key, ProtoHandler handler)
    {
        var others = FindReply(key);
        if (others is [var first, ..] && first.Type != handler.Type) throw new ArgumentException($"The reply \"{key}\" is a {first.Type}, not a {handler.Type}");
        replies = replies.SetItem(key, others.Add(handler));
    }

    /// <exception cref="ArgumentException">The id has a handler already.</exception>
    public void AddPush(SOCKET_REQUEST_ID id, ProtoHandler handler) => pushes = pushes.Add(id, handler);

    /// <summary>None when nobody cares.</summary>
    public ImmutableArray<ProtoHandler> FindReply(string key) => replies.GetValueOrDefault(key, []);

    public ProtoHandler? FindPush(short id) => pushes.GetValueOrDefault((SOCKET_REQUEST_ID)id);

    /// <inheritdoc cref="NetworkManager.HandleErrorCode"/>
    public void TellError(int code, string reason)
    {
        if (!errors.TryGetValue(code, out var method)) return;
        try { method.Call(code, reason); }
        catch (Exception e) { Logger.LogError(e, method); }
    }
}
