/*
 * Builds small made-up content into bundles, opens them with the engine's own reader and checks
 * that sprites, textures, layouts, materials, records and the manifest come out as they were
 * written. A test writes its sources through the fixture and then calls Open, which builds on the
 * first need and keeps the bundle in a list for Dispose to close. The sample classes at the end
 * are what the test layouts and records name.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder.Tests;

/// <summary>What the build writes, as the game reads it.</summary>
public sealed class BundleTests : IDisposable
{
    /// <summary>
    /// The test framework makes a new instance of the class for each test, so no test sees the
    /// sources or bundles of another.
    /// </summary>
    private readonly ContentFixture content = new();
    /// <summary>
    /// In order of opening: tests take open[0] for the first bundle they opened.
    /// </summary>
    private readonly List<Bundle> open = [];

    public BundleTests()
    {
        // Lets names such as SampleConfig and SampleSlot in the content be found as classes of
        // this assembly.
        ComponentTypes.AddHome(typeof(BundleTests).Assembly, "QuayMeadow.ContentBuilder.Tests");
        Headless.Start(static () => { });
    }

    public void Dispose()
    {
        // Bundles go before the fixture, because their files belong to it.
        foreach (var bundle in open) bundle.Close(true);
        Headless.Start(static () => { });
        content.Dispose();
    }

    private Bundle Open(string name)
    {
        // Builds only if the bundle's file is not there yet. Sources must therefore be written
        // before the first Open, since one build makes the other bundles too. The message is put
        // together after the build has run and so lists its problems.
        Assert.True(File.Exists(content.BundlePath(name)) || content.Build(), string.Join('\n', content.Last.Problems.Lines));
        var bundle = Bundle.Open(content.BundlePath(name));
        open.Add(bundle!);
        return bundle!;
    }

    [Fact]
    public void Sprites_keep_size_and_place_without_their_empty_rim()
    {
        content.Write("art/ui/dot.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="40" height="30" data-pivot="0.5,0" data-scale="2">
              <rect x="10" y="5" width="6" height="4" fill="#f00"/>
            </svg>
            """);
        content.Draw("art/ui/frame.svg", 20, "#00f", "data-slice=\"4,5,6,7\"");
        var dot = Open("ui").Load<Sprite>("dot")!;
        // data-scale doubles the 40 x 30 drawing to 80 x 60, while NativeSize keeps the numbers of
        // the file.
        Assert.Equal((new Vector2(80, 60), new Vector2(40, 30), new Vector2(0.5f, 0)), (dot.Size, dot.NativeSize, dot.Pivot));
        // one empty pixel stays around the drawn 12 x 8
        Assert.Equal((new Vector2(19, 41), 14f, 10f), (dot.Offset, dot.Source.Width, dot.Source.Height));
        // Two pixels in from the corner is past the one-pixel rim and inside the red.
        Assert.Equal([0xff, 0, 0, 0xff], Pixel(dot.Texture, dot.Source.X + 2, dot.Source.Y + 2));
        Assert.Equal([0xff, 0, 0, 0], Pixel(dot.Texture, dot.Source.X, dot.Source.Y));    // the rim has the colour too
        Assert.Equal(new Vector4(4, 5, 6, 7), open[0].Load<Sprite>("frame")!.Slice);
    }

    [Fact]
    public void Row_0_of_a_texture_is_the_bottom()
    {
        content.Write("art/ui/flag.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="2000" height="1000">
              <rect width="2000" height="500" fill="#f00"/><rect y="500" width="2000" height="500" fill="#0f0"/>
            </svg>
            """);
        var flag = Open("ui").Load<Texture>("flag")!;    // too large to share a texture
        Assert.Equal((2000, 1000), (flag.Width, flag.Height));
        // An SVG counts y from the top, so its lower, green half comes first in the texture.
        Assert.Equal([0, 0xff, 0, 0xff], Pixel(flag, 1000, 0));
        Assert.Equal([0xff, 0, 0, 0xff], Pixel(flag, 1000, 999));
    }

    [Fact]
    public void A_small_picture_can_be_had_as_a_texture()
    {
        content.Draw("art/ui/rope.svg", 10, "#f00", "data-repeat=\"true\"");
        content.Write("art/ui/dot.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"><rect x="10" y="20" width="6" height="4" fill="#0f0"/></svg>
            """);
        var dot = Open("ui").Load<Texture>("dot")!;
        Assert.Equal((40, 30), (dot.Width, dot.Height));
        // The rectangle covers y 20 to 24 from the top of 30, thus rows 6 to 9 from the bottom;
        // row 12 is outside it.
        Assert.Equal([0, 0xff, 0, 0xff], Pixel(dot, 10, 6));
        Assert.Equal([0, 0, 0, 0], Pixel(dot, 10, 12));
        Assert.True(open[0].Load<Texture>("rope") is { Repeat: true, Width: 10 });
    }

    [Fact]
    public void A_picture_is_touched_where_it_is_solid()
    {
        // a lollipop with a soft shadow
        content.Write("art/map/tree.svg", """
            <svg xmlns="http://www.w3.org/2000/svg" width="100" height="200" data-pivot="0.5,0">
              <rect y="180" width="100" height="20" fill="#000" fill-opacity="0.2"/>
              <rect width="100" height="100" fill="#0f0"/><rect x="45" y="100" width="10" height="100" fill="#840"/>
            </svg>
            """);
        var node = new Node("tree", Node.Root);
        node.Add(new SpriteRenderer { Sprite = Open("map").Load<Sprite>("tree") });
        var shape = node.Add<HitShape>();
        (float X, float Y, bool Hit)[] touches = [(0, 0.05f, true), (0.3f, 0.5f, false), (0.4f, 1.5f, true), (-0.4f, 1.9f, true), (0.3f, 0.05f, false), (0.6f, 1.5f, false)];
        // At 100 pixels to the unit, with the pivot at the foot, the crown spans x -0.5 to 0.5 and
        // y 1 to 2, and the trunk x -0.05 to 0.05. So (0.3, 0.5) is beside the trunk, and (0.3,
        // 0.05) meets only the faint shadow, which must not count.
        Assert.All(touches, it => Assert.Equal(it.Hit, shape.Contains(new Vector2(it.X, it.Y))));
    }

    [Fact]
    public void Layouts_materials_and_records_come_back()
    {
        content.Draw("art/ui/red.svg", 10, "#f00");
        content.Write("layouts/BagView.xml", """<layout name="BagView"><!-- note --><image name="icon" sprite="ui/red"/></layout>""");
        content.Write("materials/mat_glow.xml", """<material program="highlight" _Radius="3" _GlowColor="#ff000080"/>""");
        content.Write("config/SampleConfig.xml", """<record Volume="0.5" Tint="#00ff00"/>""");
        // Opened before the layout is built, because its image refers to ui/red in this bundle.
        Open("ui");
        var view = Open("layout").Load<Template>("BagView")!.Build();
        Assert.Equal("red", view.Find("icon")!.Get<Image>()!.Sprite!.Name);
        var glow = Open("material").Load<Material>("mat_glow")!;
        Assert.Equal((3f, 1f), (glow.Get("_Radius")[0], glow.Get("_GlowColor")[0]));
        var config = Open("config").Load<SampleConfig>("SampleConfig")!;
        Assert.Equal((0.5f, 1f), (config.Volume, config.Tint.G));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_manifest_lists_dependencies_of_dependencies()
    {
        content.Draw("art/ui/red.svg", 10, "#f00");
        content.Draw("art/mill/body.svg", 10, "#f00");
        content.Write("models/B20003.xml", """<model name="B20003"><sprite sprite="mill/body"/></model>""");
        content.Write("layouts/BagView.xml", """<layout name="BagView"><image sprite="ui/red"/><SampleSlot icon="" model="b20003/B20003"/></layout>""");
        var manifest = Open("assets").Load<BundleManifest>("AssetBundleManifest")!;
        // The layout itself names only ui and b20003; mill comes in through the model's sprite.
        Assert.Equal(["b20003", "mill", "ui"], manifest.All("layout"));
        Assert.Equal(["mill"], manifest.All("b20003"));
        Assert.Empty(manifest.All("mill"));
    }

    [Fact]
    public void A_bundle_can_be_read_by_another_thread()
    {
        content.Draw("art/ui/red.svg", 10, "#f00");
        // Built by hand, as OpenAsync does not go through the Open helper.
        content.Build();
        var opening = Bundle.OpenAsync(content.BundlePath("ui"));
        open.Add(opening.Bundle!);
        Assert.True(opening.Done);
        Assert.Equal("red", Assets.Load<Sprite>("ui/red")?.Name);
    }

    [Fact]
    public void What_is_missing_or_damaged_is_logged_and_the_game_goes_on()
    {
        content.Draw("art/ui/red.svg", 10, "#f00");
        Open("ui");
        Assert.Null(Bundle.Open(content.BundlePath("none")));
        File.WriteAllText(content.BundlePath("torn"), "no bundle at all");
        Assert.Null(Bundle.Open(content.BundlePath("torn")));
        // One error for the bundle that is not there and one for the torn file.
        Assert.Equal(2, Headless.Errors.Count);
        Assert.Null(open[0].Load<Sprite>("blue"));    // callers ask and test

        // a byte in the middle of the pixels
        open[0].Close(destroyAssets: true);
        byte[] bytes = File.ReadAllBytes(content.BundlePath("ui"));
        // Overwrites eight bytes halfway through the file and leaves its length as it was.
        bytes.AsSpan(bytes.Length / 2, 8).Fill(0xff);
        File.WriteAllBytes(content.BundlePath("ui"), bytes);
        open[0].Close(destroyAssets: true);
        // The file exists, so Open does not build it again and really reads the damaged bytes.
        var red = Open("ui").Load<Sprite>("red")!;
        // The texture must still have its full size, four bytes a pixel, whatever the pixels now
        // hold.
        Assert.Equal(red.Texture.Width * red.Texture.Height * 4, red.Texture.Pixels!.Length);
        // Only the damaged pixels add an error to the two before; asking for the absent "blue"
        // logged none.
        Assert.Equal(3, Headless.Errors.Count);
    }

    /// <summary>
    /// Cuts off fractions and finds the pixel row by row, four bytes each: (1000, 999) in a texture
    /// 2000 wide starts at byte (999 * 2000 + 1000) * 4 = 7,996,000.
    /// </summary>
    private static byte[] Pixel(Texture texture, float x, float y) => texture.Pixels!.AsSpan(((int)y * texture.Width + (int)x) * 4, 4).ToArray();
}

/// <summary>
/// The attributes of a record in config/SampleConfig.xml fill the fields of the same name.
/// </summary>
public sealed class SampleConfig
{
    public float Volume;
    public Colour Tint;
}

/// <summary>
/// In a layout, model takes the path of a template. An empty icon attribute passes the build, but
/// leaving icon out is reported.
/// </summary>
public sealed class SampleSlot : Component
{
    public Template? model;
    public Image? icon;
}

/// <summary>
/// The field gives the button node btn_ok a class that knows it; a button without such a field is
/// reported.
/// </summary>
public sealed class SampleView : Game.LayoutBase
{
    public Node? btn_ok;
}
