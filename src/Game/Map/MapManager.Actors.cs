namespace QuayMeadow.Game;

// Whom the player leads.
public sealed partial class MapManager
{
    private BaseGameObjectData? cur_player_data { get; set; }

    /// <summary>The persons of this map that the player leads in turn.</summary>
    public List<int> CurControlActorList { get; } = [];

    /// <param name="position">0,0 leaves the actor where it stands</param>
    /// <param name="callback">when it is known who leads</param>
    public void UdpateCurrentMainActor(Cell position, Action? callback) => throw new NotImplementedException();
    public List<int> GetActorIds() => throw new NotImplementedException();
    public void OverlapActorMove(BaseGameObject _overlap_obj) => throw new NotImplementedException();
}
