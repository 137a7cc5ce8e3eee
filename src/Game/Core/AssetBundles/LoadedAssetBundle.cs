namespace QuayMeadow.Game.AssetBundles;

/// <summary>An open bundle and how many asked for it.</summary>
public sealed class LoadedAssetBundle(Bundle bundle)
{
    public readonly Bundle m_AssetBundle = bundle;
    public int m_ReferencedCount = 1;

    public void OnUnload(bool unloadAllLoadedObjects) => m_AssetBundle.Close(unloadAllLoadedObjects);
}
