using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

// Clearing something: walk up to it, strike, and let the map tell the server.
public sealed partial class ActorGameObject
{
    private const float StrikeSeconds = 0.75f;

    /// <summary>Cells between what is worked on and who works: no more than the tools reach.</summary>
    private const float Reach = 0.15f;

    private bool is_mine_ing;
    private BaseGameObjectData? _obj_target;

    /// <summary>Grass, trees, ore, picking: blends the strike.</summary>
    private enum ActorAnimMineTypeEnum { Grass, Trees, Ore, Pick }

    /// <summary>On its way to something, or at work on it.</summary>
    public bool IsMining => is_mine_ing;

    public void Mine(BaseGameObjectData obj_target)
    {
        _obj_target = obj_target;
        StopRoutines();
        StartRoutine(MineCoroutine(obj_target));
        // where several persons work, the next thing is for the next one
        MapManager.Instance.UdpateCurrentMainActor(default, null);
    }

    /// <summary>Puts the tool down and stays where it is.</summary>
    public void CancelMineHandler()
    {
        _obj_target?.mBaseGameObject?.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        _obj_target = null;
        is_mine_ing = false;
        StopRoutines();
        RecordCurActorPos();
        SetActorAnim(ActorAnimEnum.None);
        // it may have been on its way through the air
        SetAlpha(1);
        TellWalking(false);
    }

    /// <summary>Until the work begins the player can think again.</summary>
    private static void TellWalking(bool walks) => EventManager.Instance.PostEvent(EventConfig.PLAYER_MINE_WALKING_SETTING, walks);

    private static (string Effect, string Sound, ActorAnimMineTypeEnum Tool) ToolFor(int mine_type)
    {
        var sounds = SoundManager.audio_assets_config;
        return mine_type switch
        {
            2 => ("mine_effect2", sounds.mine2, ActorAnimMineTypeEnum.Trees),
            3 => ("mine_effect3", sounds.mine3, ActorAnimMineTypeEnum.Ore),
            4 => ("mine_effect1", sounds.mine1_b, ActorAnimMineTypeEnum.Grass),
            5 => ("mine_effect5", sounds.mine5, ActorAnimMineTypeEnum.Pick),
            _ => ("mine_effect1", sounds.mine1, ActorAnimMineTypeEnum.Grass),
        };
    }

    /// <summary>How the model blends the strike with the tool for that.</summary>
    internal static float ToolOf(int mine_type) => ToolFor(mine_type).Tool is var tool && tool == ActorAnimMineTypeEnum.Pick ? 1 : (int)tool * 0.3f;

    private static int StrikesFor(int mine_type, int cost) => mine_type == 5 || cost < 26 ? 1 : cost <= 50 ? 2 : 3;

    private IEnumerator MineCoroutine(BaseGameObjectData obj_target)
    {
        is_mine_ing = true;
        KeepToCell();
        var size = obj_target.GetSize();
        bool right = WorksFromRight(obj_target.logic_pos, size);

        TellWalking(true);
        yield return MoveQuickCoroutine(f_logic_pos, StandFor(obj_target.logic_pos, size, right), WalkSpeed);
        TellWalking(false);

        int mine_type = obj_target.GetMineConfig()?.mine_type ?? 0;
        var (effect, sound, _) = ToolFor(mine_type);
        mAnimator?.SetFloat("f_mine_type", ToolOf(mine_type));
        mAnimator?.SetFloat("f_x_axis", right ? -1 : 1);
        SetActorAnim(ActorAnimEnum.Mine);
        for (int left = StrikesFor(mine_type, obj_target.LeftCost); left > 0; left--)
        {
            yield return Wait.Seconds(StrikeSeconds);
            if (obj_target.mBaseGameObject is { } target) MapEffect.Play("mine_effect", effect, target.GetBaseWorldPos(), mirrored: right);
            SoundManager.Instance().PlayEffect(sound);
        }
        SetActorAnim(ActorAnimEnum.None);
        is_mine_ing = false;
        _obj_target = null;
        if (obj_target.type == OBJECT_TYPE.RESOURCE) MapManager.Instance.RequestMine(MapManager.Instance.CurMapId, obj_target.id);
        else MapManager.Instance.RequestMinePlant(obj_target.mBaseGameObject);
    }

    /// <summary>The side that the actor comes from, unless there is no open ground there. Nobody works from the water.</summary>
    private bool WorksFromRight(Cell target, Cell size)
    {
        var way = PointOf(target + size / 2) - f_logic_pos;
        bool right = MapManager.Instance.Logic2WorldPos(way.X, way.Y).X <= 0;
        if (!IsOpenBeside(target, right)) right = !right;
        if (!IsOnMapBeside(target, right)) return !right;
        return IsDry(right) || !IsDry(!right) ? right : !right;

        bool IsDry(bool right)
        {
            var stand = StandFor(target, size, right);
            return !BlockManager.Instance.IsBlock((int)stand.X, (int)stand.Y);
        }
    }

    private static bool IsOpenBeside(Cell target, bool right)
    {
        int side = right ? 1 : -1;
        var (fog, tile) = (FogManager.Instance, target.FogTile);
        return fog.IsGridEmpty(target.x + side * Cell.FogSide, target.y) && !fog.IsFog(tile.x + side, tile.y)
            || fog.IsGridEmpty(target.x, target.y + side * Cell.FogSide) && !fog.IsFog(tile.x, tile.y + side);
    }

    private static bool IsOnMapBeside(Cell target, bool right)
    {
        int step = right ? Cell.FogSide : -Cell.FogSide;
        return FogManager.Instance.GetFogGridData(target.x + step, target.y) != null && FogManager.Instance.GetFogGridData(target.x, target.y + step) != null;
    }

    private static Vector2 StandFor(Cell target, Cell size, bool right)
    {
        var beside = right ? PointOf(target + size) + new Vector2(Reach) : PointOf(target) - new Vector2(Reach);
        return Vector2.Clamp(beside, default, new(MapManager.Instance.GetMapWidth() - 1, MapManager.Instance.GetMapHeight() - 1));
    }
}
