/*
 * Stands in for a game client against a running server. TestPlayer sends every action as a form
 * through one Post, which wraps the JSON answer in a Reply and takes the player record and the
 * item counts out of it, so tests read what the replies have told. Login has to come first where
 * an action needs a user, since it stores the id and token that later forms carry.
 */
using System.Text.Json.Nodes;
using Player;

namespace QuayMeadow.Server.Tests;

/// <summary>A client as the server sees it: it posts forms and believes the replies.</summary>
public sealed class TestPlayer(string url)
{
    private static readonly HttpClient http = new();
    private readonly Dictionary<int, int> bag = [];

    public int UserId { get; set; }
    public string Token { get; set; } = "";

    /// <summary>The record as the server told it last.</summary>
    public Player.Player Record { get; private set; } = new();

    public int InBag(int itemId) => bag.GetValueOrDefault(itemId);

    public async Task<Reply> Login(string ticket, string channel = "Local", string language = "en")
    {
        var reply = await Post("login", new { channel, ticket, language });
        // A refused login leaves UserId and Token as they were; the caller judges the code.
        if (reply.Code == 200)
            (UserId, Token) = (reply.Data["user_id"]!.GetValue<int>(), reply.Data["token"]!.GetValue<string>());
        return reply;
    }

    public async Task Gets(int itemId, int count) => Assert.Equal(200, (await Post("gm", new { gm = $"give {itemId} {count}" })).Code);

    /// <summary>As if an animal had given it.</summary>
    public async Task<Reply> Collects(int itemId, int count) => await Post("gm", new { gm = $"collect {itemId} {count}" });

    /// <summary>From the first tiles of the map's first row.</summary>
    public async Task LiftsFog(int tiles)
    {
        for (var x = 0; x < tiles; x++)
            Assert.Equal(200, (await Post("gm", new { gm = $"fog {x} 0" })).Code);
    }

    /// <param name="fields">An object with a property for each field.</param>
    public Task<Reply> Post(string action, object? fields = null) =>
        Post(action, (fields?.GetType().GetProperties() ?? []).ToDictionary(static it => it.Name, it => $"{it.GetValue(fields)}"));

    public async Task<Reply> Post(string action, Dictionary<string, string> fields)
    {
        // The three keys are set after the copy, so they win over fields of the same name, and the
        // caller's dictionary stays unchanged.
        var form = new Dictionary<string, string>(fields) { ["action"] = action, ["user_id"] = $"{UserId}", ["token"] = Token };
        using var answer = await http.PostAsync(url, new FormUrlEncodedContent(form));
        var reply = new Reply(JsonNode.Parse(await answer.EnsureSuccessStatusCode().Content.ReadAsStringAsync())!);
        // A 500 in the envelope fails the test here with its reason, while refusals such as 400 go
        // back to the caller to be checked.
        Assert.True(reply.Code != 500, $"{action}: {reply.Reason}");
        Record = reply.Get<Player.Player>("player") ?? Record;
        // A count replaces the old one and is not added to it; items the package does not name
        // keep theirs.
        foreach (var item in reply.Get<Package>("package")?.PackageItemLists ?? [])
            bag[item.ItemId] = item.Count;
        return reply;
    }
}

public sealed class Reply(JsonNode envelope)
{
    public int Code => envelope["code"]!.GetValue<int>();
    public string Reason => $"{envelope["msg"]}";
    /// <summary>
    /// Missing or null data becomes an empty object, so Get answers null instead of throwing.
    /// </summary>
    public JsonObject Data => envelope["data"]?.AsObject() ?? [];

    /// <summary>The message under this key, or null.</summary>
    public T? Get<T>(string key) where T : class =>
        Data[key] is { } text ? MessageModel.Instance.Deserialize<T>(Convert.FromBase64String(text.GetValue<string>()).AsMemory()) : null;
}
