using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

// Walking from corner to corner of the cells.
public sealed partial class ActorGameObject
{
    // where its model looked last, left or right and away or towards the player: straight ways keep it
    private float facing_x, facing_y;
    // the cell that it last told the map
    private Cell registered_at;

    /// <summary>Walks there; when it is far, fades out on the way and is there.</summary>
    public IEnumerator MoveQuickCoroutine(Vector2 start_pos, Vector2 end_pos, float speed)
    {
        if (Vector2.DistanceSquared(PointOf(CellAt(start_pos)), PointOf(CellAt(end_pos))) <= FarthestWalk)
        {
            yield return MoveCoroutine(start_pos, end_pos, speed, simple: false);
            yield break;
        }
        var walk = StartRoutine(MoveCoroutine(start_pos, end_pos, speed, simple: true));
        yield return TweenSpriteAlphaCoroutine(1, 0, FadeSeconds);
        StopRoutine(walk);
        StandAt(end_pos);
        RecordCurActorPos();
        SetActorAnim(ActorAnimEnum.None);
        StartRoutine(TweenSpriteAlphaCoroutine(0, 1, FadeSeconds));
    }

    /// <param name="start_pos">where the way is planned from</param>
    /// <param name="end_pos">where it leads</param>
    /// <param name="speed">cells a second</param>
    /// <param name="simple">straight on, whatever is in the way</param>
    public IEnumerator MoveCoroutine(Vector2 start_pos, Vector2 end_pos, float speed, bool simple)
    {
        SetAlpha(1);
        SetActorAnim(ActorAnimEnum.Walk);
        facing_x = 0;
        facing_y = 0;
        foreach (var point in WayTo(start_pos, end_pos, simple))
        {
            LookAt(point - f_logic_pos);
            for (float left = Vector2.Distance(f_logic_pos, point); left > 0;)
            {
                float step = speed * Time.Delta;
                StandAt(step >= left ? point : f_logic_pos + (point - f_logic_pos) * (step / left));
                left -= step;
                yield return null;
            }
            RecordCurActorPos();
        }
        SetActorAnim(ActorAnimEnum.None);
    }

    private static List<Vector2> WayTo(Vector2 start, Vector2 end, bool simple)
    {
        if (start == end) return [];
        var map = MapManager.Instance;
        var (from, to) = (CornerAt(start), CornerAt(end));
        if (!simple && map.IsInMap(new(from.x, from.y)) && map.IsInMap(new(to.x, to.y)) && MapGridDataManager.Instance.AStar_Grid.FindPath(from.x, from.y, to.x, to.y) is { Count: > 0 } path)
        {
            var way = path.ConvertAll(it => new Vector2(it.x, it.y));
            way[^1] = end;
            if (way.Count > 1) way.RemoveAt(0);
            return way;
        }
        return MapGrid.FindPathSimple(start, end);
    }

    private static Cell CornerAt(Vector2 point) => new((int)MathF.Round(point.X), (int)MathF.Round(point.Y));

    private void LookAt(Vector2 direction)
    {
        var seen = MapManager.Instance.Logic2WorldPos(direction.X, direction.Y);
        const float Straight = 0.001f;
        facing_x = Math.Abs(seen.X) > Straight ? MathF.Sign(seen.X) : facing_x != 0 ? facing_x : seen.Y > 0 ? -1 : 1;
        facing_y = Math.Abs(seen.Y) > Straight ? MathF.Sign(seen.Y) : facing_y != 0 ? facing_y : seen.X > 0 ? -1 : 1;
        Face(facing_x, facing_y);
    }

    private void StandAt(Vector2 point)
    {
        f_logic_pos = point;
        UpdateRegisterPos(CellAt(point));
        Node.Position = new(MapManager.Instance.Logic2WorldPos(point.X, point.Y), 0);
    }

    /// <summary>Who walks behind something is drawn behind it: the map must know the cell.</summary>
    private void UpdateRegisterPos(Cell new_pos)
    {
        if (new_pos == registered_at) return;
        registered_at = new_pos;
        var grid = MapGridDataManager.Instance;
        grid.UnRegisterObject(m_data);
        m_data.SetLogicPosition(grid.GetRegistObj(new_pos.x, new_pos.y) is { } owner ? Beside(owner, new_pos) : new_pos, updateRegister: true);
        ChestGameObject.CheckChestTipsInfo();
    }

    /// <summary>Out over the nearest edge of what owns the cell: who works at the back wall of a house is behind it, not on it.</summary>
    private static Cell Beside(BaseGameObjectData owner, Cell cell)
    {
        var behind = cell with { y = Math.Max(0, cell.y - 1) };
        if (!owner.IsTall()) return behind;
        var (first, last) = (owner.logic_pos, owner.logic_pos + owner.GetSortingSize() - new Cell(1, 1));
        var nearest = ((int Steps, Cell Beyond)[])
        [
            (cell.y - first.y, cell with { y = first.y - 1 }), (last.x - cell.x, cell with { x = last.x + 1 }),
            (cell.x - first.x, cell with { x = first.x - 1 }), (last.y - cell.y, cell with { y = last.y + 1 }),
        ];
        var beyond = nearest.MinBy(static it => it.Steps).Beyond;
        return MapGridDataManager.Instance.GetGridData(beyond.x, beyond.y) != null ? beyond : behind;
    }
}
