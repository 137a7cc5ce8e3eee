/*
 * Plays the lantern of the fair through one run of the event: the player adds paper lanterns, the
 * other visitors add theirs as the clock moves on, a reward is claimed, and the end of the event
 * sends the rest as prizes. The managers show what the client knows, while Ask puts requests to
 * the server directly. The steps build on one another, since progress, claims and clock carry over
 * from one to the next.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class GreatLanternTests : IDisposable
{
    private const int Fair = 100, Lantern = 24003, PaperLantern = 13001, Ticket = 13000, Picnic = 10211;

    private readonly GameFixture game = new();

    private static MakeSnowmanView View => GUIManager.Live<MakeSnowmanView>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_visitors_light_it_together_and_what_nobody_took_is_sent_after_them()
    {
        using var line = game.OverFaultyLine();
        game.Login();
        GameFixture.EnterInPeace();
        game.RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        var lantern = MapManager.Instance.GetObjectDataByResourceID(Lantern, find_in_fog: true, out _)!;
        // The lantern may stand in fog, which is why the search above looks there too; its fog
        // tile is opened before its window is used.
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {lantern.logic_pos.FogTile.x} {lantern.logic_pos.FogTile.y}" } }));
        game.Give(PaperLantern, 7);
        // Looks the number up afresh at each call, because both the taps and the poll change it.
        int Progress() => MapBuildingManager.Instance.GetGlobalResourceInfo(lantern.id)!.Progress;
        MakeSnowmanView.Show(lantern);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MakeSnowmanView));
        Headless.Step(30);
        int before = Progress();
        for (int i = 0; i < 2; i++)
        {
            Headless.Tap("btn_go");
            Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        }
        // Two taps use up five of the seven lanterns, 7 - 5 = 2, and the shared progress rises by
        // the same five.
        Assert.Equal(2, BagDataManager.Instance.GetItemCountById(PaperLantern));
        Assert.Equal(before + 5, Progress());
        Assert.Contains($"{before + 5}", View.txt_all.Text);

        game.Server.Clock.Advance(3 * Calendar.Day);
        Assert.True(game.Ask("globally_polling", new() { { "map_id", Fair } }));
        Assert.InRange(Progress(), 600, 1000);                         // the others have not been idle
        // what was refused can be taken again
        line.Faults.Enqueue(Fault.Refused);
        // The queued refusal meets the first tap, so the second round still finds no claim; its
        // tap goes through, and only then is index 0 listed.
        for (int tap = 0; tap < 2; tap++)
        {
            Assert.Null(MapBuildingManager.Instance.GetGlobalResourceInfo(lantern.id)!.ClaimedIndexs);
            EventListener.Get(View.rewards.rewards[0].icon.Node).Click();
            Headless.Step(2);
            Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        }
        Assert.Equal([0], MapBuildingManager.Instance.GetGlobalResourceInfo(lantern.id)!.ClaimedIndexs!);
        Assert.False(game.Ask("globally_claim", new() { { "map_id", Fair }, { "item_id", lantern.id }, { "index", 0 } }));

        var fair = TimedEventConfig.config.Values.First(static it => it.map_id == Fair);
        // Moves the clock by exactly what remains of this run, so that it stands at the end of the
        // event.
        game.Server.Clock.Advance(Calendar.RunOf(fair, game.Server.Clock.Now).Ends - game.Server.Clock.Now);
        Assert.True(game.Ask("player"));
        Headless.Until(static () => BagDataManager.Instance.GetPrizeCountByItemId(Picnic) > 0);
        Assert.Equal((9, 1), (BagDataManager.Instance.GetPrizeCountByItemId(Ticket), BagDataManager.Instance.GetPrizeCountByItemId(Picnic)));

        // for a moment the server still takes what was on its way, but pays nothing twice, and asks for nothing any more
        Assert.False(game.Ask("globally_claim", new() { { "map_id", Fair }, { "item_id", lantern.id }, { "index", 0 } }));
        Assert.True(game.Ask("enter_map", new() { { "map_id", Fair } }));
        Assert.True(game.Ask("task_list"));
        Assert.Empty(TaskDataManager.Instance.GetMainTaskList(isSpecial: true));
    }
}
