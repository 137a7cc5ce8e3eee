using Player;
using QuayMeadow.Shared;
using RiftKeyList = Player.RiftKeyList;

namespace QuayMeadow.Server;

/// <summary>Keys wash up at the gate, a place each. The further the player has sailed, the more places there are.</summary>
internal static class RiftKeys
{
    private const string List = "rift_key_list";

    /// <summary>The next one may be better.</summary>
    [ServerAction("rift_delete_key")]
    public static void ThrowAway(Call call, int index)
    {
        call.WashUp(call.ReadyKey(index));
        call.TellRiftKeys();
    }

    /// <summary>Gems bring the next one at once.</summary>
    [ServerAction("rift_speed_key")]
    public static void Hurry(Call call, int index)
    {
        var place = call.Place(index);
        call.Require(place.RefreshTime > call.Now, "It is there already");
        call.Take(ItemIds.Gem, Rifts.GemsToSkip(place.RefreshTime, call.Now, call.Tables.Number("rift_key_cooldown_skip_cost")));
        place.RefreshTime = call.Now;
        call.TellRiftKeys();
    }

    /// <summary>Back at the gate there may be a place more.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (!shown.IsVisit && shown.MapId == MapIds.Home)
            call.TellRiftKeys();
    }

    extension(Call call)
    {
        public void TellRiftKeys()
        {
            var keys = call.Get<RiftKeyList>(List);
            int places = call.Tables.MapIds.Where(call.HasEntered).Select(id => call.Tables.Find<MapConfig>(id)!.rift_key_num).DefaultIfEmpty().Max();
            var offered = call.Offered.ToList();
            // the first of them are the first in the table: everybody begins with one that they can afford
            for (int i = keys.RiftKeyInfoes.Count; i < places; i++)
                keys.RiftKeyInfoes.Add(new() { Index = i + 1, KeyId = offered[i % offered.Count].id, RefreshTime = call.Now });
            call.Reply(List, keys);
        }

        /// <summary>Pays for the key in a place, and uses it.</summary>
        public RiftKeyConfig BuyRiftKey(int index)
        {
            var place = call.ReadyKey(index);
            var key = call.Tables.Find<RiftKeyConfig>(place.KeyId)!;
            call.Take(key.price_id, key.price_num);
            call.WashUp(place);
            return key;
        }

        /// <summary>Uses one out of the bag.</summary>
        public RiftKeyConfig TakeRiftKey(int item)
        {
            var key = call.Tables.Find<RiftKeyConfig>(item);
            call.Require(key != null, $"{item} is no key");
            call.Take(item, 1);
            return key;
        }

        /// <summary>Those without a price come in other ways.</summary>
        private IEnumerable<RiftKeyConfig> Offered => call.Tables.All<RiftKeyConfig>().Where(static it => it.price_id != 0);

        private RiftKeyInfo Place(int index)
        {
            var place = call.Get<RiftKeyList>(List).RiftKeyInfoes.Find(it => it.Index == index);
            call.Require(place != null, $"There is no place {index} at the gate");
            return place;
        }

        private RiftKeyInfo ReadyKey(int index)
        {
            var place = call.Place(index);
            call.Require(place.RefreshTime <= call.ClientNow, $"No key lies in place {index}");
            return place;
        }

        /// <summary>Another key is on its way to this place.</summary>
        private void WashUp(RiftKeyInfo place)
        {
            place.KeyId = Random.Shared.GetItems([.. call.Offered], 1)[0].id;
            place.RefreshTime = call.Now + call.Tables.Find<RiftKeyConfig>(place.KeyId)!.refresh_time;
        }
    }
}
