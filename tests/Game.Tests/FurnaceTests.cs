/*
 * Feeds stoves and furnaces by drags, holds and direct requests, and checks bag, passes and energy
 * once the server has answered. The constructor puts a FaultyLine between client and server, then
 * logs in, raises the level and goes home. The client shows a melt before it is confirmed, so
 * tests call Settle before they compare with what the server knows. Positions for the finger come
 * from On, which Drag uses for both ends of its path.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Food and ore go into the fire by a finger, and the real server melts them.</summary>
public sealed class FurnaceTests : IDisposable
{
    private const int CampStove = 20024, CopperFurnace = 20025, IronFurnace = 20026;
    private const int IceBucket = 10003, Carrot = 10031, Cheese = 10120, CopperOre = 10090, IronOre = 10091, CopperIngot = 10143, IronIngot = 10144;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public FurnaceTests()
    {
        // Has to come before the login: it restarts the game on the new address, which would drop
        // a session.
        line = game.OverFaultyLine();
        game.Login().RiseTo(12);
        game.Give(ItemIds.Gold, 10000);
        // Also closes the window of the new level, which would otherwise lie over the map.
        GameFixture.EnterInPeace();
    }

    private static BagDataManager Bag => BagDataManager.Instance;
    /// <summary>
    /// Null while the window is closed, which the tests use to wait for it.
    /// </summary>
    private static ItemMeltView? Window => GUIManager.Live<ItemMeltView>();

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_held_carrot_pours_into_the_stove_until_all_of_it_burns_and_ice_makes_room_again()
    {
        var stove = game.Build(CampStove);
        game.Give(Carrot, 35);
        var building = (BuildGameObject)stove.mBaseGameObject!;
        int energy = PlayerDataManager.Instance.GetCurPower();
        building.OnClick();
        Headless.Until(() => Window != null);
        Headless.Step(60);

        // Dropped on the close button instead of drag_root, the carrot must stay in the bag.
        Drag(Window!.items[0].Node, Window.btn_close);
        Assert.Equal(35, Bag.GetItemCountById(Carrot));
        Drag(Window.items[0].Node, Window.drag_root);
        Assert.Equal(34, Bag.GetItemCountById(Carrot));
        Headless.Touch(On(Window.items[0].Node));
        // Twelve seconds at 60 frames each, far more than the pouring needs, so it stops because
        // the stove is full and not because the finger lifts.
        Headless.Step(60 * 12);
        Headless.Release();
        Settle();

        // Of 35 carrots 30 are gone, ten for each of the three passes, and each full pass pays 10
        // energy.
        Assert.Equal((5, energy + 3 * 10), (Bag.GetItemCountById(Carrot), PlayerDataManager.Instance.GetCurPower()));
        Assert.True(building.IsWorking());
        Assert.False(Window.tips_obj.Node.Active);

        int ice = Bag.GetItemCountById(IceBucket);      // levels pay some
        Headless.Tap(nameof(MeltPassItem.obj_speedUp_btn));      // of the first
        Settle();
        // One bucket finishes the first pass; the other two remain full.
        Assert.Equal((ice - 1, false), (Bag.GetItemCountById(IceBucket), building.IsWorking()));
        Assert.Equal([false, true, true], Window.pass.Select(static it => it.obj_full.Active));

        // whoever asks for ice is shown the pack that has some
        Headless.Tap(nameof(MeltPassItem.obj_source_info_btn));
        Headless.Tap(nameof(StuffTipsItem.btn_goto));
        Headless.Until(static () => Window == null && GUIManager.IsShow(LayoutType.PaymentView));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>Bram brings ten. Whoever goes on holding keeps what was theirs.</summary>
    [Fact]
    public void The_lesson_burns_one_meal()
    {
        var stove = game.Build(CampStove);
        game.Give(Carrot, 15);
        var story = StoryDataManager.Instance;
        story.TriggerStoryByID(70007, one_time_only: false, 0);
        Headless.Until(() =>
        {
            // The condition also acts: each time it is checked it taps the conversation onwards,
            // until the story waits for a tap on the stove.
            if (story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger) Headless.Tap(new Vector2(640, 200));
            return story.Awaited.Is(TapTarget.Kind, CampStove);
        }, 20);
        GameFixture.Tap(stove);
        Headless.Until(() => Window != null && story.Awaited.IsDrag);
        Headless.Step(60);
        Assert.Equal(0, Window!.btn_close.Get<CanvasGroup>()!.Alpha);      // it would not answer
        Headless.Touch(On(Window.items[0].Node));
        Headless.Until(() => !story.IsCurrentStoryPlaying(), 30);
        // The finger stays down beyond the end of the story, so the five carrots left show that
        // the pouring ends with the lesson.
        Headless.Release();
        Settle();
        Assert.Equal(5, Bag.GetItemCountById(Carrot));
    }

    [Theory]
    [InlineData(CopperFurnace, CopperOre, CopperIngot)]
    [InlineData(IronFurnace, IronOre, IronIngot)]
    public void Three_pieces_of_ore_are_an_ingot(int furnace, int ore, int ingot)
    {
        var building = game.Build(furnace);
        game.Give(ore, 3);
        // Sends three requests without waiting between them; each takes one piece, and the ingot
        // comes with the third.
        for (int i = 0; i < 3; i++) MeltDataManager.Instance.RequestMelt(building.id, ore);
        Settle();
        Assert.Equal((0, 1), (Bag.GetItemCountById(ore), Bag.GetItemCountById(ingot)));
    }

    [Fact]
    public void What_is_shown_before_the_answer_is_taken_back_when_the_server_refuses()
    {
        var stove = game.Build(CampStove);
        game.Give(Cheese, 2);
        var (melt, info) = (MeltDataManager.Instance, MeltDataManager.Instance.GetMeltInfoById(stove.id));
        line.Faults.Enqueue(Fault.AnswerLost);
        for (int i = 0; i < 4; i++) melt.RequestMelt(stove.id, Cheese);     // two more than there are
        // All four count at once, although the bag holds two. At eight points each that is 32,
        // more than the 30 that three passes of ten can hold, so nothing more may go in.
        Assert.Equal([10, 10, 10], info.pass.Select(static it => it.cur_point));
        Assert.False(info.is_meltable);

        Settle();
        // The two real pieces make 16 points: ten fill the first pass, which starts again at 0 as
        // it burns, and six stay in the second. The lost answer must not make a piece count twice.
        Assert.Equal([0, 6, 0], info.pass.Select(static it => it.cur_point));
        Assert.Equal((0, 2), (Bag.GetItemCountById(Cheese), info.ServerUsablePass));

        GameFixture.Enter(2);
        Assert.Empty(melt.melt_list);
        GameFixture.Enter();
        Settle();
        // Fetched anew, because the list was emptied on leaving; the passes now come from the
        // server.
        Assert.Equal([0, 6, 0], melt.GetMeltInfoById(stove.id).pass.Select(static it => it.cur_point));
    }

    private static Vector2 On(Node node) => GUIManager.Instance.CameraUI!.WorldToScreen(new(node.Position.X, node.Position.Y));

    private static void Drag(Node what, Node to)
    {
        Vector2 from = On(what), end = On(to);
        Headless.Touch(from);
        // Five moves, the last exactly on the target. The float divisor matters: whole numbers
        // would give 0 until the final step.
        for (int i = 1; i <= 5; i++) Headless.MoveTo(Vector2.Lerp(from, end, i / 5f));
        Headless.Release();
        Settle();
    }

    private static void Settle()
    {
        // Gives a request two frames to get going; without them IsPosting could be false because
        // nothing has been sent yet.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
    }
}
