using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The islands of the neighbours, as <c>content/neighbours</c> has them drawn. They live by the clock: what has grown, is being made or
/// lies in the yard is worked out when a guest comes, and forgotten when the guest has seen it.
/// </summary>
internal static class NeighbourHomes
{
    /// <summary>An island enters its next age with its owner's level.</summary>
    private static readonly int[] levels = [10, 18];

    private const int Hen = 20013, LayingTime = 1800;

    private static readonly int[] pipGrows = [10030, 10031, 10034];     // wheat, carrots, sunflowers

    extension(Call call)
    {
        /// <summary>From 1 on.</summary>
        public int AgeOfHome(Neighbour host) => 1 + levels.Count(it => call.LevelOf(host) >= it);

        /// <summary>Somebody whose island is visited. A neighbour has it as it looks now, a player as they have left it.</summary>
        public Call Host(int userId)
        {
            // nobody has known of a rival before they are visited
            var rival = RankLists.Find(userId) ?? OtherCrews.FindMember(userId);
            if (rival != null) call.Introduce(rival);
            var owner = call.Of(userId);
            var member = PlayedCrews.Find(userId) ?? rival;
            // members of cooperatives and rivals have settled on islands like those of the neighbours
            int like = member == null ? userId : Neighbours.All[1 + userId % (Neighbours.All.Count - 1)].UserId;
            if ((member ?? Neighbours.Find(userId)) is { } host && call.Tables.FindHome(like, call.AgeOfHome(host)) is { } home) owner.Settle(home);
            return owner;
        }

        /// <summary>Pip's island is a map of its own, which nobody asks the server for. His fields are told of with the rest of his news.</summary>
        public void TellOfPipsFields()
        {
            var fields = call.Tables.FindMap(MapIds.SorrelRock)?.Objects.Where(it => call.IsOf(BuildType.Plant, it.resource_id)) ?? [];
            call.Reply<CropList>("crop_list").CropDatas.AddRange(fields.Index().Select(it => call.Grow(it.Item.id, pipGrows[it.Index / 2 % pipGrows.Length])));
        }

        private void Settle(NeighbourHome home)
        {
            var animals = new LivestockDataList();
            foreach (var thing in home.Things)
            {
                if (call.Tables.Find<MapBuildingConfig>(thing.ResourceId) is not { } row) continue;
                if (row.type == (int)BuildType.PoultryYard) thing.Outputs = [.. Enumerable.Repeat(Hen, call.Now / LayingTime % (Producer.YardRoom + 1))];
                // they have just been fed: none of them looks for a trough
                if (Producer.Is(row)) animals.LivestockDatas.Add(new() { ItemId = thing.ItemId, ResourceId = row.id, LastProductStartTime = call.Now });
                thing.LeftCost = row.total_cost;
            }
            Imagine(animals, "livestock_data_list");
            Imagine(new MapData { MapId = MapIds.Home, FogData = Convert.ToBase64String(home.Fog) }, "map_data").mapItems.AddRange(home.Things);
            Imagine(new MapDelete { ItemIdLists = home.Gone }, "map_delete");
            Imagine(new CropList(), "crop_list").CropDatas.AddRange(home.Crops.Select(it => call.Grow(it.ItemId, it.CropId)));
            Imagine(new ComposeList(), "compose_list").ComposeItems.AddRange(home.Things.Select(it => call.MadeIn(it)).OfType<ComposeItem>());

            call.Imagine(Pier.Key, call.Boats(home.Things.FirstOrDefault(static it => it.ResourceId == Trips.Pier)));

            T Imagine<T>(T message, string name) where T : class
            {
                call.Imagine($"{name}.{MapIds.Home}", message);
                return message;
            }
        }

        private bool IsOf(BuildType kind, int building) => call.Tables.Find<MapBuildingConfig>(building)?.type == (int)kind;

        /// <summary>Whoever farms here harvests some time after it is ripe, and sows again: not all fields at once.</summary>
        private CropData Grow(int field, int crop)
        {
            const int Groups = 7;
            int grows = call.Tables.Find<ItemComposeConfig>(crop)!.cost_time, turn = grows + grows / 3;
            int sown = call.Now - (call.Now + field % Groups * turn / Groups) % turn;
            return new() { ItemId = field, CropId = crop, TotalTime = grows, EndTime = sown + grows };
        }

        /// <summary>Two hours in three a workshop is busy. Null while it rests.</summary>
        private ComposeItem? MadeIn(MapItem building)
        {
            int hour = call.Now / Calendar.Hour;
            if (!call.IsOf(BuildType.Compose, building.ResourceId) || (hour + building.ItemId) % 3 == 0) return null;
            return new() { Id = building.ItemId, ItemId = building.ItemId, EndTime = (hour + 1) * Calendar.Hour, ResourceId = call.Tables.Find<MapBuildingConfig>(building.ResourceId)!.compose_item_id[0] };
        }

        /// <summary>Half of the time each boat is on its way to its island.</summary>
        private Player.Pier Boats(MapItem? pier)
        {
            var boats = new Player.Pier { Id = pier?.ItemId ?? 0 };
            foreach (var (index, island) in call.Tables.All<IslandConfig>().Where(static it => it.trip_time > 0).Index().TakeWhile(_ => pier != null))
            {
                int left = call.Now - (call.Now + index * island.trip_time / 2) % (2 * island.trip_time), back = left + island.trip_time;
                boats.Ships.Add(call.Now < back ? new() { Id = index + 1, IslandConfigId = island.id, StartTime = left, FinishTime = back } : new() { Id = index + 1 });
            }
            return boats;
        }
    }
}
