namespace QuayMeadow.Game;

/// <summary>Activities that run once more.</summary>
public sealed class ActivityRetroDataManager : SessionSingleton<ActivityRetroDataManager>
{
    /// <summary>What is collected on the current map for the shop there; null where none runs.</summary>
    public BagItemData? GetCurMapRetroCoin() => null;
}
