/*
 * Plays touches against the map's camera. The constructor puts the camera controllers and a
 * Fingers component into the scene, and Fingers ticks InputManager on every update, so gestures
 * move on only as Headless steps. Clicks on the scene are collected in taps.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>Fingers on the map, and the view that they move.</summary>
public sealed class MapInputTests : MapTest
{
    private static readonly Vector2 middle = new(960, 540);

    private readonly List<object> taps = [];
    private readonly CameraController view;

    public MapInputTests() : base(64, 64)
    {
        view = Camera.Main!.Node.Add<CameraController>();
        Node.Root.Add<MapCameraController>();
        Node.Root.Add<Fingers>();
        Headless.Step();
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_ON_CLICK_SCENE, taps.Add);
    }

    [Fact]
    public void A_drag_that_is_taken_away_swallows_no_tap()
    {
        Headless.Touch(middle);
        Headless.MoveTo(middle + new Vector2(100, 0));
        // Losing focus ends the drag, so the release that follows belongs to no gesture. The tap
        // afterwards shows that no state was left behind.
        Headless.Focus(false);
        Headless.Step();
        Headless.Focus(true);
        Headless.Release();
        Assert.Empty(taps);
        Headless.Tap(middle);
        Assert.Single(taps);
    }

    [Fact]
    public void Who_sends_the_view_somewhere_goes_on_also_when_something_else_moves_it()
    {
        List<string> arrived = [];
        view.TweenCameraPos(10, 10, () => arrived.Add("first"));
        view.TweenCameraPos(20, 20, () => arrived.Add("second"));
        // A new move finishes the running one at once, callback included. A touch does the same,
        // so whoever waits for the view is not left waiting.
        Assert.Equal(["first"], arrived);
        Headless.Tap(middle);
        Assert.Equal(["first", "second"], arrived);
        view.TweenCameraPos(30, 30, () => arrived.Add("third"));
        Headless.Advance(1);
        Assert.Equal(["first", "second", "third"], arrived);
    }

    private sealed class Fingers : Component
    {
        protected override void OnUpdate() => InputManager.Instance.Tick(Time.Delta);
    }
}
