/*
 * Sends the server a person's cell and rotation, and ends the step only when the request succeeds;
 * a refusal gives it up. For somebody who is not on the map nothing is sent, and the step ends at
 * once.
 */
namespace QuayMeadow.Game;

/// <summary>Somebody stays: the server remembers where. On the screen nothing moves.</summary>
public sealed class NPCSavePositionTrigger : StoryTrigger
{
    public int resource_id;

    /// <summary>0,0 = where they are.</summary>
    public Cell position;
    public OBJ_ROTATE dir;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        if (MapManager.Instance.GetActorObjectData(resource_id) is not { } person)
        {
            OnEndTrigger();
            return;
        }
        // With position 0,0 and the person on 7,4 the server gets 7,4.
        var place = position == default ? person.logic_pos : position;
        Form form = new()
        {
            { "map_id", MapManager.Instance.CurMapId }, { "x", place.x }, { "y", place.y },
            { "npc_id", resource_id }, { "rotate", (int)dir }, { "item_id", person.id },
        };
        NetworkManager.Instance.Request("create_npc", form, OnEndTrigger, () => GiveUp($"{resource_id} may not stay"));
    }
}
