namespace QuayMeadow.Game;

/// <summary>The sets of special pieces.</summary>
public sealed class SpecialCollectionDataManager : SessionSingleton<SpecialCollectionDataManager>
{
    public bool IsSpecialItem(int item_id)
    {
        if (!SpecialCollectionConfig.is_init) SpecialCollectionConfig.Init();
        return SpecialCollectionConfig.GetRowByItemID(item_id) != null;
    }
}
