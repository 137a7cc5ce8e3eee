/*
 * Drives trains through their whole round: unlock, load three cars, be away for an hour, return,
 * have the rewards taken. Some tests tap in the railway window or watch the train on the map,
 * others send requests through Ask to see what the server refuses. The constructor has to raise
 * the level, clear the fog and build the station before a train can be had. SendOff loads a
 * waiting train with vouchers; moving the server's clock brings it back. A small test at the end
 * checks the order in which the phases are shown.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Trains take goods to the cities, and bring back what the academy works with.</summary>
public sealed class RailwayTests : IDisposable
{
    private const int Station = 29015, Voucher = 10000, FairWind = 10002, Hour = 3600;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public RailwayTests()
    {
        // Put in place before the login, so that the session runs over a line on which the tests
        // can queue faults.
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(13);
        GameFixture.EnterInPeace();
        // the clearing in the Railway Cut
        foreach (string line in (string[])["fog 11 8", "fog 12 8", "fog 13 8", "fog 11 9", "fog 12 9", "fog 13 9", $"build {Station} 47 34", $"finish {Station}"])
            Assert.True(game.Ask("gm", new() { { "gm", line } }));
        FogManager.Instance.ClearAllFog();
    }

    private static RailwayDataManager Data => RailwayDataManager.Instance;
    /// <summary>
    /// Null until a train has been unlocked, in spite of the exclamation mark. The first test waits
    /// for just that.
    /// </summary>
    private static Train First => Data.GetTrainInfoByIndex(0)!;
    private static RailwayItem Line => Node.FindActive("first")!.Get<RailwayItem>()!;
    /// <summary>
    /// Looked up anew at each call and null while no such node is active, so a wait on Drive can
    /// begin before the train is on the map.
    /// </summary>
    private static BuildTrainObject? OnMap => Node.FindActive("on track0")?.InChildren<BuildTrainObject>();
    private static string? Drive => OnMap?.train_animator.State.Name;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_train_is_loaded_leaves_and_brings_what_can_be_taken_once()
    {
        Open();
        Headless.Tap("btn_unlock");
        Headless.Until(static () => First != null);
        Headless.Advance(2);
        // A new train has three cars to load, and a return time of 0 as long as it has not left.
        Assert.Equal((3, 0), (First.OrderHelps.Count, First.BackTime));

        // nothing is lost when the server refuses
        var car = First.OrderHelps[0];
        // Exactly what the car wants, so a load that went through would leave none in the bag.
        game.Give(car.ItemId, car.ItemNum);
        // Read before loading, because the experience due is worked out from what the car still
        // lacks.
        int exp = PlayerDataManager.Instance.Player!.Exp, pays = Data.GetLoadingExp(First, car);
        line.Faults.Enqueue(Fault.Refused);
        Load(0, "btn_deal");
        Headless.Until(() => line.Faults.Count == 0);
        Headless.Step(30);
        // After the refusal the car still wants its full number and the bag still holds it.
        Assert.Equal((car.ItemNum, car.ItemNum), (First.OrderHelps[0].ItemNum, BagDataManager.Instance.GetItemCountById(car.ItemId)));
        Load(0, "btn_deal");
        Headless.Until(static () => First.OrderHelps[0].ItemNum == 0);
        Assert.Equal((0, exp + pays), (BagDataManager.Instance.GetItemCountById(car.ItemId), PlayerDataManager.Instance.Player!.Exp));

        // Two vouchers for the two cars that are left. Loading the last one is what sends the
        // train away.
        game.Give(Voucher, 2);
        Load(1, "btn_free");
        Headless.Until(static () => First.OrderHelps[1].ItemNum == 0);
        Load(2, "btn_free");
        Headless.Until(static () => First.Phase == TrainPhase.Away);
        Assert.False(Line.obj_return_in.Active);            // it drives off first
        Headless.Advance(2);
        Assert.True(Line.obj_return_in.Active);

        // the window sees by itself that it is back
        game.Advance(Hour);
        Headless.Advance(2);
        Assert.Equal((TrainPhase.Returned, true), (First.Phase, Line.obj_train.Active));

        // Copied out as plain numbers, because taking a reward sets its ItemNum to 0 in the
        // train's own list.
        var rewards = First.RewardsInfoes.Select(static it => (it.ItemId, it.ItemNum)).ToArray();
        int gold = PlayerDataManager.Instance.Player!.GoldNum;
        // The answer to the first claim is lost and the car is tapped twice, yet the gold may be
        // added just once.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap(Car(0));
        Headless.Tap(Car(0));
        Headless.Until(static () => First.RewardsInfoes[0].ItemNum == 0);
        Assert.Equal((ItemIds.Gold, gold + rewards[0].ItemNum), (rewards[0].ItemId, PlayerDataManager.Instance.Player!.GoldNum));

        // a finger that draws across the others takes them all; the train goes away empty and comes back for the next load
        Headless.Touch(Car(0));
        // Moves by 20 and then 40 pixels, so that the touch becomes a drag before it reaches the
        // next car.
        for (int way = 20; way < 60; way += 20) Headless.MoveTo(Car(0) + new Vector2(way, 0));
        Headless.MoveTo(Car(1));
        Headless.MoveTo(Car(2));
        Headless.Release();
        Headless.Until(static () => First.Phase == TrainPhase.Loading);
        // The first reward, the gold, was taken by the taps above, so the comparison starts at the
        // second.
        Assert.All(rewards[1..], static it => Assert.Equal(it.ItemNum, BagDataManager.Instance.GetItemCountById(it.ItemId)));
        // The data is already at the next load while the window still shows the train driving. The
        // numbers stay hidden until it has come back.
        Assert.False(Line.orders[0].txt_num.Node.Active);
        Headless.Advance(4);
        Assert.Equal($"x{First.OrderHelps[0].ItemNum}", Line.orders[0].txt_num.Text);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_click_that_closes_a_bubble_neither_buys_a_train_nor_closes_the_window()
    {
        // Level and gold are enough for the second train. If none is bought below, it is because
        // the click was used up by the bubble and not because the player could not pay.
        game.RiseTo(20);
        game.Give(ItemIds.Gold, 100_000);
        Assert.True(game.Ask("train_unlock"));
        Open();
        var tips = Node.FindActive(nameof(RailwayView))!.Get<RailwayView>()!.obj_fill_tips.Node;
        foreach (string beside in (string[])["btn_unlock", "shade"])
        {
            Headless.Tap(Car(0));
            Headless.Step(40);
            Assert.True(tips.Active);
            // The shade has no name to tap, so a point near the corner of the screen is used: a
            // hundredth of its width and height.
            if (beside == "shade") Headless.Tap(Host.ScreenSize / 100);
            else Headless.Tap(beside);
            // Sixty steps leave time for a wrong purchase or a closing window to show itself.
            Headless.Step(60);
            Assert.Equal((false, true, null), (tips.Active, GUIManager.IsShow(LayoutType.RailwayView), Data.GetTrainInfoByIndex(1)));
        }
        // With no bubble open the same button does buy, which proves that the taps above landed on
        // it.
        Headless.Tap("btn_unlock");
        Headless.Until(static () => Data.GetTrainInfoByIndex(1) != null);
    }

    [Fact]
    public void Trains_go_on_while_the_game_is_closed_and_drive_in_before_the_player()
    {
        Assert.True(game.Ask("train_unlock"));
        Headless.Advance(5);
        Assert.Equal("idle", Drive);
        SendOff();
        Headless.Until(static () => Drive == "train_run");
        Headless.Advance(5);
        Assert.Equal("gone", Drive);

        // The clock moves while no client runs, so the train comes back unseen. After entering,
        // the map must still play its drive in, and end with three loaded cars.
        game.Restart();
        game.Server.Clock.Advance(Hour);
        game.Login();
        GameFixture.Enter();
        Headless.Until(static () => Drive == "train_back");
        Headless.Advance(5);
        Assert.Equal(("idle", 3), (Drive, OnMap!.TrainTails.Count(static it => it.train_load.Active)));
    }

    [Fact]
    public void A_train_that_has_been_to_the_academy_is_back_sooner()
    {
        // What the upgrade below costs. The academy itself is built by the gm commands.
        game.Give(10544, 2);
        game.Give(10545, 2);
        foreach (string line in (string[])["fog 5 6", "build 29010 20 24", "finish 29010"]) Assert.True(game.Ask("gm", new() { { "gm", line } }));
        Assert.True(game.Ask("train_unlock"));
        Assert.True(game.Ask("academy_update", new() { { "resource_id", RailwayDataManager.Train_IDs[0] }, { "type", (int)AcademyUpgrade.PierTime } }));
        SendOff();
        // Five percent off an hour: 3600 * 95 / 100 = 3420 seconds. The client's own reckoning and
        // the return time set by the server must both say so.
        Assert.Equal((Hour * 95 / 100, Hour * 95 / 100), (Data.GetTripSeconds(First), First.BackTime - game.Server.Clock.Now));
    }

    [Fact]
    public void The_server_lets_nobody_skip_a_step_or_pay_with_the_wrong_thing()
    {
        // The train is now waiting for its load, so there is nothing to claim and no journey to
        // shorten. Cars are counted from 0 to 2, so index 3 names none.
        Assert.True(game.Ask("train_unlock"));
        Assert.False(game.Ask("train_unlock"));             // the next one comes at level 20
        Assert.False(Ask("train_claim", ("index", 0)));
        Assert.False(Ask("train_speed", ("status", 0)));
        Assert.False(Ask("train_loading", ("index", 3), ("use_voucher", 1)));
        // With a voucher in the bag, the next refusal is not for want of one but because of the
        // user named in help_user_id.
        game.Give(Voucher, 1);
        Assert.False(Ask("train_loading", ("index", 0), ("use_voucher", 1), ("help_user_id", 5)));

        game.Give(FairWind, 1);
        // One voucher from above and four from SendOff, less three cars, leave two. So the voucher
        // requests that follow are refused although the player could pay.
        SendOff();
        Assert.False(Ask("train_claim", ("index", 0)));
        Assert.False(Ask("train_loading", ("index", 0), ("use_voucher", 1)));
        Assert.False(Ask("train_speed", ("status", 0), ("cost_id", Voucher)));
        Assert.False(Ask("train_speed", ("status", 1), ("ad_id", 1)));
        // The right item brings the train back at once, without the clock being moved, and is used
        // up.
        Assert.True(Ask("train_speed", ("status", 0), ("cost_id", FairWind)));
        Assert.Equal((TrainPhase.Returned, 0), (First.Phase, BagDataManager.Instance.GetItemCountById(FairWind)));
    }

    [Fact]
    public void Who_plays_on_hears_what_a_friend_has_done_for_them()
    {
        Assert.True(game.Ask("train_unlock"));
        // Help is asked for the last car and the player loads the other two, so the train can
        // leave only through somebody else.
        Assert.True(Ask("send_help_train", ("index", 2)));
        game.Give(Voucher, 2);
        for (int car = 0; car < 2; car++) Assert.True(Ask("train_loading", ("index", car), ("use_voucher", 1)));
        Assert.Equal(0, TrainsSent());

        var robin = game.Meet();
        GameFixture.Let(robin.Post("gm", new { gm = $"give {Voucher} 1" }));
        // The same request is sent twice. It fails while the two are strangers and succeeds once
        // they are friends, so friendship is what decides.
        Assert.NotEqual(200, GameFixture.Let(robin.Post("train_loading", new { id = First.Id, index = 2, use_voucher = 1, help_user_id = NetworkManager.Instance.UserID })).Code);
        game.Befriend(robin);
        var load = new { id = First.Id, index = 2, use_voucher = 1, help_user_id = NetworkManager.Instance.UserID };
        Assert.Equal(200, GameFixture.Let(robin.Post("train_loading", load)).Code);
        // No request is made here by hand: the playing client has to learn of the departure on its
        // own. The achievement counts trains sent, from 0 to 1.
        Headless.Until(static () => TrainsSent() == 1);

        static int TrainsSent() => AchievementDataManager.Instance.GetAchievementInfo(6)!.Progress;
    }

    [Fact]
    public void Overnight_a_neighbour_has_loaded_the_car_that_help_was_asked_for()
    {
        Assert.True(game.Ask("train_unlock"));
        Assert.True(game.Ask("social_apply", new() { { "apply_user_id", 2 } }));
        Assert.True(Ask("send_help_train", ("index", 1)));
        // The first request lets the server take note of the evening, a minute after help was
        // asked. The second comes a day later, when the neighbour has had time to act.
        game.Server.Clock.Advance(60);
        Assert.True(game.Ask("player"));
        game.Server.Clock.Advance(Calendar.Day);
        Assert.True(game.Ask("player"));
        Assert.True(game.Ask("enter_map", new() { { "map_id", 1 } }));
        // Car 1 is full and bears the id of user 2, who was befriended above. The cars nobody was
        // asked for are as empty as before and bear no helper.
        Assert.Equal([(false, 0), (true, 2), (false, 0)], First.OrderHelps.Select(static it => (it.ItemNum == 0, it.HelpUserId)));
        Assert.True(Ask("send_note_train", ("index", 1)));
    }

    [Fact]
    public void A_friend_loads_the_car_that_they_are_asked_for()
    {
        // Kept now, because after the restart NetworkManager gives the id of the friend who logs
        // in on the other device.
        int host = NetworkManager.Instance.UserID;
        Assert.True(game.Ask("train_unlock"));
        Assert.True(Ask("send_help_train", ("index", 1)));

        game.Befriend(game.Meet());
        game.Restart();
        game.Login("Robin's device");
        int friend = NetworkManager.Instance.UserID;
        game.Give(Voucher, 2);
        // No help was asked for car 0, so even a friend may not load it. The refusal costs
        // nothing: of two vouchers one is left after the load that succeeds.
        Assert.False(Ask("train_loading", ("index", 0), ("use_voucher", 1), ("help_user_id", host)));
        Assert.True(Ask("train_loading", ("index", 1), ("use_voucher", 1), ("help_user_id", host)));
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(Voucher));

        game.Restart();
        game.Login();
        GameFixture.Enter();
        // Back as the first player: car 0 still wants goods, car 1 is full and carries the
        // friend's id, which lets a note be sent to them.
        Assert.Equal((true, 0, friend), (First.OrderHelps[0].ItemNum > 0, First.OrderHelps[1].ItemNum, First.OrderHelps[1].HelpUserId));
        Assert.True(Ask("send_note_train", ("index", 1)));
    }

    private bool Ask(string action, params (string Name, int Value)[] fields)
    {
        // The id is that of the first train, so these requests are about no other. The fields
        // given by the caller are added after it.
        var form = new Form { { "id", 1 } };
        foreach (var (name, value) in fields) form.Add(name, value);
        return game.Ask(action, form);
    }

    /// <summary>
    /// Needs an unlocked train whose three cars are not yet loaded. Four vouchers are given and
    /// three are spent, so one is left over. The third load makes the train leave.
    /// </summary>
    private void SendOff()
    {
        game.Give(Voucher, 4);
        for (int i = 0; i < 3; i++) Assert.True(Ask("train_loading", ("index", i), ("use_voucher", 1)));
    }

    private static void Open()
    {
        RailwayView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RailwayView));
        // Steps on after the window counts as shown, so that its parts have come to rest before
        // Car measures where to tap.
        Headless.Step(40);
    }

    /// <summary>
    /// Turns the car's place in the UI into a point on the screen by way of the UI camera. It is
    /// worked out at each call, and the window must be open.
    /// </summary>
    private static Vector2 Car(int index)
    {
        var place = Line.orders[index].img_bg.Node.Position;
        return GUIManager.Instance.CameraUI!.WorldToScreen(new(place.X, place.Y));
    }

    private static void Load(int index, string way)
    {
        Headless.Tap(Car(index));
        // The first tap opens the bubble of that car; its button can be tapped a few steps later.
        Headless.Step(20);
        Headless.Tap(way);
    }
}

/// <summary>
/// Checks that Towards leads from the phase on show to the real one, one step at a time, so that a
/// train which came and went unseen still plays its drives.
/// </summary>
public sealed class TrainPhaseTests
{
    [Theory]
    [InlineData(TrainPhase.Locked, TrainPhase.Loading, new[] { TrainPhase.Loading })]
    [InlineData(TrainPhase.Loading, TrainPhase.Away, new[] { TrainPhase.Away })]
    [InlineData(TrainPhase.Loading, TrainPhase.Returned, new[] { TrainPhase.Away, TrainPhase.Returned })]
    [InlineData(TrainPhase.Returned, TrainPhase.Loading, new[] { TrainPhase.Away, TrainPhase.Loading })]
    [InlineData(TrainPhase.Away, TrainPhase.Loading, new[] { TrainPhase.Loading })]
    public void No_drive_is_left_out(TrainPhase shown, TrainPhase real, TrainPhase[] drives)
    {
        List<TrainPhase> seen = [];
        // The step is taken before the phase is added, so the list leaves out the start and ends
        // with the real phase: from Returned to Loading it is Away, Loading. Equal phases would
        // give an empty list, and a Towards that never arrives would keep the loop running.
        for (; shown != real; seen.Add(shown)) shown = shown.Towards(real);
        Assert.Equal(drives, seen);
    }
}
