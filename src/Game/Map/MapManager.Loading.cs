namespace QuayMeadow.Game;

// Coming to a map and leaving it.
public sealed partial class MapManager
{
    /// <summary>Objects of the map show their plain models.</summary>
    public bool IsSimpleShowModel { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>How many special chests the map was made with.</summary>
    public int SpecialChestMaxNum { get; private set; }

    /// <param name="scene_id">which map</param>
    /// <param name="visit_user_id">whose; 0 = the player's own</param>
    public void LoadMap(int scene_id, int visit_user_id) => throw new NotImplementedException();
    public void VisitMap(int user_id) => throw new NotImplementedException();
    public void ClearMap() => throw new NotImplementedException();
    public void SaveResourceGroup() => throw new NotImplementedException();
    public SelectObjGridRenderer? GetSelectObjGridRenderer() => throw new NotImplementedException();
}
