/*
 * Tests the notice, which is fetched with a plain GET rather than posted as an action, and which
 * falls back to English where a language is not written.
 */
using System.Text.Json.Nodes;

namespace QuayMeadow.Server.Tests;

public class NoticeTests : ServerTest
{
    [Theory]
    [InlineData("ja", "潮")]
    [InlineData("fr", "Tide")]      // not written in French: English
    public async Task The_notice_comes_in_the_players_language(string language, string title)
    {
        await File.WriteAllTextAsync(Path.Combine(DataFolder, "notice.json"), """
            {"en": {"title": "Tide", "content": "High water", "begin_time": 1, "end_time": 2}, "ja": {"title": "潮"}}
            """);

        Assert.Equal(title, (await Read(language))["notice"]!["title"]!.GetValue<string>());
    }

    /// <summary>
    /// The "data" node is still there, as an object without fields, and Read relies on that.
    /// </summary>
    [Fact]
    public async Task Without_a_notice_the_answer_is_empty() => Assert.Empty((await Read("en")).AsObject());

    private async Task<JsonNode> Read(string language)
    {
        using var http = new HttpClient();
        // NoticeUrl has a placeholder that takes the language.
        var text = await http.GetStringAsync(string.Format(null, Server.NoticeUrl, language));
        return JsonNode.Parse(text)!["data"]!;
    }
}
