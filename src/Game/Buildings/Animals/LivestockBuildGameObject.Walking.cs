using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

// Its day: it rests, eats, and now and then goes for a walk.
public partial class LivestockBuildGameObject
{
    /// <summary>Cells that it strays at most from where it was put.</summary>
    private const int Pen = 5;
    private const int WalksOf100 = 20;

    /// <summary>Of so many places it goes to the one nearest to its home: who is put down beside the yard is found there.</summary>
    private const int Choices = 5;

    private const float EatSeconds = 1, HopSeconds = 0.25f;

    /// <summary>World units a second.</summary>
    private const float move_speed = 2;

    // filled and read within one call
    private static readonly List<Cell> free = [], open = [];

    // one at a time: two would cut each other short
    private Routine? behaviour;
    private readonly List<Cell> move_node_list = [];
    private int move_node_index;
    private float current_node_move_time;
    private Vector2 current_move_dir, current_pos;
    private Cell move_range_min, move_range_max;
    private bool is_moving, is_stop_ai;

    /// <summary>Its home is where it was put: its walks do not come through here.</summary>
    public override void OnPositionChanged()
    {
        base.OnPositionChanged();
        move_range_min = GetLogicPosition() - new Cell(Pen, Pen);
        move_range_max = GetLogicPosition() + new Cell(Pen, Pen);
    }

    public void SetIdleAI()
    {
        if (IsGoldChest() || animator == null || is_stop_ai) return;
        is_moving = false;
        animator.SetBool("Movement", false);
        animator.SetBool("Eat", false);
        CheckDir();
        Behave(CheckAI());
    }

    public void SetEatAI()
    {
        if (animator == null || is_stop_ai) return;
        animator.SetBool("Eat", true);
        Behave(StopEat());
    }

    /// <summary>Goes to a free place in its pen: along one side of the cells first, then along the other.</summary>
    public void SetMoveAI()
    {
        if (Destroyed || IsGoldChest() || animator == null || is_stop_ai || IsBeeHouse()) return;
        if (ChooseTarget() is not { } target)
        {
            SetIdleAI();
            return;
        }
        StopAllAI();
        move_node_list.AddRange([m_data.logic_pos, m_data.logic_pos with { x = target.x }, target]);
        is_moving = true;
        animator.SetBool("Movement", true);
        animator.SetBool("Eat", false);
        CheckSigns();
    }

    /// <summary>Leaves what it is doing and goes for a walk: so a herd does not stand in step.</summary>
    public void ForceMoveAI()
    {
        if (IsBeeHouse()) return;
        StopAllAI();
        SetMoveAI();
    }

    /// <summary>Keeps it where it is, or sets it free. Who stands in something's way then makes room.</summary>
    public void SetStopAI(bool setting)
    {
        is_stop_ai = setting;
        StopAllAI();
        if (setting) animator?.SetBool("Movement", false);
        else if (!IsBeeHouse() && StandsInTheWay()) SetMoveAI();
        else SetIdleAI();
    }

    public void StopAllAI()
    {
        behaviour?.Stop();
        move_node_list.Clear();
        is_moving = false;
        move_node_index = 0;
        current_node_move_time = 0;
    }

    /// <summary>Turns to where it went last.</summary>
    public void CheckDir()
    {
        if (animator == null) return;
        var seen = MapManager.Instance.Logic2WorldPos(animator.GetFloat("DirX"), animator.GetFloat("DirY"));
        if (seen.X == 0) animator.SetFloat("DirX", -1);
        animator.SetFloat("ScreenX", seen.X > 0 ? 1 : -1);
        SetRotate(seen.X > 0 ? OBJ_ROTATE.RIGHT : OBJ_ROTATE.LEFT, null, updateRegister: true);
    }

    public bool IsBeeHouse() => !build_config.WalksAbout;

    protected override void OnUpdate() => UpdateMoveAI();

    private void Behave(IEnumerator steps)
    {
        behaviour?.Stop();
        behaviour = StartRoutine(steps);
    }

    private IEnumerator CheckAI()
    {
        yield return Wait.Seconds(Rng.Range(10, 15));
        if (IsBeeHouse() || Rng.Range(0, 100) >= WalksOf100) SetEatAI();
        else SetMoveAI();
    }

    private IEnumerator StopEat()
    {
        yield return Wait.Seconds(EatSeconds);
        SetIdleAI();
    }

    private void UpdateMoveAI()
    {
        if (!is_moving || animator == null || is_stop_ai) return;
        if (current_node_move_time > 0)
        {
            // not past the corner: that may be another cell, outside its pen
            current_pos += current_move_dir * (move_speed * Math.Min(Time.Delta, current_node_move_time));
            current_node_move_time -= Time.Delta;
        }
        else if (move_node_index < move_node_list.Count - 1) Turn(move_node_list[move_node_index], move_node_list[++move_node_index]);
        else
        {
            current_pos = PointOf(move_node_list[^1]);
            SetIdleAI();
        }
        Node.LocalPosition = new(current_pos, 0);
        UpdateRegisterPos(MapManager.Instance.World2LogicPos(Node.LocalPosition));
    }

    private void Turn(Cell from, Cell to)
    {
        // from where it is: it may have been stopped between two cells
        current_pos = new(Node.LocalPosition.X, Node.LocalPosition.Y);
        var way = PointOf(to) - current_pos;
        current_node_move_time = way.Length() / move_speed;
        if (way == default) return;
        current_move_dir = Vector2.Normalize(way);
        if (from == to) return;
        animator!.SetFloat("DirX", Math.Sign(to.x - from.x));
        animator.SetFloat("DirY", Math.Sign(to.y - from.y));
        CheckDir();
    }

    /// <summary>Only its record goes along: where it was put stays its home.</summary>
    private void UpdateRegisterPos(Cell cell)
    {
        if (cell != m_data.logic_pos) m_data.SetLogicPosition(cell, updateRegister: true);
    }

    /// <summary>Ways that lead through something are for those who find no other.</summary>
    private Cell? ChooseTarget()
    {
        free.Clear();
        open.Clear();
        for (int x = move_range_min.x; x < move_range_max.x; x++)
            for (int y = move_range_min.y; y < move_range_max.y; y++)
            {
                if (!HasRoom(new(x, y))) continue;
                free.Add(new(x, y));
                if (IsOpenWay(new(x, y))) open.Add(new(x, y));
            }
        var choice = open.Count > 0 ? open : free;
        if (choice.Count == 0) return null;
        var (home, target) = (move_range_min + new Cell(Pen, Pen), choice[Rng.Range(0, choice.Count)]);
        for (int i = 1; i < Choices; i++)
            if (choice[Rng.Range(0, choice.Count)] is var other && other.DistanceTo(home) < target.DistanceTo(home)) target = other;
        return target;
    }

    /// <param name="to">has room</param>
    private bool IsOpenWay(Cell to)
    {
        var at = m_data.logic_pos;
        for (; at.x != to.x; at = at with { x = at.x + Math.Sign(to.x - at.x) })
            if (!HasRoom(at)) return false;
        for (; at.y != to.y; at = at with { y = at.y + Math.Sign(to.y - at.y) })
            if (!HasRoom(at)) return false;
        return true;
    }

    private bool HasRoom(Cell at)
    {
        var size = GetSize();
        for (int x = at.x; x < at.x + size.x; x++)
            for (int y = at.y; y < at.y + size.y; y++)
                if (!IsFree(x, y)) return false;
        return true;
    }

    /// <summary>Nobody rests inside of what was put there: an animal walks out of it, its chest hops.</summary>
    private void MakeRoom()
    {
        if (is_moving || is_stop_ai || IsBeeHouse() || !StandsInTheWay()) return;
        if (is_chest) HopAside();
        else if (ChooseTarget() != null) SetMoveAI();
    }

    private void HopAside()
    {
        var room = FreeGround.Near(GetLogicPosition(), 1, GetSize());
        if (room == FreeGround.None) return;
        UpdateRegisterPos(room);
        Tween.LocalMove(Node, new(PointOf(room), 0), HopSeconds).OnDone(CheckSigns);
    }

    private static bool IsFree(int x, int y) => MapGridDataManager.Instance.GetGridBlockType(x, y) == BlockType.None;

    private static Vector2 PointOf(Cell cell) => MapManager.Instance.Logic2WorldPos(cell.x, cell.y);

    private bool StandsInTheWay()
    {
        var (at, size) = (m_data.logic_pos, GetSize());
        for (int x = at.x; x < at.x + size.x; x++)
            for (int y = at.y; y < at.y + size.y; y++)
                if (MapGridDataManager.Instance.GetGridBlockType(x, y) == BlockType.BuildingOrRes) return true;
        return false;
    }
}
