/*
 * Gives TextBuilder.Build language files as strings and checks the merged texts, the .dat files
 * read back through TableModel, and the mistakes told through the callback. English decides which
 * keys exist, and the other languages fall back on it where they have no text.
 */
using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TextBuilderTests
{
    private readonly List<string> mistakes = [];

    private BuiltTexts Build(params (string File, string Json)[] files) => TextBuilder.Build(
        files.ToDictionary(it => $"content/texts/{it.File}", it => Encoding.UTF8.GetBytes(it.Json)),
        (file, line, mistake) => mistakes.Add($"{file["content/texts/".Length..]}:{line}: {mistake}"));

    [Fact]
    public void What_is_not_translated_is_English()
    {
        // The key dropped stands only in Chinese and vanishes without a mistake. login.json lists
        // keys whose texts also go into i18nLogin.dat.
        var built = Build(
            ("zh/bag.json", """{ "a": "甲", "dropped": "乙" }"""),
            ("en/bag.json", """{ "a": "A" }"""),
            ("en/shop.json", """{ "b": "B", }"""),
            ("login.json", """["b"]"""));

        Assert.Empty(mistakes);
        Assert.Equal(["a", "b"], built.Keys);
        var texts = TableModel.Read<i18nList>(built.Files["GDS/i18n.dat"]).configs;
        Assert.Equal([("A", "甲", "A"), ("B", "B", "B")], texts.Select(text => (text.en, text.zh, text.de)));
        var early = Assert.Single(TableModel.Read<i18nLoginList>(built.Files["GDS/i18nLogin.dat"]).configs);
        Assert.Equal(("b", "B"), (early.key, early.fr));
    }

    [Fact]
    public void Hong_Kong_reads_what_is_written_for_Taiwan()
    {
        // Here a has its own text, b is taken from zh_TW, and c, which neither has, stays English.
        var texts = Build(("en/a.json", """{ "a": "A", "b": "B", "c": "C" }"""), ("zh_HK/a.json", """{ "a": "港" }"""), ("zh_TW/a.json", """{ "a": "臺", "b": "臺" }""")).Texts;
        Assert.Equal(["港", "臺", "C"], texts.Values.Select(static it => it.zh_HK));
    }

    [Theory]
    [InlineData("en/bag.json", """{ "a": "{0}", "a": "A" }""", "a stands there twice")]
    [InlineData("en/bag.json", """{ "a": "{" }""", "a has a brace that is no {0}; to show a brace, write it twice")]
    [InlineData("en/bag.json", """{ "a": 1 }""", "a must be a text")]
    [InlineData("en/shop.json", """{ "b": "B" }""", "b has a text in another file already")]
    [InlineData("zh/bag.json", """{ "b": "{1}" }""", "b must use the same {0} as in English")]
    [InlineData("login.json", """["z"]""", "z has no English text")]
    public void A_mistake_names_file_and_line(string file, string json, string mistake)
    {
        Build(file == "en/bag.json" ? [(file, "\n" + json)] : [("en/bag.json", """{ "b": "{0}" }"""), (file, "\n" + json)]);
        Assert.Equal([$"{file}:2: {mistake}"], mistakes);
    }
}
