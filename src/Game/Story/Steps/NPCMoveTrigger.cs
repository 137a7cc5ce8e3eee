using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Somebody walks to a cell.</summary>
public sealed class NPCMoveTrigger : StoryTrigger
{
    /// <summary>The story goes on while they walk.</summary>
    public bool end_on_enter;
    public int resource_id;

    /// <summary>0,0 = where they are.</summary>
    public Cell start_pos;
    public Cell end_pos;

    /// <summary>The building that <see cref="end_pos"/> is counted from; 0 = the map's corner.</summary>
    public int beside;

    /// <summary>Straight on, also through a gate that the player has built.</summary>
    public bool is_straight;

    /// <summary>Cells a second.</summary>
    public float speed = 3;
    public NPC_ROTATE end_dir = NPC_ROTATE.NONE;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (MapManager.Instance.GetActorObjectData(resource_id)?.mBaseGameObject is not ActorGameObject actor)
        {
            GiveUp($"npc 没有预先摆放在场景里d {resource_id}");
            return;
        }
        // on the actor itself: its next way ends this one
        var walk = actor.StartRoutine(Walk(actor));
        if (end_on_enter) OnEndTrigger();
        else StartRoutine(Await(walk));
    }

    private IEnumerator Walk(ActorGameObject actor)
    {
        var start = start_pos == default ? actor.GetLogicPosition() : start_pos;
        actor.SetMoveLogicPos(new(start.x, start.y));
        var end = StandingRoom(PlaceBeside(beside, end_pos));
        yield return actor.MoveCoroutine(new(start.x, start.y), new Vector2(end.x, end.y), speed, is_straight);
        actor.SetFacingDir(end_dir);
        MapManager.Instance.sorting_order_dirty = true;
    }

    private IEnumerator Await(Routine walk)
    {
        yield return walk;
        OnEndTrigger();
    }
}
