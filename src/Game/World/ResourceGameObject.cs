namespace QuayMeadow.Game;

/// <summary>Something that can be cleared away: a tree, a rock, a bush.</summary>
public sealed class ResourceGameObject : BaseGameObject
{
    public static string[] GetResName(BaseGameObjectData data) => throw new NotImplementedException();

    /// <summary>Shows what clearing it takes, and its neighbours too when asked.</summary>
    public static void SetResCostInfo(BaseGameObjectData res_data, bool show_nearby) => throw new NotImplementedException();
    public static void HideResCostInfo() => throw new NotImplementedException();
    public static void RemoveCostHud(BaseGameObjectData data) => throw new NotImplementedException();
    public static BaseGameObjectData? ShowNextCostInfo() => throw new NotImplementedException();
}
