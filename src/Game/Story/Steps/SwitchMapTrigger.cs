using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The story goes on elsewhere, where somebody leads from now on.</summary>
public sealed class SwitchMapTrigger : StoryTrigger
{
    /// <summary>A map takes longer than other things: it may have to be fetched first.</summary>
    private const float TravelSeconds = 60;

    public int mapID;

    /// <summary>Where they stand, and where the view goes.</summary>
    public Cell position;

    /// <summary>Who leads.</summary>
    public int actorID;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        StartRoutine(Travel());
    }

    private IEnumerator Travel()
    {
        var map = MapManager.Instance;
        MapChapterDataManager.Instance.RequestSwitchMap(mapID, false);
        yield return Expect(() => map.CurMapId == mapID && map.CurPlayerGameobject != null, $"map {mapID}", TravelSeconds);
        if (IsTriggerEnd()) yield break;
        if (map.GetActorObjectData(actorID) == null)
            map.CreateMapGameObject(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.ACTOR, resource_id = actorID, logic_pos = position }, Place);
        yield return Expect(() => map.GetActorObjectData(actorID)?.mBaseGameObject != null, $"person {actorID}");
        if (IsTriggerEnd()) yield break;

        StoryDataManager.ChangeActors(mapID, $"{actorID}", position);
        var place = map.Logic2WorldPos(position.x, position.y);
        CameraController.Instance?.MoveCameraTo(place.X, place.Y);
        OnEndTrigger();
    }

    private void Place(BaseGameObject? actor)
    {
        actor?.SetLogicPosition(position, updateRegister: true, updateFog: true);
        MapManager.Instance.sorting_order_dirty = true;
    }
}
