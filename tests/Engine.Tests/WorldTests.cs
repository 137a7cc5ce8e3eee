/*
 * Checks which objects of the map a point touches and which vertices the renderers paint for
 * sprites, surfaces, lines and solids. The touch tests build models on layer 3 and compare the
 * names that Touched returns, topmost first. The drawing tests go through Painted, which advances
 * a frame and collects vertex positions. The constructor gives each test an empty scene with a
 * camera, and Dispose clears it again.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>Touching objects of the map, and drawing surfaces and lines between them.</summary>
public sealed class WorldTests : IDisposable
{
    /// <summary>
    /// Handed to HitShape.At again and again without being cleared here, so At itself has to
    /// replace the old contents.
    /// </summary>
    private readonly List<HitShape> hits = [];

    public WorldTests()
    {
        Headless.Start(static () => { });
        new Node("camera", Node.Root).Add<Camera>();
    }

    public void Dispose() => Headless.Start(static () => { });

    /// <summary>
    /// Unless told otherwise, the shape is a square from 0,0 to 2,2, so models built in one place
    /// lie on top of each other at 1,1.
    /// </summary>
    private static Node Model(string name, int order, string points = "0,0 2,0 2,2 0,2")
    {
        var text = $"""<model name="{name}" layer="3"><HitShape points="{points}"/><sprite name="picture" order="{order}"/></model>""";
        return new Template(text, "Model.xml").Build(Node.Root);
    }

    /// <summary>
    /// Gives the names in the order of the hits with spaces between them, and "" if nothing is hit.
    /// </summary>
    private string Touched(float x, float y)
    {
        HitShape.At(new Vector2(x, y), 3, hits);
        return string.Join(' ', hits.Select(it => it.Node.Name));
    }

    [Fact]
    public void The_topmost_comes_first()
    {
        // "low" and "later" have the same order, so the one built later wins. The order of 20 does
        // not help "elsewhere", because it is moved to another layer.
        Model("low", 5);
        var high = Model("high", 9);
        Model("later", 5);
        Model("elsewhere", 20).SetLayer(4);
        Assert.Equal("high later low", Touched(1, 1));
        high.Find("picture")!.Get<SpriteRenderer>()!.SortingOrder = 1;
        Assert.Equal("later low high", Touched(1, 1));
        high.Get<HitShape>()!.Enabled = false;
        // Moving the disabled shape within the tree must neither bring it back nor disturb the
        // order of the others.
        high.SiblingIndex = 0;
        Assert.Equal("later low", Touched(1, 1));
    }

    [Fact]
    public void Shapes_go_with_their_nodes()
    {
        // The outline has a notch down to 2,1. The point 2,3 lies between its two prongs and so
        // outside, although a box around the shape would contain it.
        var arrow = Model("arrow", 1, "0,0 4,0 4,4 2,1 0,4");
        Assert.Equal(("arrow", "", ""), (Touched(1, 1), Touched(2, 3), Touched(5, 1)));
        arrow.LocalPosition = new Vector3(10, 0, 0);
        // Mirrored around x = 10, the point 9.5,3 is 0.5,3 in the shape's own units. The edge of
        // the notch is at y = 3.25 there, so it is just inside.
        arrow.Scale = new Vector2(-1, 1);
        Assert.Equal(("", "arrow"), (Touched(1, 1), Touched(9.5f, 3)));
        // Angles turn counterclockwise. Undoing the turn and the mirroring takes 9,-3.5 to 3.5,1
        // in the shape.
        arrow.Angle = 90;
        Assert.Equal("arrow", Touched(9, -3.5f));
        // A scale of zero cannot be undone, so nothing is hit, not even at the node's own place.
        arrow.Scale = Vector2.Zero;
        Assert.Equal("", Touched(10, 0));
    }

    [Fact]
    public void A_picture_is_touched_where_it_can_be_seen()
    {
        var node = new Node("tree", Node.Root) { Layer = 3 };
        var picture = node.Add<SpriteRenderer>();
        node.Add<HitShape>();
        Assert.Equal("", Touched(0, 0));
        // 200 pixels are 2 units. Row 0 of the silhouette is the lowest and bit 0 the leftmost:
        // 1.5,0.5 falls on bit 24 of row 8, which is set, and 0.5,1.5 on bit 8 of row 24, which is
        // not.
        picture.Sprite = new Sprite
        {
            Name = "tree", Texture = Texture.White, Source = new RectF(0, 0, 200, 200), Size = new Vector2(200), Pivot = default,
            // the lower right half
            Silhouette = new([.. Enumerable.Range(0, Silhouette.Side).Select(static row => uint.MaxValue << row)]),
        };
        Assert.Equal(("tree", ""), (Touched(1.5f, 0.5f), Touched(0.5f, 1.5f)));
        // The picture flips around its pivot at x = 0, so it now lies on the negative side.
        picture.FlipX = true;
        Assert.Equal(("", "tree"), (Touched(1.5f, 0.5f), Touched(-1.5f, 0.5f)));
    }

    [Fact]
    public void A_gap_in_a_picture_belongs_to_it_but_does_not_show_it()
    {
        var reeds = new Node("reeds", Node.Root).Add<SpriteRenderer>();
        var shape = reeds.Node.Add<HitShape>();
        reeds.Sprite = new Sprite
        {
            Name = "reeds", Texture = Texture.White, Source = new RectF(0, 0, 320, 320), Size = new Vector2(320), Pivot = default,
            Silhouette = new([.. Enumerable.Repeat(0x00F0_0F00u, Silhouette.Side)]),
        };
        // The picture is 3.2 units wide, 0.1 for each bit, and bits 8 to 11 and 20 to 23 are set.
        // So 1 and 2.1 hit set bits, 1.5 is the gap between them, and 0.5 and 2.6 are outside.
        foreach (var (x, contains, shows) in new[] { (0.5f, false, false), (1f, true, true), (1.5f, true, false), (2.1f, true, true), (2.6f, false, false) })
            Assert.Equal((x, contains, shows), (x, shape.Contains(new(x, 1)), shape.Shows(new(x, 1))));
    }

    [Fact]
    public void A_picture_can_have_values_of_its_own()
    {
        var shared = new Material("glow", "highlight");
        shared.Set("_Width", 1);
        SpriteRenderer one = new Node("one", Node.Root).Add<SpriteRenderer>(), other = new Node("other", Node.Root).Add<SpriteRenderer>();
        (one.Material, other.Material) = (shared, shared);
        // Asking for OwnMaterial gives this renderer a copy, so "other" keeps the shared value 1.
        // The clone gets its own copy with 2 and does not follow the later change to 3.
        one.OwnMaterial.Set("_Width", 2);
        var clone = one.Node.Clone().Get<SpriteRenderer>()!;
        one.OwnMaterial.Set("_Width", 3);
        Assert.Equal([3, 2, 1], new[] { one, clone, other }.Select(it => it.Material!.Get("_Width")[0]));
        // Assigning a material discards the own copy. The next use has to make a new one, or the 4
        // would end up in the shared material.
        one.Material = shared;
        one.OwnMaterial.Set("_Width", 4);
        Assert.Equal(1, shared.Get("_Width")[0]);
    }

    /// <summary>
    /// The step comes first because it fills the draw list with the current state of the scene.
    /// </summary>
    private static Vector2[] Painted()
    {
        Headless.Step();
        var painter = new Painter();
        Frame.DrawList.Paint(painter);
        return [.. painter.Vertices.ToArray().Select(it => it.Position)];
    }

    /// <summary>
    /// Painting goes by quads of four vertices. Two triangles with a common edge fit into one; a
    /// single triangle takes a whole quad, and two without a common edge take two.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 2, 1, 2, 0, 3 }, 4)]     // a quad
    [InlineData(new[] { 0, 1, 2, 0, 2, 3 }, 4)]
    [InlineData(new[] { 0, 1, 2 }, 4)]
    [InlineData(new[] { 0, 1, 2, 4, 5, 3 }, 8)]     // nothing in common
    public void A_surface_is_drawn_with_all_its_triangles(int[] triangles, int corners)
    {
        var mesh = new Node("mesh", Node.Root).Add<MeshRenderer>();
        Vector2[] points = [new(0, 0), new(1, 0), new(1, 1), new(0, 1), new(3, 0), new(4, 0)];
        mesh.Set(points, triangles);
        var painted = Painted();
        Assert.Equal(corners, painted.Length);
        // Splits each quad back into two triangles. Where a quad holds just one, the other half
        // has no area and does not disturb the sum.
        var drawn = painted.Chunk(4).SelectMany(it => new[] { it[0], it[1], it[2], it[0], it[2], it[3] });
        Assert.Equal(Area(triangles.Select(it => points[it])), Area(drawn), 0.001f);
    }

    /// <summary>
    /// Half the cross product of two sides, without its sign, so the direction of the corners does
    /// not matter: 0,0 1,0 1,1 gives 0.5.
    /// </summary>
    private static float Area(IEnumerable<Vector2> triangles) =>
        triangles.Chunk(3).Sum(it => MathF.Abs((it[1].X - it[0].X) * (it[2].Y - it[0].Y) - (it[2].X - it[0].X) * (it[1].Y - it[0].Y)) / 2);

    [Fact]
    public void A_line_keeps_its_width_around_corners()
    {
        var line = new Node("line", Node.Root).Add<LineRenderer>();
        line.Width = 0.2f;
        Assert.Empty(Painted());
        line.Points = [new(0, 0), new(2, 0), new(2, 2)];
        var painted = Painted();
        Assert.Equal(8, painted.Length);
        // Half the width is 0.1, so the outer corner of the bend is at 2.1,-0.1. Both quads use
        // this very point, which leaves no gap between them.
        Assert.Equal(new Vector2(2.1f, -0.1f), painted[1], (a, b) => Vector2.Distance(a, b) < 0.001f);
        Assert.Equal(painted[1], painted[4]);
        Assert.Equal(new Vector2(1.9f, 2), painted[6], (a, b) => Vector2.Distance(a, b) < 0.001f);
    }

    [Fact]
    public void A_solid_thing_shows_the_faces_that_look_at_the_viewer_near_ones_last()
    {
        // The box has no floor. It also tries the ways to name a corner: only the first number of
        // 2/1/1 is the vertex, and negative ones count back from the last, so -5 -8 -4 -1 means 4
        // 1 5 8.
        const string box = """
            v -1 0 1
            v 1 0 1
            v 1 0 -3
            v -1 0 -3
            v -1 1 1
            v 1 1 1
            v 1 1 -3
            v -1 1 -3
            usemtl #ff0000
            f 5 6 7 8
            usemtl #00ff00
            f 1 2 6 5
            f 3 4 8 7
            f 2/1/1 3/2/1 7/3/1 6/4/1
            f -5 -8 -4 -1
            """;
        var solid = new Node("box", Node.Root).Add<Mesh3D>();
        solid.Mesh = Mesh.Parse(box, "box");
        // from above and behind: its lid, and its back before that
        // each with the three sides that do not meet the other
        var painted = Painted();
        // Two visible faces, each with itself and three sides as quads of four vertices.
        Assert.Equal(2 * 4 * 4, painted.Length);
        // The lid comes first, so vertex 16 begins the nearer face at z = 1. Its lower corners
        // have y = 0 and appear at 0 - 1 * sin 30° = -0.5.
        Assert.All(painted[16..18], static it => Assert.Equal(-0.5f, it.Y, 0.01f));
        // The far edge of the lid, at y = 1 and z = -3, appears highest: cos 30° + 3 * sin 30°.
        Assert.Equal(MathF.Cos(MathF.PI / 6) + 1.5f, painted.Max(static it => it.Y), 0.02f);

        // its head turns to the right
        solid.Euler = new(0, 90, 0);
        // After the quarter turn the length along z, from -3 to 1, lies along x from 3 to -1.
        Assert.Equal((-1, 3), (MathF.Round(Painted().Min(static it => it.X)), MathF.Round(Painted().Max(static it => it.X))));
        Assert.Contains("box:1", Assert.Throws<FormatException>(static () => Mesh.Parse("f 1 2 3", "box")).Message);
    }
}
