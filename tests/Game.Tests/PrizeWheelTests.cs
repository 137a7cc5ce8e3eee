/*
 * Plays the fair's wheel and the Sweet House through their real windows and compares what is shown
 * with what the data managers hold. The first test works by clicks and waits for the slice to
 * light up. The second clicks once for the free turn, then sends candy_draw requests itself, so
 * that the server's refusals can be seen. Both log in first and need the player at level 9 before
 * the wheel or house is set up.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The wheels of the fair and of the Sweet House.</summary>
public sealed class PrizeWheelTests : IDisposable
{
    private const int Fair = 100, Wheel = 24001, SweetHouse = 24002, Ticket = 13000;

    private readonly GameFixture game = new GameFixture().Login();

    private static int Tickets => BagDataManager.Instance.GetItemCountById(Ticket);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Three_tickets_turn_the_fortune_wheel_and_its_arrow_stands_on_what_was_drawn()
    {
        GameFixture.EnterInPeace();
        game.RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        var wheel = MapManager.Instance.GetObjectDataByResourceID(Wheel, find_in_fog: true, out _)!;
        game.Ask("gm", new() { { "gm", "fog" } });
        LotteryView.Show(wheel);
        var view = GameFixture.Opened<LotteryView>();
        Tap(view.btn_go);                                    // nobody turns it for nothing
        Assert.False(view.wheel.IsTurning);
        // Four tickets and a price of three: after two quick taps exactly one ticket must be left.
        game.Give(Ticket, 4);
        int fromWheel = LotteryDataManager.Instance.GetCurTurnInfo(wheel.id)!.DrawInfoes.Count;
        Assert.Single(LotteryDataManager.Instance.GetCurTurnInfo(wheel.id)!.DrawInfoes, static it => ItemCollectionConfig.GetRowByItemID(it.ItemId)?.house == Wheel);
        Tap(view.btn_go);
        Tap(view.btn_go);
        Headless.Until(() => view.wheel.slices.Any(static it => it.reward_bg.Active), 20);
        int drawn = LotteryDataManager.Instance.GetCurTurnInfo(wheel.id)!.DrawIndex;
        Assert.Equal((8, 1, drawn), (fromWheel, Tickets, Array.FindIndex(view.wheel.slices, static it => it.reward_bg.Active)));
        // Eight slices of 45 degrees each, and the arrow stops in the middle of one: for index 2
        // that is -(2.5 * 45) = -112.5. The remainder keeps its sign in C#, so an angle of 247.5
        // also becomes -112.5.
        Assert.Equal(-(drawn + 0.5f) * 45, (view.wheel.rect_arrow.Angle - 360) % 360, 1);
        string[] prizes = [.. view.wheel.slices.Select(static it => it.reward_num.Text)];
        float stands = view.wheel.rect_arrow.Angle;
        // Once the highlight has gone, sixty more steps give the window time to redraw. Arrow and
        // prizes must stay as they were.
        Headless.Until(() => !view.wheel.slices.Any(static it => it.reward_bg.Active));
        Headless.Step(60);
        Assert.Equal((stands, string.Join(' ', prizes)), (view.wheel.rect_arrow.Angle, string.Join(' ', view.wheel.slices.Select(static it => it.reward_num.Text))));    // as it was won
    }

    [Fact]
    public void The_sweet_house_gives_a_free_turn_and_one_for_an_advert()
    {
        GameFixture.EnterInPeace();
        game.RiseTo(9);
        var house = game.Build(SweetHouse);
        Headless.Until(() => BuildCandyHouseGameObject.IsReady(house.id));
        CandyHouseView.Show(house);
        var view = GameFixture.Opened<CandyHouseView>();
        Assert.False(view.objGoAD.Active);
        string sweets = string.Join(' ', MapBuildingManager.Instance.GetCandyData(house.id)!.PoolItems.Select(static it => it.ItemId));
        Tap(view.btn_go);
        Headless.Until(() => view.objGoAD.Active, 20);
        Assert.Equal(sweets, string.Join(' ', MapBuildingManager.Instance.GetCandyData(house.id)!.PoolItems.Select(static it => it.ItemId)));    // one sees what was won
        // The tap has used up the free turn, so another without an advert is refused. The advert
        // then buys one turn and no second.
        Assert.False(game.Ask("candy_draw", Form(house, ad: 0)));
        Assert.True(game.Ask("candy_draw", Form(house, ad: 1)));
        Assert.False(game.Ask("candy_draw", Form(house, ad: 1)));
        // The free turn returns after eight hours: one minute short is refused, and 61 seconds
        // later, at eight hours and one second, it is granted.
        game.Server.Clock.Advance(8 * Calendar.Hour - 60);
        Assert.False(game.Ask("candy_draw", Form(house, ad: 0)));
        game.Server.Clock.Advance(61);
        game.Ask("player");
        Headless.Until(() => BuildCandyHouseGameObject.IsReady(house.id));
        Assert.True(game.Ask("candy_draw", Form(house, ad: 0)));
    }

    private static Form Form(BaseGameObjectData house, int ad) => new() { { "map_id", MapIds.Home }, { "item_id", house.id }, { "ad_draw", ad } };

    /// <summary>
    /// Calls the click handler directly, without a finger on the screen, so it works wherever the
    /// node lies. A node without a handler makes the test fail here.
    /// </summary>
    private static void Tap(Node node) => EventListener.Get(node).onClick!(node);
}
