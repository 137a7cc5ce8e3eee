using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The schooner Patience calls at the harbour. She pays for each place of her hold at once, and for full rows when she has left.</summary>
internal static class MerchantShip
{
    private const int Places = 6, LaterPlaces = 9, LaterLevel = 20, Voyage = 4 * Calendar.Hour;

    /// <summary>For the first full row, the second and the third: one piece of what is in the bundle.</summary>
    private static readonly int[] pay = [1501, 1502, 1503];

    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (deed.MapId == MapIds.Home && call.StandsAtHome(MerchantShips.Harbour)) Show(call);
    }

    /// <summary>Guests see the ship of their host.</summary>
    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (!shown.IsVisit || !shown.Owner.StandsAtHome(MerchantShips.Harbour)) return;
        var ship = shown.Owner.Get<OrderShipInfo>("order_ship_info");
        if (ship.StartTime + call.Stay <= call.Now) return;
        // who has no harbour cannot load hers: they see her, and nobody beckons
        call.Reply("order_ship_info", call.StandsAtHome(MerchantShips.Harbour) ? ship : new() { StartTime = ship.StartTime });
    }

    [Hears]
    public static void OnBuilt(Call call, Built deed)
    {
        if (deed.Building is { ResourceId: MerchantShips.Harbour, Status: 0 }) Show(call);
    }

    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought) =>
        sought.Add(AdsUIType.TradeShip, building: 0, call.Get<OrderShipInfo>("order_ship_info").StartTime);

    [ServerAction("ship")]
    public static void Show(Call call)
    {
        call.Require(call.StandsAtHome(MerchantShips.Harbour), "There is no harbour yet");
        var ship = call.Get<OrderShipInfo>("order_ship_info");
        int leaves = ship.StartTime + call.Stay;
        if (ship.OrderHelps.Count == 0) Welcome(call, ship, call.Now);
        else if (leaves <= call.ClientNow) SendOff(call, ship, leaves);
        call.Reply("order_ship_info", ship);
    }

    [ServerAction("deliver_item_ship")]
    public static void Load(Call call, int index, int use_voucher = 0, int help_user_id = 0)
    {
        var owner = call.OwnerOfCargo(help_user_id);
        var place = owner.PlaceOf(index);
        Pay(call, call.Load(place, use_voucher == 1), owner, place);
    }

    /// <summary>The player gives what they have, and gems for the rest.</summary>
    [ServerAction("gem_deliver_item_ship")]
    public static void LoadForGems(Call call, int index, int help_user_id = 0)
    {
        var owner = call.OwnerOfCargo(help_user_id);
        var place = owner.PlaceOf(index);
        if (place.ItemNum == 0) throw new Refusal("It is loaded already", AnswerCode.SomebodyWasQuicker);
        var goods = new StructIDNum { ItemId = place.ItemId, ItemNum = place.ItemNum };
        call.TakeOrBuy(goods);
        place.ItemNum = 0;
        Pay(call, goods, owner, place);
    }

    /// <summary>Sends her away, full or not.</summary>
    [ServerAction("deliver_ship")]
    public static void Leave(Call call)
    {
        SendOff(call, call.ShipInPort(), call.Now);
        Show(call);
    }

    [ServerAction("claim_ship_reward")]
    public static void Claim(Call call)
    {
        var waiting = call.Get<OrderShipInfo>("order_ship_info").LastRewardIds;
        call.Require(waiting.Count > 0, "No ship has paid for anything");
        call.Drop(DropOutType.ClaimRewards, waiting);
        waiting.Clear();
        Show(call);
    }

    /// <param name="status">1 = an advert pays, not gems or an item.</param>
    [ServerAction("speed_ship")]
    public static void Hurry(Call call, int status, int ad_id = 0, int cost_id = 0)
    {
        var ship = call.Get<OrderShipInfo>("order_ship_info");
        call.Require(ship.StartTime > call.Now, "No ship is at sea");
        call.PayToSkip(MerchantShips.GemsToSkip(ship.StartTime - call.Now), status, cost_id, ad_id, AdsUIType.TradeShip, building: 0);
        ship.StartTime = call.Now;
        Show(call);
    }

    /// <summary>Asks friends to help with a row.</summary>
    [ServerAction("send_help_ship")]
    public static void AskForHelp(Call call, int index)
    {
        var ship = call.ShipInPort();
        call.Require(call.PlaceOf(index).ItemNum > 0 && ship.CanIndexSendHelp(index), $"No help can come to place {index}");
        foreach (var place in ship.Row(index / ship.RowLength)) place.SendHelp = true;
        call.Happened(new AskedForHelp());
        Show(call);
    }

    /// <summary>Thanks a friend who has loaded a place.</summary>
    [ServerAction("send_note_ship")]
    public static void Thank(Call call, int index)
    {
        call.ThankFor(call.PlaceOf(index));
        Show(call);
    }

    public static bool WantsHelp(Call call) => OpenPlace(call, call.Now) != null;

    /// <summary>A neighbour loads a place that the player has asked help for, if the ship was in port when they came.</summary>
    /// <returns>Whether there was one.</returns>
    public static bool GetHelp(Call call, LookedIn deed)
    {
        if (OpenPlace(call, deed.Time) is not { } place) return false;
        place.LoadedBy(call.ProfileOf(deed.Who.UserId)!);
        if (call.Get<OrderShipInfo>("order_ship_info").IsFull) call.Happened(new Did(GoalKind.FillOrder, MerchantShips.Harbour));
        return true;
    }

    private static OrderHelp? OpenPlace(Call call, int time) =>
        call.Get<OrderShipInfo>("order_ship_info") is var ship && ship.StartTime <= time && time < ship.StartTime + call.Stay ? ship.OrderHelps.Find(static it => it.IsOpen) : null;

    /// <summary>Who loads a place is paid for it, whosever ship it is.</summary>
    private static void Pay(Call call, StructIDNum goods, Call owner, OrderHelp place)
    {
        var (worth, ship) = (call.Tables.Find<ItemOrderConfig>(goods.ItemId)!, owner.ShipInPort());
        // nobody counts what neighbours have achieved
        if (ship.IsFull && Neighbours.Find(owner.UserId) == null) owner.Happened(new Did(GoalKind.FillOrder, MerchantShips.Harbour));
        call.HandOver(owner, place);
        call.Reply(owner.UserId == Neighbours.Pip.UserId ? "npc_ship_info" : "order_ship_info", ship);
        call.Give(ItemIds.Gold, worth.gold_num * goods.ItemNum);
        call.Give(ItemIds.Exp, worth.exp_num * goods.ItemNum);
    }

    private static void SendOff(Call call, OrderShipInfo ship, int leaves)
    {
        ship.LastRewardIds.AddRange(ship.RewardIds.Take(ship.FullRows));
        Welcome(call, ship, leaves + Voyage);
    }

    /// <summary>The next call at the harbour.</summary>
    private static void Welcome(Call call, OrderShipInfo ship, int comes)
    {
        // nobody has seen her yet: she is called Patience for a reason
        ship.StartTime = comes + call.Stay > call.Now ? comes : call.Now;
        int places = call.Player.Level < LaterLevel ? Places : LaterPlaces;
        Ask(call, ship, places);
    }

    /// <summary>What she would like to load, and what she promises for each row.</summary>
    public static void Ask(Call call, OrderShipInfo ship, int places)
    {
        call.WriteCargo(ship.OrderHelps, places);
        ship.RewardIds.Clear();
        ship.RewardIds.AddRange(pay.Select(bundle => Random.Shared.GetItems(call.Tables.Find<OrderRewardConfig>(bundle)!.Contents.ToArray(), 1)[0]));
    }

    extension(Call call)
    {
        /// <summary>Seconds that she stays.</summary>
        private int Stay => call.Tables.Number("ship_stay_time") * 60;

        private OrderShipInfo ShipInPort()
        {
            var ship = call.Get<OrderShipInfo>("order_ship_info");
            call.Require(ship.OrderHelps.Count > 0 && ship.StartTime <= call.ClientNow && ship.StartTime + call.Stay > call.Now, "No ship is in port");
            return ship;
        }

        private OrderHelp PlaceOf(int index)
        {
            var place = call.ShipInPort().OrderHelps.ElementAtOrDefault(index);
            call.Require(place != null, $"The ship has no place {index}");
            return place;
        }
    }
}
