/*
 * Runs small animated components on layouts written as text, plus a countdown built on a bare
 * node. The layouts go to the base class, and a test takes one from the object pool through Open,
 * asks its node for the component and then lets game time pass with Headless. Results are read
 * from the component, its callbacks or which nodes are active. Since nothing moves between steps,
 * the number of frames or seconds a test lets pass is part of what it checks.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Typed texts, pages in a ring, cards with two sides.</summary>
public sealed class MotionTests() : UiTest(
    """<layout name="letter"><text name="words"><TypewriterEffectEx label="."/></text></layout>""",
    """
    <layout name="album">
      <PageTurningItem/>
      <node name="go_pages"><node name="a"><PageSwicthEffect/></node><node name="b"><PageSwicthEffect/></node><node name="c"><PageSwicthEffect/></node></node>
      <node name="points"/><node name="btn_left"/><node name="btn_right"/>
    </layout>
    """,
    """
    <layout name="card">
      <FlipEffect/>
      <node name="obj_obverse_side"><image name="btn_show_reverse" hit="true"/></node>
      <node name="obj_reverse_side"><image name="btn_show_obverse" hit="true"/></node>
    </layout>
    """)
{
    private static Node Open(string name)
    {
        var node = ObjectPoolManager.Instance().GetObjectSync("layout", name, true)!;
        node.SetParent(Gui.ugui_cache_root, false);
        Headless.Step();
        return node;
    }

    /// <summary>
    /// A bracketed mark is shown or obeyed but costs no time of its own. With 0.1 s a letter, "Hi!"
    /// takes 0.3 s, while "a[speed=0.5]b" takes 0.1 + 0.5 = 0.6 s. Tags still open at a step are
    /// closed in the text shown, so "&lt;b&gt;ab&lt;/b&gt;c" begins as "&lt;b&gt;a&lt;/b&gt;".
    /// </summary>
    [Theory]
    [InlineData("Hi!", "H|Hi|Hi!", 0.3f)]
    [InlineData("<b>ab</b>c", "<b>a</b>|<b>ab</b>|<b>ab</b>c", 0.3f)]
    [InlineData("<color=#ff0000>a<b>b</b></color>", "<color=#ff0000>a</color>|<color=#ff0000>a<b>b</b></color>", 0.2f)]
    [InlineData("[abcdef]x[abcdef]", "[abcdef]x|[abcdef]x[abcdef]", 0.1f)]    // what follows the last letter is shown in the end
    [InlineData("a[speed=0.5]b", "a|ab", 0.6f)]
    [InlineData("a[speed=fast]<i", "a|a<|a<i", 0.2f)]
    [InlineData("", "", 0)]
    public void Texts_are_typed_letter_by_letter(string text, string steps, float seconds)
    {
        var writer = Open("letter").Find("words")!.Get<TypewriterEffectEx>()!;
        // The empty first entry lets seen[^1] work before anything is typed. Skip(1) drops it
        // again, so an empty text gives an empty list of steps.
        List<string> seen = [""];
        bool over = false;
        writer.SetOnComplete(() => over = true);
        double start = Time.Now;
        writer.SetText(text, 0.1f);
        for (; !over; Headless.Step())
            if (seen[^1] != writer.label!.Text) seen.Add(writer.label.Text);
        // The last letter and the completion can fall into the same step, which ends the loop
        // before the label is read, so it is read once more here.
        if (seen[^1] != writer.label!.Text) seen.Add(writer.label.Text);
        Assert.Equal(steps, string.Join('|', seen.Skip(1)));
        Assert.InRange(Time.Now - start, seconds, seconds + 0.1);
        Assert.Equal((TypewriterEffectEx.ReplaceSpeed(text), false), (writer.label.Text, writer.IsSkippable()));
    }

    [Fact]
    public void Pages_turn_in_a_ring_one_at_a_time()
    {
        var album = Open("album").Get<PageTurningItem>()!;
        album.SetData();
        Assert.Equal("a", Shown());
        // Two turns are asked for at once and just one may count: from a the ring goes back to c,
        // whereas two turns would have ended at b.
        album.LeftPageTurning();
        album.LeftPageTurning();
        Headless.Advance(0.6f);
        Assert.Equal("c", Shown());
        // Forty moves of -5 add up to -200, enough to go one page further the same way, from c to
        // b.
        for (int i = 0; i < 40; i++)
        {
            album.OnDrag(new(-5, 0));
            Headless.Step();
        }
        Headless.Advance(0.6f);
        Assert.Equal("b", Shown());

        // Joins the names of the visible pages, so two pages left showing together would give two
        // letters and fail the comparison.
        string Shown() => string.Concat(album.go_pages.Where(static it => it.Node.Active).Select(static it => it.Node.Name));
    }

    [Fact]
    public void A_card_turns_over_half_way_and_not_while_it_turns()
    {
        var card = Open("card").Get<FlipEffect>()!;
        List<bool> told = [];
        card.FlipEventCallBack = told.Add;
        Headless.Tap("btn_show_reverse");
        // Twelve frames in, the card is still turning and nobody has been told. The extra call
        // must be ignored: were it counted, the list at the end would not be just true, false.
        Headless.Step(12);
        card.FilpAnim();
        Assert.Equal((true, false, 0), (card.GetTweeningStatus(), card.GetReverseStatus(), told.Count));
        Headless.Step(30);
        Assert.Equal((false, true, true), (card.GetTweeningStatus(), card.GetReverseStatus(), card.obj_reverse_side.Active));
        Headless.Tap("btn_show_obverse");
        Headless.Step(45);
        Assert.Equal([true, false], told);
    }

    [Fact]
    public void An_offer_shows_how_much_of_its_time_is_left()
    {
        Table.ClearAll();
        // The table holds one row with a lifetime of 600 seconds, and other paths get empty bytes.
        // With an end 400 seconds ahead, the share left is 400 / 600 = 2/3.
        TableHost.ReadFile = static path => path == "GDS/Global.dat" ? TableModel.Write(new GlobalList { configs = { new() { id = "ads_exist_time", value = "600" } } }) : [];
        AdsDataManager.Instance.RefreshADSInfo(new()
        {
            AdType = (int)AdsUIType.ComposeSpeed, GlobalAdStatus = (int)AdsStatusType.Activate, Expiration = TimeManager.Instance.GetServerTime() + 400,
        });
        float left = 0;
        new Node("offer", Node.Root).Add<SliderEffect>().SetData(AdsUIType.ComposeSpeed, share => left = share);
        Headless.Step();
        Assert.Equal(2 / 3f, left, 0.01f);
    }
}
