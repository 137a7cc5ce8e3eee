/*
 * Holds a person's place twice: as a whole cell in the record, and as a point in f_logic_pos that
 * a walk can put between cells. A change of the record resets the point through OnPositionChanged,
 * and a walk to a cell first checks the point against registered_at before it sets out. Walks and
 * fades run as routines over several frames. Mining blocks a walk, and changes of pose or facing
 * go to the model's animator.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

public enum ActorAnimEnum { None = 0, Walk = 1, Mine = 2 }

/// <summary>A person on the map: one that the player leads, or one who lives there.</summary>
public sealed partial class ActorGameObject : BaseGameObject
{
    private const float FadeSeconds = 0.3f, StepAsideSeconds = 1, WalkSpeed = 7, FaintestLight = 0.2f;

    /// <summary>Squared, in cells: who has farther to go is there at once.</summary>
    private const float FarthestWalk = 225;

    /// <summary>
    /// Scratch list shared by all actors: SetAlpha empties and refills it, so its contents are good
    /// only until the next SetAlpha on any actor.
    /// </summary>
    private static readonly List<SpriteRenderer> pictures = [];
    private static readonly Vector2 middle = new(0.5f);

    private Animator? animator;
    private ActorAnimEnum anim_state;
    // while it walks it is between the cells; its record knows only cells
    private Vector2 f_logic_pos;

    public Vector2 FloatActorPos => f_logic_pos;

    /// <summary>
    /// Only a found animator is kept; while there is none, each access searches the children again.
    /// </summary>
    public Animator? mAnimator => animator ??= Node.InChildren<Animator>();

    /// <summary>
    /// The spread makes a new array, so a caller can't alter the config row. Without a row or names
    /// the result is two empty strings.
    /// </summary>
    public static string[] GetResName(BaseGameObjectData data) => [.. NPCConfig.GetRow(data.resource_id)?.res_name ?? ["", ""]];

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        OnPositionChanged();
        ChestGameObject.CheckChestTipsInfo();
    }

    public override IEnumerator LateCreateGameObjectCo()
    {
        // Started, not awaited, so creation ends while the fade still runs.
        StartRoutine(TweenSpriteAlphaCoroutine(0, 1, FadeSeconds));
        yield break;
    }

    public override IEnumerator DestoryGameObjectCo()
    {
        // The fade must be finished before the base takes the object down, or nothing would be
        // left to fade.
        yield return TweenSpriteAlphaCoroutine(1, 0, FadeSeconds);
        yield return base.DestoryGameObjectCo();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        // The cached animator belongs to the old model; it has to go before the facing is set, or
        // the new model would never get it.
        animator = null;
        SetFacingDir(m_data.rotate == OBJ_ROTATE.LEFT, is_forward: true);
    }

    public override void OnPositionChanged() => (f_logic_pos, registered_at) = (PointOf(GetLogicPosition()), GetLogicPosition());

    public override void Clear()
    {
        if (is_mine_ing) TellWalking(false);
        ClearTaskBubble();
        StopTalking();
        base.Clear();
    }

    /// <summary>Plays a state of its model at once.</summary>
    public void PlayAction(string action_name) => mAnimator?.Play(action_name);

    public void SetActorAnim(ActorAnimEnum status)
    {
        anim_state = status;
        mAnimator?.SetBool("b_walk", status == ActorAnimEnum.Walk);
        mAnimator?.SetBool("b_mine", status == ActorAnimEnum.Mine);
    }

    public void SetFacingDir(bool is_left, bool is_forward) => Face(is_left ? -1 : 1, is_forward ? -1 : 1);

    /// <summary>As a story wants it.</summary>
    public void SetFacingDir(NPC_ROTATE dir)
    {
        // LEFT_BACK, for example, gives is_left true and is_forward false, so Face gets -1 and 1.
        // NONE keeps the present facing.
        if (dir != NPC_ROTATE.NONE) SetFacingDir(dir is NPC_ROTATE.LEFT or NPC_ROTATE.LEFT_BACK, dir is NPC_ROTATE.LEFT or NPC_ROTATE.RIGHT);
    }

    /// <summary>
    /// Without a model the answer is left.
    /// </summary>
    public bool GetFacingDir() => mAnimator is not { } model || model.GetFloat("f_x_axis") < 0;

    /// <summary>Puts it between the cells; nothing else learns of it.</summary>
    public void SetMoveLogicPos(Vector2 pos) => f_logic_pos = pos;

    /// <param name="end_pos">a cell</param>
    /// <param name="speed">cells a second</param>
    public void Move(Cell end_pos, float speed)
    {
        if (is_mine_ing) return;
        KeepToCell();
        // Starts from the exact point, even between cells, and ends in the middle of the cell:
        // cell 4,7 gives 4.5,7.5.
        Move(f_logic_pos, PointOf(end_pos) + middle, speed);
    }

    public void Move(Cell start_pos, Cell end_pos, float speed)
    {
        if (!is_mine_ing) Move(PointOf(start_pos), PointOf(end_pos), speed);
    }

    /// <summary>Makes room for what was placed here.</summary>
    public void MoveToNewPos(BaseGameObject _overlap_obj)
    {
        // Only who stands idle steps aside, and only if a free cell is found.
        if (anim_state != ActorAnimEnum.None || FindCanMovePoint(_overlap_obj) is not { } free) return;
        Move(free, WalkSpeed);
        After(Time.Delta, () =>
        {
            // This also fills the list that the next line fades back in, so the two must stay
            // together.
            SetAlpha(0);
            foreach (var picture in pictures) Tween.Fade(picture, 1, StepAsideSeconds);
        });
    }

    /// <summary>Remembers its place for the next visit.</summary>
    public void RecordCurActorPos()
    {
        string map = $"{NetworkManager.Instance.UserID}_{MapManager.Instance.CurMapId}";
        Record($"{map}_{GetConfigID()}");
        // The leader is stored a second time without an id. User 8 on map 3 with config id 12
        // writes 8_3_12 and also 8_3; MainActors.StartCell reads both forms, so the keys must
        // match there.
        if (MapManager.Instance.CurPlayerGameobject == this) Record(map);

        void Record(string key)
        {
            Prefs.SetInt("NPC_POS_X_" + key, m_data.logic_pos.x);
            Prefs.SetInt("NPC_POS_Y_" + key, m_data.logic_pos.y);
        }
    }

    public IEnumerator TweenSpriteAlphaCoroutine(float alpha_begin, float alpha_end, float during)
    {
        for (float time = 0; time < during; time += Time.Delta)
        {
            SetAlpha(alpha_begin + (alpha_end - alpha_begin) * time / during);
            yield return null;
        }
        // The loop stops short of the end value, so it is set here. With a duration of 0 the loop
        // is skipped and nothing is divided by zero.
        SetAlpha(alpha_end);
    }

    private static Vector2 PointOf(Cell cell) => new(cell.x, cell.y);
    private static Cell CellAt(Vector2 point) => new((int)MathF.Floor(point.X), (int)MathF.Floor(point.Y));

    /// <summary>Somebody else may have moved it meanwhile. On a cell that was taken its record stands beside it: that is no move.</summary>
    private void KeepToCell()
    {
        // A point of 4.5,7.5 lies in cell 4,7 and is kept while registered_at is 4,7; otherwise
        // the walk starts from the record's cell.
        if (CellAt(f_logic_pos) != registered_at) f_logic_pos = PointOf(m_data.logic_pos);
    }

    private void Move(Vector2 from, Vector2 to, float speed)
    {
        // Ends a walk still under way, so that two don't pull at the same position.
        StopRoutines();
        StartRoutine(MoveQuickCoroutine(from, to, speed));
    }

    private void Face(float x, float y)
    {
        mAnimator?.SetFloat("f_x_axis", x);
        mAnimator?.SetFloat("f_y_axis", y);
    }

    private void SetAlpha(float alpha)
    {
        pictures.Clear();
        Node.InChildren(pictures);
        foreach (var picture in pictures) picture.Colour = Colour.White with { A = alpha };
        // The light dims with the pictures but keeps at least a fifth of the map's intensity.
        if (Node.Get<PointLightComponent>() is { } light) light.point_light_intensity = MapManager.Instance.actor_light_intensity * Math.Max(FaintestLight, alpha);
    }

    /// <summary>The nearest free cell, ring by ring around the middle of an object.</summary>
    private static Cell? FindCanMovePoint(BaseGameObject _overlap_obj)
    {
        var size = _overlap_obj.GetSize();
        var centre = _overlap_obj.GetLogicPosition() + size / 2;
        var (width, height) = (MapManager.Instance.GetMapWidth(), MapManager.Instance.GetMapHeight());
        // Distance to the farthest border. On a map 40 by 30 with the centre at 11,11 it is 29, so
        // the last ring is 28 and reaches column 39.
        int farthest = Math.Max(Math.Max(centre.x, centre.y), Math.Max(width - centre.x, height - centre.y));
        for (int i = 1; i < farthest; i++)
        {
            // Within a ring the order is left, top, bottom, right, and the first free cell wins,
            // so a corner may be chosen before a straight neighbour.
            for (int k = -i; k <= i; k++) if (IsFree(-i, k)) return centre + new Cell(-i, k);
            for (int k = -i; k <= i; k++) if (IsFree(k, i)) return centre + new Cell(k, i);
            for (int k = -i; k <= i; k++) if (IsFree(k, -i)) return centre + new Cell(k, -i);
            for (int k = -i; k <= i; k++) if (IsFree(i, k)) return centre + new Cell(i, k);
        }
        return null;

        bool IsFree(int x, int y) => MapGridDataManager.Instance.GetGridBlockType(centre.x + x, centre.y + y) == BlockType.None;
    }
}
