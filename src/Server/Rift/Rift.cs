using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The rift below the Tide Gate. A key opens it, and each time it is another island.</summary>
internal static class Rift
{
    private const int Undertow = 300;

    [ServerAction(ChangingMaps.Rift)]
    public static void Tell(Call call)
    {
        call.Reply(ChangingMaps.Rift, call.Get<RiftMapData>(ChangingMaps.Rift));
        call.TellRiftKeys();
    }

    /// <param name="index">The place at the gate whose key is used; 0 = one out of the bag.</param>
    /// <param name="item_id">The key from the bag.</param>
    [ServerAction("rift_open")]
    public static void Open(Call call, int index = 0, int item_id = 0)
    {
        var rift = call.Get<RiftMapData>(ChangingMaps.Rift);
        call.Require(call.StandsAtHome(Rifts.Gate), "There is no gate to open");
        call.Require(rift.Status == RIFT_STATUS.LOCKED && rift.Time <= call.ClientNow, "The gate cannot be opened now");
        var key = index != 0 ? call.BuyRiftKey(index) : call.TakeRiftKey(item_id);

        // what the key promises comes by more often
        call.Renew(Undertow, ChangingMaps.Deal([.. ChangingMaps.Usual, .. key.rare_res.SelectMany(static it => Enumerable.Repeat(it.type, it.ratio))])).KeyId = key.id;
        Tell(call);
    }

    /// <summary>Gems turn the tide.</summary>
    [ServerAction("rift_speedup")]
    public static void Hurry(Call call)
    {
        var rift = call.Get<RiftMapData>(ChangingMaps.Rift);
        call.Require(rift.Status == RIFT_STATUS.LOCKED && rift.Time > call.Now, "The gate waits for nothing");
        call.Take(ItemIds.Gem, Rifts.GemsToSkip(rift.Time, call.Now, call.Tables.Number("rift_map_cooldown_skip_cost")));
        rift.Time = call.Now;
        call.Reply(ChangingMaps.Rift, rift);
    }

    /// <summary>Closes it behind the player, who is on the way home.</summary>
    [ServerAction("rift_exit")]
    public static void Leave(Call call)
    {
        var rift = call.Get<RiftMapData>(ChangingMaps.Rift);
        call.Require(rift.Status != RIFT_STATUS.LOCKED, "The rift is closed");
        (rift.Status, rift.Time) = (RIFT_STATUS.LOCKED, call.Now + call.Tables.Number("rift_map_cooldown_time"));
        if (call.Player.CurrentMap == rift.MapId)
            call.Player.CurrentMap = MapIds.Home;
        call.Reply(ChangingMaps.Rift, rift);
        call.TellMaps();
    }

    /// <summary>Who clears a way to the exit in time is paid for it.</summary>
    [Hears]
    public static void OnMined(Call call, Mined mined)
    {
        var rift = call.Get<RiftMapData>(ChangingMaps.Rift);
        var key = call.Tables.Find<RiftKeyConfig>(rift.KeyId);
        if (mined.MapId != rift.MapId || call.Now >= rift.RewardUntil(key))
            return;
        var map = call.Map(rift.MapId);
        if (!map.Items.Any(it => call.Tables.Find<MapBuildingConfig>(it.ResourceId)?.type == (int)BuildType.RiftEnd && map.IsClear(it)))
            return;

        rift.Status = RIFT_STATUS.REWARDED;
        call.Reply(ChangingMaps.Rift, rift);
        // the answer already shows what was cleared away
        var reward = new DropOut { Type = (int)DropOutType.RiftRewards };
        reward.ItemDrops.AddRange(key!.limited_reward.Select(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num }));
        foreach (var item in reward.ItemDrops)
            call.Award(item.ItemId, item.ItemNum);
        call.Pushes.Add(new(SOCKET_REQUEST_ID.DROP_OUT, reward));
    }
}
