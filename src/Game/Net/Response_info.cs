using System.Text.Json;
using System.Text.Json.Serialization;

namespace QuayMeadow.Game;

/// <summary>The envelope of every answer of the game server.</summary>
public sealed class Response_info
{
    public const int Good = 200, ServerFault = 500;

    public int code { get; set; }
    public ResponseData data { get; set => field = value ?? new(); } = new();

    /// <summary>For some refusals a text for the player.</summary>
    public string? msg { get; set; }

    /// <summary>Game servers to choose from.</summary>
    public string[]? url { get; set; }

    /// <summary>Seconds that the server worked on it.</summary>
    public float time_cost { get; set; }

    /// <exception cref="JsonException">It is no such envelope.</exception>
    public static Response_info Read(byte[] body) =>
        JsonSerializer.Deserialize(body, ReplyJson.Default.Response_info) ?? throw new JsonException("An answer of null");
}

/// <summary>What the login answers, and the server's clock in every answer.</summary>
public sealed class ResponseData
{
    public int user_id { get; set; }
    public string? token { get; set; }

    /// <summary>The account is new.</summary>
    public bool is_register { get; set; }

    public int server_timestamp { get; set; }
    public int server_timezone { get; set; }
    public RpNotice notice { get; set; }

    /// <summary>The messages under their keys, in the server's order: each in base64.</summary>
    [JsonExtensionData] public Dictionary<string, JsonElement> messages { get; set; } = [];
}

/// <summary>News that players read before they log in.</summary>
public struct RpNotice
{
    public string? title { get; set; }
    public string? content { get; set; }
    public int begin_time { get; set; }
    public int end_time { get; set; }
}

// made by the compiler: reading the first answer costs no reflection
[JsonSerializable(typeof(Response_info))]
internal sealed partial class ReplyJson : JsonSerializerContext;
