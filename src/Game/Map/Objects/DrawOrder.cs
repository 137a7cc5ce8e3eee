namespace QuayMeadow.Game;

/// <summary>What lies in front of what.</summary>
internal sealed class DrawOrder
{
    /// <summary>In front of everything that stands.</summary>
    public const int Editing = 30001;
    private const int Walkable = 10000, Standing = 11000, AboveAll = 100;

    private readonly List<BaseGameObjectData> standing = [], walkable = [];

    public void Update()
    {
        standing.Clear();
        walkable.Clear();
        MapGridDataManager.Instance.ScanSort(standing, walkable);
        Number(walkable, Walkable);
        Number(standing, Standing);
        // somebody may stand before what the player is to look for
        if (GuideArrow.Instance?.GetFollowObj?.Data is { type: OBJECT_TYPE.RESOURCE or OBJECT_TYPE.CHEST } pointed) pointed.SetSortingOrder(Editing - AboveAll);
        MapCameraController.instance?.CurEditingObj?.Data.SetSortingOrder(Editing);
        EventManager.Instance.PostEvent(EventConfig.EVENT_UPDATE_ALL_UNIT_SORTING_ORDER);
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
