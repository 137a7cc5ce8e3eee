using System.Text.Json.Nodes;

namespace QuayMeadow.Server;

/// <summary>The notice that players see before they log in. The operator writes it to notice.json, by language:
/// <c>{"en": {"title": "…", "content": "…", "begin_time": 0, "end_time": 1790000000}}</c>.</summary>
internal sealed class Notices(string file)
{
    /// <summary>The data of the reply's envelope; without a notice it is empty.</summary>
    public JsonObject Read(string language)
    {
        var notices = File.Exists(file) ? JsonNode.Parse(File.ReadAllText(file)) : null;
        var notice = notices?[language] ?? notices?["en"];
        return notice == null ? [] : new JsonObject { ["notice"] = notice.DeepClone() };
    }
}
