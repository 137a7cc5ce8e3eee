namespace QuayMeadow.Game;

/// <summary>An answer of the server with its messages, read and in the order in which they are to be handled.</summary>
internal sealed record Reply(Response_info Envelope, (ProtoHandler Handler, object Message)[] Messages)
{
    public bool Good => Envelope.code == Response_info.Good;

    /// <summary>From any thread. Null when nobody can make sense of it.</summary>
    public static Reply? Read(byte[] body, Func<string, IReadOnlyList<ProtoHandler>> handlersOf)
    {
        // a busy server may give up on a request without a word; it is asked again
        if (body.Length == 0) return null;
        try
        {
            var envelope = Response_info.Read(body);
            var messages =
                from entry in envelope.code == Response_info.Good ? envelope.data.messages : []
                let handlers = handlersOf(entry.Key)
                where handlers.Count > 0
                let message = handlers[0].Read(entry.Value.GetBytesFromBase64())
                from handler in handlers
                orderby handler.Order
                select (handler, message);
            return new Reply(envelope, [.. messages]);
        }
        catch (Exception e)
        {
            Logger.LogError(e, "an answer of the server");
            return null;
        }
    }

    public void Handle()
    {
        foreach (var (handler, message) in Messages) handler.Handle(message);
    }
}
