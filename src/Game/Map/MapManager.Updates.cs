namespace QuayMeadow.Game;

// What the server says of the map's objects.
public sealed partial class MapManager
{
    /// <summary>Shows what waited for a reward's animation to end.</summary>
    public void LateRefreshServerDatas() => throw new NotImplementedException();
    public void CreateGameObject(BaseGameObjectData data, Action<BaseGameObject?>? call_back) => throw new NotImplementedException();
    public void DestroyGameObject(int id, bool now) => throw new NotImplementedException();
    public void ResWaitListClear(int id) => wait_server_gameobject_list.Remove(id);
}
