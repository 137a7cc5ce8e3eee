using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Opens the Tide Gate when there is energy for the way, and clears a way out of the rift.</summary>
internal sealed class Diver(Session session, Explorer explorer)
{
    private Call Look => session.Look;

    private RiftMapData Rift => Look.Get<RiftMapData>(ChangingMaps.Rift);

    public void Dive()
    {
        if (Rift.Status == RIFT_STATUS.LOCKED && !Open()) return;
        session.GoTo(Rift.MapId);
        if (explorer.ClearWay(Rift.MapId, IsExit)) session.Do("rift_exit");
        session.GoTo(MapIds.Home);
    }

    /// <summary>Uses a key out of the bag, else the cheapest that lies at the gate.</summary>
    private bool Open()
    {
        if (!Look.StandsAtHome(Rifts.Gate) || Rift.Time > Look.Now || Look.Count(ItemIds.Energy) < Look.EnergyMax / 2) return false;
        if (Look.Tables.All<RiftKeyConfig>().FirstOrDefault(it => Look.Count(it.id) > 0) is { } key) return session.Do("rift_open", ("item_id", key.id));
        var offers = Look.Get<Player.RiftKeyList>("rift_key_list").RiftKeyInfoes.Where(it => it.RefreshTime <= Look.Now).Select(it => (it.Index, Row: Look.Tables.Find<RiftKeyConfig>(it.KeyId)!));
        return offers.Where(it => Look.Count(it.Row.price_id) >= it.Row.price_num).OrderByDescending(static it => it.Row.price_id).Select(static it => it.Index).FirstOrDefault() is > 0 and var place
            && session.Do("rift_open", ("index", place));
    }

    private bool IsExit(MapItem thing) => Look.Tables.Find<MapBuildingConfig>(thing.ResourceId)?.type == (int)BuildType.RiftEnd;
}
