/*
 * Checks how touches become presses, long presses, clicks and page scrolling. The constructor
 * builds a page with two buttons whose listeners write a word into one shared list. A test then
 * moves the finger through Headless and compares the words, in the order they came. Reading Heard
 * empties the list, so each check sees only what has happened since the last one.
 */
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

public sealed class EventListenerTests : UiTest
{
    private readonly List<string> heard = [];
    private readonly Node content;

    /// <summary>Two buttons in a page that scrolls. One layout forgot that a finger is to hit it.</summary>
    public EventListenerTests()
    {
        var page = new Template("""
            <layout name="page"><scroll name="scroll" vertical="true" size="400,400"><node name="Content" at="top" size="400,900">
              <node name="buy" at="top" pos="0,-50" size="200,100"><HitArea/></node>
              <node name="sell" at="top" pos="0,-200" size="200,100"/>
            </node></scroll></layout>
            """, "page").Build(Gui.ugui_cache_root);
        content = page.Find("scroll/Content")!;
        foreach (string name in (string[])["buy", "sell"])
        {
            var listener = EventListener.Get(content.Find(name)!);
            listener.onClick = _ => heard.Add($"click {name}");
            listener.onPress = (_, down) => heard.Add(down ? "down" : "up");
            listener.onLongPress = (_, down) => { if (down) heard.Add("long"); };
        }
        Headless.Step();
    }

    /// <summary>
    /// Reading it clears it: read once for each check, and keep the result if it is needed twice.
    /// </summary>
    private string Heard
    {
        get
        {
            string all = string.Join(' ', heard);
            heard.Clear();
            return all;
        }
    }

    [Fact]
    public void A_rest_is_a_long_press_and_a_drag_is_no_click_but_moves_the_page()
    {
        Headless.Tap("buy");
        Assert.Equal("down up click buy", Heard);
        // A long press does not use up the click: on release the button still answers.
        Headless.Hold("buy", 0.4f);
        Assert.Equal("down long up click buy", Heard);
        Headless.Drag("buy", new(0, 90));
        Assert.DoesNotContain("click", Heard);
        Assert.NotEqual(0, content.Rect!.Anchored.Y);
    }

    /// <summary>A hand may stray on a wide button. A key has no second half, whatever a finger did before.</summary>
    [Fact]
    public void A_button_knows_the_second_half_of_a_double_click()
    {
        var buy = EventListener.Get(content.Find("buy")!);
        var place = Headless.PointOf("buy");
        // Without this the presses would stand among the words, and only the clicks are compared.
        buy.onPress = null;
        buy.onClick = _ => heard.Add(Input.IsSecondClick ? "second" : "first");
        // The second tap lands 40 to the side and still counts as a second half, and so does the
        // third, back at the first place.
        foreach (int stray in (int[])[0, 40, 0]) Headless.Tap(place + new System.Numerics.Vector2(stray, 0));
        // Pressed on the button but released far away, this is no click and adds no word.
        Headless.Touch(place);
        Headless.MoveTo(default);
        Headless.Release();
        Headless.Step();
        // A click by code, as from a key, comes right after the taps and must still be a first
        // one.
        buy.Click();
        // Half a second is long enough for the next tap to begin a new click.
        Headless.Step(30);
        Headless.Tap(place);
        Assert.Equal("first second second first first", Heard);
    }

    [Fact]
    public void While_a_story_plays_only_what_it_waits_for_answers()
    {
        var story = StoryDataManager.Instance;
        // Set by hand, so no story really runs. With nothing awaited yet, no button may click.
        story.is_story_playing = true;
        Headless.Tap("buy");
        story.Await(new(Button: "sell"));
        Headless.Tap("buy");
        Assert.DoesNotContain("click", Heard);
        // The check above has emptied the list, so only this tap is compared. Its click also
        // fulfils the wait, which leaves the awaited button empty.
        Headless.Tap("sell");
        Assert.Equal(("down up click sell", ""), (Heard, story.Awaited.Button));
    }
}
