/*
 * Plays the targets of the fair with simulated taps and drags, and checks points, shots and the
 * chest that is left. GoToFair brings the player to a target, Open taps it and waits for its view,
 * and OpenChestOf takes the reward once it has fallen. Bow and gun are dragged in TargetingView,
 * the disc is turned in TargetingVariantView, and the owl asks in TargetingQuestionView before its
 * disc opens. Answers and animations take time, so the cases wait for a state with Headless.Until
 * before they assert.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The shooting range of the fair, played from the first tap to the chest.</summary>
public sealed class TargetTests : IDisposable
{
    /// <summary>
    /// Fair is a map, the numbers from 24010 on are rows of MapBuildingConfig, and those from 19001
    /// on are the items that are shot.
    /// </summary>
    private const int Fair = 100, Straw = 24010, Fountain = 24011, Gallery = 24013, Owl = 24014, Arrow = 19001, Ember = 19002, Cork = 19003;

    private readonly GameFixture game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// bar is the value after one hit. The straw target has 25 of 30 left, which is 5/6; the
    /// fountain shows the 8 of 60 already taken.
    /// </summary>
    [Theory]
    [InlineData(Straw, Arrow, 5, 30, 5 / 6f, true, false)]
    [InlineData(Fountain, Ember, 8, 60, 8 / 60f, false, false)]    // ice counts what has melted
    [InlineData(24012, Cork, 10, 80, 7 / 8f, false, true)]
    public void Shots_take_their_points_until_the_target_falls_and_leaves_its_chest(int kind, int shot, int points, int total, float bar, bool bow, bool gun)
    {
        var target = GoToFair(kind);
        var view = Open<TargetingView>(target);
        Shoot();                                             // nothing to shoot with
        Assert.Equal((total, 0), (target.LeftCost, Owned(shot)));

        // Rounded up: the fountain needs (60 + 8 - 1) / 8 = 8 shots, since 7 take only 56.
        int needed = (total + points - 1) / points;
        Assert.InRange(needed, 1, 10);
        // The one to spare is there to be refused after the target has fallen.
        game.Give(shot, needed + 1);
        Shoot();
        Headless.Until(() => target.LeftCost == total - points);
        Headless.Step(30);
        Assert.Equal(bar, view.cur_HP.Value, 4);
        // The fill shows what is left for each kind, so at the fountain it stands at 52/60 while
        // Value is 8/60.
        Assert.Equal((float)(total - points) / total, view.cur_HP.Fill!.Amount, 4);
        Assert.Equal((bow, gun, $"{total - points}"), (view.obj_bow.Active, view.obj_gun.Active, view.lbl_value.Text));
        for (int i = 1; i < needed; i++)
        {
            Shoot();
            // The limit can lie below zero: the fountain's last shot gives 60 - 56 - 8 = -4. The
            // target's disappearance therefore has to end the wait too.
            Headless.Until(() => target.LeftCost <= total - i * points - points || IsGone(target));
        }
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TargetingView));
        // one that was still on its way is not lost
        Assert.False(game.Ask("hunting", new() { { "map_id", Fair }, { "building_id", target.id }, { "item_id", shot } }));
        Assert.Equal(1, Owned(shot));
        OpenChestOf(target);
    }

    [Fact]
    public void An_arrow_beside_the_target_is_no_shot_and_the_last_one_leads_to_the_chest_until_it_is_taken()
    {
        var target = GoToFair(Straw);
        Open<TargetingView>(target);
        game.Give(Arrow, 7);
        // Let go 100 to the side of drag_root, where Shoot lets go right on it. Drag takes a
        // distance, hence the subtraction of the starting point.
        Headless.Drag("drag", Headless.PointOf("drag_root") + new System.Numerics.Vector2(100, 0) - Headless.PointOf("drag"));
        Headless.Step(60);
        Assert.Equal((30, 7), (target.LeftCost, Owned(Arrow)));

        for (int i = 0; i < 6; i++) Shoot();
        Headless.Until(static () => GuideArrow.Instance!.Node.Active && !GUIManager.IsShow(LayoutType.TargetingView));
        int chest = MapBuildingConfig.GetRow(Straw)!.change_to_id[0];
        Tap(at: 300);                                        // comes late, and touches nothing
        Assert.Equal(chest, GuideArrow.Instance!.GetFollowObj?.Data.chest_id);
        Headless.Advance(4);
        Tap(at: 300);
        Headless.Advance(2);
        Assert.Equal(chest, GuideArrow.Instance!.GetFollowObj?.Data.chest_id);
        // The arrow has to survive a change of map: after the return it must point to the chest
        // again.
        GameFixture.Enter();
        GameFixture.Enter(Fair);
        CameraController.Instance!.TweenCameraPos(MapManager.Instance.DictSceneObjData.Values.Single(it => it.chest_id == chest), null);
        Headless.Until(() => GuideArrow.Instance!.GetFollowObj?.Data.chest_id == chest);
        OpenChestOf(target);
        Headless.Advance(3);
        Assert.False(GuideArrow.Instance!.Node.Active);

        static void Tap(float at)
        {
            Headless.Tap(new System.Numerics.Vector2(at, at));
            Headless.Step(5);
        }
    }

    [Fact]
    public void A_shot_whose_answer_is_lost_hits_once()
    {
        using var line = game.OverFaultyLine();
        var target = GoToFair(Straw);
        Open<TargetingView>(target);
        game.Give(Arrow, 3);
        // The shot reaches the server and only the answer goes missing. Whatever is sent again
        // must not count twice: 30 - 5 = 25 points and 3 - 1 = 2 arrows.
        line.Faults.Enqueue(Fault.AnswerLost);
        Shoot();
        Headless.Until(() => target.LeftCost < 30);
        Assert.Equal((25, 2), (target.LeftCost, Owned(Arrow)));
        Assert.False(game.Ask("hunting", new() { { "map_id", Fair }, { "building_id", target.id }, { "item_id", Ember } }));
    }

    [Fact]
    public void The_disc_stops_where_the_server_says_before_the_cork_hits()
    {
        var target = GoToFair(Gallery);
        var view = Open<TargetingVariantView>(target);
        Tap(view.btn_turn_cost);                             // without a cork
        Tap(view.btn_turn_max_damage);
        Headless.Step(90);
        Assert.Equal((100, 0f), (target.LeftCost, view.disc.Angle));

        game.Give(Cork, 2);
        game.Give(ItemIds.LuckyCork, 5);
        Tap(view.btn_turn_cost);
        // Comes while the first turn is under way and must not cost the second cork.
        Tap(view.btn_turn_cost);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // The cork is paid as soon as the answer is in, but the target keeps its 100 until the
        // shot lands.
        Assert.Equal((100, 1), (target.LeftCost, Owned(Cork)));
        Tap(view.mask);
        Headless.Until(() => target.LeftCost < 100);
        // The lit case is the one where the disc has stopped. It must agree with the result index
        // and with the points in turntable_random_cost.
        int slot = Array.FindIndex(view.cases, static it => it.image.Active);
        Assert.Equal((slot, 100 - MapBuildingConfig.GetRow(Gallery)!.turntable_random_cost[slot]), (TargetingVariantView.curResultIndex, target.LeftCost));
        // Each case takes 72 degrees, and the disc turns back by that much per slot: for slot 2 an
        // angle of 216 gives 216 + 144 = 360, so 0.
        Assert.Equal(0, (view.disc.Angle + 72 * slot) % 360, 1);

        // the best shot takes 20 each time; who leaves before it lands has shot all the same
        for (int left = target.LeftCost - 20; left > 0; left -= 20)
        {
            Tap(view.btn_turn_max_damage);
            Headless.Until(() => target.LeftCost == left);
            Headless.Step(5);
        }
        Tap(view.btn_turn_max_damage);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        view.Hide();
        Headless.Until(() => IsGone(target));
        OpenChestOf(target);
    }

    [Fact]
    public void A_refused_turn_of_the_disc_closes_it_and_is_no_shot()
    {
        using var line = game.OverFaultyLine();
        var view = Open<TargetingVariantView>(GoToFair(Gallery));
        game.Give(Cork, 1);
        line.Faults.Enqueue(Fault.Refused);
        Tap(view.btn_turn_cost);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TargetingVariantView));
        // The shot must not be heard before the server has agreed to it, and the refused cork
        // stays in the bag.
        Assert.DoesNotContain(SoundManager.audio_assets_config.gun_shoot, Headless.Sounds);
        Assert.Equal(1, Owned(Cork));
    }

    [Fact]
    public void The_owl_asks_until_the_answer_is_right_and_then_lets_the_player_shoot()
    {
        var owl = GoToFair(Owl);
        var data = TargetingQuestionDataManager.Instance;
        var view = Open<TargetingQuestionView>(owl);
        // The answers in the order of their buttons, which must be the same when the owl is asked
        // again after a wrong answer.
        string first = string.Join('|', view.lbl_answers.Select(static it => it.Text));
        Answer(1);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TargetingQuestionView));
        HearOwl();
        Assert.Equal((50, 0), (owl.LeftCost, data.GetAnswerProgressByUniqueId(owl.id)));

        Open<TargetingQuestionView>(owl);
        Assert.Equal(first, string.Join('|', view.lbl_answers.Select(static it => it.Text)));
        // Answer 0 is the right one. Each takes 5 points, so after five of them 30 are still
        // shown, as the fifth is taken off only when the owl has spoken.
        for (int answered = 1; answered <= 5; answered++)
        {
            Answer(0);
            Answer(1);                                       // too late
            Headless.Until(() => data.GetAnswerProgressByUniqueId(owl.id) == answered);
            Headless.Step(90);
        }
        Assert.Equal(30, owl.LeftCost);                      // what the last answer has changed waits for the owl
        HearOwl();
        Headless.Until(() => owl.LeftCost == 25);

        game.Give(ItemIds.LuckyCork, 2);
        // With all questions answered, the same tap on the owl opens the disc. The best shot takes
        // 15 here, so two lucky corks are enough for 25.
        var shots = Open<TargetingVariantView>(owl);
        Tap(shots.btn_turn_max_damage);
        Headless.Until(() => owl.LeftCost == 10);
        Headless.Step(5);
        Tap(shots.btn_turn_max_damage);
        Headless.Until(() => IsGone(owl));
        OpenChestOf(owl);

        void Answer(int answer)
        {
            // cfg_index says which answer is meant and list_index on which button it stands; the
            // two need not agree.
            int button = data.GetAnswerOrder(owl.id).answers.Single(it => it.cfg_index == answer).list_index;
            Tap(view.img_answers[button].Node);
        }
    }

    /// <summary>
    /// Sits through the owl's speech. The view gets 60 steps before the tap, and the story must be
    /// over before the map is tapped again.
    /// </summary>
    private static void HearOwl()
    {
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NPCAssistantView));
        Headless.Step(60);
        Headless.Tap(new System.Numerics.Vector2(640, 600));
        Headless.Until(static () => !StoryDataManager.Instance.is_story_playing);
        Headless.Step(60);
    }

    /// <summary>
    /// Headless.Tap wants a point on the screen, so the button's centre goes from its own space to
    /// the world and then through the UI camera.
    /// </summary>
    private static void Tap(Node button) => Headless.Tap(Camera.OfUi!.WorldToScreen(button.ToWorld(button.Rect!.Area.Centre)));

    /// <summary>What the target has left is taken home.</summary>
    private static void OpenChestOf(BaseGameObjectData target)
    {
        int id = MapBuildingConfig.GetRow(target.resource_id)!.change_to_id[0];
        var chest = MapManager.Instance.DictSceneObjData.Values.Single(it => it.chest_id == id);
        Headless.Step(120);
        // Contents with ids up to ItemIds.Exp are passed over, as the gain is measured by the
        // count in the bag.
        var content = MapChestConfig.GetRow(id)!.Contents.First(static it => it.ItemId > ItemIds.Exp);
        int before = Owned(content.ItemId);
        GameFixture.Tap(chest);
        Headless.Until(() => Owned(content.ItemId) == before + content.ItemNum);
    }

    private static bool IsGone(BaseGameObjectData thing) => MapManager.Instance.GetGameObjectData(thing.id) == null;
    private static int Owned(int item) => BagDataManager.Instance.GetItemCountById(item);

    /// <summary>
    /// Returns when no request is under way, which can be before the hit shows, so callers wait for
    /// LeftCost themselves. Without a shot in the bag it changes nothing.
    /// </summary>
    private static void Shoot()
    {
        Headless.Drag("drag", Headless.PointOf("drag_root") - Headless.PointOf("drag"));
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
    }

    /// <summary>
    /// T must be the view that the target opens at this stage; the owl changes from questions to
    /// the disc.
    /// </summary>
    private static T Open<T>(BaseGameObjectData target) where T : LayoutBase
    {
        GameFixture.Tap(target);
        var view = GameFixture.Opened<T>();
        Headless.Step(60);
        return view;
    }

    /// <summary>
    /// Level and event come before the entry to the fair. The data can be there before its object
    /// on the map is, and a tap needs the object, so the last wait must stay.
    /// </summary>
    private BaseGameObjectData GoToFair(int kind)
    {
        game.Login();
        game.RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.EnterInPeace();
        GameFixture.Enter(Fair);
        game.LiftFog();
        var target = MapManager.Instance.GetObjectDataByResourceID(kind, find_in_fog: true, out _)!;
        Headless.Until(() => target.mBaseGameObject != null);
        return target;
    }
}
