using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Islands that are another one each time: the rift and the maze. Each has a message that says what it is now.</summary>
internal static class ChangingMaps
{
    public const string Rift = "rift_map_data", Maze = "maze_map_data";

    /// <summary>What grows and lies about anywhere, by its types.</summary>
    public static readonly int[] Usual = [1, 2, 3, 4, 5, 6];

    /// <summary>Types of resources without end. Each of them comes by before any comes twice.</summary>
    public static IEnumerable<int> Deal(params int[] types)
    {
        while (true)
        {
            Random.Shared.Shuffle(types);
            foreach (int type in types)
                yield return type;
        }
    }

    extension(Call call)
    {
        /// <summary>What an island is this time; null for those that stay what they are.</summary>
        public RiftMapData? FormOf(int mapId) => (MapType?)call.Tables.Find<MapConfig>(mapId)?.type switch
        {
            MapType.RIFT => call.Get<RiftMapData>(Rift),
            MapType.MAZE => call.Get<RiftMapData>(Maze),
            _ => null,
        };

        /// <summary>The map is as its file says again.</summary>
        public void ForgetChanges(int mapId)
        {
            var done = call.Get<MapData>($"map_data.{mapId}");
            done.mapItems.Clear();
            done.FogData = "";
            call.Get<MapDelete>($"map_delete.{mapId}").ItemIdLists = null;
            call.Get<InfiniteList>($"infinite_list.{mapId}").Infinites.Clear();
        }

        /// <summary>Opens a new one. Of what the player did on the last, nothing is left.</summary>
        /// <param name="mapId">The map that it is made from.</param>
        /// <param name="types">Types of resources without end: each kind of things in each group becomes the next of them.</param>
        public RiftMapData Renew(int mapId, IEnumerable<int> types)
        {
            call.ForgetChanges(mapId);
            var form = call.FormOf(mapId)!;
            (form.MapId, form.Status, form.Time) = (mapId, RIFT_STATUS.OPENED, call.Now);
            form.ReplaceSingles.Clear();
            form.ReplaceGroups.Clear();
            using var next = types.GetEnumerator();
            foreach (int group in call.Tables.FindMap(mapId)!.Objects.Select(static it => it.rift_group_id).Where(static it => it > 0).Distinct())
            {
                var things = new RiftGroupData { GroupId = group };
                foreach (int kind in call.Tables.ChangingIslands.KindsOn(mapId))
                {
                    next.MoveNext();
                    things.ReplaceRes.Add(new() { Key = kind, Value = next.Current });
                }
                form.ReplaceGroups.Add(things);
            }
            return form;
        }
    }
}
