using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Stories of the content, played by somebody who does nothing but what each step waits for.</summary>
public sealed class StoryWalkTests : IDisposable
{
    private const int Patience = 90, PebbleCove = 2, Lighthouse = 20151, Bakery = 20004, Arch = 20209, Yard = 20097, Hen = 20013, Trough = 20021, Stove = 20024;

    private readonly GameFixture game = new GameFixture().Login(stories: true);
    private readonly Onlooker onlooker = new();
    private readonly DoubleClicks twice = new(seed: 1);
    private Action<Vector2> tap = Headless.Tap;

    private static StoryDataManager Story => StoryDataManager.Instance;

    private static IEnumerable<StoryConfig> Introduction => Story.all_story_config.Where(static it => !IsOfTale(it) && it.trigger_type is not (0 or (int)StoryTriggerType.Contest or (int)StoryTriggerType.OpenFog));

    public void Dispose() => game.Dispose();

    /// <summary>From the first step ashore to the ferry. Who leaves the game before any step of it, or does everything else first, finds their way all the same.</summary>
    [Theory]
    [InlineData(Hand.Sure)]
    [InlineData(Hand.Leaving)]
    [InlineData(Hand.Clumsy)]
    [InlineData(Hand.Twice)]
    public void The_first_half_hour_leads_from_one_thing_to_the_next(Hand hand)
    {
        if (hand == Hand.Twice) tap = twice.Tap;
        GameFixture.Enter();
        foreach (int id in (int[])[70001, 70002]) Walk(id, hand);
        Assert.All(MapManager.Instance.GetGameObjectByResoureId(20018), static it => Assert.False(CropsDataManager.Instance.CanCropsPlant(it.id)));
        foreach (int id in (int[])[70171, 70003, 70012]) Walk(id, hand);
        Headless.Until(static () => !ComposeDataManager.Instance.IsMaking(20003));      // the first flour is hurried along for nothing
        Walk(70010, hand);
        Buy(Bakery, hand);
        Finish(Bakery);
        foreach (int id in (int[])[70011, 70016]) Walk(id, hand);
        Walk(70004, hand);
        Buy(Yard, hand);
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj is { Data: var next } && next.YieldsFirst(10081));        // wood for the yard
        Headless.Step(60);      // the view has arrived
        onlooker.Look("the yard is begun");
        Assert.False(PassDataManager.Instance.IsPassSeasonBegin());     // that can wait, too
        Finish(Yard);
        Reach(level: 3);        // by the yard
        Walk(70006, hand);
        // the next story waits for who is in the shop, and for nobody who has closed it
        if (IsSure(hand)) Buy(Hen, hand);
        Walk(70015, hand);
        if (!IsSure(hand)) Buy(Hen, hand);
        Feed();
        game.Give(ItemIds.Gold, 500);
        Reach(level: 4);
        Walk(70005, hand);
        Buy(Stove, hand);
        Finish(Stove);
        Walk(70007, hand);
        foreach (int building in (int[])[20003, Bakery, Yard, Hen, Stove]) Assert.Equal(1, MapManager.Instance.GetBuildingFinishCountByResourceId(building));
        Reach(level: 5);
        Walk(70017, hand);
        if (!IsSure(hand)) TaskDataManager.Instance.GotoMapID(PebbleCove);
        Headless.Until(static () => Node.FindActive("map_2") != null);
        Headless.Step(60);
        tap(Headless.PointOf("map_2"));

        Headless.Until(static () => MapManager.Instance.CurMapId == PebbleCove, Patience);
        foreach (var row in Introduction) Assert.True(Story.IsStoryFinish(row.id), $"{row.id}");
        onlooker.Report();
        twice.Report();
        Assert.Empty(Headless.Errors);
    }

    /// <summary>What they build at last is talked about all the same.</summary>
    [Fact]
    public void Who_follows_nobody_to_the_shop_misses_nothing()
    {
        foreach (var row in Introduction.Where(static it => it.id is not (70004 or 70005 or 70006 or 70007 or 70015 or 70017))) Tell(row);
        game.Ask("fte_read");
        GameFixture.Enter();
        game.Give(ItemIds.Gold, 1000);
        Walk(70004);
        // nobody speaks of the light there before it has blinked
        GameFixture.Enter(PebbleCove);
        Assert.False(Story.IsCurrentStoryPlaying());
        GameFixture.Enter();
        foreach (var (level, story) in (ReadOnlySpan<(int, int)>)[(3, 70015), (4, 70005), (5, 70017)])
        {
            Reach(level);
            Walk(story);
        }
        foreach (var (building, story) in (ReadOnlySpan<(int, int)>)[(Stove, 70007), (Yard, 70006)])
        {
            Buy(building, Hand.Clumsy);
            Finish(building);
            Walk(story);
        }
        Buy(Hen, Hand.Sure);
        Feed();
        Assert.Empty(Headless.Errors);
    }

    /// <summary>All that comes after it, on the island where it is told. Who leaves the game before any step hears it all the same.</summary>
    [Theory]
    [InlineData(MapIds.Home)]
    [InlineData(PebbleCove)]
    [InlineData(MapIds.FernHollow)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(40)]
    [InlineData(100)]
    [InlineData(101)]
    [InlineData(4500)]
    public void The_tale_is_told_to_its_end(int mapId)
    {
        foreach (var row in Introduction) Tell(row);
        game.Ask("fte_read");
        game.WaitForEvent(MapConfig.GetRow(mapId) is { map_main: > 0 and var above } ? above : mapId);
        if (mapId != MapIds.Home) game.RiseTo(10);
        GameFixture.Enter(mapId);
        CloseLevel();
        if (mapId == MapIds.Home) foreach (string line in (string[])[$"finish {Lighthouse}", $"build {Arch} 10 20"]) game.Ask("gm", new() { { "gm", line } });
        foreach (var row in Story.all_story_config.Where(it => IsOfTale(it) && it.trigger_type != 0 && it.map_id == mapId))
        {
            if (Story.IsStoryFinish(row.id)) continue;      // it has followed on another
            Story.TriggerStory(row, 0);
            // at home there are many in which people only talk, and they are all alike
            Walk(row.id, row.res_name != "" || mapId != MapIds.Home ? Hand.Leaving : Hand.Sure);
            Assert.True(Story.IsStoryFinish(row.id), $"{row.id}");
        }
        onlooker.Report();
        Assert.Empty(Headless.Errors);
    }

    /// <summary>A tap on the mailbox would do nothing yet.</summary>
    [Fact]
    public void Nothing_else_calls_while_a_story_leads()
    {
        GameFixture.Enter();
        Await(70001);
        while (Story.Awaited.Target != TapTarget.Clearing) Play();
        Headless.Step(90);
        Assert.True(MailDataManager.Instance.UnclaimedOrUnreadExist());
        Assert.Null(Node.FindActive("mail_bubble"));
    }

    /// <summary>The server lets nobody build where it believes that somebody stands.</summary>
    [Fact]
    public void Who_has_come_in_a_story_stands_for_the_server_where_the_player_sees_them()
    {
        GameFixture.Enter();
        foreach (int id in (int[])[70001, 70002]) Walk(id);
        var seen = Neighbours();
        Return();
        Assert.Equal(seen, Neighbours());

        static List<(int, Cell)> Neighbours() =>
            [.. MapManager.Instance.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.ACTOR && it.resource_id > 200).Select(static it => (it.resource_id, it.logic_pos)).Order()];
    }

    /// <summary>Who wants no introduction has all of the menu at once, and hears what comes after it.</summary>
    [Fact]
    public void Nobody_needs_the_introduction()
    {
        Story.is_skip_fte = true;
        GameFixture.Enter();
        Headless.Step(120);
        Assert.False(Story.IsCurrentStoryPlaying());
        foreach (var (button, view) in new (string, LayoutType)[] { ("btn_shop", LayoutType.MarketView), ("btn_bag", LayoutType.BagView), ("btn_task", LayoutType.TaskView) })
        {
            Headless.Tap(MiddleOf(Node.FindActive(button)!));
            Headless.Until(() => GUIManager.IsShow(view));
            GUIManager.Instance.HideLayout(view);
            GUIManager.Instance.ShowLayout(LayoutType.MainMenuView);
            Headless.Step(60);
        }
        Story.CheckBuildBuildingStory(Bakery, 0);
        Walk(70011);
        game.RiseTo(5);
        CloseLevel();
        GameFixture.Enter(PebbleCove);
        GameFixture.Enter();
        Walk(70017);
    }

    /// <summary>What the story has asked for is refused, or the server is gone for so long that only a restart helps.</summary>
    [Theory]
    [InlineData(Fault.Refused, 1)]
    [InlineData(Fault.AnswerLost, 12)]
    public void Who_loses_the_server_in_a_story_hears_it_to_its_end(Fault fault, int count)
    {
        using var line = new FaultyLine(game.Server.ActionUrl);
        game.Servers = game.Servers with { url = line.Url };
        Return();
        Await(70001);
        while (Story.Awaited.Target != TapTarget.Clearing) Play();
        for (int i = 0; i < count; i++) line.Faults.Enqueue(fault);
        while (line.Faults.Count > 0) Play();
        if (RestartDialog.Instance.Text != null)
        {
            Assert.False(Story.IsCurrentStoryPlaying());
            Headless.Step(30);
            Headless.Tap("btn_ok");
            GameFixture.WaitForLoginView();
            game.Login(stories: true);
            GameFixture.Enter();
        }
        else Headless.Until(static () => Story.Awaited.Target == TapTarget.Kind);     // the player is led there again
        Walk(70001);
        Await(70002);
    }

    /// <summary>How the player plays.</summary>
    public enum Hand { Sure, Leaving, Clumsy, Twice }

    private static bool IsSure(Hand hand) => hand is Hand.Sure or Hand.Twice;

    /// <summary>The button that the story waits for. What lies around the chosen resource tells its cost under the same name.</summary>
    private static Node? Awaited => (Story.Awaited.Button == "hud_cost_info" ? GUIManager.Instance.HUDController.CostPanel.Find("hud_cost_info") : null)
        ?? Node.FindActive(Story.Awaited.Button);

    private static bool IsOfTale(StoryConfig row) => row.id >= 70100 && row.id != 70171;

    /// <summary>Waits for a story, and does what it awaits until it is over.</summary>
    private void Walk(int id, Hand hand = Hand.Sure)
    {
        Await(id);
        for (int furthest = 0, turns = 0; Story.current_story_config?.id == id; turns++)
        {
            int step = Story.GetCurrentStory()?.current_trigger_index ?? 0;
            Assert.True(turns < 2000, $"{id} waits in step {step}: {Story.GetCurrentStory()?.GetCurrentTrigger()}, \"{Story.Awaited.Button}\"");
            if (hand == Hand.Leaving && step > furthest)
            {
                Return();
                if (Story.IsStoryFinish(id)) break;
                Await(id);
            }
            if (hand == Hand.Clumsy && step >= furthest) Fumble();
            furthest = Math.Max(furthest, hand == Hand.Clumsy ? step + 1 : step);
            Play();
        }
        CloseLevel();
    }

    private void Await(int id)
    {
        Settle();
        try
        {
            Headless.Until(() =>
            {
                // the server may have told of it late
                if (GUIManager.IsShow(LayoutType.LevelUpView)) GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
                return Story.current_story_config?.id == id && Story.GetCurrentStory() != null;
            }, Patience);
        }
        catch (TimeoutException)
        {
            Assert.Fail($"{id} does not begin, but {Story.current_story_config?.id}");
        }
    }

    /// <summary>Whoever was tapped by the way has their say first, and a new level waits for that. Then the player closes what they have opened.</summary>
    private void Settle()
    {
        if (Story.current_story_config is { trigger_type: 0 } chat)
        {
            while (Story.current_story_config == chat) Play();
            CloseLevel();
        }
        for (int i = 0; i < 5 && !Story.IsCurrentStoryPlaying() && (GUIManager.Instance.IsAnyOpen || InTurn.Instance.IsFirst); i++)
        {
            Headless.Back();
            Headless.Step(60);
        }
    }

    private void Return()
    {
        int here = Math.Max(MapManager.Instance.CurMapId, MapIds.Home);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        game.Restart();
        game.Login(stories: true);
        GameFixture.Enter(here);
    }

    private void Tell(StoryConfig story) => game.Ask("fte_save", new() { { "p_node", story.id }, { "map_id", MapIds.Home }, { "is_finish", 1 } });

    /// <summary>Out of the shop, which has opened there; but the player may do anything else first.</summary>
    private void Buy(int building, Hand hand)
    {
        if (IsSure(hand)) Headless.Until(() => Node.FindActive($"building_{building}") != null && !GUIManager.Instance.LateTaps.Node.Active);
        else
        {
            Settle();
            GUIManager.Instance.ShowLayout(LayoutType.SettingView);
            Headless.Until(static () => GUIManager.IsShow(LayoutType.SettingView));
            GUIManager.Instance.HideLayout(LayoutType.SettingView);
        }
        // where the player sees room for it
        var beside = Host.ScreenSize * new Vector2(2 / 3f, 0.5f);
        GameFixture.DragOut(building, GameFixture.PlacesFor(building).Select(static it => MapManager.Instance.Logic2WorldPos(it.x, it.y)).Select(static it => Camera.Main!.WorldToScreen(it)).MinBy(it => Vector2.DistanceSquared(it, beside)));
        tap(Headless.PointOf("btn_ok"));
        Headless.Until(() => MapManager.Instance.GetGameObjectByResoureId(building).Exists(static it => it.mBaseGameObject is { is_build_ready: true }));
    }

    /// <summary>The hen says herself what she lacks, and leads there.</summary>
    private void Feed()
    {
        var hen = MapManager.Instance.GetGameObjectByResoureId(Hen).Single();
        Headless.Until(() => AnimalDataManager.Instance.GetAnimalData(hen.id) is { IsHungry: true });
        Settle();
        Headless.Until(static () => Node.FindActive("hud_find_feed") != null);
        Headless.Step(60);
        tap(Headless.PointOf("hud_find_feed"));
        Buy(Trough, Hand.Sure);
        Headless.Until(() => AnimalDataManager.Instance.GetAnimalData(hen.id) is { IsHungry: false });
    }

    /// <summary>Gathers what a building takes, and builds it.</summary>
    private void Finish(int building)
    {
        Settle();
        var site = MapManager.Instance.GetGameObjectByResoureId(building).Single();
        game.Give(10081, 5);
        tap(GameFixture.LookAt(site));
        Headless.Until(static () => Node.FindActive("btnBuild") != null);
        Headless.Step(60);
        tap(Headless.PointOf("btnBuild"));
    }

    private void Reach(int level)
    {
        game.RiseTo(level);
        Headless.Step(30);
        CloseLevel();
    }

    private void Play()
    {
        DoNext();
        Headless.Step(12);
        onlooker.Look($"{Story.current_story_config?.id}");
    }

    /// <summary>Touches all that could answer and, last, what is awaited; carries that to a wrong place, and presses the back key.</summary>
    private static void Fumble()
    {
        for (int frames = 0; frames < 60 && Awaited == null && !Story.Awaited.IsOnMap; frames++) Headless.Step();
        List<EventListener> buttons = [];
        Node.Root.InChildren(buttons, inactive: false);
        foreach (var button in buttons)
            if (button.Node.Alive() && button.Node.ActiveInTree && button.Node != Awaited) Headless.Tap(MiddleOf(button.Node));
        for (int x = 80; x < 1280; x += 160)
            for (int y = 80; y < 720; y += 160) Headless.Tap(new Vector2(x, y));
        foreach (var corner in (Vector2[])[new(5, 5), new(1275, 715), new(640, 715)])
        {
            if (Awaited is not { } awaited) break;
            Headless.Tap(MiddleOf(awaited));
            Headless.Step(12);
            if (Awaited is { } still) Drag(MiddleOf(still), [corner]);
            Headless.Back();
            Headless.Step(12);
        }
    }

    private void DoNext()
    {
        var map = MapManager.Instance;
        if (GUIManager.Instance.IsHaveOpenAnimteLayout()) return;
        if (Awaited is { } button)
        {
            if (!Story.Awaited.IsDrag) tap(MiddleOf(button));
            else if (Story.GetCurrentStory()!.GetCurrentTrigger() is CropsTrigger crops) Drag(MiddleOf(button), [On(Fields(crops).Last())]);      // the others are asked for again
            else
            {
                Headless.Until(static () => GUIManager.Instance.HUDController.FrontPanel.InChildren<UIFingerAnim>() is { tex_icon.Node.Active: true });     // what it carries
                Drag(MiddleOf(button), [new(640, 330), Node.FindActive("drag_root") is { } workshop ? MiddleOf(workshop) : new(640, 360)]);
            }
        }
        else if (Story.Awaited.IsOnMap)
        {
            var target = map.DictSceneObjData.Values.Where(static it => !it.IsInFog() && !it.IsLocked() && it.mBaseGameObject != null).OrderBy(static it => it.id).FirstOrDefault(static it => Story.Awaited.Means(it));
            if (target != null) map.OnClickScene(target.mBaseGameObject, target.logic_pos, show_nearby: true, ignore_story: false);
        }
        else if (Story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger) tap(new Vector2(640, 200));
    }

    private static IEnumerable<BaseGameObjectData> Fields(CropsTrigger step) => MapManager.Instance.GetGameObjectByResoureId(20018)
        .Where(it => step.is_plant ? CropsDataManager.Instance.CanCropsPlant(it.id) : CropsDataManager.Instance.IsRipe(it.id));

    private static Vector2 On(BaseGameObjectData thing)
    {
        var ground = thing.mBaseGameObject!.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    private static Vector2 MiddleOf(Node button)
    {
        var middle = UIFingerAnim.MiddleOf(button);
        return Camera.OfUi!.WorldToScreen(new(middle.X, middle.Y));
    }

    private static void Drag(Vector2 from, Vector2[] way)
    {
        Headless.Touch(from);
        foreach (var goal in way)
            for (int i = 1; i <= 8; i++) Headless.MoveTo(Vector2.Lerp(from, goal, i / 8f));
        Headless.Release();
    }

    private static void CloseLevel()
    {
        Headless.Step(60);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView) || !InTurn.Instance.IsFirst || Story.IsCurrentStoryPlaying());
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Step(30);
    }
}
