namespace QuayMeadow.Game;

/// <summary>A chest that waits to be opened.</summary>
public sealed class ChestGameObject : BaseGameObject
{
    public static string[] GetResName(BaseGameObjectData data) => throw new NotImplementedException();

    /// <summary>Decides anew which chest tells that it can be opened.</summary>
    public static void CheckChestTipsInfo() => throw new NotImplementedException();
    public static void HideChestTips() => throw new NotImplementedException();
}
