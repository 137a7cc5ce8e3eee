using System.Globalization;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;
using Microsoft.Data.Sqlite;

namespace QuayMeadow.Server;

/// <summary>An action has been done. Some features send what they have to say along with those of others.</summary>
internal readonly record struct Done(IFormCollection Form);

/// <summary>Answers the posted actions. What an action changed is kept together with its answer, before the player hears of it.</summary>
internal sealed class ActionRunner(Database database, ServerTables tables, SocketHub socket, GameServerOptions options)
{
    /// <summary>Seconds. A client that hears nothing posts its request again for one minute.</summary>
    private const int KeepAnswers = 600;

    private readonly Dictionary<string, ActionMethod> actions = ActionMethod.Collect(typeof(ActionRunner).Assembly.GetTypes());

    /// <summary>Gives the reply's envelope.</summary>
    public JsonObject Answer(IFormCollection form)
    {
        try
        {
            Call? call = null;
            var data = database.InTransaction(() => Run(form, out call));
            foreach (var (id, message) in call!.Pushes)
                socket.Push(call.UserId, id, message);
            data["server_timestamp"] = options.Clock.Now;
            return new JsonObject { ["code"] = 200, ["data"] = data };
        }
        catch (Refusal refusal)
        {
            return new JsonObject { ["code"] = refusal.Code, ["msg"] = refusal.Message };
        }
        catch (SqliteException error) when (error.SqliteErrorCode == Database.Full)
        {
            return new JsonObject { ["code"] = Refusal.DiskFull, ["msg"] = error.Message };
        }
        catch (Exception error)
        {
            Console.Error.WriteLine($"{form["action"]}: {error}");
            // whoever plays on a developer's server can mend it
            return new JsonObject { ["code"] = 500, ["msg"] = options.Developer ? error.ToString() : null };
        }
    }

    private JsonObject Run(IFormCollection form, out Call call)
    {
        var name = form["action"].LastOrDefault() ?? "";
        var action = actions.GetValueOrDefault(name) ?? throw new Refusal($"There is no action \"{name}\"");
        call = new Call
        {
            Action = name,
            UserId = action.BeforeLogin ? 0 : Recognise(form),
            Now = options.Clock.Now,
            Tables = tables,
            Database = database,
            Options = options,
        };

        var request = action.BeforeLogin ? null : form["request_id"].LastOrDefault();
        if (request != null && Answered(call.UserId, request) is string answered)
            return JsonNode.Parse(answered)!.AsObject();

        action.Run(call, form);
        if (!action.BeforeLogin)
            call.Happened(new Done(form));
        var data = call.Finish();
        if (request != null)
            Keep(call, request, data);
        return data;
    }

    private int Recognise(IFormCollection form) =>
        Accounts.Recognise(database, int.TryParse(form["user_id"].LastOrDefault(), CultureInfo.InvariantCulture, out var user) ? user : 0, form["token"].LastOrDefault() ?? "");

    private object? Answered(int userId, string request) =>
        database.Run("SELECT data FROM answer WHERE user_id = $0 AND request_id = $1", userId, request);

    private void Keep(Call call, string request, JsonObject data)
    {
        database.Run("DELETE FROM answer WHERE time < $0", call.Now - KeepAnswers);
        database.Run("INSERT INTO answer VALUES ($0, $1, $2, $3)", call.UserId, request, call.Now, data.ToJsonString());
    }
}
