using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Somebody comes to stand on a cell: who is on the map already is there at once.</summary>
public sealed class NPCAppearTrigger : StoryTrigger
{
    /// <summary>Who comes; with <see cref="use_build_id_instead"/> the building that does.</summary>
    public int resource_id;
    public bool use_build_id_instead;
    public Cell position;

    /// <summary>The building that <see cref="position"/> is counted from; 0 = the map's corner.</summary>
    public int beside;
    public NPC_ROTATE dir = NPC_ROTATE.NONE;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        StartRoutine(DoAppearCo());
    }

    private IEnumerator DoAppearCo()
    {
        var map = MapManager.Instance;
        var place = PlaceBeside(beside, position);
        var found = use_build_id_instead ? null : map.GetActorObjectData(resource_id)?.mBaseGameObject;
        // who is there already is not in their own way
        if (!use_build_id_instead && found?.GetLogicPosition() != place) place = StandingRoom(place);
        if (found == null)
        {
            bool came = false;
            var type = use_build_id_instead ? OBJECT_TYPE.BUILD : OBJECT_TYPE.ACTOR;
            map.CreateGameObject(new() { id = map.GetUniqueID(), type = type, resource_id = resource_id, logic_pos = place }, it => (found, came) = (it, true));
            while (!came) yield return null;
            if (found == null)
            {
                GiveUp($"there is no {type} {resource_id}");
                yield break;
            }
            found.StartRoutine(found.LateCreateGameObjectCo());
        }
        found.SetLogicPosition(place, updateRegister: true, updateFog: true);
        if (found is ActorGameObject actor)
        {
            actor.PlayAction("idle");
            actor.SetFacingDir(dir);
        }
        ChestGameObject.CheckChestTipsInfo();
        map.sorting_order_dirty = true;
        FogManager.Instance.UpdateFogEdgeEffect();
        OnEndTrigger();
    }
}
