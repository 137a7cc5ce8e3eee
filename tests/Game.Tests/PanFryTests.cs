/*
 * Tests the frying of a dish against a running server, from the ingredients going in to the reward
 * coming out. The constructor builds one griddle and stocks four eggs and four tomatoes, enough
 * for two omelettes. Some tests go through the view: Open shows it, Fry drags the ingredients in
 * and hands over to TakeOff, which ends the cooking at a chosen place of the marker. Others send
 * the requests themselves and call Settle before they look at the outcome, because the answer
 * arrives some steps later.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Dishes are fried on the griddle: timed by a finger, rated by the real server.</summary>
public sealed class PanFryTests : IDisposable
{
    private const int Griddle = 20029, Omelette = 10145, Egg = 10060, Tomato = 10032;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly BaseGameObjectData griddle;

    public PanFryTests()
    {
        game.RiseTo(8);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.Enter();
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        griddle = game.Build(Griddle);
        game.Give(Egg, 4);
        game.Give(Tomato, 4);
    }

    private static BagDataManager Bag => BagDataManager.Instance;
    private static PanFriedDataManager Pans => PanFriedDataManager.Instance;
    /// <summary>
    /// The null check is waived, so this may be read only while the pan view is live, that is after
    /// Open.
    /// </summary>
    private static PanFriedView View => GUIManager.Live<PanFriedView>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// 80 at a base score of 125 makes 100 points, and 360 milliseconds cost nothing yet. The loss
    /// then grows more slowly than the time: 5 points at 1000 milliseconds, 11 at 4000.
    /// </summary>
    [Theory]
    [InlineData(0, 100)]
    [InlineData(360, 100)]
    [InlineData(1000, 95)]
    [InlineData(4000, 89)]
    public void Quick_hands_keep_all_points(int milliseconds, int points) =>
        Assert.Equal(points, PanFrying.Points(80, new() { base_score = 125 }, milliseconds));

    /// <summary>
    /// Steps are 0.5 wide on a bar of 10: 3.25 is 6.5 steps and goes down to 6, 3.3 is 6.6 and goes
    /// up to 7. With 12 the marker overshoots and is expected at the end, 10 / 0.5 = 20, not
    /// mirrored back to 8.
    /// </summary>
    [Theory]
    [InlineData(3.25f, 6)]      // just between two steps
    [InlineData(3.3f, 7)]
    [InlineData(12, 20)]        // it turns at the end of the bar
    public void The_nearest_step_of_the_bar_counts(float way, int step)
    {
        var marker = new CookSteakGame(10, 0.5f);
        marker.StartPlay(way);
        marker.Tick(1);
        Assert.Equal(step, marker.StopPlay());
    }

    [Fact]
    public void Golden_brown_feeds_two_and_what_is_raw_can_be_cooked_again()
    {
        Open();
        Fry(from: 0, to: 0.2f);
        Assert.Equal((2, PanFriedState.CookEnd), (Bag.GetItemCountById(Egg), Pans.GetState(griddle.id)));
        Assert.True(((BuildGameObject)griddle.mBaseGameObject!).IsWorking());
        int gems = Bag.GetItemCountById(ItemIds.Gem);
        Tap("btn_claim_reward");
        Tap("btn_reset");
        Headless.Until(() => Pans.GetState(griddle.id) == PanFriedState.StartCook);
        Assert.Equal(gems - 5, Bag.GetItemCountById(ItemIds.Gem));

        // TakeOff and not Fry, because the reset leaves the ingredients in the pan. The four eggs
        // show it: two went into the first try, and the last Fry finds the other two.
        TakeOff(from: 0.64f, to: 0.71f);
        Tap("btn_claim_reward");
        Tap("btn_ok");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Step(60);      // taps that were meant for the rewards fall on nothing
        Assert.Equal(2, Bag.GetItemCountById(Omelette));
        Fry(from: 0.3f, to: 0.9f);
        Assert.Equal(0, Bag.GetItemCountById(Egg));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Each_further_try_has_its_own_price_until_there_is_none()
    {
        int[] prices = ItemPanFriedConfig.GetRow(Omelette)!.reset_cost_gem;
        game.Give(ItemIds.Gem, prices.Sum());
        Pans.RequestCook(griddle.id, Omelette, new() { { Egg, 2 }, { Tomato, 2 } });
        Settle();
        // The extra 0 stands for the try after the last price: that reset has to be refused, so no
        // gems go and the dish stays at CookEnd.
        foreach (int price in (int[])[.. prices, 0])
        {
            Pans.RequestSave(griddle.id, Omelette, 0, 5);
            Settle();
            int gems = Bag.GetItemCountById(ItemIds.Gem);
            Pans.RequestReset(griddle.id);
            Settle();
            Assert.Equal((gems - price, price > 0 ? PanFriedState.StartCook : PanFriedState.CookEnd), (Bag.GetItemCountById(ItemIds.Gem), Pans.GetState(griddle.id)));
        }
    }

    [Fact]
    public void Who_leaves_during_the_countdown_is_timed_all_the_same()
    {
        Open();
        Headless.Drag("drag", Headless.PointOf("drag_root") - Headless.PointOf("drag"));
        Settle();
        View.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PanFriedView));
        Open();
        // These two seconds pass after the view has been opened anew and before the marker is
        // waited for, so the measured time must come to at least 2000 milliseconds.
        Headless.Advance(2);
        TakeOff(from: 0.64f, to: 0.71f);
        Assert.True(Pans.GetPanFriedData(griddle.id)!.Milliseconds >= 2000);
    }

    [Fact]
    public void What_the_server_refuses_costs_nothing_and_leaves_the_pan_as_it_was()
    {
        Pans.RequestCook(griddle.id, Omelette, new() { { Egg, 2 }, { Tomato, 2 } });
        Pans.RequestCook(griddle.id, Omelette, new() { { Egg, 2 }, { Tomato, 2 } });        // there is one in it
        // Both requests take their eggs from the bag at once, 4 - 2 - 2 = 0, before the server has
        // spoken. The refusal of the second one gives two back.
        Assert.Equal(0, Bag.GetItemCountById(Egg));
        Settle();
        Assert.Equal((2, PanFriedState.StartCook), (Bag.GetItemCountById(Egg), Pans.GetState(griddle.id)));

        // Each row breaks one thing. The first three are sealed over their own bad values, so it
        // is the score or the time that is refused; the last has the 14 and 5 that are accepted
        // further down, so only its seal can be the reason.
        foreach (var (score, milliseconds, seal) in new[] { (21, 5, "right"), (-1, 5, "right"), (14, -5, "right"), (14, 5, "wrong") })
        {
            Assert.False(game.Ask("pan_fried_save", new()
            {
                { "building_id", griddle.id }, { "map_id", 1 }, { "score_index", score }, { "milliseconds", milliseconds },
                { "mac", seal == "right" ? NetworkManager.Instance.Seal(griddle.id, 1, score, milliseconds) : new string('0', 32) },
            }));
        }
        Pans.RequestReset(griddle.id);
        Settle();
        Assert.Equal(PanFriedState.StartCook, Pans.GetState(griddle.id));

        Pans.RequestSave(griddle.id, Omelette, 14, 5);
        Pans.RequestClaim(griddle.id);
        // Sent before the first claim is answered; it must not pay again, so two omelettes are
        // expected and not four.
        Pans.RequestClaim(griddle.id);
        Settle();
        Assert.Equal((2, PanFriedState.Prepare), (Bag.GetItemCountById(Omelette), Pans.GetState(griddle.id)));
    }

    private void Open()
    {
        griddle.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PanFriedView));
        Headless.Step(60);
    }

    private static void Settle()
    {
        // The steps come first so that a request just made can get under way; otherwise the wait
        // could end before it has begun.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
    }

    private static void Tap(string button)
    {
        Headless.Step(60);
        Headless.Tap(button);
    }

    private static void Fry(float from, float to)
    {
        Headless.Drag("drag", Headless.PointOf("drag_root") - Headless.PointOf("drag"));
        Settle();
        TakeOff(from, to);
    }

    /// <summary>When the marker is in this part of the bar.</summary>
    private static void TakeOff(float from, float to)
    {
        var stove = View.cooked_info_root;
        Headless.Until(() => stove.btn_cook_end.Usable);
        // The share of the way from start to end, with both limits excluded. With a start at -100
        // and an end at 100, a marker at 30 is at 130 / 200 = 0.65, which lies between 0.64 and
        // 0.71.
        Headless.Until(() => (stove.tick.LocalPosition.X - stove.tick_start_pos.X) / (stove.tick_end_pos.X - stove.tick_start_pos.X) is var place && place > from && place < to);
        Headless.Tap("btn_cook_end");
        Settle();
    }
}
