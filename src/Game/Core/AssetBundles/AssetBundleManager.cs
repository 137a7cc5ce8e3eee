using System.Collections;

namespace QuayMeadow.Game.AssetBundles;

/// <summary>Opens bundles, with all that they need, from the first folder that has them, and hands out their assets.</summary>
public sealed class AssetBundleManager : Component
{
    private static readonly Dictionary<string, LoadedAssetBundle> m_LoadedAssetBundles = [];
    private static readonly Dictionary<string, string> m_DownloadingErrors = [];
    private static readonly Dictionary<string, string[]> m_Dependencies = [];

    public static AssetBundleManager? instance { get; private set; }

    /// <summary>Knows which bundles a bundle needs.</summary>
    public static BundleManifest? AssetBundleManifestObject { get; set; }

    public static void Initialize() => Initialize("assets");

    public static void Initialize(string manifestAssetBundleName)
    {
        var node = new Node("AssetBundleManager", Node.Root);
        Host.KeepOnLoad(node);
        instance = node.Add<AssetBundleManager>();
        Open(manifestAssetBundleName);
        AssetBundleManifestObject = GetLoadedAssetBundle(manifestAssetBundleName, out _)?.m_AssetBundle.Load<BundleManifest>("AssetBundleManifest");
        if (AssetBundleManifestObject == null) Logger.LogError($"加载失败: manifest: {manifestAssetBundleName} assetName: AssetBundleManifest");
    }

    /// <summary>Closes everything: what still shows one of the pictures shows nothing any more.</summary>
    public static void DestroyAssetBundleManager()
    {
        if (!instance.Alive()) return;
        CleanUp();
        instance.Node.DestroyNow();
        instance = null;
    }

    public static void CleanUp()
    {
        foreach (var bundle in m_LoadedAssetBundles.Values) bundle.OnUnload(true);
        m_LoadedAssetBundles.Clear();
        m_DownloadingErrors.Clear();
        m_Dependencies.Clear();
    }

    /// <summary>Opens a bundle and those that it needs. What could not be opened before is tried again.</summary>
    public static void LoadAssetBundle(string assetBundleName)
    {
        if (AssetBundleManifestObject == null)
        {
            Log("Please initialize AssetBundleManifest by calling AssetBundleManager.Initialize()", true);
            return;
        }
        bool wasOpen = Open(assetBundleName);
        if (!m_Dependencies.TryGetValue(assetBundleName, out var needed))
            m_Dependencies[assetBundleName] = needed = AssetBundleManifestObject.All(assetBundleName);
        foreach (var name in needed)
            if (!wasOpen || !m_LoadedAssetBundles.ContainsKey(name)) Open(name);
    }

    /// <summary>Null when the bundle or one that it needs is not there.</summary>
    public static LoadedAssetBundle? GetLoadedAssetBundle(string assetBundleName, out string? error)
    {
        if (m_DownloadingErrors.TryGetValue(assetBundleName, out error)) return null;
        if (!m_LoadedAssetBundles.TryGetValue(assetBundleName, out var bundle)) return null;
        foreach (var name in m_Dependencies.GetValueOrDefault(assetBundleName, []))
            if (m_DownloadingErrors.TryGetValue(name, out error) || !m_LoadedAssetBundles.ContainsKey(name)) return null;
        return bundle;
    }

    /// <summary>Null when there is no such asset.</summary>
    public static T? LoadAssetSync<T>(string assetBundleName, string assetName) where T : class
    {
        LoadAssetBundle(assetBundleName);
        if (GetLoadedAssetBundle(assetBundleName, out _) is { } bundle) return bundle.m_AssetBundle.Load<T>(assetName);
        Logger.LogError($"加载失败: assetBundleName: {assetBundleName} assetName: {assetName}");
        return null;
    }

    public void LoadAsset<T>(string assetBundleName, string assetName, Action<T?>? callback) where T : class =>
        StartRoutine(LoadAssetAsync(assetBundleName, assetName, callback));

    public static IEnumerator LoadAssetAsync<T>(string assetBundleName, string assetName, Action<T?>? callback) where T : class
    {
        if (Fetch(assetBundleName) is { } download) yield return download;
        callback?.Invoke(LoadAssetSync<T>(assetBundleName, assetName));
    }

    /// <summary>The download that a bundle needs before it can be opened; null when it is on this device, or nowhere.</summary>
    public static IEnumerator? Fetch(string assetBundleName)
    {
        var files = MapFileUpdateManager.Instance;
        if (m_LoadedAssetBundles.ContainsKey(assetBundleName) || !files.GetMapFileList().ContainsKey(assetBundleName)) return null;
        return files.CheckFileNeedDownload(assetBundleName) ? files.DownloadFile(assetBundleName, false) : null;
    }

    /// <summary>Takes back one request for a bundle; the last one closes it. Its assets stay usable.</summary>
    public static void UnloadAssetBundle(string assetBundleName)
    {
        Release(assetBundleName);
        if (!m_Dependencies.Remove(assetBundleName, out var needed)) return;
        foreach (var name in needed) Release(name);
    }

    public static string GetActualAssetBundlePath(string bundle_name) => FileManager.Instance.GetBundleFolder(bundle_name);

    /// <summary>Whether the asset of a table row may be loaded: a place for patches to say no.</summary>
    public static bool CheckLoadAsset(int id, string[] res_name, string form_name) => true;

    public static void Log(string text, bool isError)
    {
        if (isError) Logger.LogError("[AssetBundleManager] " + text);
    }

    /// <returns>whether it was open already</returns>
    private static bool Open(string name)
    {
        if (m_LoadedAssetBundles.TryGetValue(name, out var open))
        {
            open.m_ReferencedCount++;
            return true;
        }
        string path = GetActualAssetBundlePath(name) + name;
        if (Bundle.Open(path) is { } bundle)
        {
            m_LoadedAssetBundles[name] = new LoadedAssetBundle(bundle);
            m_DownloadingErrors.Remove(name);
        }
        else
        {
            m_DownloadingErrors.TryAdd(name, "Failed downloading bundle " + name);
            if (path.StartsWith(FileManager.Instance.GetWriteablePath(), StringComparison.Ordinal) && StartUp.Instance.Alive()) StartUp.Instance.DoubtFiles();
        }
        return false;
    }

    private static void Release(string name)
    {
        if (GetLoadedAssetBundle(name, out _) is not { } bundle || --bundle.m_ReferencedCount > 0) return;
        bundle.OnUnload(false);
        m_LoadedAssetBundles.Remove(name);
    }
}
