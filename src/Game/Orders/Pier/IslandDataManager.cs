using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>The pier: which islands are open, where the boats are, and the chests that drift on the sea.</summary>
public sealed class IslandDataManager : SessionSingleton<IslandDataManager>
{
    /// <summary>So many boats have room at the pier.</summary>
    private const int Berths = 4;

    /// <summary>Percent from which on a chance is called fair, good and certain.</summary>
    public static readonly int[] pro_value = [30, 70, 100];

    /// <summary>Islands that nobody can sail to yet.</summary>
    public static readonly int[] lockIslands = [3, 4];

    private readonly List<Vector2> chest_pos_list = [];
    private readonly RequestGate gate = new();
    private Pier? _info, npc_info;
    private int npc_host, building_item_id, used_chest_pos = -1;

    private static int Now => TimeManager.Instance.GetServerTime();

    /// <summary>Workers that each boat needs.</summary>
    public static int Crew => MapBuildingConfig.GetRow(IslandConfigEx.ship_id)?.worker_num ?? 0;

    /// <summary>Boats, chests and islands that the message does not mention stay as they are.</summary>
    [Reply("pier", order: 1)]
    public void RpIslandInfos(Pier data)
    {
        if (MapManager.Instance.is_current_visit)
        {
            RpNpcIslandInfos(data);
            return;
        }
        if (_info?.Id != data.Id) _info = data;
        else
        {
            if (data.Islands is { Length: > 0 }) _info.Islands = data.Islands;
            foreach (var ship in data.Ships) Renew(_info, ship);
            foreach (var chest in data.Chests) Renew(_info, chest);
        }
        WorkerDataManager.Instance.UpdateUsingList();
        EventManager.Instance.PostEvent(EventConfig.ISLAND_INFO_UPDATE);
    }

    /// <summary>The pier of whoever is visited. The player's own stays what it is.</summary>
    [Reply("npc_pier", order: 8)]
    public void RpNpcIslandInfos(Pier data)
    {
        (npc_info, npc_host) = (data, MapManager.Instance.current_visit_user_id);
        EventManager.Instance.PostEvent(EventConfig.ISLAND_INFO_UPDATE);
    }

    /// <summary>The pier of the island that the player is on. At that of a host of whom nothing was told lie the player's own boats.</summary>
    public Pier? GetIslandInfo() => MapManager.Instance is { is_current_visit: true } map && (map.current_visit_user_id == npc_host || map.IsVisitNPC()) ? npc_info : _info;

    public int GetMainID() => GetIslandInfo()?.Id ?? 0;

    /// <summary>The boat in a berth of the pier that is shown; 0 for none.</summary>
    public int GetShipIDByIndex(int index) => GetIslandInfo()?.Ships is { } ships && index < ships.Count ? ships[index].Id : 0;

    /// <summary>A boat of the pier that is shown.</summary>
    public PierShip? GetShipInfoByID(int ship_id)
    {
        // PERF: windows and boats ask in every frame
        if (GetIslandInfo() is { } pier)
            foreach (var ship in pier.Ships)
                if (ship.Id == ship_id) return ship;
        return null;
    }

    /// <summary>The player's own boats; null until they are known.</summary>
    public List<PierShip>? GetShipsInfo() => _info?.Ships;

    public int GetFreeShipCount() => _info?.Ships.Count(static it => it.IsIdle) ?? 0;

    /// <summary>The player's boats, and null for the next one to be had.</summary>
    public List<PierShip?> GetBerths()
    {
        List<PierShip?> ships = [.. _info?.Ships ?? []];
        if (ships.Count < Berths) ships.Add(null);
        return ships;
    }

    /// <summary>Workers who row a boat now.</summary>
    public int GetShipUsingWorkersCount(PierShip ship_info) => ship_info.IsAway(Now) ? Crew : 0;

    public bool IsUnlocked(int island_id) => _info?.Islands?.Contains(island_id) == true;

    public static bool IslockIsland(int island_id) => lockIslands.Contains(island_id);

    /// <summary>A chest by its row. Whether it is to be seen says <see cref="Trips.Drifts"/>.</summary>
    public PierChest? GetChestInfo(int Id)
    {
        // PERF: what drifts on the sea asks every second
        if (_info != null)
            foreach (var chest in _info.Chests)
                if (chest.ConfigId == Id) return chest;
        return null;
    }

    /// <param name="index">0 for the bottle, 1 for the ornate box</param>
    public IslandChestConfig GetChestID(int index) => IslandChestConfig.config.Values.OrderBy(static it => it.id).ElementAt(index);

    /// <summary>Where chests can drift: near the islands that are open.</summary>
    public List<Vector2> GetChestPosList()
    {
        chest_pos_list.Clear();
        foreach (int island in _info?.Islands ?? [])
            chest_pos_list.AddRange(IslandConfig.GetRow(island)!.chest_pos.Select(static it => new Vector2(it.x, it.y)));
        return chest_pos_list;
    }

    /// <summary>Another place than last time, if there is one; null when boats cannot sail anywhere yet.</summary>
    /// <param name="taken">where something drifts already</param>
    public Vector2? RandomChestPos(Vector2? taken)
    {
        var places = GetChestPosList();
        int[] free = [.. Enumerable.Range(0, places.Count).Where(it => places[it] != taken)];
        if (free.Length > 1) free = [.. free.Where(it => it != used_chest_pos)];
        return free.Length == 0 ? null : places[used_chest_pos = Random.Shared.GetItems(free, 1)[0]];
    }

    /// <param name="item_id">the pier on the map</param>
    public void CacheBuildingItemID(int item_id) => building_item_id = item_id;

    public void RequestRefreshInfo() => NetworkManager.Instance.Request("pier_info", new() { { "item_id", building_item_id } });

    /// <param name="addition_item_id">what the boat takes along; 0 for nothing</param>
    /// <param name="done">called when it has left</param>
    public void RequestTransport(int ship_id, int island_id, int addition_item_id, Action done)
    {
        var form = Boat(ship_id);
        form.Add("island_config_id", island_id);
        if (addition_item_id != 0) form.Add("addition_item_id", addition_item_id);
        gate.Request("pier_transport", form, done);
    }

    public void RequestClaimShip(int ship_id) => gate.Request("pier_claim", Boat(ship_id));

    /// <summary>Brings a boat back at once.</summary>
    /// <param name="payment">what pays for it</param>
    public void RequestSkipShip(int ship_id, Form payment) => gate.Request("pier_speed", [.. Boat(ship_id), .. payment]);

    public void RequestUnlockIsland(int island_id) => gate.Request("pier_unlock_island", new() { { "pier_id", GetMainID() }, { "island_config_id", island_id } });

    /// <summary>Buys the next boat.</summary>
    public void RequestUnlockShip() => gate.Request("pier_unlock_ship", new() { { "pier_id", GetMainID() } });

    /// <param name="chest_id">the chest's own number, not its row</param>
    /// <param name="c">0 for a free one, 1 when the player buys it, 2 when not</param>
    /// <param name="over">called when the server has answered, whatever it says</param>
    public void RequestClaimChest(int chest_id, int c, Action over) =>
        NetworkManager.Instance.Request("pier_claim_chest", new() { { "chest_id", chest_id }, { "c", c } }, over, over);

    private static void Renew(Pier pier, PierShip ship)
    {
        int known = pier.Ships.FindIndex(it => it.Id == ship.Id);
        // somebody has paid for it: those who show the sea see it come home from where it was
        if (known >= 0 && pier.Ships[known].IsAway(Now) && ship.IsBack(Now)) EventManager.Instance.PostEvent(EventConfig.ISLAND_3D_SKIP_EVENT, ship.Id);
        if (known >= 0) pier.Ships.RemoveAt(known);
        pier.Ships.Add(ship);
        pier.Ships.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        if (ship.Rewards.Count == 0) return;
        // what was not found has its place in the list, but is nothing to be shown
        int plain = ship.Rewards.Take(Trips.Rewards).Count(static it => it.ItemNum > 0);
        ClaimRewardsView.Show(ship.Rewards.FindAll(static it => it.ItemNum > 0), Trips.CaptainsBox, plain);
    }

    private static void Renew(Pier pier, PierChest chest)
    {
        pier.Chests.RemoveAll(it => it.Id == chest.Id);
        pier.Chests.Add(chest);
        pier.Chests.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        if (chest.Rewards.Count > 0) ClaimRewardsView.Show(chest.Rewards, [.. IslandChestConfig.GetRow(chest.ConfigId)!.icon]);
    }

    private Form Boat(int ship_id) => new() { { "pier_id", GetMainID() }, { "ship_id", ship_id } };
}
