using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whatever the player buys or wins finds its place on the home island, without a search.</summary>
public sealed class RoomTests : IDisposable
{
    private const int House = 20001, Fence = 20200, Cow = 20009, Hall = 21363, FirstOfServer = 1_000_000, LastLevel = 10, ClearedAtFirst = 8;
    private const int Grass = 10080, Wood = 10081, LastShownLevel = 8, NearYard = 14;

    /// <summary>The tasks that open the land beside the yard, by the level at which they are done.</summary>
    private static readonly Dictionary<int, int> gates = new() { [3] = 40102, [4] = 40106, [5] = 40104 };

    private readonly GameFixture game = new GameFixture(plenty: true).Login();

    public RoomTests() => GameFixture.Enter();

    // another one after each start
    private static MapManager Map => MapManager.Instance;

    private static Cell Yard => Map.GetBuildingBaseGameDataByResourceId(House)[0].logic_pos;

    private static MapCameraController Hand => MapCameraController.instance!;

    public void Dispose() => game.Dispose();

    /// <summary>The player clears the island around the house as they rise, and lets go of everything in the middle of the view, whatever stands there.</summary>
    [Fact]
    public void All_that_is_bought_level_by_level_stands_near_the_middle_of_the_view_at_once()
    {
        List<string> astray = [];
        game.LiftFog();
        for (int level = 1; level <= LastLevel; level++)
        {
            if (gates.TryGetValue(level, out int task)) game.Ask("gm", new() { { "gm", $"done {task}" } });
            ClearAround(Yard, ClearedAtFirst + level);
            LookAtYard();
            // a field that the level gives is not bought
            foreach (var row in MapBuildingConfig.config.Values.Where(it => it.tag is >= 1 and <= 6 && it.unlock.Contains(level) && RoleLevelConfig.GetRow(level)?.reward_id.Contains(it.id) != true))
            {
                var view = Camera.Main!.Node.Position;
                var (at, ground, stands) = Buy(row.id);
                var seen = Camera.Main.WorldToScreen(new(ground.X, ground.Y)) / Host.ScreenSize;
                var moved = (Camera.Main.Node.Position - view) / (CameraController.Instance!.MoveSpeed.X * Host.ScreenSize.X);
                if (!stands || seen.X is < 0.15f or > 0.85f || seen.Y is < 0.2f or > 0.75f || moved.Length() > 0.65f) astray.Add($"{row.id} of level {level}: {at}, {stands}, seen at {seen}, view moved by {moved}");
            }
        }
        Assert.True(astray.Count == 0, string.Join("\n", astray));
    }

    /// <summary>The fog lies where it still would, those who came in the first hour stand about, and nothing is cleared but what stories, tasks and building ask for.</summary>
    [Fact]
    public void Who_clears_no_more_than_is_asked_for_can_choose_where_all_that_is_asked_for_goes()
    {
        List<string> cramped = [];
        foreach (string story in StoryConfig.config.Values.Where(static it => it.id <= StoryConfig.EndOfIntroduction && it.map_id == MapIds.Home && it.res_name != "").Select(static it => it.res_name)) LetArrive(story);
        Gather(Grass, 3);
        for (int level = 1; level <= LastShownLevel; level++)
        {
            if (gates.TryGetValue(level, out int task)) OpenGate(task);
            Return();
            foreach (var row in MapBuildingConfig.config.Values.Where(it => it.unlock.Contains(level) && IsAskedFor(it)).OrderByDescending(static it => it.size_x))
            {
                List<Footprint> choice = [];
                foreach (var place in GameFixture.PlacesFor(row.id).Where(it => it.DistanceTo(Yard) <= NearYard * NearYard).Select(it => new Footprint(it, new(row.size_x, row.size_y))))
                    if (!choice.Exists(place.Overlaps)) choice.Add(place);
                LookAtYard();
                var (at, _, stands) = Buy(row.id);
                if (!stands || choice.Count < 2 || at.DistanceTo(Yard) > NearYard * NearYard) cramped.Add($"{row.id} of level {level}: {at}, {stands}, {choice.Count} places");
                if (row.IsBuiltInSteps) Gather(Wood, 5);
            }
        }
        Assert.True(cramped.Count == 0, string.Join("\n", cramped));
    }

    /// <summary>There is none for the hall on the first day.</summary>
    [Fact]
    public void Who_clears_what_the_arrow_shows_gets_room_in_the_end()
    {
        int cleared = 0;
        for (; !Buy(Hall).Stands; cleared++)
        {
            Assert.True(cleared < 9 && GuideArrow.Instance!.GetFollowObj is { Data.type: OBJECT_TYPE.RESOURCE }, $"{cleared} cleared, then nothing");
            Assert.True(Clear(GuideArrow.Instance!.GetFollowObj!.Data));
            Headless.Step(30);
        }
        Assert.True(cleared > 0);
    }

    [Fact]
    public void A_cow_that_was_won_is_offered_the_meadow_and_not_the_pier_that_is_in_view()
    {
        var pier = Map.Logic2WorldPos(13, 4);
        game.Ask("gm", new() { { "gm", $"prize {Cow} 1" } });
        CameraController.Instance!.MoveCameraTo(pier.X, pier.Y);
        Headless.Step(30);
        Headless.Tap("btn_prize");
        Headless.Step(30);
        Headless.Tap("btnClaim");
        Headless.Step(30);
        var cow = Hand.CurEditingObj!;
        Assert.InRange(cow.GetLogicPosition().y, 6, 18);
        Headless.Tap("btn_ok");
        Settle();
        Assert.Contains(Map.GetBuildingBaseGameDataByResourceId(Cow), it => it.id >= FirstOfServer);
    }

    /// <summary>One fence goes from cell to cell, wherever no fog, water or rock is to be seen.</summary>
    [Fact]
    public void What_looks_free_is_free_and_what_looks_taken_is_taken()
    {
        var fence = Map.GetBuildingBaseGameDataByResourceId(Fence)[0];
        List<string> different = [];
        foreach (int cell in Enumerable.Range(0, Map.GetMapWidth() * Map.GetMapHeight()))
        {
            var at = Map.Index2Pos(cell);
            if (MapGridDataManager.Instance.GetGridBlockType(at.x, at.y) is BlockType.HardBlock or BlockType.Fog) continue;
            bool looks_free = FreeGround(at);
            if (looks_free != game.Ask("move", new() { { "map_id", MapIds.Home }, { "item_id", fence.id }, { "x", at.x }, { "y", at.y }, { "rotate", 0 } })) different.Add($"{at} {looks_free} {MapGridDataManager.Instance.GetRegistObj(at.x, at.y)?.resource_id}");
        }
        Assert.Empty(different);

        bool FreeGround(Cell at) => MapGridDataManager.Instance.GetGridBlockType(at.x, at.y) == BlockType.None || at == fence.logic_pos;
    }

    private static void Settle() => Headless.Until(static () => !NetworkManager.Instance.GetCurRequestAction(out _));

    /// <summary>What a farm lives on, and what some task wants to see.</summary>
    private static bool IsAskedFor(MapBuildingConfig row) => !row.IsAnimal && (row.tag is >= 1 and <= 3 || row.tag == 4 && TaskSubConfig.config.Values.Any(goal => goal.Kind == GoalKind.Place && goal.Target == row.id));

    /// <summary>Whom a story leaves on the map.</summary>
    private void LetArrive(string story)
    {
        List<NPCSavePositionTrigger> steps = [];
        ObjectPoolManager.Instance().GetObjectSync(StoryDataManager.story_bundle_name, story, false)!.InChildren(steps, inactive: true);
        foreach (var step in steps)
            Assert.True(game.Ask("create_npc", new() { { "map_id", MapIds.Home }, { "x", step.position.x }, { "y", step.position.y }, { "npc_id", step.resource_id }, { "rotate", 0 }, { "item_id", Map.GetUniqueID() + step.resource_id } }));
    }

    /// <summary>Clears the gate of a task, and what else that asks for.</summary>
    private void OpenGate(int task)
    {
        foreach (int before in TaskMainConfig.GetRow(task)!.condition) game.Ask("gm", new() { { "gm", $"done {before}" } });
        foreach (var goal in TaskMainConfig.GetRow(task)!.sub_task_ids.Select(static it => TaskSubConfig.GetRow(it)!))
        {
            if (goal.Kind == GoalKind.Clear) Assert.True(Clear(Map.DictSceneObjData.Values.First(it => it.type == OBJECT_TYPE.RESOURCE && it.resource_id == goal.Target)));
            else Gather(goal.Target, goal.demand);
        }
    }

    /// <summary>Clears the nearest things that yield an item.</summary>
    private void Gather(int item, int count)
    {
        int enough = BagDataManager.Instance.GetItemCountById(item) + count;
        foreach (var thing in Map.DictSceneObjData.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && it.YieldsFirst(item) && !it.IsLocked()).OrderBy(it => it.logic_pos.DistanceTo(Yard)).ToList())
        {
            if (BagDataManager.Instance.GetItemCountById(item) >= enough) return;
            Clear(thing);
        }
    }

    private bool Clear(BaseGameObjectData thing) => game.Ask("mine", new() { { "map_id", MapIds.Home }, { "item_id", thing.id }, { "mine_power", thing.LeftCost } });

    /// <summary>Sees the fog as the server has it.</summary>
    private void Return()
    {
        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        Headless.Until(() => Map.GetBuildingBaseGameDataByResourceId(House).Count > 0);
    }

    private void ClearAround(Cell middle, int radius)
    {
        foreach (var thing in Map.DictSceneObjData.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && !it.IsLocked() && it.logic_pos.DistanceTo(middle) <= radius * radius).ToList())
            Clear(thing);
    }

    private static void LookAtYard()
    {
        var yard = Map.Logic2WorldPos(Yard.x, Yard.y);
        CameraController.Instance!.MoveCameraTo(yard.X, yard.Y);
    }

    /// <summary>Lets go of it in the middle of the view, and agrees to where it is offered: there, or in the green frame.</summary>
    private static (Cell At, Vector3 Ground, bool Stands) Buy(int building)
    {
        GameFixture.DragOut(building);
        if (Node.FindActive("RoomOutline") is { } frame)
        {
            var size = Hand.CurEditingObj!.GetSize();
            var corner = Map.World2LogicPos(frame.LocalPosition);
            Headless.Step(30);
            var middle = Map.Logic2WorldPos(corner.x + size.x / 2f, corner.y + size.y / 2f);
            Headless.Tap(Camera.Main!.WorldToScreen(middle));
            Headless.Step(30);
        }
        var (at, ground) = (Hand.CurEditingObj!.GetLogicPosition(), Hand.CurEditingObj.GetBaseWorldPos());
        Headless.Tap("btn_ok");
        if (Hand.CurEditingObj != null) Hand.CancelBuilding();
        Settle();
        return (at, ground, Map.GetBuildingBaseGameDataByResourceId(building).Exists(it => it.logic_pos == at && it.id >= FirstOfServer));
    }
}
