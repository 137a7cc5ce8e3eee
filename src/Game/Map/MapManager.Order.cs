namespace QuayMeadow.Game;

// What lies in front of what.
public sealed partial class MapManager
{
    /// <summary>In front of everything that stands.</summary>
    public const int EditingOrder = 30001;
    private const int WalkableOrder = 10000, ObjectOrder = 11000, AboveAll = 100;

    private readonly List<BaseGameObjectData> standing = [], walkable = [];

    /// <summary>Something has moved, come or gone: all objects are put in order once, at the end of the frame.</summary>
    public bool sorting_order_dirty { get; set; }

    /// <summary>Something has moved, and taps must find it there.</summary>
    public bool physics_sync_dirty { get; set; }

    public void UpdateAllUnitSortingOrder()
    {
        standing.Clear();
        walkable.Clear();
        MapGridDataManager.Instance.ScanSort(standing, walkable);
        Number(walkable, WalkableOrder);
        Number(standing, ObjectOrder);
        MapCameraController.instance?.CurEditingObj?.Data.SetSortingOrder(EditingOrder);
        EventManager.Instance.PostEvent(EventConfig.EVENT_UPDATE_ALL_UNIT_SORTING_ORDER);
    }

    protected override void OnLateUpdate()
    {
        if (sorting_order_dirty) UpdateAllUnitSortingOrder();
        // shapes are touched where they are now: nothing is left to be done for them
        sorting_order_dirty = physics_sync_dirty = false;
    }

    /// <summary>What has no model yet keeps its place: the others' orders do not change when it comes.</summary>
    private static void Number(List<BaseGameObjectData> objects, int order)
    {
        foreach (var data in objects)
        {
            int parts = data.SetSortingOrder(order);
            if (data.type == OBJECT_TYPE.BalloonGift) data.SetSortingOrder(order + AboveAll);
            order += parts + 1;
        }
    }
}
