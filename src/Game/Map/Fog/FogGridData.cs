namespace QuayMeadow.Game;

/// <summary>One tile of fog and what lies under it.</summary>
public sealed class FogGridData(FogGridType type, int x, int y)
{
    private readonly List<BaseGameObjectData> registed_objs = [];

    public int GetGridX() => x;
    public int GetGridY() => y;
    public FogGridType GetFogType() => type;
    public void RegisterObject(BaseGameObjectData obj) => throw new NotImplementedException();
    public void UnRegisterObject(BaseGameObjectData obj) => throw new NotImplementedException();
    public List<BaseGameObjectData> GetObjsInFog() => registed_objs;
    public BaseGameObjectData? GetFirstResourceObj() => throw new NotImplementedException();
}
