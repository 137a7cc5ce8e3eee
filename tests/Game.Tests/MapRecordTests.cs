/*
 * Checks the record of a map object and what follows from it: defaults on reading, ground and
 * rotation, server updates, clearing, locks and drawing order. Objects come from Put in MapTest,
 * and a lock finds its object by id through the map, so that object has to be on the map to count.
 * Drawing orders are worked out in a frame, which Headless.Step has to run before they can be
 * compared.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class MapRecordTests() : MapTest(16, 16)
{
    [Fact]
    public void A_map_file_fills_in_what_it_leaves_out()
    {
        // The unknown key "later" must be passed over, and the empty second object shows the
        // defaults.
        var map = Json.Read<MapSaveData>("""
            {"width":30,"height":22,"scene_id":12,"actor_light_color":{"r":1,"g":0.5,"b":0,"a":1},"later":true,
             "obj_json_data":[{"id":7,"logic_pos":{"x":3,"y":4},"type":2,"resource_id":20001,"rotate":1,"lock_gameobject_ids":[0,17]},{}]}
            """);
        Assert.True(map.isIsometric);
        Assert.Equal(0.5f, map.actor_light_color.G);
        var (house, empty) = (map.obj_json_data[0], map.obj_json_data[1]);
        Assert.Equal((new Cell(3, 4), OBJECT_TYPE.BUILD, OBJ_ROTATE.RIGHT), (house.logic_pos, house.type, house.rotate));
        Assert.Equal((true, -1), (empty.show_lock_task_window, empty.rift_group_id));

        // Id 0 and an id that is not on the map lock nothing; the house is locked once 17 is put
        // down.
        Assert.False(house.IsLocked());
        Put(Bush, 0, 0, id: 17);
        Assert.True(house.IsLocked());
    }

    [Fact]
    public void Ground_turns_with_its_object_and_an_animal_is_drawn_as_one_cell()
    {
        var (house, cow) = (Put(House, 10, 4), Put(Cow, 1, 1));
        // Half the size, in whole numbers, is added to the corner: 10 + 2 / 2 = 11 and 4 + 3 / 2 =
        // 5.
        Assert.Equal(new(11, 5), house.GetCenterPos());
        Assert.True(house.CanRotate());
        house.SetRotate(OBJ_ROTATE.RIGHT);
        Assert.Equal((new Cell(3, 2), new Cell(3, 2)), (house.GetSize(), house.GetSortingSize()));
        Assert.Equal((new Cell(2, 2), new Cell(1, 1)), (cow.GetSize(), cow.GetSortingSize()));
        Assert.True(house.IsInRegion(new(10, 4), new(1, 1)));
        // Turned, the house covers x 10 to 12, and this region ends at x 9, so they touch without
        // overlapping.
        Assert.False(house.IsInRegion(new(8, 4), new(2, 2)));
    }

    [Fact]
    public void The_servers_word_moves_what_is_shown_and_turns_only_what_is_not_shown_yet()
    {
        var item = new Player.MapItem { ItemId = 3, ResourceId = House, X = 5, Y = 6, Rotate = 1, LeftCost = 9, Outputs = [10060], ResourceType = 2 };
        // Both records get the same message; the one without a shown object takes over place and
        // rotation at once.
        var (entering, shown) = (Put(House, 1, 1, id: 3, shown: false), Put(House, 9, 9, id: 4));
        entering.UpdateDatasFromServer(item);
        Assert.Equal((new Cell(5, 6), OBJ_ROTATE.RIGHT, 9), (entering.logic_pos, entering.rotate, entering.LeftCost));

        Grid.UnRegisterObject(shown);
        shown.UpdateDatasFromServer(item);
        // The shown one keeps its rotation, and the new place goes to ServerLogicPos of its
        // object.
        Assert.Equal((OBJ_ROTATE.LEFT, new Cell(5, 6)), (shown.rotate, shown.mBaseGameObject!.ServerLogicPos));
        Assert.Null(Grid.GetRegistObj(9, 9));
        shown.DestoryGameObject(now: true);
        Assert.Null(shown.mBaseGameObject);
    }

    [Fact]
    public void Ripe_plants_and_what_has_a_tool_for_it_can_be_cleared()
    {
        Assert.True(Put(Oak, 1, 1).IsCanMine());
        Assert.False(Put(Stump, 5, 1).IsCanMine());
        Assert.False(Put(House, 5, 5).IsCanMine());
        var field = Put(MineField, 9, 9);
        // Without crop data a mine field cannot be cleared, and its cost is given as 999.
        Assert.Equal((false, 999), (field.IsCanMine(), field.GetMineLeftCost()));
        int now = TimeManager.Instance.GetServerTime();
        // The crop id names a resource row, here the bush, and that row then serves as the field's
        // mine config.
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = field.id, CropId = Bush, EndTime = now + 5, LeftCost = 4 });
        Assert.False(field.IsCanMine());
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = field.id, CropId = Bush, EndTime = now, LeftCost = 4 });
        Assert.Equal((true, 4, Bush), (field.IsCanMine(), field.GetMineLeftCost(), field.GetMineConfig()!.id));
    }

    [Fact]
    public void What_something_stood_in_front_of_is_free_as_soon_as_that_has_gone()
    {
        var (thorns, chest) = (Put(Bush, 1, 1), Put(Chest, 2, 1));
        chest.lock_gameobject_ids = [0, thorns.id];
        var looks = new Node("lid", chest.mBaseGameObject!.Node).Add<SpriteRenderer>();
        var touched = looks.Node.Add<HitShape>();
        // The part was added after the chest was shown; setting the style makes the lock reach its
        // hit shape.
        chest.mBaseGameObject.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        Assert.False(touched.Enabled);
        Map.DestroyGameObject(thorns.id, now: false);
        Assert.True(touched.Enabled);
    }

    [Fact]
    public void Orders_leave_room_for_parts_and_change_once_a_frame()
    {
        var (far, near, path) = (Put(Bush, 5, 1), Put(Bush, 2, 1), Put(Path, 8, 8));
        new Node("roof", far.mBaseGameObject!.Node).Add(new SpriteRenderer()).Node.Add(new RenderOrderOffset { Offset = 2 });
        int sorted = 0;
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_UPDATE_ALL_UNIT_SORTING_ORDER, _ => sorted++);
        Headless.Step(3);
        // The far bush has a part at offset 2 and so takes 11000 to 11002, which puts the near one
        // at 11003. Three frames pass with a single sort.
        Assert.Equal((11000, 11003, 10000, 1), (far.GetSortingOrder(), near.GetSortingOrder(), path.GetSortingOrder(), sorted));

        near.type = OBJECT_TYPE.BalloonGift;
        // The flag asks for a new sort in the next frame; as a balloon gift the bush gets 100 more
        // than its earlier 11003.
        Map.sorting_order_dirty = true;
        Headless.Step();
        Assert.Equal(11103, near.mBaseGameObject!.render_order);
    }
}
