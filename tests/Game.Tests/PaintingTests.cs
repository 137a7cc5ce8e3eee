/*
 * Paints on the easel of the fair and follows the picture through saving, the server and the sign
 * at home. The constructor raises the player, enters and travels to the fair, so each test begins
 * beside the easel. OpenEasel, HangUp and Leave walk through the windows as a player would, and
 * AssertPaint reads single pixels back from the canvas. Pictures are compared as their JPEG text,
 * so equal text means that nothing was painted or encoded anew.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The easel of the fair, and the sign at home that shows its picture.</summary>
public sealed class PaintingTests : IDisposable
{
    private const int Fair = 100, Easel = 24007, Sign = 24008, Task = 42041, Painter = 4;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    /// <summary>
    /// The faulty line is in place before the login, and level 9 is reached before the trip to the
    /// fair.
    /// </summary>
    public PaintingTests()
    {
        line = game.OverFaultyLine();
        game.Login().RiseTo(9);
        GameFixture.EnterInPeace();
        GoToFair();
    }

    private static PaintingView View => GUIManager.Live<PaintingView>()!;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_picture_is_painted_hung_up_and_seen_at_home_though_an_answer_is_lost()
    {
        OpenEasel();
        string blank = Picture();
        Headless.Tap("btnSubmit");                                       // there is nothing to show
        Headless.Step(30);
        Assert.False(GUIManager.IsShow(LayoutType.PaintingConfirmView));
        Headless.Drag("paintTexture", new(200, 60), frames: 2);          // a fast finger leaves no gap
        var colour = View.imgPickColors[1].Colour;
        // Eleven points along the stroke, from (0, 0) over (20, 6) to (200, 60). The drag takes
        // only two frames, so the points between have to be filled in.
        for (int i = 0; i <= 10; i++) AssertPaint(colour, new(20 * i, 6 * i));
        Headless.Tap("btnUndo");
        // One undo removes the whole stroke, back to the same text as before it.
        Assert.Equal(blank, Picture());

        // The colour buttons follow the order of imgPickColors, where yellow has index 3.
        Headless.Tap("yellow");
        Headless.Tap("paintTexture");
        AssertPaint(View.imgPickColors[3].Colour, default);
        Headless.Tap("hueThumb");                                        // what is mixed is on the brush
        Headless.Tap("paintTexture");
        AssertPaint(View.colorPanel.GetColor(), default);

        string picture = Picture();
        HangUp(Fault.Refused);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // After a refusal the confirmation stays open for another try, and the easel shows nothing
        // yet.
        Assert.Equal((true, null), (GUIManager.IsShow(LayoutType.PaintingConfirmView), Painted(Easel)));
        // This time the server saves the picture but the answer is lost, so the client has to
        // repeat the request before the view can close.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btnYes");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PaintingView), 60);
        Assert.Equal(picture, Painted(Easel));

        // Collects the finished task, whose prize is the sign; it is looked for in the bag only
        // after the return home.
        Assert.True(game.Ask("task_get", new() { { "task_id", Task } }));
        GameFixture.Enter();
        var (won, place) = (BagDataManager.Instance.GetPrizes().Single(static it => it.ResourceId == Sign), GameFixture.PlacesFor(Sign).First());
        Assert.True(game.Ask("prize_place", new() { { "map_id", MapIds.Home }, { "x", place.x }, { "y", place.y }, { "prize_id", won.Id } }));
        // The sign's picture turns up some time after placing, so its object is waited for before
        // the data is compared.
        Headless.Until(static () => Find(Sign).mBaseGameObject?.Node.InChildren<BuildPaintingComponent>()?.objPaintingObject.Active == true);
        Assert.Equal(picture, Painted(Sign));
        GameFixture.Visit(Painter);
        Assert.Null(Painted(Easel));                                     // hers waits for colours
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_help_shows_how_to_mix_a_colour_and_catches_nobody()
    {
        OpenEasel();
        Headless.Tap("btnHelp");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PaintingHelpView));
        Headless.Step(30);
        Headless.Tap("btnYes");
        // The lesson asks for these touches in this order.
        foreach (string touched in (string[])["own", "hueThumb", "svThumb", "paintTexture"])
        {
            Headless.Until(static () => Node.FindActive(nameof(UIFingerAnim)) != null);
            Assert.True(StoryDataManager.Instance.IsCurrentStoryPlaying());
            Headless.Tap(touched);
            // Waiting until the finger is gone keeps the next round from taking the old one for
            // its own.
            Headless.Until(static () => Node.FindActive(nameof(UIFingerAnim)) == null);
        }
        Headless.Until(static () => !StoryDataManager.Instance.IsCurrentStoryPlaying());
        // The lesson ends with a real stroke in the mixed colour.
        AssertPaint(View.colorPanel.GetColor(), default);

        Leave();
        StoryDataManager.Instance.TriggerStoryByID(PaintingHelpView.Lesson, false, 7);    // as for who has left in the middle
        Headless.Until(static () => !StoryDataManager.Instance.IsCurrentStoryPlaying(), 60);
    }

    [Fact]
    public void Opening_a_picture_again_costs_it_nothing_and_what_is_no_picture_begins_anew()
    {
        OpenEasel();
        Headless.Drag("paintTexture", new(120, 90));
        string first = Picture();
        // JPEG loses a little with each encoding, so leaving and reopening three times would
        // change the text if the picture were decoded and saved again.
        for (int i = 0; i < 3; i++)
        {
            Leave();
            OpenEasel();
        }
        Assert.Equal(first, Picture());

        // Text that is no picture, four bytes that hold no whole one, and a real JPEG of an
        // unsuitable size, 3000 by 8.
        foreach (string other in (string[])["paint", Convert.ToBase64String([0xff, 0xd8, 0xff, 0]), Convert.ToBase64String(Texture.Create(3000, 8).ToJpeg(75))])
        {
            Leave();
            // Written while the view is closed, so that the next opening reads it.
            UtilsFunc.SetString("PaintingContent", other);
            OpenEasel();
            AssertPaint(Colour.White, default);
        }
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_server_takes_only_pictures_and_only_from_an_easel()
    {
        string picture = Convert.ToBase64String(Texture.Create(8, 8).ToJpeg(75));
        int easel = Find(Easel).id;
        // Each case breaks one thing: the item, the content, the stated width, or the length of
        // the text.
        foreach (var (where, text, width) in (ReadOnlySpan<(int, string, int)>)[(easel + 1, picture, 8), (easel, "paint", 8), (easel, picture, 5000), (easel, new('A', 250_000), 8)])
            Assert.False(game.Ask("color_save", Form(where, text, width)));
        // The same form with nothing broken is accepted, so the refusals came from the changed
        // values.
        Assert.True(game.Ask("color_save", Form(easel, picture, 8)));
    }

    private static Form Form(int easel, string picture, int width) =>
        new() { { "item_id", easel }, { "map_id", Fair }, { "color_content", picture }, { "width", width }, { "height", 8 } };

    /// <summary>
    /// Takes the first building of the kind and fails if the current map has none.
    /// </summary>
    private static BaseGameObjectData Find(int building) => MapManager.Instance.GetBuildingBaseGameDataByResourceId(building)[0];
    private static string? Painted(int building) => PaintingDataManager.Instance.GetPaintingData(building)?.ColorContent;
    private static string Picture() => View.paintTexture.GetColorJpgString();

    private void GoToFair()
    {
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        // The fog goes on the server and then, with the next line, on the client, so that it
        // cannot cover the easel.
        game.Ask("gm", new() { { "gm", "fog" } });
        FogManager.Instance.ClearAllFog();
        Headless.Until(static () => Find(Easel).mBaseGameObject!.Node.InChildren<BuildPaintingComponent>() != null);
    }

    private static void OpenEasel()
    {
        // Aims 1.5 above the foot of the easel, to hit its body instead of the ground.
        var place = Find(Easel).mBaseGameObject!.GetBaseWorldPos() + new Vector3(0, 1.5f, 0);
        CameraController.Instance!.MoveCameraTo(place.X, place.Y);
        // The camera has to arrive before the world position is turned into a screen point.
        Headless.Step(2);
        Headless.Tap(Camera.Main!.WorldToScreen(new Vector2(place.X, place.Y)));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PaintingView));
        Headless.Step(30);
    }

    private static void Leave()
    {
        Headless.Tap("btn_close");
        // Closing always goes through the question whether to quit, so a plain tap on the button
        // is not enough.
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PaintingQuitView));
        Headless.Step(30);
        Headless.Tap("btnYes");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PaintingView));
        Headless.Step(30);
    }

    private void HangUp(Fault fault)
    {
        Headless.Tap("btnSubmit");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PaintingConfirmView));
        Headless.Step(30);
        // Queued right before the tap that sends the picture, so that no earlier request uses it
        // up. The method does not wait for the outcome; callers do.
        line.Faults.Enqueue(fault);
        Headless.Tap("btnYes");
    }

    /// <param name="colour">expected there, but for what a JPEG costs</param>
    /// <param name="away">pixels of the screen from the middle of the canvas</param>
    private static void AssertPaint(Colour colour, Vector2 away)
    {
        var canvas = View.paintTexture;
        var area = canvas.Node.Rect!.Area;
        // From the screen through the world into the canvas, counted from its lower left corner.
        var at = canvas.Node.ToLocal(GUIManager.Instance.CameraUI!.ScreenToWorld(Headless.PointOf("paintTexture") + away)) - new Vector2(area.X, area.Y);
        // Scales the place to texture pixels: with an area 400 wide that begins at -200 and a
        // texture 800 wide, a local 50 lies 250 from the edge and falls on pixel 500.
        int x = (int)(at.X / area.Width * canvas.paintTexWidth), y = (int)(at.Y / area.Height * canvas.paintTexHeight);
        // Pixels lie row by row with four bytes each: (3, 2) in a texture 10 wide is pixel 23, at
        // byte 92.
        var found = Colour.Unpack(BitConverter.ToUInt32(canvas.renderTarget!.Pixels!, (x + y * canvas.paintTexWidth) * 4));
        Assert.InRange(Vector4.Distance(colour.Vector, found.Vector), 0, 0.05f);
    }
}
