using Player;

namespace QuayMeadow.Game;

/// <summary>Who takes the messages of one reply key or socket id. Without a handler they are read and dropped.</summary>
public sealed class ProtoHandler(Type type, Action<object>? handler, int order)
{
    public Type Type => type;
    public int Order => order;

    /// <summary>From any thread.</summary>
    public object Read(byte[] bytes)
    {
        var message = MessageModel.Instance.Deserialize(type, bytes.AsMemory());
        PeoplesWords.MakePlain(message);
        return message;
    }

    /// <summary>One that fails does not keep the others.</summary>
    public void Handle(object message)
    {
        try { handler?.Invoke(message); }
        catch (Exception e) { Logger.LogError(e, type.Name); }
    }
}
