/*
 * Keeps the boats in the pier's model in step with the pier that IslandDataManager currently
 * shows. A change of model collects the berths and places the boats, and the tick of each second
 * repeats PlaceBoats, so new boats, departures and returns appear without an event. Asking the
 * server is separate: it happens on Init and when the record changes.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The pier: each boat that the player has lies in a berth of its own.</summary>
[Building(BuildType.Island)]
public sealed class BuildIslandGameObject : BuildGameObject
{
    private readonly List<BuildIslandShipNode> ship_node = [];
    /// <summary>
    /// Filled in order, so the boat at position i lies in berth i and the count is the next berth
    /// to fill.
    /// </summary>
    private readonly List<BuildIslandShipGameObject> boats = [];

    public BuildIslandGameObject() => AddAdvertSign(AdsUIType.Island);

    private static IslandDataManager Pier => IslandDataManager.Instance;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        AskForBoats();
    }

    /// <summary>It may have been finished just now.</summary>
    public override void OnRecordChanged()
    {
        if (Pier.GetMainID() != GetID()) AskForBoats();
    }

    /// <summary>A boat waits to be unloaded.</summary>
    public override bool IsWorking()
    {
        int now = TimeManager.Instance.GetServerTime();
        foreach (var boat in boats)
            if (boat.Ship?.IsBack(now) == true) return true;
        return false;
    }

    public override void OnModelChanged()
    {
        // The boats hang on berths of the old model, so they go before it is replaced; the new
        // berths can be read only after the base call.
        RemoveBoats();
        base.OnModelChanged();
        ship_node.Clear();
        Node.InChildren(ship_node);
        PlaceBoats();
    }

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        PlaceBoats();
    }

    public override void OnClick() => Island3dRoot.Load();

    public override void Clear()
    {
        RemoveBoats();
        base.Clear();
    }

    private void AskForBoats()
    {
        if (m_data.status != 0 || MapManager.Instance.is_current_visit) return;
        // The request sends the cached id, so it must be set first.
        Pier.CacheBuildingItemID(GetID());
        Pier.RequestRefreshInfo();
    }

    private void PlaceBoats()
    {
        // another player's pier has other boats
        if (boats.Exists(static it => it.Ship == null)) RemoveBoats();
        foreach (var berth in ship_node)
        {
            // With 2 boats placed only berth 2 is tried, and an id of 0 leaves it empty. A berth
            // listed out of order is filled on a later tick.
            if (berth.index == boats.Count && Pier.GetShipIDByIndex(berth.index) is not 0 and var id)
            {
                var boat = (BuildIslandShipGameObject)AddPart(IslandConfigEx.ship_id, berth.Node);
                boat.ship_id = id;
                boats.Add(boat);
            }
        }
        foreach (var boat in boats)
        {
            // else a tap would find the pier above them
            boat.Data.SetSortingOrder(render_order);
            int status = boat.Ship!.IsAway(TimeManager.Instance.GetServerTime()) ? 1 : 0;
            // The part is shown anew only when the boat has left (1) or come back (0), not every
            // second.
            if (status == boat.Data.status) continue;
            boat.Data.status = status;
            ShowPart(boat);
        }
    }

    private void RemoveBoats()
    {
        boats.ForEach(RemovePart);
        boats.Clear();
    }
}
