/*
 * Checks the content build as a whole: what it builds again, what it removes, and which mistakes
 * it tells in which words. The constructor makes a first build that must succeed, with the bundles
 * ui, map and layout, and each test then changes, damages or adds something and builds again.
 * Last.Ran shows the work of the latest build and Last.Problems its complaints. The expected
 * complaints are compared word for word and in order, so a new wording or sorting in the builder
 * has to be followed here.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class ContentBuildTests : IDisposable
{
    private readonly ContentFixture content = new();

    public void Dispose() => content.Dispose();

    /// <summary>
    /// These sources are part of each test: map/tree and ui/red can be named without being written
    /// again, and a file written under the same path replaces the one from here.
    /// </summary>
    public ContentBuildTests()
    {
        content.Draw("art/ui/red.svg", 20, "#f00");
        content.Draw("art/map/tree.svg", 30, "#0f0");
        content.Write("layouts/BagView.xml", """<layout name="BagView"><image sprite="ui/red"/></layout>""");
        Assert.True(content.Build(), string.Join('\n', content.Last.Problems.Lines));
    }

    [Fact]
    public void Only_what_changed_is_built_again()
    {
        content.Build();
        // Nothing has changed since the constructor's build, so no step may run.
        Assert.Empty(content.Last.Ran);

        content.Draw("art/ui/red.svg", 24, "#f00");
        content.Build();
        // The layout shows ui/red but only by name, so its bundle stays as it is.
        Assert.Equal(["bundle ui"], content.Last.Ran);
    }

    [Fact]
    public void What_has_been_damaged_is_built_again()
    {
        byte[] whole = File.ReadAllBytes(content.BundlePath("ui"));
        // The source is unchanged, so the build has to notice the emptied output itself.
        File.WriteAllBytes(content.BundlePath("ui"), []);
        content.Build();
        Assert.Equal(["bundle ui"], content.Last.Ran);
        Assert.Equal(whole, File.ReadAllBytes(content.BundlePath("ui")));
    }

    /// <summary>On Windows what a game still reads goes by another name until it ends.</summary>
    [Fact]
    public void What_is_no_part_of_the_game_is_in_no_list_and_goes()
    {
        string left = content.BundlePath(".old-ui"), foreign = content.BundlePath("foreign");
        File.WriteAllText(left, "");
        Assert.DoesNotContain(".old-", FileList.OfUpdate(content.Output));
        File.WriteAllText(foreign, "");
        // A changed source gives the next build something to do; the left-over must be gone after
        // it.
        content.Draw("art/ui/red.svg", 24, "#f00");
        content.Build();
        Assert.False(File.Exists(left));

        File.Delete(foreign);
        // Nothing but foreign has changed since that build, so the damage shows that the build had
        // put it on its list. The next build writes a list without it.
        Assert.NotEmpty(FileList.Damaged(content.Output));
        content.Build();
        Assert.Empty(FileList.Damaged(content.Output));
    }

    [Fact]
    public void A_drawing_changes_with_the_one_that_it_shows()
    {
        content.Draw("art/nature/tree.svg", 8, "#00ff00");
        // The drawing in icons holds no shape of its own, only a reference to the one in nature.
        content.Write("art/icons/tree.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="8" height="8"><image href="../nature/tree.svg" width="8" height="8"/></svg>""");
        Assert.True(content.Build());
        var green = File.ReadAllBytes(content.BundlePath("icons"));

        content.Draw("art/nature/tree.svg", 8, "#0000ff");
        Assert.True(content.Build());

        // Only the drawing in nature was changed, so a build that looks at each bundle's own
        // sources alone would fail here.
        Assert.NotEqual(green, File.ReadAllBytes(content.BundlePath("icons")));
    }

    [Fact]
    public void The_same_content_gives_the_same_bytes()
    {
        byte[] first = File.ReadAllBytes(content.BundlePath("ui"));
        // Deleted so that the bundle is really written a second time; otherwise the comparison
        // would prove nothing.
        File.Delete(content.BundlePath("ui"));
        content.Build();
        Assert.Equal(first, File.ReadAllBytes(content.BundlePath("ui")));
    }

    [Fact]
    public void A_bundle_without_sources_goes()
    {
        // The only drawing in art/map, so the bundle has no source left.
        content.Delete("art/map/tree.svg");
        content.Build();
        Assert.False(File.Exists(content.BundlePath("map")));
    }

    [Fact]
    public void All_mistakes_are_told_at_once_and_again_until_mended()
    {
        content.Write("art/ui/torn.svg", "<svg>\n<rect</svg>");
        content.Draw("art/ui/odd.svg", 8, "#fff", "data-slice=\"1,2\"");
        content.Write("art/map/empty.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="5" height="5"/>""");
        // The second round changes nothing: a failed build must not pass for done and keep silent.
        for (int run = 0; run < 2; run++)
        {
            Assert.False(content.Build());
            // Exactly three lines, sorted by path. A drawing that is empty as a whole has no line
            // number, the others have.
            Assert.Collection(content.Last.Problems.Lines,
                line => Assert.Equal("content/art/map/empty.svg: empty draws nothing", line),
                line => Assert.Equal("content/art/ui/odd.svg:1: odd data-slice must be 4 numbers: \"1,2\"", line),
                line => Assert.StartsWith("content/art/ui/torn.svg:2: ", line));
        }
    }

    [Fact]
    public void A_text_that_a_language_lacks_is_told_each_time_but_ends_no_build()
    {
        content.Write("texts/en/bag.json", "{\n\"a\": \"A\",\n\"b\": \"B\"\n}");
        foreach (string language in (string[])["de", "fr", "zh_HK"]) content.Write($"texts/{language}/bag.json", "{ \"a\": \"Ah\" }");
        // In the second round no source has changed, and still the warning must come back, while
        // Build returns true both times.
        foreach (int _ in (int[])[1, 2])
        {
            Assert.True(content.Build());
            Assert.Equal("content/texts/en/bag.json:3: warning: b is missing in de, fr", Assert.Single(content.Last.Problems.Lines));
        }
    }

    [Fact]
    public void A_table_that_is_no_json_brings_no_complaints_about_its_rows()
    {
        content.Write("tables/Item.json", "[\n{ \"id\": 7 },,\n]");
        content.Write("tables/Bomb.json", "[\n{ \"id\": 1, \"cost_id\": 7 }\n]");
        Assert.False(content.Build());
        Assert.StartsWith("content/tables/Item.json:2: ", Assert.Single(content.Last.Problems.Lines));
    }

    [Fact]
    public void Layouts_are_checked_with_the_classes_of_the_game()
    {
        // Makes SampleSlot and SampleConfig known, so that their fields can be checked against the
        // attributes.
        ComponentTypes.AddHome(typeof(SampleSlot).Assembly, "QuayMeadow.ContentBuilder.Tests");
        content.Write("layouts/BagView.xml", """
            <layout name="BagView">
              <SampleSlot model="ui/none"/>
              <image sprite="ui/blue"/>
              <use template="Gone"/>
            </layout>
            """);
        // The clip shows map/tree, which exists, and map/gone, which does not: only the second is
        // told, next to the state's missing b1/away.
        content.Write("models/b1.xml", """
            <model name="b1">
              <Animator><state name="work" clip="b1/away"/><clip name="turn"><track node="body" value="sprite" keys="0:map/tree 1:map/gone"/></clip></Animator>
              <sprite name="body" sprite="map/tree"/>
            </model>
            """);
        content.Write("layouts/Part.xml", """<layout name="Other"/>""");
        content.Write("config/NoConfig.xml", "<record/>");
        content.Write("config/SampleConfig.xml", """<record Volume="loud"/>""");
        content.Write("materials/mat_odd.xml", """<material program="nonesuch"/>""");
        Assert.False(content.Build());
        // One build gathers the mistakes of layouts, models, materials and records, sorted by
        // path, then line, then text.
        Assert.Equal(
        [
            "content/config/NoConfig.xml:1: the game has no class NoConfig",
            "content/config/SampleConfig.xml:1: Volume=\"loud\" is no Single",
            "content/layouts/BagView.xml:2: SampleSlot has no Image icon",
            "content/layouts/BagView.xml:2: there is no Template ui/none",
            "content/layouts/BagView.xml:3: there is no Sprite ui/blue",
            "content/layouts/BagView.xml:4: there is no template called Gone",
            "content/layouts/Part.xml:1: is named Other: file and asset need the same name",
            "content/materials/mat_odd.xml:1: there is no program nonesuch",
            "content/models/b1.xml:2: there is no b1/away",
            "content/models/b1.xml:2: there is no map/gone",
        ], content.Last.Problems.Lines);
    }

    [Fact]
    public void A_button_that_no_class_knows_is_told()
    {
        ComponentTypes.AddHome(typeof(SampleView).Assembly, "QuayMeadow.ContentBuilder.Tests");
        // The two buttons differ only in name: SampleView has a field btn_ok and none for
        // btn_lost.
        content.Write("layouts/SampleView.xml", """
            <layout name="SampleView">
              <SampleView/>
              <node name="btn_ok"><PressFeel/><node name="face"/></node>
              <node name="btn_lost"><PressFeel/><node name="face"/></node>
            </layout>
            """);
        Assert.False(content.Build());
        Assert.Equal(["content/layouts/SampleView.xml: no class knows the button btn_lost: bind it or leave it out"], content.Last.Problems.Lines);
    }

    [Fact]
    public void What_names_a_text_view_bundle_or_picture_that_is_not_there_is_told_with_its_line()
    {
        // Item 7 has its name and description here, so that only its missing icon is left to tell.
        content.Write("texts/en/ui.json", """{ "ui.ok": "OK", "item.name.7": "Egg", "item.desc.7": "Warm" }""");
        content.Write("layouts/ShopView.xml", """
            <layout name="ShopView">
              <text key="ui.ok"/><text key="…"/>
              <text key="ui.okay"/>
            </layout>
            """);
        // Source code is searched as well, one level above the content. The key in the comment
        // line, the two file names and the text with a placeholder must bring no complaint, though
        // they look much like keys.
        content.Write("../src/Game/Shop.cs", """
            // "ui.gone" was another
            Tell(UtilsFunc.I18n("ui.ok"), "start.xml", "storage.bin", $"ui.{name}");
            Tell(UtilsFunc.I18n("pay.now"), "ui.none");
            """);
        // The first row is right, as the constructor built BagView and both bundles. The second
        // has a mistake in each of its three fields, and each is told by field name.
        content.Write("tables/UI.json", """
            [
              { "name": "BagView", "bundle_name": "layout", "depend_bundle": ["ui"] },
              { "name": "BagViev", "bundle_name": "", "depend_bundle": ["spr"] },
            ]
            """);
        content.Write("tables/Item.json", """[{ "id": 7 }]""");
        Assert.False(content.Build());
        Assert.Equal(
        [
            "content/layouts/ShopView.xml:3: there is no text ui.okay",
            "content/tables/Item.json:1: icon: there is no itemicon/7",
            "content/tables/UI.json:3: bundle_name: there is no bundle \"\"",
            "content/tables/UI.json:3: depend_bundle: there is no bundle \"spr\"",
            "content/tables/UI.json:3: name: there is no view BagViev",
            "src/Game/Shop.cs:3: there is no text pay.now",
            "src/Game/Shop.cs:3: there is no text ui.none",
        ], content.Last.Problems.Lines);
    }
}
