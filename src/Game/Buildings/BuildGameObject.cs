namespace QuayMeadow.Game;

/// <summary>A building. The kinds that do something of their own derive from it.</summary>
public class BuildGameObject : BaseGameObject
{
    public static string[] GetResName(BaseGameObjectData data) => throw new NotImplementedException();

    /// <summary>Gives a node the building of a kind.</summary>
    public static BuildGameObject AddBuildingComponent(Node node, int build_type) => throw new NotImplementedException();

    public int GetBuildType() => MapBuildingConfig.GetRow(m_data.resource_id)?.type ?? 0;
    public bool IsUnlockFog() => MapBuildingConfig.GetRow(m_data.resource_id)?.unlock_fog > 0;

    /// <summary>What a tap on it does.</summary>
    public virtual void OnBeforeClick() => OnClick();
}
