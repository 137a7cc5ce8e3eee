using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whatever the player buys or wins finds its place on the home island, without a search.</summary>
public sealed class RoomTests : IDisposable
{
    private const int House = 20001, Fence = 20200, Cow = 20009, FirstOfServer = 1_000_000, LastLevel = 10, ClearedAtFirst = 8;

    /// <summary>The tasks that open the land beside the yard, by the level at which they are done.</summary>
    private static readonly Dictionary<int, int> gates = new() { [3] = 40102, [5] = 40104, [7] = 40106 };

    private readonly GameFixture game = new GameFixture(plenty: true).Login();
    private readonly MapManager map = GameFixture.Enter();

    private static MapCameraController Hand => MapCameraController.instance!;

    public void Dispose() => game.Dispose();

    /// <summary>The player clears the island around the house as they rise, and lets go of everything in the middle of the view, whatever stands there.</summary>
    [Fact]
    public void All_that_is_bought_level_by_level_stands_near_the_middle_of_the_view_at_once()
    {
        List<string> astray = [];
        game.LiftFog();
        var house = map.GetBuildingBaseGameDataByResourceId(House)[0].logic_pos;
        for (int level = 1; level <= LastLevel; level++)
        {
            if (gates.TryGetValue(level, out int task)) game.Ask("gm", new() { { "gm", $"done {task}" } });
            ClearAround(house, ClearedAtFirst + level);
            foreach (var row in MapBuildingConfig.config.Values.Where(it => it.tag is >= 1 and <= 6 && it.unlock.Contains(level)))
            {
                var view = Camera.Main!.Node.Position;
                DragOut(row.id);
                var building = Hand.CurEditingObj!;
                var (at, ground) = (building.GetLogicPosition(), building.GetBaseWorldPos());
                var seen = Camera.Main.WorldToScreen(new(ground.X, ground.Y)) / Host.ScreenSize;
                var moved = (Camera.Main.Node.Position - view) / (CameraController.Instance!.MoveSpeed.X * Host.ScreenSize.X);
                Headless.Tap("btn_ok");
                if (Hand.CurEditingObj != null) Hand.CancelBuilding();
                Settle();
                bool stands = map.GetBuildingBaseGameDataByResourceId(row.id).Exists(it => it.logic_pos == at && it.id >= FirstOfServer);
                if (!stands || seen.X is < 0.15f or > 0.85f || seen.Y is < 0.2f or > 0.75f || moved.Length() > 0.5f) astray.Add($"{row.id} of level {level}: {at}, {stands}, seen at {seen}, view moved by {moved}");
            }
        }
        Assert.True(astray.Count == 0, string.Join("\n", astray));
    }

    [Fact]
    public void A_cow_that_was_won_is_offered_the_meadow_and_not_the_pier_that_is_in_view()
    {
        var pier = map.Logic2WorldPos(13, 4);
        game.Ask("gm", new() { { "gm", $"prize {Cow} 1" } });
        CameraController.Instance!.MoveCameraTo(pier.X, pier.Y);
        Headless.Step(30);
        Headless.Tap("btn_prize");
        Headless.Step(30);
        Headless.Tap("btnClaim");
        Headless.Step(30);
        var cow = Hand.CurEditingObj!;
        Assert.InRange(cow.GetLogicPosition().y, 6, 12);
        Headless.Tap("btn_ok");
        Settle();
        Assert.Contains(map.GetBuildingBaseGameDataByResourceId(Cow), it => it.id >= FirstOfServer);
    }

    /// <summary>One fence goes from cell to cell, wherever no fog, water or rock is to be seen.</summary>
    [Fact]
    public void What_looks_free_is_free_and_what_looks_taken_is_taken()
    {
        var fence = map.GetBuildingBaseGameDataByResourceId(Fence)[0];
        List<string> different = [];
        foreach (int cell in Enumerable.Range(0, map.GetMapWidth() * map.GetMapHeight()))
        {
            var at = map.Index2Pos(cell);
            if (MapGridDataManager.Instance.GetGridBlockType(at.x, at.y) is BlockType.HardBlock or BlockType.Fog) continue;
            bool looks_free = FreeGround(at);
            if (looks_free != game.Ask("move", new() { { "map_id", MapIds.Home }, { "item_id", fence.id }, { "x", at.x }, { "y", at.y }, { "rotate", 0 } })) different.Add($"{at} {looks_free} {MapGridDataManager.Instance.GetRegistObj(at.x, at.y)?.resource_id}");
        }
        Assert.Empty(different);

        bool FreeGround(Cell at) => MapGridDataManager.Instance.GetGridBlockType(at.x, at.y) == BlockType.None || at == fence.logic_pos;
    }

    private static void Settle() => Headless.Until(static () => !NetworkManager.Instance.GetCurRequestAction(out _));

    private void ClearAround(Cell middle, int radius)
    {
        foreach (var thing in map.DictSceneObjData.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && !it.IsLocked() && it.logic_pos.DistanceTo(middle) <= radius * radius).ToList())
            game.Ask("mine", new() { { "map_id", MapIds.Home }, { "item_id", thing.id }, { "mine_power", thing.LeftCost } });
    }

    /// <summary>Out of the shop, to the middle of the view.</summary>
    private static void DragOut(int building)
    {
        MarketView.Show(building);
        Headless.Until(static () => GUIManager.Instance.GetLayoutData(LayoutType.MarketView)!.LayoutIntance() is MarketView { is_open_animate: false });
        var shop = (MarketView)GUIManager.Instance.GetLayoutData(LayoutType.MarketView)!.LayoutIntance()!;
        var cell = Enumerable.Range(0, 60).Select(it => shop.gv_market.GetItemByIndex(it)?.Get<MarketUIItem>()).First(it => it?.building_id == building)!;
        var start = Headless.PointOf(cell.handle.Node);
        Headless.Touch(start);
        Headless.MoveTo(start + new Vector2(400, 0));
        Headless.MoveTo(Host.ScreenSize / 2);
        Headless.Release();
        Headless.Step(25);
    }
}
