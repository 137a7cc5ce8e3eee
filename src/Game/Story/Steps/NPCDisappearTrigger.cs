/*
 * Removes an actor from the map and tells the server, without waiting for its answer; if the actor
 * is absent, the step just ends.
 */
namespace QuayMeadow.Game;

/// <summary>Somebody leaves the map for good.</summary>
public sealed class NPCDisappearTrigger : StoryTrigger
{
    public int resource_id;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        var map = MapManager.Instance;
        if (map.GetActorObjectData(resource_id) is { } person)
        {
            map.DestroyGameObject(person.id, now: false);
            // npc_id carries the configured person, item_id their object on this map.
            NetworkManager.Instance.Request("delete_npc", new() { { "map_id", map.CurMapId }, { "npc_id", resource_id }, { "item_id", person.id } });
        }
        OnEndTrigger();
    }
}
