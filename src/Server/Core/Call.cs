using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// One action of one player: the player's messages as they were kept last, and what the player is told.
/// Whatever the action changes in the messages is kept when it succeeds, and forgotten when it throws.
/// </summary>
internal sealed class Call
{
    private readonly Dictionary<string, (byte[]? kept, object message)> messages = [];
    private readonly Dictionary<string, object> replies = [];
    private readonly Dictionary<int, PlayerMap> maps = [];

    public required Database Database { get; init; }

    public required string Action { get; init; }
    public required int UserId { get; set; }
    public required int Now { get; init; }

    /// <summary>What the client may take for now: its clock can be a second ahead.</summary>
    public int ClientNow => Now + 1;

    public required ServerTables Tables { get; init; }

    /// <summary>What this server may do that another must not.</summary>
    public required GameServerOptions Options { get; init; }

    /// <summary>The player's own record.</summary>
    public Player.Player Player => Get<Player.Player>("player");

    /// <summary>What the action gave the player. The client may hold it back until its reward window has shown it.</summary>
    public List<StructIDNum> Gains { get; } = [];

    /// <summary>Fields of the reply that are no messages; only the login has any.</summary>
    public JsonObject Fields { get; } = [];

    /// <summary>The player's message of this name. A player who has none yet gets a new one.</summary>
    public T Get<T>(string name) where T : class, new()
    {
        if (!messages.TryGetValue(name, out var entry))
        {
            var kept = (byte[]?)Database.Run("SELECT bytes FROM message WHERE user_id = $0 AND name = $1", UserId, name);
            messages[name] = entry = (kept, kept == null ? new T() : MessageModel.Instance.Deserialize<T>(kept.AsMemory()));
        }
        return (T)entry.message;
    }

    /// <summary>One of the player's maps. It is the same for all who ask within the action: two would lose each other's changes.</summary>
    public PlayerMap Map(int id) => maps.TryGetValue(id, out var map) ? map : maps[id] = new PlayerMap(this, id);

    /// <summary>What another player has. Changes to it are kept only when it is finished too, within the same action.</summary>
    public Call As(int userId) => new()
    {
        Database = Database, Action = Action, UserId = userId, Now = Now, Tables = Tables, Options = Options,
    };

    /// <summary>Tells the player under one of the keys that the client knows. The message goes out as it is when the action ends.</summary>
    public void Reply(string key, object message) => replies[key] = message;

    /// <summary>What the player is told under this key, to be filled.</summary>
    public T Reply<T>(string key) where T : class, new()
    {
        if (!replies.TryGetValue(key, out var message))
            replies[key] = message = new T();
        return (T)message;
    }

    /// <summary>What goes to the player's client beside the reply, once the action is kept.</summary>
    public List<(SOCKET_REQUEST_ID Id, object Message)> Pushes { get; } = [];

    /// <summary>Does not tell the player after all.</summary>
    public void Withdraw(string key) => replies.Remove(key);

    public void Require([DoesNotReturnIf(false)] bool allowed, string otherwise)
    {
        if (!allowed)
            throw new Refusal(otherwise);
    }

    /// <summary>Writes what has changed and gives the reply's data.</summary>
    public JsonObject Finish()
    {
        foreach (var (name, (kept, message)) in messages)
        {
            var bytes = MessageModel.ToBytes(message);
            if (!bytes.AsSpan().SequenceEqual(kept))
                Database.Run("INSERT OR REPLACE INTO message VALUES ($0, $1, $2)", UserId, name, bytes);
        }

        if (replies.ContainsKey("player"))
        {
            Player.Action = Action;
            Player.ChangePlayers.AddRange(Gains);
        }
        foreach (var (key, message) in replies)
            Fields[key] = Convert.ToBase64String(MessageModel.ToBytes(message));
        return Fields;
    }
}
