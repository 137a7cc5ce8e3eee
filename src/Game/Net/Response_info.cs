using System.Text.Json;

namespace QuayMeadow.Game;

/// <summary>The envelope of every answer of the game server.</summary>
public sealed class Response_info
{
    public int code { get; init; }
    public ResponseData data { get; init; } = new();

    /// <summary>For some refusals a text for the player.</summary>
    public string? msg { get; init; }

    /// <summary>Game servers to choose from.</summary>
    public string[] url { get; init; } = [];

    /// <summary>Seconds that the server worked on it.</summary>
    public float time_cost { get; init; }

    /// <exception cref="JsonException">It is no such envelope.</exception>
    public static Response_info Read(byte[] body)
    {
        var answer = JsonElement.Parse(body);
        if (answer.ValueKind != JsonValueKind.Object) throw new JsonException($"An answer that is a {answer.ValueKind}");
        return new()
        {
            code = answer.Part("code").Whole, data = ResponseData.Read(answer.Part("data")), msg = answer.Part("msg").Text,
            url = [.. answer.Part("url").Items.Select(static it => it.Text).OfType<string>()], time_cost = (float)answer.Part("time_cost").Number,
        };
    }
}

/// <summary>What the login answers, and the server's clock in every answer.</summary>
public sealed class ResponseData
{
    private static readonly HashSet<string> own =
        [nameof(user_id), nameof(token), nameof(is_register), nameof(server_timestamp), nameof(server_timezone), nameof(notice)];

    public int user_id { get; init; }
    public string? token { get; init; }

    /// <summary>The account is new.</summary>
    public bool is_register { get; init; }

    public int server_timestamp { get; init; }
    public int server_timezone { get; init; }
    public RpNotice notice { get; init; }

    /// <summary>The messages under their keys, in the server's order: each in base64.</summary>
    public IReadOnlyList<JsonProperty> messages { get; init; } = [];

    internal static ResponseData Read(JsonElement data)
    {
        var notice = data.Part("notice");
        return new()
        {
            user_id = data.Part("user_id").Whole, token = data.Part("token").Text, is_register = data.Part("is_register").Truth,
            server_timestamp = data.Part("server_timestamp").Whole, server_timezone = data.Part("server_timezone").Whole,
            notice = new()
            {
                title = notice.Part("title").Text, content = notice.Part("content").Text,
                begin_time = notice.Part("begin_time").Whole, end_time = notice.Part("end_time").Whole,
            },
            messages = [.. data.Parts.Where(static it => !own.Contains(it.Name))],
        };
    }
}

/// <summary>News that players read before they log in.</summary>
public struct RpNotice
{
    public string? title { get; set; }
    public string? content { get; set; }
    public int begin_time { get; set; }
    public int end_time { get; set; }
}
