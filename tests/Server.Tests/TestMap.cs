/*
 * Lays out a small map and the tables for what stands on it or can be built there. TestContent
 * calls Write with its own save function for the tables, while the scene, fog and block files go
 * straight into SavedMap. The constants tie the two together: a test names an object or a building
 * by them, and the scene or the rows hold the same number. Building, Animal and Resource fill in
 * the plain rows, and rows that need more are written out in full.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Six pieces of fog in a row, from clear ground on the left to a shore on the right. Each map is the same.</summary>
internal static class TestMap
{
    /// <summary>
    /// These number single objects in the scene and are what a request sends as item_id. The
    /// constants below are kinds of building instead: Tent is object 9, and its kind is that of a
    /// Fence.
    /// </summary>
    public const int Grass = 1, Berries = 2, Oak = 3, FarTree = 4, Bridge = 5, Mound = 6, GuardedChest = 7, FarChest = 8, Tent = 9, Barrow = 10, Marla = 11, Barrel = 12;
    public const int Fence = 20200, Cart = 20210, Hen = 20013, Arch = 20209, Field = 20018, Gazebo = 20168, Bed = 20033, WildPatch = 20028, Mill = 20003, Hut = 20002, Laboratory = 29009, Academy = 29010, Statue = 21007, Stove = 20024;
    public const int Stall = 21010, Cock = 21011, Goat = 21013, Lantern = 24003, View = 24004, LastView = 24069;
    public const int Cow = 20009, Yard = 20097, Trough = 20021, Well = 20030;

    public static void Write(string folder, Action<string, object> save)
    {
        // Costs are chosen to differ: one stroke of power 1 clears Grass, while the Oak takes 20.
        // Berries give 2 to 4 Wheat and come with a repair_time. For 30101 the change lists run
        // side by side, so 30001 goes with Fence and the first two results with 0.
        save("MapResource", new MapResourceList
        {
            configs =
            {
                Resource(30001, cost: 1),
                Resource(30014, cost: 20),
                new()
                {
                    id = 30060, kind = 1, mine_type = 5, cost = 3, repair_time = 3600,
                    output_id = [TestContent.Wheat], output_num = [2], output_num_upper = [4],
                },
                new() { id = 30101, size_x = 1, size_y = 1, mine_type = 1, cost = 2, change_id = [0, 0, Fence], change_to_id = [Gazebo, 80002, 30001], chest_model_id = [0, 2] },
                new() { id = 30100, size_x = 1, size_y = 1, mine_type = 1, cost = 2, unlock_fog = 1, change_to_id = [80001] },
            },
        });
        // Id 5 is the trader_id that Marla has in the scene.
        save("OrderBusinessman", new OrderBusinessmanList { configs = { new() { id = 5, normal_ids = [TestContent.Wheat], normal_nums = [3], special_id = TestContent.Bread, special_num = 1 } } });
        // Lists go by position. A Field costs 10, then 20, then 30, and its unlock and max_num
        // pair up as one at level 1 and three from level 2. The Mill's queue has two free places
        // and a third for 5. Where change_to_id is set, it must name a row that exists here, in
        // MapResource or in MapChest.
        save("MapBuilding", new MapBuildingList
        {
            configs =
            {
                new() { id = 20152, unlock_fog = 1, stage_cost = { new() { Items = [1, 2] }, new() { Items = [2] } }, rewards = [10, 20] },
                Building(Fence, price: 5),
                new() { id = Cart, size_x = 2, size_y = 1, tag = 6, price_type = ItemIds.Gem, price = [2], rotatable = 1 },
                new() { id = Field, size_x = 2, size_y = 2, tag = 1, price_type = ItemIds.Gold, price = [10, 20, 30], unlock = [1, 2], max_num = [1, 3], stage_cost = { new() } },
                Animal(Hen, price: 100, BuildType.Poultry, TestContent.Egg, room: 0),
                Animal(Cow, price: 0, BuildType.Livestock, TestContent.Milk, room: 2),
                Animal(Well, price: 0, BuildType.AutoOutput, TestContent.Wheat, room: 2, life: 0),
                Building(Yard, price: 0, kind: BuildType.PoultryYard),
                new() { id = Trough, type = (int)BuildType.Food, size_x = 1, size_y = 1, tag = 1, price_type = ItemIds.Gold, price = [0], total_cost = 9 },
                Building(Arch, price: 301),
                Building(Stall, price: 1, kind: BuildType.Decorate),
                new() { id = Cock, type = (int)BuildType.CheckChange, size_x = 1, size_y = 1, tag = 5, price_type = ItemIds.Gold, price = [1], change_id = [0], change_to_id = [Goat] },
                new() { id = Goat, type = (int)BuildType.CheckChange, size_x = 1, size_y = 1 },
                Building(Lantern, price: 1),
                Building(LastView, price: 1),
                new()
                {
                    id = View, type = (int)BuildType.Camera, size_x = 1, size_y = 1, tag = 5, price_type = ItemIds.Gold, price = [1], total_cost = 2,
                    turntable_cost_item = ItemIds.Energy, turntable_cost_count = 3, compose_item_id = [TestContent.Keepsake], change_id = [0], change_to_id = [LastView],
                },
                new() { id = Bed, type = (int)BuildType.Plant, size_x = 1, size_y = 1, tag = 1, price_type = ItemIds.Gold, price = [0], storable = 1, compose_item_id = [TestContent.Wheat, TestContent.Bread], compose_item_num = [4, 1] },
                new() { id = WildPatch, type = (int)BuildType.PlantMine, size_x = 1, size_y = 1, tag = 1, price_type = ItemIds.Gold, price = [0], compose_item_id = [30014], compose_item_num = [1] },
                Building(Orders.Board, price: 0, kind: BuildType.OrderBoard),
                Building(Laboratory, price: 0, kind: BuildType.Laboratory),
                Building(Academy, price: 0, kind: BuildType.Academy),
                Building(Statue, price: 0, kind: BuildType.Trimming),
                Building(Trips.Pier, price: 0, kind: BuildType.Island),
                new() { id = IslandConfigEx.ship_id, unlock = [1, 2], price_type = ItemIds.Gold, price = [0, 50], worker_num = 1 },
                Building(Hut, price: 0, kind: BuildType.Worker, workers: 1),
                Building(Mill, price: 0, kind: BuildType.Compose, workers: 1, makes: [TestContent.Flour, TestContent.Bread], queue: [0, 0, 5]),
                new()
                {
                    id = Stove, type = (int)BuildType.Melt, size_x = 1, size_y = 1, tag = 3, price_type = ItemIds.Gold, price = [0],
                    compose_item_id = [TestContent.Flour], compose_item_num = [2], melt_point = 10, melt_cd = 600, melt_from = [TestContent.Wheat, TestContent.Bread],
                },
                new() { id = Gazebo, size_x = 2, size_y = 2, storable = 1 },
                new() { id = 20176, type = (int)BuildType.Bomb_Static, size_x = 1, size_y = 1 },
                new() { id = 20128, type = (int)BuildType.AirShipBomb, size_x = 1, size_y = 1 },
            },
        });
        // The stage_cost lists above hold ids of these rows. The first stage of 20152 takes rows 1
        // and 2, together 3 Wheat and 1 Bread; the second takes row 2 alone, 1 Wheat and 1 Bread.
        save("MapBuildingCost", new MapBuildingCostList
        {
            configs = { new() { id = 1, cost_ids = [TestContent.Wheat], cost_nums = [2] }, new() { id = 2, cost_ids = [TestContent.Wheat, TestContent.Bread], cost_nums = [1, 1] } },
        });
        save("MapBuildingDecorate", new MapBuildingDecorateList { configs = { new() { id = Stall, cost = [1, 2], change_to = [0, 0, Goat] } } });
        // Cost and reward pair by position: 2 Wheat with 1 gem, 5 Wheat with 9. The amounts differ
        // so that a test can tell which step was paid.
        save("GloballySharedResource", new GloballySharedResourceList
        {
            configs = { new() { id = Lantern, cost_id = TestContent.Wheat, cost_num = [2, 5], rewards = { new() { id = ItemIds.Gem, num = 1 }, new() { id = ItemIds.Gem, num = 9 } } } },
        });
        // A power of 15 is below the Oak's cost of 20 and one of 30 is above it. Bomb 1 is paid
        // with an item and the others with 2, 5 and 7 gems, so the price tells which was used.
        save("Bomb", new BombList
        {
            configs =
            {
                new() { id = 1, type = 1, cost_id = 10099, power = 15 }, new() { id = 2, type = 2, cost_id = ItemIds.Gem, cost_num = 2, power = 15 },
                new() { id = 3, type = 3, cost_id = ItemIds.Gem, cost_num = 5, power = 30 }, new() { id = 4, type = 4, cost_id = ItemIds.Gem, cost_num = 7, power = 30 },
            },
        });
        save("NPC", new NPCList { configs = { new() { id = 201, item_cost = 1, get_exp = 3 } } });
        save("MapChestModel", new MapChestModelList { configs = { new() { id = 1, size_x = 1, size_y = 1 }, new() { id = 2, size_x = 1, size_y = 1 } } });
        // Outputs pair by position, so 80001 holds 50 gold and 1 Wheat. 80002 names 30001 as what
        // comes after it, which ties it to the Grass row.
        save("MapChest", new MapChestList
        {
            configs =
            {
                new() { id = 80001, show_model_id = 1, output_id = [ItemIds.Gold, TestContent.Wheat], output_num = [50, 1] },
                new() { id = 80002, show_model_id = 1, output_id = [ItemIds.Gold], output_num = [50], change_to_id = [30001] },
            },
        });

        Directory.CreateDirectory($"{folder}/SavedMap");
        // The numbers are the ids of the Map table in TestContent, and each needs all three files.
        foreach (var map in new[] { 1, 2, 3, 4 })
        {
            // Single braces belong to the JSON, and double ones insert a value. The Barrel is the
            // only object that differs: a Fence on map 1 and a static bomb, 20176, elsewhere.
            // GuardedChest is locked by Grass through its object id. Cell 2,0 has to stay empty,
            // because tests build there. An x divided by 4 gives the fog piece: Oak at 5 is in the
            // second, FarTree at 13 in the fourth.
            File.WriteAllText($"{folder}/SavedMap/scene_map_{map}", $$"""
                {
                  "width": 24, "height": 4, "scene_id": {{map}},
                  "obj_json_data": [
                    { "id": {{Grass}}, "type": 1, "resource_id": 30001, "logic_pos": { "x": 3, "y": 0 } },
                    { "id": {{Berries}}, "type": 1, "resource_id": 30060, "logic_pos": { "x": 1, "y": 1 } },
                    { "id": {{GuardedChest}}, "type": 4, "resource_id": 1, "chest_id": 80001, "logic_pos": { "x": 0, "y": 3 }, "lock_gameobject_id": {{Grass}} },
                    { "id": {{Tent}}, "type": 2, "resource_id": 20200, "logic_pos": { "x": 0, "y": 0 } },
                    { "id": {{Mound}}, "type": 1, "resource_id": 30100, "logic_pos": { "x": 2, "y": 2 } },
                    { "id": {{Barrow}}, "type": 1, "resource_id": 30101, "logic_pos": { "x": 3, "y": 3 } },
                    { "id": {{Barrel}}, "type": 2, "resource_id": {{(map == 1 ? Fence : 20176)}}, "logic_pos": { "x": 6, "y": 3 } },
                    { "id": {{Oak}}, "type": 1, "resource_id": 30014, "logic_pos": { "x": 5, "y": 0 } },
                    { "id": {{FarTree}}, "type": 1, "resource_id": 30001, "logic_pos": { "x": 13, "y": 1 } },
                    { "id": {{FarChest}}, "type": 4, "resource_id": 1, "chest_id": 80001, "logic_pos": { "x": 14, "y": 1 } },
                    { "id": {{Bridge}}, "type": 2, "resource_id": 20152, "status": 1, "logic_pos": { "x": 17, "y": 1 } },
                    { "id": {{Marla}}, "type": 5, "resource_id": 201, "trader_id": 5, "status": 1, "logic_pos": { "x": 0, "y": 2 } }
                  ]
                }
                """);
            // One byte for each piece from left to right, where 0 is clear and 2 is fog. Only x
            // from 0 to 3 is open at the start.
            File.WriteAllBytes($"{folder}/SavedMap/fog_data_{map}", [0, 2, 2, 2, 2, 2]);
            // One byte for each cell, row by row, 96 in all. A remainder of 23 is the last column,
            // so bytes 23, 47, 71 and 95 are blocked and form the shore. Width and height must
            // agree with the scene above.
            File.WriteAllBytes($"{folder}/SavedMap/block_data_{map}", [.. Enumerable.Range(0, 24 * 4).Select(i => (byte)(i % 24 == 23 ? 1 : 0))]);
        }
    }

    /// <summary>
    /// The sale price is half the price in whole numbers: a Fence for 5 sells for 2, a Stall for 1
    /// sells for 0. Each product in makes gets an amount of 1, which keeps the two lists equally
    /// long; without makes both are empty.
    /// </summary>
    private static MapBuildingConfig Building(int id, int price, BuildType kind = default, int workers = 0, int[]? makes = null, int[]? queue = null) => new()
    {
        id = id, type = (int)kind, size_x = 1, size_y = 1, tag = 5, price_type = ItemIds.Gold, price = [price], storable = 1, sale_price = price / 2,
        worker_num = workers, compose_item_id = makes ?? [], compose_item_num = [.. (makes ?? []).Select(static _ => 1)], queue_unlock = queue ?? [],
    };

    /// <summary>
    /// An animal is a building with one product. A new array holds zeros, so room 2 gives two free
    /// places in the queue and room 0 gives none. The life goes into total_cost, and chest 80001 is
    /// set as what the animal turns into; the Well has a life of 0 instead of 4.
    /// </summary>
    private static MapBuildingConfig Animal(int id, int price, BuildType kind, int product, int room, int life = 4)
    {
        var row = Building(id, price, kind, makes: [product], queue: new int[room]);
        (row.total_cost, row.change_id, row.change_to_id) = (life, [0], [80001]);
        return row;
    }

    /// <summary>
    /// Lower and upper output are both 1, so clearing gives exactly one Wheat whatever the cost,
    /// and tests can count on it.
    /// </summary>
    private static MapResourceConfig Resource(int id, int cost) => new()
    {
        id = id, size_x = 1, size_y = 1, mine_type = 1, cost = cost, unlock_fog = 1, output_id = [TestContent.Wheat], output_num = [1], output_num_upper = [1],
    };
}
