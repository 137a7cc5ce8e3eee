/*
 * Builds a small content folder with one story and compares the first problem told about
 * Story.json with the expected one, null meaning none.
 */
namespace QuayMeadow.ContentBuilder.Tests;

public sealed class StoryCheckTests
{
    [Theory]
    [InlineData("""{ "id": 7, "talk": [1, 2] }""", null)]
    [InlineData("""{ "id": 7, "talk": [1, 2, 1] }""", "there is no text story.7.3")]
    [InlineData("""{ "id": 7, "talk": [1, 2, 1, 2, 1, 2] }""", "7 has more than 5 lines")]
    [InlineData("""{ "id": 7 }""", "7 needs a res_name or a talk")]
    [InlineData("""{ "id": 7, "res_name": "story_8", "talk": [1] }""", "there is no content/stories/story_8.xml")]
    public void A_story_shows_something_and_all_its_lines_are_written(string story, string? mistake)
    {
        using var content = new ContentFixture();
        content.Write("tables/Story.json", $"[{story}]");
        content.Write("tables/NPC.json", """[{ "id": 1 }, { "id": 2 }]""");
        // Only two lines have a text, so the third line of [1, 2, 1] lacks story.7.3.
        content.Write("texts/en/stories.json", """{ "story.7.1": "Hello.", "story.7.2": "Goodbye." }""");

        content.Build();

        // Only the first problem counts, so six lines must be told as too many before their
        // missing texts are.
        Assert.Equal(mistake, content.Last.Problems.Lines.Where(static it => it.StartsWith("content/tables/Story.json", StringComparison.Ordinal)).Select(static it => it.Split(": ", 2)[1]).FirstOrDefault());
    }
}
