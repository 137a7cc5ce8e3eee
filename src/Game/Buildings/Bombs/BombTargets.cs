namespace QuayMeadow.Game;

/// <summary>What a bomb of some power reaches: ids and the cost that each loses, nearest first.</summary>
internal static class BombTargets
{
    public static bool CanHit(BaseGameObjectData? data) =>
        data is { type: OBJECT_TYPE.RESOURCE, LeftCost: not 0 } && !data.IsInFog() && !data.IsLocked() && MapManager.Instance.GetLockTaskId(data) < 1
        && !(MapResourceConfig.GetRow(data.resource_id) is { GrowsAgain: true } && MapResourceManager.Instance.IsResCoolingDown(data.id));

    /// <summary>Spends a bomb's power ring by ring: what is near goes whole, the last one in part.</summary>
    public static OrderedDictionary<int, int> Around(Cell pos, int power)
    {
        OrderedDictionary<int, int> targets = [];
        int left = power, farthest = Math.Max(MapManager.Instance.GetMapWidth(), MapManager.Instance.GetMapHeight());
        for (int distance = 0; distance <= farthest; distance++)
        {
            var ring = Ring(pos, distance, targets);
            bool last = ring.Values.Sum() >= left;
            foreach (var (id, cost) in ring)
            {
                int hit = Math.Min(cost, left);
                targets[id] = hit;
                left -= hit;
                if (hit < cost) break;
            }
            if (last) break;
        }
        return targets;
    }

    /// <summary>What can be hit on the square ring around a cell.</summary>
    public static OrderedDictionary<int, int> Ring(Cell pos, int distance, OrderedDictionary<int, int>? known)
    {
        OrderedDictionary<int, int> ring = [];
        var (left, right, low, high) = (pos.x - distance, pos.x + distance, pos.y - distance, pos.y + distance);
        for (int y = low; y <= high; y++)
        {
            Look(left, y);
            Look(right, y);
        }
        for (int x = left + 1; x < right; x++)
        {
            Look(x, low);
            Look(x, high);
        }
        return ring;

        void Look(int x, int y)
        {
            if (MapGridDataManager.Instance.GetRegistObj(x, y) is { } data && CanHit(data) && known?.ContainsKey(data.id) != true) ring[data.id] = data.LeftCost;
        }
    }
}
