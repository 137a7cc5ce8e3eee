namespace QuayMeadow.Game;

// Clearing the ground.
public sealed partial class MapManager
{
    /// <summary>Sends the actor to clear something, or lets it wait until the actor is free.</summary>
    public void NoticeActorMine(BaseGameObjectData target_data) => throw new NotImplementedException();
    public void NoticeActorCancelMine() => throw new NotImplementedException();
    public void ClearQueuedMine() => throw new NotImplementedException();
    public bool IsTargetMining(BaseGameObjectData targetdata) => throw new NotImplementedException();
    public void RequestMine(int map_id, int id) => throw new NotImplementedException();
    public void RequestMinePlant(BaseGameObject plant_obj) => throw new NotImplementedException();

    /// <summary>What the objects under opened fog set off.</summary>
    public sealed class TriggerParams
    {
        public string triggered_task_id = "", triggered_task_sub_id = "", triggered_trader_id = "", triggered_building_id = "";
        public int triggered_story_id;

        public void UpdateFormData(Form form) => throw new NotImplementedException();
    }
}
