/*
 * Drives the chart of chapters and maps by taps, with the fixture's server behind it, and checks
 * where the player ends up and where the guide arrow points. Open, Tap and Answer each end in
 * Settle, which gives the windows 40 steps before anything is read. The last test leaves the chart
 * out and travels directly.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The chart of all maps, against the real server.</summary>
public sealed class ChapterViewTests : IDisposable
{
    private const int Cove = 2, Hollow = 3, Quarry = 4, Day = 24 * 3600;

    private readonly GameFixture game = new GameFixture().Login();

    /// <summary>
    /// Fetched at each use, because a test opens the chart more than once and should not hold on to
    /// an earlier one.
    /// </summary>
    private static ChapterView Chart => GUIManager.Live<ChapterView>()!;
    private static MapManager Map => MapManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_map_says_why_it_is_closed_and_warns_before_another_closes()
    {
        GameFixture.EnterInPeace();
        Open();
        Tap(Hollow);
        // the level first, then what is left to do on the map before
        Assert.False(GUIManager.IsShow(LayoutType.ConfirmView));
        game.RiseTo(7);
        GameFixture.EnterInPeace();
        Settle();
        Tap(Hollow);
        Answer("btn_ok");
        Assert.True(GuideArrow.Instance!.Node.Active);
        Assert.Equal(Entry(Cove).Node.Position.X, GuideArrow.Instance.Node.Position.X, 0.01f);

        Assert.True(game.Ask("gm", new() { { "gm", $"open {Hollow}" } }));
        Tap(Cove);
        GameFixture.Arrive(Cove);
        Open();
        Tap(Hollow);
        // Declining leaves the player on Cove. Only the second tap, answered with yes, travels,
        // and after that Cove's entry shows the time it has left.
        Answer("btn_cancel");
        Assert.Equal(Cove, Map.CurMapId);
        Tap(Hollow);
        Answer("btn_ok");
        GameFixture.Arrive(Hollow);

        Open();
        Assert.True(Entry(Cove).lbl_left_time.Node.Active);
        string left = Entry(Cove).lbl_left_time.Text;
        game.Advance(2);
        Assert.NotEqual(left, Entry(Cove).lbl_left_time.Text);
        // it closes before the player's eyes
        game.Server.Clock.Advance(Day);
        // The server's clock has jumped a whole day without the client, so the client's time is
        // set by hand; otherwise the chart would still count from the old one.
        TimeManager.Instance.SetServerTime(game.Server.Clock.Now);
        Settle();
        Assert.Equal((false, true), (Entry(Cove).IsUnlocked(), Entry(Cove).spr_done.Active));
        Tap(Cove);
        // Time for a journey that must not begin: Cove is closed now, so the player stays on
        // Hollow.
        Headless.Advance(2);
        Assert.Equal(Hollow, Map.CurMapId);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Whoever_is_led_to_a_map_sees_its_chapter()
    {
        GameFixture.EnterInPeace();
        // This brings up the chart by itself, so there is no Open here. The title shows that it
        // also turned to the chapter of Quarry, the second.
        TaskDataManager.Instance.GotoMapID(Quarry);
        Settle();
        Assert.Equal(UtilsFunc.I18n("chapter.name.2"), Chart.lbl_title.Text);
        Assert.Equal(Entry(Quarry).Node.Position.X, GuideArrow.Instance!.Node.Position.X, 0.01f);
        // a second tap, or a look away
        GuideArrow.Hide(true);
        Headless.Until(static () => GuideArrow.Instance.Node.Active, 3);
        // what lies over the chart is not meant
        Headless.Tap("adventure");
        GameFixture.WaitUntilOpen(LayoutType.AdventureView);
        // As long as the waits in which the arrow comes back, so its absence here is no matter of
        // too little time.
        Headless.Advance(3);
        Assert.False(GuideArrow.Instance.Node.Active);
        GUIManager.Instance.HideLayout(LayoutType.AdventureView);
        Headless.Until(static () => GuideArrow.Instance.Node.Active, 3);
        // With -1 as the first argument and the home map as the second, the chart turns to chapter
        // 1 and the arrow goes to btn_home instead of a map's entry.
        Chart.GotoMap(-1, MapIds.Home);
        Settle();
        Assert.Equal(UtilsFunc.I18n("chapter.name.1"), Chart.lbl_title.Text);
        Assert.Equal(Chart.btn_home.Node.Position.X, GuideArrow.Instance.Node.Position.X, 0.01f);
    }

    [Fact]
    public void A_way_to_where_one_is_ends_there()
    {
        GameFixture.EnterInPeace();
        bool arrived = false;
        SwitchSceneView.Travel(MapIds.Home, null, () =>
        {
            Map.LoadMap(MapIds.Home, 0);
            arrived = true;
        });
        // The callback can run while the switching window is still up, so both are waited for.
        Headless.Until(() => arrived && !GUIManager.IsShow(LayoutType.SwitchSceneView), 10);
        Assert.False(Map.is_loading);
    }

    private static void Open()
    {
        GUIManager.Instance.ShowLayout(LayoutType.ChapterView);
        Settle();
    }

    private static void Settle() => Headless.Step(40);

    /// <summary>
    /// Looks among the chapter items now under the chart for the one whose row lists the map. It
    /// throws if the chart holds no such item.
    /// </summary>
    private static MapUIItem Entry(int map)
    {
        List<MapChapterUIItem> leaves = [];
        Chart.gv_chapter.Node.InChildren(leaves);
        return leaves.Find(it => ChapterConfig.GetRow(it.chapter_id)!.map_ids.Contains(map))!.EntryOf(map);
    }

    private static void Tap(int map)
    {
        Headless.Tap(Entry(map).Node.Name);
        Settle();
    }

    private static void Answer(string button)
    {
        Assert.True(GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Tap(button);
        Settle();
    }
}
