namespace QuayMeadow.Game;

// What lies in front of what.
public sealed partial class MapManager
{
    /// <summary>Something has moved, come or gone: all objects are put in order once, at the end of the frame.</summary>
    public bool sorting_order_dirty { get; set; }

    /// <summary>Something has moved, and taps must find it there.</summary>
    public bool physics_sync_dirty { get; set; }

    public void UpdateAllUnitSortingOrder() => throw new NotImplementedException();
}
