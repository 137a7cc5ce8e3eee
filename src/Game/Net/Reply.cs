using System.Text.Json;

namespace QuayMeadow.Game;

/// <summary>An answer of the server with its messages, read and in the order in which they are to be handled.</summary>
internal sealed record Reply(Response_info Envelope, (ProtoHandler Handler, object Message)[] Messages)
{
    public bool Good => Envelope.code == AnswerCode.Good;

    /// <summary>
    /// From any thread. What nobody can make sense of has no code, nor has an answer without a word: it counts as a refusal, and who
    /// has asked waits no longer.
    /// </summary>
    public static Reply Read(byte[] body, Func<string, IReadOnlyList<ProtoHandler>> handlersOf)
    {
        if (body.Length == 0) return new Reply(new(), []);
        try
        {
            var envelope = Response_info.Read(body);
            var messages =
                from entry in envelope.code == AnswerCode.Good ? envelope.data.messages : []
                let handlers = handlersOf(entry.Name)
                where handlers.Count > 0
                let message = Message(entry, handlers[0])
                where message != null
                from handler in handlers
                orderby handler.Order
                select (handler, message);
            return new Reply(envelope, [.. messages]);
        }
        catch (Exception e)
        {
            Logger.LogError(e, "an answer of the server");
            return new Reply(new(), []);
        }
    }

    public void Handle()
    {
        foreach (var (handler, message) in Messages) handler.Handle(message);
    }

    /// <summary>Null when there is none, or when it is damaged: the others count all the same.</summary>
    private static object? Message(JsonProperty entry, ProtoHandler reader)
    {
        if (entry.Value.ValueKind == JsonValueKind.Null) return null;
        try
        {
            return reader.Read(entry.Value.GetBytesFromBase64());
        }
        catch (Exception e)
        {
            Logger.LogError(e, entry.Name);
            return null;
        }
    }
}
