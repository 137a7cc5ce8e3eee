/*
 * Lends out nodes built from one template and takes them back for reuse. ObjectPoolManager calls
 * Initialize or InitializeSync first, then asks for objects; requests that come while the template
 * loads wait in a queue that OnPrefabLoaded answers. Take looks for a free node, Create builds one
 * when there is none, and both pass it through HandOut. ReturnObject stamps the time, by which the
 * manager's regular sweep decides what to destroy.
 */
using System.Numerics;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>The objects built from one template: those in use and those that wait for their next use.</summary>
public sealed class ObjectPool
{
    /// <summary>
    /// In milliseconds. The manager sweeps every 10 seconds, so an unused object goes roughly 20 to
    /// 30 seconds after its return.
    /// </summary>
    public const int kRecycleTime = 20000;

    private static readonly Vector3 OutOfSight = new(999);

    private readonly List<ObjectData> object_list = [];
    private readonly List<(bool IsUi, Action<Node?> Callback)> prefab_not_ready_callback = [];
    private string asset_name_ = "";
    private Template? prefab_assets_;

    /// <summary>One object of the pool.</summary>
    public sealed class ObjectData(Node instance)
    {
        public readonly Node obj_instance = instance;
        public bool is_in_use;
        /// <summary>
        /// Counts only while the object is not in use; ReturnObject renews it.
        /// </summary>
        public int last_return_time_stamp = Time.TickMs;
    }

    /// <summary>The template could not be loaded; it may be there later.</summary>
    public bool pool_prefab_load_failed { get; private set; }

    public void Initialize(string bundle_name, string asset_name)
    {
        asset_name_ = asset_name;
        // Cleared before the load starts: a retry would otherwise have GetObject answer null at
        // once instead of queueing.
        pool_prefab_load_failed = false;
        AssetBundleManager.instance!.LoadAsset<Template>(bundle_name, asset_name, OnPrefabLoaded);
    }

    public void InitializeSync(string bundle_name, string asset_name)
    {
        asset_name_ = asset_name;
        prefab_assets_ = AssetBundleManager.LoadAssetSync<Template>(bundle_name, asset_name);
        pool_prefab_load_failed = prefab_assets_ == null;
    }

    /// <summary>At once when the template is there, else as soon as it is loaded; null when it cannot be.</summary>
    public void GetObject(bool is_ui, Action<Node?> callback)
    {
        if (pool_prefab_load_failed) callback(null);
        else if (prefab_assets_ == null) prefab_not_ready_callback.Add((is_ui, callback));
        else callback(Take() ?? Create(is_ui));
    }

    /// <summary>A new object stays far outside the picture: the caller gives it its place.</summary>
    public Node? GetObjectSync(bool is_ui)
    {
        if (prefab_assets_ == null) return null;
        if (Take() is { } free) return free;
        var made = Create(is_ui);
        // Has to come after Create, whose HandOut puts the node at the origin. A reused node stays
        // at the origin.
        made.Position = OutOfSight;
        return made;
    }

    public void ReturnObject(Node obj, bool is_ui)
    {
        // Once the manager has destroyed its roots there is nowhere to wait, and the object is
        // left untouched. The same goes for a node that this pool did not build.
        if (ObjectPoolManager.RootOf(is_ui) is not { } root) return;
        if (object_list.Find(it => it.obj_instance == obj) is not { } entry) return;
        entry.is_in_use = false;
        entry.last_return_time_stamp = Time.TickMs;
        obj.Active = false;
        obj.SetParent(root, false);
    }

    /// <summary>Destroys what nobody has wanted for a while.</summary>
    public void RecycleNoUsedObjects(int tick_count)
    {
        // Runs backwards, so that RemoveAt moves only entries already visited.
        for (int i = object_list.Count - 1; i >= 0; i--)
        {
            var entry = object_list[i];
            // The unchecked difference holds even when the tick count wraps: returned at
            // 2147482647 and swept at -2147464649 still gives 20000.
            bool rests = !entry.is_in_use && unchecked(tick_count - entry.last_return_time_stamp) >= kRecycleTime;
            // Entries whose node has been destroyed elsewhere go too, even those marked as in use.
            if (!rests && entry.obj_instance.Alive()) continue;
            entry.obj_instance.Destroy();
            object_list.RemoveAt(i);
        }
    }

    public int GetPoolCount() => object_list.Count;
    /// <summary>
    /// False while the template is loading or has failed, so the manager keeps the pool together
    /// with its waiting callbacks or its failure mark.
    /// </summary>
    public bool IsPoolEmpty() => prefab_assets_ != null && object_list.Count == 0;

    private void OnPrefabLoaded(Template? prefab)
    {
        prefab_assets_ = prefab;
        pool_prefab_load_failed = prefab == null;
        // Copied and cleared before any callback runs, since a callback may ask for objects again
        // and, after a failure, queue a new request here.
        var waiting = prefab_not_ready_callback.ToArray();
        prefab_not_ready_callback.Clear();
        foreach (var (is_ui, callback) in waiting)
            Guard.Run(() => callback(prefab == null ? null : Take() ?? Create(is_ui)), asset_name_);
    }

    /// <summary>
    /// Ignores whether the object is for the UI: that matters only when a new one is built. Dead
    /// nodes are passed over and left to the sweep.
    /// </summary>
    private Node? Take()
    {
        foreach (var entry in object_list)
        {
            if (entry.is_in_use || !entry.obj_instance.Alive()) continue;
            HandOut(entry);
            return entry.obj_instance;
        }
        return null;
    }

    /// <summary>
    /// Needs a loaded template; the callers check that first.
    /// </summary>
    private Node Create(bool is_ui)
    {
        var entry = new ObjectData(prefab_assets_!.Build(ObjectPoolManager.RootOf(is_ui)));
        object_list.Add(entry);
        HandOut(entry);
        return entry.obj_instance;
    }

    /// <summary>
    /// Resets only name, position and activity. Parent and everything else stay as they were, so
    /// the caller must set them.
    /// </summary>
    private void HandOut(ObjectData entry)
    {
        entry.is_in_use = true;
        entry.obj_instance.Name = asset_name_;
        entry.obj_instance.Position = default;
        entry.obj_instance.Active = true;
    }
}
