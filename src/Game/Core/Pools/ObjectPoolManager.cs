namespace QuayMeadow.Game;

/// <summary>Keeps objects built from templates for their next use: one pool for each template.</summary>
public sealed class ObjectPoolManager
{
    private const float SweepSeconds = 10;

    private static ObjectPoolManager? instance_;
    private static Node? root_, ui_root_;
    private static int timer_id_ = -1;

    private readonly Dictionary<string, Dictionary<string, ObjectPool>> pools_ = [];

    public static ObjectPoolManager Instance()
    {
        if (instance_ != null) return instance_;
        instance_ = new ObjectPoolManager();
        if (!root_.Alive())
        {
            root_ = new Node("ObjectPoolManager", Node.Root);
            Host.KeepOnLoad(root_);
            ui_root_ = new Node("UIPoolManager", Node.Root);
            ui_root_.UseRect();
            timer_id_ = TimerManager.Instance.RepeatCallFunc(static _ => instance_?.RecycleNoUsedObjects(), SweepSeconds);
        }
        return instance_;
    }

    /// <summary>Destroys all that waits in the pools. What is in use stays with its users.</summary>
    public static void Destory()
    {
        if (instance_ == null) return;
        if (timer_id_ >= 0) TimerManager.Instance.DestroyTimer(timer_id_);
        timer_id_ = -1;
        root_?.Destroy();
        ui_root_?.Destroy();
        root_ = ui_root_ = null;
        instance_ = null;
    }

    /// <summary>Where objects wait. Those of the UI wait inside its canvas.</summary>
    public Node GetRoot(bool is_ui) => (is_ui ? ui_root_ : root_)!;

    public void GetObject(string bundle_name, string asset_name, Action<Node?> callback, bool is_ui)
    {
        var pool = PoolOf(bundle_name, asset_name, out bool needsTemplate);
        if (needsTemplate) pool.Initialize(bundle_name, asset_name);
        pool.GetObject(is_ui, callback);
    }

    public Node? GetObjectSync(string bundle_name, string asset_name, bool is_ui)
    {
        var pool = PoolOf(bundle_name, asset_name, out bool needsTemplate);
        if (needsTemplate) pool.InitializeSync(bundle_name, asset_name);
        return pool.GetObjectSync(is_ui);
    }

    /// <summary>A part of the screen, plain as it was laid out. Null when its template is missing.</summary>
    public T? Take<T>(string bundle_name, string asset_name, Node parent) where T : Component
    {
        if (GetObjectSync(bundle_name, asset_name, true) is not { } node) return null;
        node.SetParent(parent, false);
        node.Reset();
        return node.Get<T>();
    }

    public void ReturnObject(string bundle_name, string asset_name, Node obj, bool is_ui)
    {
        if (pools_.GetValueOrDefault(bundle_name)?.GetValueOrDefault(asset_name) is { } pool)
        {
            pool.ReturnObject(obj, is_ui);
            return;
        }
        Logger.LogError($"回收了一个不存在的pool的对象 bundle: {bundle_name} asset: {asset_name}");
        obj.Destroy();
    }

    public void RecycleNoUsedObjects()
    {
        int now = Time.TickMs;
        foreach (var bundle in pools_.Values)
            foreach (var (name, pool) in bundle)
            {
                pool.RecycleNoUsedObjects(now);
                if (pool.IsPoolEmpty()) bundle.Remove(name);
            }
    }

    internal static Node? RootOf(bool is_ui) => (is_ui ? ui_root_ : root_) is { } root && root.Alive() ? root : null;

    /// <param name="bundle_name">where the template lies</param>
    /// <param name="asset_name">its name</param>
    /// <param name="needsTemplate">it is new, or the template was not there the last time</param>
    private ObjectPool PoolOf(string bundle_name, string asset_name, out bool needsTemplate)
    {
        if (!pools_.TryGetValue(bundle_name, out var bundle)) pools_[bundle_name] = bundle = [];
        needsTemplate = !bundle.TryGetValue(asset_name, out var pool) || pool.pool_prefab_load_failed;
        return pool ?? (bundle[asset_name] = new ObjectPool());
    }
}
