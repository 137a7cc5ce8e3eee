using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>An action has been done. Some features send what they have to say along with those of others.</summary>
internal readonly record struct Done(IFormCollection Form);

/// <summary>
/// Answers what players post or send. What an action changes is kept together with its answer, for all whom it concerns, before
/// anybody hears of it.
/// </summary>
/// <param name="send">Sends a frame to a user who is there.</param>
internal sealed class ActionRunner(Database database, ServerTables tables, GameServerOptions options, Action<int, Line, byte[]> send)
{
    /// <summary>Stands for who has yet to log in.</summary>
    private const int Stranger = -1;

    /// <summary>Seconds. A client that hears nothing posts its request again for one minute.</summary>
    private const int KeepAnswers = 600;

    /// <summary>A client posts one request after the other: only the last ones can come again.</summary>
    private const int MostAnswers = 20;

    /// <summary>They are kept with the answers. A client's have 32 letters.</summary>
    private const int LongestRequestId = 64;

    private readonly Dictionary<string, ActionMethod> actions =
        Marked.Collect<ServerActionAttribute, string, ActionMethod>(options.Features, static it => it.Name, static (method, mark) => new(method, mark));

    private readonly Dictionary<SOCKET_REQUEST_ID, SocketMethod> socketActions =
        Marked.Collect<SocketActionAttribute, SOCKET_REQUEST_ID, SocketMethod>(options.Features, static it => it.Id, static (method, _) => new(method));

    /// <summary>Gives the reply's envelope.</summary>
    public JsonObject Answer(IFormCollection form)
    {
        string name = form["action"].LastOrDefault() ?? "";
        JsonObject data = [];
        var (code, reason) = Do(name, () => Run(name, form, out data));
        if (code != AnswerCode.Good) return new JsonObject { ["code"] = code, ["msg"] = reason };
        data["server_timestamp"] = options.Clock.Now;
        return new JsonObject { ["code"] = code, ["data"] = data };
    }

    /// <summary>Does what a user has sent over a socket. What no method takes is good as it is: it has shown that they are there.</summary>
    /// <returns>The frames that go back: what the player is told, and whether it was done.</returns>
    public IEnumerable<byte[]> Answer(Line line, int userId, SocketData sent)
    {
        var id = (SOCKET_REQUEST_ID)sent.handleId;
        var told = new List<byte[]>();
        var response = new SocketResponse { Code = AnswerCode.Good };
        if (socketActions.TryGetValue(id, out var action))
        {
            var message = action.Read(sent.data);
            (response.Code, string? reason) = Do($"{id}", () =>
            {
                var call = Begin($"{id}", userId, line: line);
                action.Run(call, message);
                call.Keep();
                told.AddRange(call.Told.Select(static it => it.ToFrame()));
                return call;
            });
            response.Msg = reason ?? "";
        }
        return [.. told, BytesWrapper.ToFrame(SOCKET_REQUEST_ID.Test, response)];
    }

    private Call Run(string name, IFormCollection form, out JsonObject data)
    {
        var action = actions.GetValueOrDefault(name) ?? throw new Refusal($"There is no action \"{name}\"");
        var call = Begin(name, action.BeforeLogin ? Stranger : Recognise(form), form["language"].LastOrDefault());
        var request = action.BeforeLogin ? null : form["request_id"].LastOrDefault();
        call.Require(request is not { Length: > LongestRequestId }, "The request's id is too long");
        if (request != null && Answered(call.UserId, request) is string answered)
        {
            data = JsonNode.Parse(answered)!.AsObject();
            return call;
        }

        action.Run(call, form);
        if (!action.BeforeLogin)
            call.Happened(new Done(form));
        call.Keep();
        data = call.ToReply();
        if (request != null)
            Remember(call, request, data);
        return call;
    }

    private Call Begin(string name, int userId, string? language = null, Line? line = null) => new()
    {
        Action = name, UserId = userId, Now = options.Clock.Now, Language = language, Tables = tables, Database = database, Options = options, Line = line,
    };

    /// <summary>Does all of it, or nothing. Only then others hear of it.</summary>
    private (int Code, string? Reason) Do(string name, Func<Call> act)
    {
        try
        {
            database.InTransaction(() => Pushes(act()), Send);
            return (AnswerCode.Good, null);
        }
        catch (Refusal refusal)
        {
            return (refusal.Code, refusal.Message);
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Database.Full)
        {
            return (AnswerCode.DiskFull, error.Message);
        }
        catch (Exception error)
        {
            Console.Error.WriteLine($"{name}: {error}");
            // whoever plays on a developer's server can mend it
            return (AnswerCode.Fault, options.Developer ? error.ToString() : null);
        }
    }

    /// <summary>Whoever has not asked hears over the socket what they were told.</summary>
    private static List<(int UserId, Line Line, byte[] Frame)> Pushes(Call call) =>
    [
        ..
        from player in call.Everybody
        from push in player == call ? player.Pushes : [.. player.Told, .. player.Pushes]
        select (player.UserId, push.Line, push.ToFrame()),
    ];

    private void Send(List<(int UserId, Line Line, byte[] Frame)> pushes)
    {
        foreach (var (userId, line, frame) in pushes) send(userId, line, frame);
    }

    private int Recognise(IFormCollection form) =>
        Accounts.Recognise(database, int.TryParse(form["user_id"].LastOrDefault(), CultureInfo.InvariantCulture, out var user) ? user : 0, form["token"].LastOrDefault() ?? "");

    private object? Answered(int userId, string request) =>
        database.Run("SELECT data FROM answer WHERE user_id = $0 AND request_id = $1", userId, request);

    private void Remember(Call call, string request, JsonObject data)
    {
        database.Run("DELETE FROM answer WHERE time < $0", call.Now - KeepAnswers);
        database.Run("INSERT INTO answer VALUES ($0, $1, $2, $3)", call.UserId, request, call.Now, data.ToJsonString());
        database.Run("DELETE FROM answer WHERE rowid IN (SELECT rowid FROM answer WHERE user_id = $0 ORDER BY rowid DESC LIMIT -1 OFFSET $1)", call.UserId, MostAnswers);
    }
}
