/*
 * Shows one of three pictures over a person on the map, picked from how their errand stands. Show
 * attaches the bubble and draws it once; while enabled it draws itself again after each update of
 * the errand list or the bag, and it stops listening when disabled. Taps on a picture are handed
 * to the person.
 */
using static QuayMeadow.Game.NpcTaskDataManager;

namespace QuayMeadow.Game;

/// <summary>Tells over somebody's head whether they have an errand, wait for it or have something to give. A tap on it is one on them.</summary>
public sealed class NpcTaskBubble : NpcHud
{
    private readonly Listening listening = new();

    public Node obj_bubble_can_accept, obj_bubble_not_finish, obj_bubble_finished;

    public static NpcTaskBubble? Show(ActorGameObject person)
    {
        var bubble = Take<NpcTaskBubble>("npc_task_bubble", person);
        bubble?.Refresh();
        return bubble;
    }

    public void Refresh()
    {
        if (npc_obj is not ActorGameObject person) return;
        // Waiting overrides the errand's own state. Claimed matches none of the three pictures, so
        // the bubble then shows nothing.
        var state = person.IsWaiting ? NpcTaskState.NotFinish : person.TaskState;
        obj_bubble_can_accept.Active = state == NpcTaskState.CanAccept;
        obj_bubble_not_finish.Active = state == NpcTaskState.NotFinish;
        obj_bubble_finished.Active = state == NpcTaskState.Finished;
    }

    protected override void OnCreate()
    {
        foreach (var look in (Node[])[obj_bubble_can_accept, obj_bubble_not_finish, obj_bubble_finished]) EventListener.Get(look).onClick = _ => npc_obj?.CheckClick();
    }

    protected override void OnEnable()
    {
        listening.To(NpcTaskDataManager.NPC_TASK_DATA_UPDATE, _ => Refresh());
        listening.To(EventConfig.BAG_INFO_UPDATE, _ => Refresh());
        Refresh();
    }

    protected override void OnDisable() => listening.Stop();
}
