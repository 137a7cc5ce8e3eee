using System.Diagnostics.CodeAnalysis;
using System.Text.Json.Nodes;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// One action of one player: the player's messages as they were kept last, and what the player is told. <see cref="Of"/> has the same
/// for everybody else, <see cref="Shared"/> what belongs to many. Whatever the action changes in all these messages is kept when it
/// succeeds, and forgotten when it throws.
/// </summary>
internal sealed class Call
{
    /// <summary>Has what belongs to many.</summary>
    private const int Nobody = 0;

    private readonly List<Call> everybody;
    private readonly Dictionary<string, (byte[]? kept, object message)> messages = [];
    private readonly HashSet<string> imagined = [];
    private readonly Dictionary<string, object> replies = [];
    private readonly Dictionary<int, PlayerMap> maps = [];

    public Call() => everybody = [this];

    [SetsRequiredMembers]
    private Call(Call first, int userId)
    {
        (Database, Action, Now, Tables, Options, UserId) = (first.Database, first.Action, first.Now, first.Tables, first.Options, userId);
        everybody = first.everybody;
        everybody.Add(this);
    }

    /// <summary>All whom the action has to do with so far, the player who acts first.</summary>
    public IReadOnlyList<Call> Everybody => everybody;

    public required Database Database { get; init; }

    public required string Action { get; init; }
    public required int UserId { get; set; }
    public required int Now { get; init; }

    /// <summary>What the player's client speaks, as the texts' columns are called. Who does not say so, as over a socket, still speaks what they did at the last login.</summary>
    [AllowNull]
    public string Language
    {
        get => field ??= Rows<Profile>().Find($"UserId = {UserId}")?.Language is { Length: > 0 } known ? known : "en";
        init => field = Translated.Languages.Contains(value) ? value : null;
    }

    /// <summary>What the client may take for now: its clock can be a second ahead.</summary>
    public int ClientNow => Now + 1;

    /// <summary>The socket that the action came over; null when it was posted.</summary>
    public Line? Line { get; init; }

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

    /// <summary>Has a message stand in for what is kept under its name. It goes with the action, whatever has become of it.</summary>
    public void Imagine(string name, object message)
    {
        messages[name] = (null, message);
        imagined.Add(name);
    }

    /// <summary>One of the player's maps. It is the same for all who ask within the action: two would lose each other's changes.</summary>
    public PlayerMap Map(int id) => maps.TryGetValue(id, out var map) ? map : maps[id] = new PlayerMap(this, id);

    /// <summary>
    /// What another player has, or oneself: the same for all who ask within the action. What they are given they hear at once, if they
    /// are there.
    /// </summary>
    public Call Of(int userId)
    {
        if (userId != Nobody && everybody.Find(it => it.UserId == userId) is { } known) return known;
        Require(userId != Nobody && this.IsKnown(userId), $"There is no user {userId}");
        return new Call(this, userId);
    }

    /// <summary>A message that belongs to many, such as a board or a cooperative: the same for all who ask within the action.</summary>
    /// <param name="name">With the id of what it is about: <c>$"board.{id}"</c>.</param>
    public T Shared<T>(string name) where T : class, new() =>
        (everybody.Find(static it => it.UserId == Nobody) ?? new Call(this, Nobody)).Get<T>(name);

    /// <summary>Rows that are searched, counted or ranked. What is kept or removed there is so at once, and undone when the action throws.</summary>
    public Rows<TRow> Rows<TRow>() where TRow : class => new(Database);

    /// <summary>A number that no row of this kind has ever had: what was said of one that is gone is not said of the next.</summary>
    /// <param name="from">Those below it are taken.</param>
    public int NewId<TRow>(int from = 1) where TRow : class
    {
        var last = Shared<KeptNumber>($"last_id.{typeof(TRow).Name}");
        return last.Value = Math.Max(last.Value + 1, from);
    }

    /// <summary>Tells the player under one of the keys that the client knows. The message goes out as it is when the action ends.</summary>
    public void Reply(string key, object message) => replies[key] = message;

    /// <summary>What the player is told under this key, to be filled.</summary>
    public T Reply<T>(string key) where T : class, new()
    {
        if (!replies.TryGetValue(key, out var message))
            replies[key] = message = new T();
        return (T)message;
    }

    /// <summary>What goes to the player's client beside the reply, if it is there, once the action is kept.</summary>
    public List<Push> Pushes { get; } = [];

    /// <summary>Does not tell the player after all.</summary>
    public void Withdraw(string key) => replies.Remove(key);

    public void Require([DoesNotReturnIf(false)] bool allowed, string otherwise)
    {
        if (!allowed)
            throw new Refusal(otherwise);
    }

    /// <summary>Writes what has changed, of everybody.</summary>
    public void Keep()
    {
        foreach (var call in everybody) call.Write();
        Options.Clock.Keep(Database);
    }

    /// <summary>The data of the reply.</summary>
    public JsonObject ToReply()
    {
        if (replies.ContainsKey("player"))
        {
            Player.Action = ShownGains.NameFor(Action);
            Player.ChangePlayers.AddRange(ShownGains.Of(Action, Gains));
        }
        foreach (var (key, message) in replies)
            Fields[key] = Convert.ToBase64String(MessageModel.ToBytes(message));
        return Fields;
    }

    /// <summary>The replies as they reach somebody who has not asked.</summary>
    public IEnumerable<Push> Told => replies.Select(static it => Push.OfReply(it.Key, it.Value)).OfType<Push>();

    private void Write()
    {
        foreach (var (name, (kept, message)) in messages)
        {
            if (imagined.Contains(name)) continue;
            var bytes = MessageModel.ToBytes(message);
            if (!bytes.AsSpan().SequenceEqual(kept))
                Database.Run("INSERT OR REPLACE INTO message VALUES ($0, $1, $2)", UserId, name, bytes);
        }
    }
}
