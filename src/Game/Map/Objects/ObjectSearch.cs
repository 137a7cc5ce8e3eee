namespace QuayMeadow.Game;

/// <summary>Finds the object that the player is shown the way to: the nearest to the person whom they lead.</summary>
internal sealed class ObjectSearch(MapManager map)
{
    /// <summary>Rather than to something behind a person or a curiosity, which would seem to be meant, the player is led ten cells farther. Squared, as distances are.</summary>
    private const int Detour = 10 * 10;

    /// <summary>Of equally near ones the first.</summary>
    /// <param name="fits">which objects count</param>
    /// <param name="find_in_fog">also those under fog</param>
    /// <param name="fog_first">any under fog before those in the open</param>
    /// <param name="found">gets all that count and are shown</param>
    public BaseGameObjectData? Nearest(Func<BaseGameObjectData, bool> fits, bool find_in_fog, bool fog_first, out List<BaseGameObject> found)
    {
        found = [];
        var distance = Distances();
        BaseGameObjectData? best = null;
        var best_rank = (open: true, distance: int.MaxValue);
        foreach (var data in map.DictSceneObjData.Values)
        {
            if (!fits(data)) continue;
            bool in_fog = data.IsInFog();
            if (in_fog && !find_in_fog) continue;
            if (data.mBaseGameObject is { } shown) found.Add(shown);
            var rank = (open: !fog_first || !in_fog, distance: distance(data));
            if (best != null && rank.CompareTo(best_rank) >= 0) continue;
            best = data;
            best_rank = rank;
        }
        return best;
    }

    /// <summary>How far things are from the player, as they stand now: what is hidden seems farther away.</summary>
    public Func<BaseGameObjectData, int> Distances()
    {
        var before = map.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.ACTOR
            || it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id) is { mine_type: 0 }).ToList();
        var from = map.CurPlayerGameobject?.GetLogicPosition() ?? default;
        return it => it.logic_pos.DistanceTo(from) + (IsBehind(it, before) ? Detour : 0);
    }

    /// <summary>Buildings are too large to be hidden by anybody.</summary>
    private bool IsBehind(BaseGameObjectData thing, List<BaseGameObjectData> before)
    {
        if (thing.type != OBJECT_TYPE.RESOURCE) return false;
        foreach (var other in before)
        {
            var behind = thing.logic_pos - other.logic_pos;
            if (other != thing && map.Logic2WorldPos(behind.x, behind.y) is { X: >= -1 and <= 1, Y: >= 0 and < 2 }) return true;
        }
        return false;
    }

    /// <summary>Where pieces of the puzzle are found: rather where one sees them, then in the open; only what the choice left under fog is listed.</summary>
    public BaseGameObjectData? NearestPuzzlePiece(out List<BaseGameObject> found)
    {
        var open = Nearest(static it => HasPiece(it) && !Sight.IsBehindAnything(it), find_in_fog: false, fog_first: false, out _)
            ?? Nearest(HasPiece, find_in_fog: false, fog_first: false, out _);
        found = [];
        foreach (var data in map.DictSceneObjData.Values)
        {
            if (!HasPiece(data)) continue;
            if (!data.IsInFog()) break;
            if (data.mBaseGameObject is { } shown) found.Add(shown);
        }
        return open ?? Nearest(HasPiece, find_in_fog: true, fog_first: false, out _);

        static bool HasPiece(BaseGameObjectData it) => it.Yields(PuzzleDataManager.puzzle_item_id);
    }
}
