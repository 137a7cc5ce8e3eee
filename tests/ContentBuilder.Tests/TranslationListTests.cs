/*
 * Writes a small content folder and checks the German list made from it, which puts comments,
 * layouts and speakers beside the texts and marks what is missing or unknown in English.
 */
namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TranslationListTests(ContentFixture content) : IClassFixture<ContentFixture>
{
    [Fact]
    public void Translators_read_what_a_text_alone_does_not_tell()
    {
        content.Write("texts/en/people.json", """{ "npc.name.201": "Marla" }""");
        content.Write("texts/en/bag.json", """
            {
              // what is in it
              "ui.bag": "Bag",
              "story.7.1": "A \"bag\"?"
            }
            """);
        content.Write("texts/de/bag.json", """{ "ui.bag": "Tasche", "ui.bagg": "Beutel" }""");
        content.Write("layouts/BagView.xml", """<layout><text key="ui.bag"/></layout>""");
        // The first entry of talk is the speaker of story.7.1, so the list shows Marla, the name
        // of NPC 201, beside it.
        content.Write("tables/Story.json", """[{ "id": 7, "talk": [201] }]""");

        // A fixed line end keeps the platform's own out of the comparison.
        var written = new StringWriter { NewLine = "\n" };
        new TranslationList(content.PathOf(""), "de").Write(written);

        Assert.StartsWith("""
            === bag.json: 2 texts, 1 missing
            // what is in it
            ui.bag  (BagView)
              en: "Bag"
              de: "Tasche"
            story.7.1  (Marla)
              en: "A \"bag\"?"
              de: MISSING
            """, written.ToString());
        Assert.EndsWith("\nNOT IN ENGLISH: ui.bagg\n", written.ToString());
    }
}
