/*
 * Plays sowing, ripening and harvesting through simulated touches on a headless client, and checks
 * fields, gold, gems and bag afterwards. The constructor logs in, enters the home island and puts
 * the camera over the middle of the fields, which has to come first because On finds their points
 * on the screen through that camera. Work makes a whole gesture, the tap that opens a window and
 * the drag of its first tool, and Settle waits until no request is left. Checks between the two
 * see what the client reckons by itself, later ones what has become of it with the answer.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The four fields of the home island, worked on with a finger.</summary>
public sealed class CropPlayTests : IDisposable
{
    private const int Wheat = 10030, Field = 20018, SeedPrice = 3, Grows = 120;

    private readonly GameFixture game = new();
    private readonly BaseGameObjectData[] fields;

    public CropPlayTests()
    {
        game.Login();
        var map = GameFixture.Enter();
        fields = [.. map.GetBuildingBaseGameDataByResourceId(Field)];
        var middle = fields.Select(it => it.mBaseGameObject!.GetBaseWorldPos()).Aggregate((a, b) => a + b) / fields.Length;
        CameraController.Instance!.MoveCameraTo(middle.X, middle.Y);
        Headless.Step(2);
    }

    private static CropsDataManager Crops => CropsDataManager.Instance;
    private static int Gold => PlayerDataManager.Instance.GetGoldNum();
    private static int InBag => BagDataManager.Instance.GetItemCountById(Wheat);

    [Fact]
    public void One_drag_sows_all_fields_and_a_later_one_harvests_them()
    {
        Work(fields);
        // Checked before Settle: the client takes the price and starts the full time without
        // waiting for the request to end, and 300 - 4 * 3 leaves 288 gold.
        Assert.Equal(300 - 4 * SeedPrice, Gold);
        Assert.All(fields, it => Assert.Equal(Grows, Crops.GetRemainTime(Crops.GetCropsData(it.id)!)));
        Assert.Contains("crops", Headless.Sounds);
        Settle();

        // After the restart the ripe crops have to come from what the server kept. Without the
        // Settle above, the sowing might not have got there yet.
        game.Restart();
        game.Login();
        GameFixture.Enter();
        game.Advance(Grows);
        var again = MapManager.Instance.GetBuildingBaseGameDataByResourceId(Field);
        Headless.Until(() => ModelsOn(again).SequenceEqual(["crop10030", "crop10030", "crop10030", "crop10030"]));

        Work([.. again]);
        Assert.Equal(0, InBag);
        Settle();
        // The wheat comes with the answer and not with the drag: none before Settle, then 4 from
        // each of the 4 fields.
        Assert.Equal(16, InBag);
        Headless.Step(2);
        Assert.Empty(ModelsOn(again));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Seeds_tell_how_long_they_take_and_a_mixture_makes_that_shorter()
    {
        const int Faster = 1, Laboratory = 29009, Dew = 10577, Ink = 10576;
        Assert.Equal((Grows, "2 min", "10030 -"), Sow(fields[0]));
        game.RiseTo(13);
        game.Give(ItemIds.Gold, 5000);
        var again = GameFixture.EnterInPeace().GetBuildingBaseGameDataByResourceId(Field);
        game.Build(Laboratory);
        game.Give(Dew, 2);
        game.Give(Ink, 1);
        Assert.True(game.Ask("laboratory_buy", new() { { "buff_config_id", Faster } }));
        // 120 * 3 / 4 is 90 seconds, hence 1 min 30 s, and the slip colours it. At level 13 eight
        // seeds are open, and the dash is a place still locked.
        Assert.Equal((Grows * 3 / 4, "<color=#8AFF2B>1 min 30 s</color>", "10030 10031 10032 10033 10034 10035 10036 10037 -"), Sow(again[1]));

        // what the field takes, what the slip over the seeds says, and which seeds there are
        static (int, string, string) Sow(BaseGameObjectData field)
        {
            var place = field.mBaseGameObject!.GetBaseWorldPos();
            CameraController.Instance!.MoveCameraTo(place.X, place.Y);
            Headless.Tap(On(field));
            Headless.Step(30);
            string seeds = string.Join(' ', CropsPlantView.instance!.crops_item.Where(static it => it.Node.ActiveInTree).Select(static it => it.spr_lock_icon.Active ? "-" : $"{it.crops_id}"));
            Headless.Touch(Headless.PointOf("item1"));
            Headless.Step(10);
            // The slip is read while the finger holds the seed; the same touch then goes on to the
            // field and sows it.
            string slip = GUIManager.Live<CropsTipsInfoView>()!.lbl_total_time.Text;
            Headless.MoveTo(On(field));
            Headless.Release();
            Settle();
            return (Crops.GetRemainTime(Crops.GetCropsData(field.id)!), slip, seeds);
        }
    }

    [Fact]
    public void A_field_offers_every_seed_that_its_row_names()
    {
        MapBuildingConfig.GetRow(Field)!.compose_item_id = [.. Enumerable.Repeat(Wheat, 15)];
        fields[0].mBaseGameObject!.OnClick();
        Headless.Step(30);
        var seeds = CropsPlantView.instance!.crops_item;
        Assert.Equal(15, seeds.Count(static it => it.Node.ActiveInTree));
        // the last one can be sown, too
        var last = Headless.PointOf(seeds[^1].Node);
        Headless.Touch(last);
        Headless.MoveTo(On(fields[0]));
        Headless.Release();
        // CanCropsPlant holds for an empty field, so false means that the seed has landed.
        Assert.False(Crops.CanCropsPlant(fields[0].id));
    }

    [Fact]
    public void Who_needs_wheat_is_led_to_the_field_where_it_grows()
    {
        // The first field is harvested before the last one is sown, so the guide has to follow the
        // crop and cannot stop at a fixed field.
        foreach (var field in (BaseGameObjectData[])[fields[0], fields[^1]])
        {
            Assert.True(game.Ask("seed", new() { { "map_id", MapIds.Home }, { "item_id", field.id }, { "crop_id", Wheat } }));
            MapManager.Instance.ItemTipsGoto(Wheat);
            Headless.Step(120);
            var view = Camera.Main!.Node.Position;
            Assert.Same(field, fields.MinBy(it => Vector3.Distance(it.mBaseGameObject!.GetBaseWorldPos(), new(view.X, view.Y, 0))));
            game.Advance(Grows);
            Assert.True(game.Ask("harvest", new() { { "map_id", MapIds.Home }, { "item_id", field.id } }));
        }
    }

    [Fact]
    public void Every_field_under_the_finger_counts_whichever_was_tapped()
    {
        // the window over the nearest field covers the others
        BaseGameObjectData[] ordered = [.. fields.OrderBy(static it => On(it).Y)];
        // The field with the greatest Y is tapped and stays out of the drag, while the others are
        // sorted by X for a single sweep.
        var (others, tapped) = (ordered[..^1].OrderBy(static it => On(it).X).ToArray(), ordered[^1]);
        Work(tapped, others);
        Assert.Equal([tapped], fields.Where(static it => Crops.CanCropsPlant(it.id)));
        Settle();
        Work([tapped]);
        Settle();
        game.Advance(Grows);

        Work(tapped, others);
        Settle();
        Assert.Equal(others.Length, fields.Count(static it => Crops.CanCropsPlant(it.id)));
        // Three harvested fields with 4 wheat each make 12; the tapped one keeps its crop.
        Assert.Equal(12, InBag);
    }

    /// <summary>On a slow machine the finger is far away before the first frame of its drag.</summary>
    [Fact]
    public void The_way_from_the_tool_to_where_the_drag_is_first_seen_counts()
    {
        Headless.Tap(On(fields[0]));
        Headless.Step(30);
        var tool = Headless.PointOf("item1");
        Headless.Touch(tool);
        // This mirrors the tool at the field: from 100, with the field at 300, the finger jumps to
        // 500. No move ends on the field itself, so the seed has to land by the line between the
        // two points.
        Headless.MoveTo(2 * On(fields[0]) - tool);
        Headless.Release();
        Assert.True(Crops.GetRemainTime(Crops.GetCropsData(fields[0].id)!) > 0);
    }

    /// <summary>After a bad line the client asks for all that is on the island, whatever the player does meanwhile.</summary>
    [Fact]
    public void A_look_at_the_whole_island_leaves_what_is_just_being_sown()
    {
        Headless.Tap(On(fields[0]));
        Headless.Step(30);
        Headless.Touch(Headless.PointOf("item1"));
        Headless.MoveTo(On(fields[0]));
        // Asked between the move on to the field and the release, so the answer arrives in the
        // midst of the gesture. The small move after it carries the drag on.
        Assert.True(game.Ask("enter_map", new() { { "map_id", MapIds.Home }, { "again", 1 } }));
        Headless.MoveTo(On(fields[0]) + Vector2.One);
        Headless.Release();
        Settle();
        Assert.False(Crops.CanCropsPlant(fields[0].id));
        Assert.Equal(300 - SeedPrice, Gold);
    }

    [Fact]
    public void What_the_server_refuses_is_taken_back_once()
    {
        Work(fields[..1]);
        Settle();
        // the client forgets, the server does not
        Crops.RemoveCropsData(fields[0].id);
        Work(fields);
        Assert.Equal(300 - 5 * SeedPrice, Gold);
        Settle();
        // The first field is taken on the server, and all four sowings fail together: 285 gold
        // become 297 as 12 come back, while the very first seed stays paid.
        Assert.Equal(300 - SeedPrice, Gold);
        Assert.All(fields, it => Assert.True(Crops.CanCropsPlant(it.id)));

        // The server knows nothing of this crop. With no time given it counts as ripe, so the drag
        // harvests it and the refusal has to put it back.
        Crops.UpdateCropsData(new() { ItemId = fields[1].id, CropId = Wheat });
        Work(fields[1..]);
        Assert.True(Crops.CanCropsPlant(fields[1].id));
        Settle();
        Assert.True(Crops.IsRipe(fields[1].id));
        Assert.Equal(0, InBag);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void One_button_ripens_field_after_field(bool asks)
    {
        SettingManager.Instance.CurGemCostTips = asks;
        Work(fields);
        Settle();
        Headless.Tap(On(fields[0]));
        for (int left = fields.Length; left > 0; left--)
        {
            // the button is for the next field once the server has answered for the last
            Headless.Until(static () => !NetworkManager.Instance.IsPosting());
            Headless.Step(30);
            Assert.Equal(left, fields.Count(it => !Crops.IsRipe(it.id)));
            Headless.Tap("btn_speedup_gem");
            if (!asks) continue;
            Headless.Step(30);
            Headless.Tap("btn_ok");
        }
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CropsInfoView));
        Settle();
        // Each of the four fields costs 4 gems, which leaves 4 of 20.
        Assert.Equal((0, 20 - 4 * 4), (fields.Count(it => !Crops.IsRipe(it.id)), PlayerDataManager.Instance.GetGemNum()));
    }

    /// <summary>The view would fly off to who speaks, and take the tap along.</summary>
    [Fact]
    public void Nobody_begins_to_talk_between_a_harvest_and_the_next_seeds()
    {
        const int TaskList = 70015;
        var story = StoryDataManager.Instance;
        Work(fields);
        Settle();
        game.Advance(Grows);
        Work(fields);
        story.story_server_data.Remove(TaskList);
        story.TriggerStory(StoryConfig.GetRow(TaskList)!, 0);
        Headless.Advance(6);
        Assert.False(story.IsCurrentStoryPlaying());
        Work(fields);
        Assert.All(fields, static it => Assert.False(Crops.CanCropsPlant(it.id)));
        // The story is only put off: once the fields are sown it has to begin after all.
        Headless.Until(() => story.current_story_config?.id == TaskList, 20);
    }

    public void Dispose() => game.Dispose();

    /// <summary>Taps the first field, and drags what its window offers over all of them.</summary>
    private static void Work(IReadOnlyList<BaseGameObjectData> fields) => Work(fields[0], fields);

    /// <summary>
    /// The tapped field need not be among those dragged over. There must be at least one of these,
    /// since the finger first goes sideways, at the height of the tool, to the X of the first.
    /// </summary>
    private static void Work(BaseGameObjectData tapped, IEnumerable<BaseGameObjectData> fields)
    {
        Headless.Tap(On(tapped));
        Headless.Step(30);
        var tool = Headless.PointOf("item1");
        Headless.Touch(tool);
        // around the tapped field, which lies below the tool
        Headless.MoveTo(tool with { X = On(fields.First()).X });
        foreach (var field in fields) Headless.MoveTo(On(field));
        Headless.Release();
    }

    private static void Settle() => Headless.Until(static () => !NetworkManager.Instance.GetCurRequestAction(out _));

    /// <summary>
    /// The point holds only until the camera moves, so it is worked out anew for each use.
    /// </summary>
    private static Vector2 On(BaseGameObjectData field)
    {
        var ground = field.mBaseGameObject!.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    /// <summary>
    /// Goes through the children of each plant node in the order of the fields. An empty field adds
    /// no name, so after a harvest of all the row is empty.
    /// </summary>
    private static IEnumerable<string> ModelsOn(IEnumerable<BaseGameObjectData> fields) =>
        from field in fields let place = field.mBaseGameObject!.Node.InChildren<PlantCropsNode>()!.Node from i in Enumerable.Range(0, place.ChildCount) select place.Child(i).Name;
}
