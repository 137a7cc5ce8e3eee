/*
 * Checks the way from marked-up text to placed letters: tags are read, lines are broken, sizes are
 * fitted to a box and glyphs are drawn into an atlas. A Typesetter holds the Atlas and the
 * Paragraph it worked on last; a TextLayout uses it to make quads that point into that atlas.
 * Tests of line breaks set the paragraph and then read it through LinesOf, while many tests of
 * quads go through Draw. xUnit makes a new instance for each test, so the typesetter starts fresh
 * there.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine.Tests;

public sealed class TextTests
{
    private static readonly TextStyle plain = new() { Align = new Vector2(0, 1) };

    // no fonts of the machine, so that the results are the same everywhere
    private readonly Typesetter typesetter = new(new Fonts([]));

    /// <summary>
    /// Spaces are left out of the counts, as they make no quads. The third check draws what
    /// Markup.Plain returns with tags switched on, and it must show as much as the raw text does
    /// with tags switched off.
    /// </summary>
    [Theory]
    [InlineData("<b>ab</b>c", "abc")]
    [InlineData("<B><Size=43>a</SIZE></B>", "a")]
    [InlineData("open <color=#C9022D>to the end", "open to the end")]
    [InlineData("<color=red></color>", "")]
    [InlineData("a</i>b", "ab")]
    [InlineData("<u>a</u> 1 < 2 > 1 <>", "<u>a</u> 1 < 2 > 1 <>")]
    [InlineData("<color=#12345>a<size=big>b<b=1>", "<color=#12345>a<size=big>b<b=1>")]
    [InlineData("<size=1e9>a<size=NaN>", "<size=1e9>a<size=NaN>")]
    public void Tags_are_obeyed_and_what_is_none_is_shown(string text, string shown)
    {
        Assert.Equal(shown.Count(it => it != ' '), Draw(text, plain).Letters.Length);
        Assert.Equal(text.Count(it => it != ' '), Draw(text, plain with { Rich = false }).Letters.Length);
        Assert.Equal(Draw(text, plain with { Rich = false }).Letters.Length, Draw(Markup.Plain(text), plain).Letters.Length);
    }

    [Fact]
    public void Closing_a_tag_returns_to_the_one_around_it()
    {
        var layout = Draw("a<color=red>b<color=#0000ff80>c</color>d</color>e", plain);
        // Ink 0 is the colour of the style, and a higher n is TagColours[n - 1]. The letter d gets
        // 1 and not 0, since red is still open there.
        Assert.Equal([0, 1, 2, 1, 0], layout.Letters.ToArray().Select(it => it.Ink));
        Assert.Equal([new Colour(1, 0, 0), new Colour(0, 0, 1, 128 / 255f)], layout.TagColours.ToArray());
    }

    /// <summary>
    /// Spaces and line feeds belong to the line they end. A closing mark stays with the character
    /// before it and an opening one with the character after it. A word without a place to break is
    /// cut where it is wider than the line.
    /// </summary>
    [Theory]
    [InlineData("one two three", 120, "one two |three")]
    [InlineData("one\ntwo\n", 500, "one\n|two\n|")]
    [InlineData("", 100, "")]
    [InlineData("incomprehensible", 100, "incom|prehen|sible")]
    [InlineData("番茄，煮熟。", 30, "番|茄，|煮|熟。")]
    [InlineData("「番茄」12 x", 45, "「番|茄」|12 |x")]
    [InlineData("여러분 안녕", 60, "여러분 |안녕")]
    [InlineData("light-blue -5", 100, "light-|blue -5")]
    [InlineData("light\u00adhouse", 90, "light\u00ad|house")]
    public void Lines_break_between_words_and_between_characters_of_scripts_without_spaces(string text, float width, string lines)
    {
        typesetter.Paragraph.Set(text, plain, new Vector2(width, 0));
        Assert.Equal(lines, LinesOf(text));
    }

    [Theory]
    [InlineData("今日はレガッタの日。", 70, "今日は|レガッタの|日。")]
    [InlineData("パンを焼いて、もう一度食べた。", 108, "パンを焼いて、|もう一度食べた。")]
    [InlineData("つめたい海に赤くて青い船があった", 108, "つめたい海に赤く|て青い船があった")]     // phrases would take a line more
    public void Japanese_words_stay_together_where_a_line_has_room(string text, float width, string lines)
    {
        Assert.Equal(0, Headless.Garbage(() => typesetter.Paragraph.Set(text, plain, new Vector2(width, 0))));
        Assert.Equal(lines, LinesOf(text));
    }

    /// <summary>
    /// Cuts the text where the paragraph broke it and joins the pieces with a bar, so a test must
    /// set the paragraph first. End is one past the last letter of a line, and Next of that letter
    /// is where the text goes on. In "one two three" at 120, Next is 8 there, past the space. An
    /// End of 0 has no letter before it, so it stands for place 0.
    /// </summary>
    private string LinesOf(string text)
    {
        int start = 0;
        var found = new List<string>();
        foreach (var line in typesetter.Paragraph.Lines)
        {
            int end = line.End == 0 ? 0 : typesetter.Paragraph.Letters[line.End - 1].Next;
            found.Add(text[start..end]);
            start = end;
        }
        return string.Join('|', found);
    }

    /// <summary>
    /// SetInto returns the scale it chose. Where the height allows it, the text breaks between
    /// words at full size; otherwise it shrinks, also to keep a long word whole. The last row has
    /// far too little room: it gets 0.7 and words are cut all the same.
    /// </summary>
    [Theory]
    [InlineData("Ripe", 200, 40, 1, "Ripe")]
    [InlineData("Ripe tomatoes", 165, 40, 0.8, "Ripe tomatoes")]          // no room for a second line
    [InlineData("Ripe tomatoes", 165, 80, 1, "Ripe |tomatoes")]            // there is
    [InlineData("Ripe tomatoes, cooked", 150, 85, 0.85, "Ripe |tomatoes, |cooked")]
    [InlineData("Tomatenverarbeitung", 230, 80, 0.75, "Tomatenverarbeitung")]
    [InlineData("Ripe tomatoes for everybody", 60, 20, 0.7, "Ripe |tomat|oes |for |every|body")]
    public void A_text_becomes_smaller_before_it_breaks(string text, float width, float height, float scale, string lines)
    {
        Assert.Equal(scale, typesetter.Paragraph.SetInto(text, plain, new Vector2(width, height), 1), 2);
        Assert.Equal(lines, LinesOf(text));
    }

    [Fact]
    public void A_number_keeps_its_size_while_it_counts()
    {
        // One layout serves all calls, as it remembers the size it chose. Each text starts with 9,
        // so the heights compare the same glyph.
        var layout = new TextLayout(typesetter);
        float HeightOf(string text)
        {
            layout.Set(text, plain, new RectF(0, 0, 110, 40), 1);
            return layout.Letters[0].Area.Height;
        }
        float large = HeightOf("9 gold"), small = HeightOf("99,999 gold");
        Assert.True(small < large * 0.9f);
        // Only the digits differ from the text before, so the small size stays. Other words, as in
        // the next line, bring the large one back.
        Assert.Equal(small, HeightOf("9 gold"));
        Assert.Equal(large, HeightOf("9 gems"));
    }

    [Fact]
    public void A_text_fits_the_size_it_prefers()
    {
        const string text = "Ripe tomatoes. Cook them or <size=40>sell</size> them at the pier.";
        float width = typesetter.PreferredWidth(text, plain), line = typesetter.PreferredHeight("x", plain, 100);
        Assert.InRange(line, 30, 40);
        Assert.Equal(typesetter.PreferredHeight(text, plain, width), line * 40 / 30, 3);
        float height = typesetter.PreferredHeight(text, plain, width - 1);
        Assert.Equal(height, typesetter.PreferredHeight(text, plain, width / 2 + 50));
        // One unit less than the preferred width pushes "pier." to a second line, and a height one
        // less then hides that line. The count includes the tags, hence text.Length.
        Assert.Equal(text.Length, typesetter.VisibleCharacters(text, plain, new Vector2(width - 1, height)));
        Assert.Equal(text.Length - "pier.".Length, typesetter.VisibleCharacters(text, plain, new Vector2(width - 1, height - 1)));
    }

    [Fact]
    public void Letters_stand_inside_their_box_with_the_baseline_on_whole_pixels()
    {
        typesetter.Atlas.Scale = 2 / 3f;
        var box = new RectF(-100.3f, 20.7f, 200, 90);
        foreach (var align in new Vector2[] { new(0, 0), new(0.5f), new(1, 1) })
            foreach (ref readonly var quad in Draw("HH\nHH", plain with { Align = align }, box).Letters)
            {
                // A quad reaches one atlas pixel beyond its glyph, and H has nothing below the
                // baseline, so the bottom edge plus this margin is the baseline.
                float margin = 1 / typesetter.Atlas.Density;
                Assert.True(quad.Area.X >= box.X - 1 && quad.Area.Right <= box.Right + 1 && quad.Area.Y >= box.Y && quad.Area.Top <= box.Top, $"{align} {quad.Area}");
                float baseline = (quad.Area.Y + margin) * typesetter.Atlas.Scale;
                Assert.Equal(MathF.Round(baseline), baseline, 3);
            }
    }

    [Fact]
    public void A_character_that_no_font_has_is_drawn_as_a_box_and_an_invisible_one_not_at_all()
    {
        Assert.Equal(2, Draw("番茄", plain).Letters.Length);
        Assert.Equal(0, Draw("\u200b\u2060\u3000\t\r", plain).Letters.Length);
        Assert.Equal(1, Draw("\ud83d", plain).Letters.Length);
    }

    [Fact]
    public void A_soft_hyphen_is_seen_only_where_a_line_ends()
    {
        Assert.Equal(10, Draw("light\u00adhouse", plain).Letters.Length);
        Assert.Equal(11, Draw("light\u00adhouse", plain, new RectF(0, 0, 90, 90)).Letters.Length);
        // Here the text ends and no word is broken, so no hyphen is added.
        Assert.Equal(5, Draw("light\u00ad", plain).Letters.Length);
    }

    [Fact]
    public void A_language_takes_its_own_font_out_of_a_collection()
    {
        string fonts = Path.Combine(AppContext.BaseDirectory, "fonts"), collection = Path.GetTempFileName();
        byte[][] members = [.. new[] { "Roboto-Bold.ttf", "Roboto-Medium.ttf" }.Select(name => File.ReadAllBytes(Path.Combine(fonts, name)))];
        // The head is 12 bytes and 4 more for the start of each font, 20 in all. The starts are
        // filled in below, once they are known.
        var file = new List<byte>([.. "ttcf"u8, 0, 1, 0, 0, 0, 0, 0, 2, .. new byte[8]]);
        for (int i = 0; i < members.Length; i++)
        {
            // in a collection, tables are found from the start of the file
            var (start, font) = (file.Count, members[i]);
            // A table record is 16 bytes long with its offset at byte 8, and font[5] is the low
            // byte of the number of tables. The offsets of the first font move by 20, those of the
            // second by 20 plus the length of the first.
            for (int table = 12; table < 12 + 16 * font[5]; table += 16)
                BinaryPrimitives.WriteInt32BigEndian(font.AsSpan(table + 8), BinaryPrimitives.ReadInt32BigEndian(font.AsSpan(table + 8)) + start);
            file.AddRange(font);
            // The span is taken anew after AddRange, which may have moved the list to a larger
            // array.
            BinaryPrimitives.WriteInt32BigEndian(CollectionsMarshal.AsSpan(file)[(12 + 4 * i)..], start);
        }
        File.WriteAllBytes(collection, [.. file]);
        // Without a name, or with one that no member has, the first member is opened.
        Assert.Equal((true, false, true), (FontFace.Open(collection)!.Bold, FontFace.Open(collection, " Medium")!.Bold, FontFace.Open(collection, " KR")!.Bold));
    }

    [Fact]
    public void Damaged_fonts_of_the_machine_are_passed_over()
    {
        var folder = Directory.CreateTempSubdirectory();
        byte[] font = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, "fonts", "Roboto-Bold.ttf"));
        File.WriteAllBytes(Path.Combine(folder.FullName, "empty.ttf"), []);
        File.WriteAllBytes(Path.Combine(folder.FullName, "half.ttf"), font[..(font.Length / 2)]);
        File.WriteAllBytes(Path.Combine(folder.FullName, "noise.ttc"), [.. "ttcf"u8, .. Enumerable.Repeat((byte)255, 100)]);
        var layout = new TextLayout(new Typesetter(new Fonts([folder.FullName, "/no/such/folder"])));
        layout.Set("番", plain, default);
        Assert.Equal(1, layout.Letters.Length);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_new_number_draws_no_glyph_and_allocates_nothing()
    {
        var style = plain with { OutlineWidth = 3 };
        var layout = new TextLayout(typesetter);
        layout.Set("0123456789/,", style, new RectF(0, 0, 500, 50), 1);
        string[] numbers = ["118/120", "48,250"];
        // Takes the change made by the first Set, so that the check at the end sees only what the
        // numbers did. The rounds in between let buffers reach their final size before garbage is
        // measured.
        typesetter.Atlas.TakeChange(out _, out _);
        for (int warm = 0; warm < 50; warm++) layout.Set(numbers[warm % 2], style, new RectF(0, 0, 500, 50), 1);
        Assert.Equal(0, Headless.Garbage(() => layout.Set(numbers[0], style, new RectF(0, 0, 500, 50), 1)));
        Assert.Equal(7, layout.Letters.Length);
        Assert.Equal(7, layout.Outlines.Length);
        Assert.False(typesetter.Atlas.TakeChange(out _, out _));
    }

    [Fact]
    public void Texts_stay_right_when_the_atlas_grows_and_when_it_starts_anew()
    {
        const string text = "The quick brown fox";
        int heights = 0;
        for (float size = 100; heights < 6; size++)
        {
            int height = typesetter.Atlas.Height, version = typesetter.Atlas.Version;
            var layout = Draw(text, plain with { Size = size });
            // Sizes that still fit are passed over. When the version changes, perhaps in the
            // middle of a text, each letter must still cover as much ink as in a fresh atlas.
            if (typesetter.Atlas.Version == version) continue;
            heights++;
            Assert.True(typesetter.Atlas.Height >= height);
            var fresh = new Typesetter(new Fonts([]));
            var expected = new TextLayout(fresh);
            expected.Set(text, plain with { Size = size }, new RectF(0, 0, 9000, 500));
            Assert.Equal(Ink(expected, fresh.Atlas), Ink(layout, typesetter.Atlas));
            Assert.Equal(255, Ink(typesetter.Atlas, typesetter.Atlas.WhiteUv));
        }
    }

    [Fact]
    public void Nothing_of_the_old_letters_is_left_when_the_window_changes_its_size()
    {
        var atlas = typesetter.Atlas;
        // Measured and not taken as 0, because the atlas also holds a white pixel.
        long empty = Ink(atlas, RectF.Unit);
        Draw("Fathom", plain with { Size = 90 });
        atlas.Scale = 2 / 3f;
        Assert.Equal(empty, Ink(atlas, RectF.Unit));
    }

    private static long[] Ink(TextLayout layout, GlyphAtlas atlas) => [.. layout.Letters.ToArray().Select(quad => Ink(atlas, quad.Uv))];

    /// <summary>
    /// Adds up the pixels under uv. Its edges run from 0 to 1 and are scaled to rows and columns,
    /// with the end left out, so RectF.Unit covers the whole atlas.
    /// </summary>
    private static long Ink(GlyphAtlas atlas, RectF uv)
    {
        long sum = 0;
        for (int y = (int)(uv.Y * atlas.Height); y < uv.Top * atlas.Height; y++)
            for (int x = (int)(uv.X * GlyphAtlas.Width); x < uv.Right * GlyphAtlas.Width; x++)
                sum += atlas.Pixels[y * GlyphAtlas.Width + x];
        return sum;
    }

    private TextLayout Draw(string text, TextStyle style) => Draw(text, style, new RectF(0, 0, 9000, 500));

    private TextLayout Draw(string text, TextStyle style, RectF box)
    {
        var layout = new TextLayout(typesetter);
        layout.Set(text, style, box);
        return layout;
    }
}
