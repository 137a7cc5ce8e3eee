/*
 * Checks in which order canvases are drawn, how the canvas fits the window and which nodes lie
 * under a point. UiRoot makes the screen canvas with its scaler and camera, and Build hangs a
 * layout under it or into the world. The tests then run Headless.Step before they read
 * Headless.Draws or ask PointOf for the window position of a node, which they hand to
 * Input.UiHits.
 */
using System.Numerics;

namespace QuayMeadow.Engine.Tests;

/// <summary>Drawing order of windows, and which camera sees and touches them.</summary>
public sealed class UiCanvasTests : IDisposable
{
    public UiCanvasTests() => Headless.Start(static () => { });
    public void Dispose() => Headless.Start(static () => { });

    private static Node Build(string layout, Node parent) => new Template(layout, "canvas.xml").Build(parent);

    private static Node UiRoot()
    {
        var root = new Node("UIRoot", Node.Root);
        root.Add<CanvasScaler>();
        root.Add<Canvas>().OwnOrder = 0;
        // later than the canvas, as after a restart
        new Node("ui camera", Node.Root).Add<Camera>().Ui = true;
        return root;
    }

    [Fact]
    public void Raising_a_window_raises_all_that_has_no_order_of_its_own()
    {
        var root = UiRoot();
        var low = Build("""
            <layout><Canvas order="11"/><image name="low"/>
              <node><Canvas/><image name="part"/><sprite name="effect"/></node>
              <node><Canvas order="40"/><image name="tip"/></node>
            </layout>
            """, root);
        Build("<layout><Canvas order='12'/><image name='high'/></layout>", root);
        Headless.Step();
        // The canvas without an order takes 11 from its parent, so its parts come before 12, while
        // the tip keeps its own 40.
        Assert.Equal(["low", "part", "effect", "high", "tip"], Headless.Draws);
        low.Child(1).Get<Canvas>()!.Order = 99;    // reads its parent's and ignores being set
        low.Get<Canvas>()!.Order = 20;
        Headless.Step();
        Assert.Equal(["high", "low", "part", "effect", "tip"], Headless.Draws);
        Assert.Equal(20, low.Child(1).Get<Canvas>()!.Order);
    }

    /// <summary>
    /// The canvas is laid out for 1920 by 1080, and the smaller ratio decides. In the second row
    /// 960 / 1920 = 0.5, so 1080 pixels are 2160 units high.
    /// </summary>
    [Theory]
    [InlineData(1920, 1080, 1920, 1080)]
    [InlineData(960, 1080, 1920, 2160)]     // narrower: keeps the width
    [InlineData(2160, 540, 4320, 1080)]     // wider: keeps the height
    public void The_canvas_fills_every_window(int width, int height, float canvasWidth, float canvasHeight)
    {
        Headless.Resize(width, height);
        var root = UiRoot();
        // A node without size has its middle right in the corner, which must come out at the full
        // width and height of the window.
        var corner = Build("<layout><node name='corner' at='top-right' pivot='0.5,0.5' size='0,0'/></layout>", root).Child(0);
        Headless.Step();
        Assert.Equal(new Vector2(canvasWidth, canvasHeight), root.Rect!.Size);
        Assert.True(Vector2.Distance(new Vector2(width, height), Headless.PointOf(corner.Name)) < 0.01f);
    }

    [Fact]
    public void Canvases_in_the_world_are_touched_through_its_camera()
    {
        var camera = new Node("Main Camera", Node.Root).Add<Camera>();
        camera.Node.LocalPosition = new Vector3(30, 20, 0);
        // The scale of 0.01 makes the sign of 100 units one unit wide in the world.
        var model = Build("<model><canvas name='board' pos='31,21' scale='0.01'><image name='sign' size='100,100' hit='true'/></canvas></model>", Node.Root);
        UiRoot();
        Headless.Step();
        Assert.Equal(["sign"], Input.UiHits(Headless.PointOf("sign")).Select(it => it.Name));
        // Shrunk to nothing, the sign has no area left to hit.
        model.Scale = Vector2.Zero;
        Assert.Empty(Input.UiHits(Headless.PointOf("sign")));
    }

    [Fact]
    public void Faint_parts_of_a_picture_let_the_pointer_through()
    {
        var texture = Texture.Create(2, 1);
        // Four bytes to a pixel with alpha last: the left pixel is clear and the right one solid.
        texture.Upload([255, 255, 255, 0, 255, 255, 255, 255]);
        var image = Build("<layout><image name='card' size='200,100' hit='true' hitAlpha='0.1'/></layout>", UiRoot()).Child(0).Get<Image>()!;
        image.Sprite = Sprite.From(texture, Vector2.Zero, 100);
        Headless.Step();
        var middle = Headless.PointOf("card");
        Assert.Equal((0, 1), (Input.UiHits(middle - new Vector2(40, 0)).Count, Input.UiHits(middle + new Vector2(40, 0)).Count));
        image.FlipX = true;
        // The flip counts for the pointer too, and without another step.
        Assert.Equal((1, 0), (Input.UiHits(middle - new Vector2(40, 0)).Count, Input.UiHits(middle + new Vector2(40, 0)).Count));
    }
}
