using System.Diagnostics;
using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.Primitives;
using QuayMeadow.Server;
using Calendar = QuayMeadow.Shared.Calendar;

namespace QuayMeadow.ModelPlayer;

/// <summary>
/// One player's way to a server of their own. All that changes anything is posted as a client posts it; what a client would know
/// by now is looked up. The clock stands still until it is moved.
/// </summary>
internal sealed class Session : IDisposable
{
    /// <summary>A Monday on which the maze opens.</summary>
    private const int Monday = 20_829 * Calendar.Day;

    /// <summary>The game's own: it opens the island that was begun through it.</summary>
    private const string Channel = "ANDROID_TAVRO";

    private readonly int begin;
    private readonly Database database;
    private readonly ServerTables tables;
    private readonly GameServerOptions options;
    private readonly ActionRunner server;
    private readonly int userId;
    private Call? look;
    private string? refused;

    public Session(string content, string file = ":memory:", int begin = Monday)
    {
        this.begin = begin;
        database = Database.Open(file);
        tables = ServerTables.Open(content);
        options = new() { Data = "", Content = content, Clock = new ServerClock(standsAt: begin), Developer = true };
        server = new ActionRunner(database, tables, options, static (_, _, _) => { });
        var login = Post("login", ("channel", Channel), ("ticket", "model player"))["data"]!;
        userId = login["user_id"]!.GetValue<int>();
        Token = login["token"]!.GetValue<string>();
    }

    public string Token { get; } = "";

    public Diary Diary { get; } = new();

    /// <summary>How things stand. Nothing that is done to it changes them.</summary>
    public Call Look => look ??= Glance();

    /// <summary>The same for who works something out that would spoil it for others.</summary>
    public Call Glance() => new() { Action = "", Database = database, Now = options.Clock.Now, Options = options, Tables = tables, UserId = userId };

    public void Wait(int seconds)
    {
        options.Clock.Advance(seconds);
        look = null;
        refused = null;
    }

    /// <summary>How long the last answer has taken.</summary>
    public TimeSpan Took { get; private set; }

    /// <summary>Seconds since the player has begun.</summary>
    public int Passed => options.Clock.Now - begin;

    /// <returns>whether the server has done it</returns>
    /// <exception cref="InvalidOperationException">It was refused just now, and nothing else was done since: whoever asks again would ask for ever.</exception>
    public bool Do(string action, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        var before = Purse.Of(Look);
        string? place = Look.RunOn(Look.Player.CurrentMap) is { } run ? Names.OfMap(run.Event.map_id) : null;
        int work = 0;
        foreach (var (name, value) in fields) work += name == "mine_power" ? (int)value : 0;
        var answer = Post(action, fields);
        look = null;
        bool isDone = answer["code"]!.GetValue<int>() == 200;
        if (isDone)
        {
            refused = null;
            Diary.Note(action, before, Purse.Of(Look), tables, place, work);
            return true;
        }
        string refusal = $"{action} {string.Join(' ', fields.ToArray())}: {answer["msg"]}";
        if (refusal == refused) throw new InvalidOperationException($"Refused twice: {refusal}");
        Diary.Refused.Add(refused = refusal);
        return false;
    }

    public void GoTo(int map)
    {
        if (Look.Player.CurrentMap != map || !Look.HasEntered(map)) Do("enter_map", ("map_id", map));
    }

    public void Dispose() => database.Dispose();

    private JsonObject Post(string action, params ReadOnlySpan<(string Name, object Value)> fields)
    {
        var form = new Dictionary<string, StringValues> { ["action"] = action, ["user_id"] = $"{userId}", ["token"] = Token };
        foreach (var (name, value) in fields) form[name] = value is IEnumerable<int> list ? string.Join('|', list) : Convert.ToString(value, CultureInfo.InvariantCulture);
        long start = Stopwatch.GetTimestamp();
        var answer = server.Answer(new FormCollection(form));
        Took = Stopwatch.GetElapsedTime(start);
        return answer;
    }
}
