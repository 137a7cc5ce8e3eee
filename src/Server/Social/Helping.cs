using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The player asks others to load a place of their ship, or a car.</summary>
internal readonly record struct AskedForHelp;

/// <summary>
/// Friends load what they are asked for on each other's ships and trains. The neighbours whom the game plays take help from everybody:
/// one or two places of their ship stand open each day.
/// </summary>
internal static class Helping
{
    private const int PlacesADay = 10;

    private const int HoldOfNeighbours = 6;

    /// <summary>Seconds until the first friend is there who has heard the call. The others find it when they look in.</summary>
    private const int Way = 45 * 60;

    private const string Comes = "helper_comes";

    [Hears]
    public static void OnAsked(Call call, AskedForHelp _)
    {
        var comes = call.Get<KeptNumber>(Comes);
        if (comes.Value == 0) comes.Value = call.Now + Way;
    }

    [Hears]
    public static void OnDone(Call call, Done _)
    {
        var comes = call.Get<KeptNumber>(Comes);
        if (comes.Value == 0 || comes.Value > call.Now) return;
        // there is always one: nobody can part from Pip
        var first = Neighbours.All.Where(it => call.IsFriend(it.UserId)).MaxBy(it => (it.Temper == Temper.Helpful, call.Throw(it, comes.Value, "call", 100)))!;
        GetHelp(call, new(first, Calendar.DayOf(comes.Value), comes.Value));
        comes.Value = 0;
    }

    [Hears]
    public static void OnShown(Call call, Shown shown)
    {
        if (shown.IsVisit && Neighbours.Find(shown.Owner.UserId) is { } host) call.Reply("order_ship_info", call.ShipAt(host));
    }

    /// <summary>Friends among the neighbours load a place that the player asks help for. The helpful do it twice.</summary>
    [Hears]
    public static void OnLookedIn(Call call, LookedIn deed)
    {
        if (!call.IsFriend(deed.Who.UserId)) return;
        for (int i = deed.Who.Temper == Temper.Helpful ? 2 : 1; i > 0; i--) GetHelp(call, deed);
    }

    private static void GetHelp(Call call, LookedIn deed)
    {
        if (!MerchantShip.GetHelp(call, deed)) Railway.GetHelp(call, deed);
    }

    extension(Call call)
    {
        /// <summary>Whose ship or train is loaded: the player's own, or that of a friend or fellow member whom they visit.</summary>
        /// <param name="help_user_id">The friend; 0 = nobody.</param>
        public Call OwnerOfCargo(int help_user_id)
        {
            if (help_user_id == 0) return call;
            call.Require(help_user_id != call.UserId && (call.IsFriend(help_user_id) || Neighbours.Find(help_user_id) != null || call.IsCrewmate(help_user_id)), "Only friends can help there");
            return call.Of(help_user_id);
        }

        /// <summary>When a friend's place has been loaded, they find there whom to thank for it.</summary>
        public void HandOver(Call owner, OrderHelp place)
        {
            if (owner == call) return;
            if (!place.SendHelp) throw new Refusal("Nobody is asked for help with that", AnswerCode.NotNeeded);
            if (++call.OfToday("places_helped").Count > PlacesADay) throw new Refusal("That is enough help for one day", AnswerCode.EnoughForToday);
            place.LoadedBy(call.ProfileOf(call.UserId)!);
            call.Happened(new Did(GoalKind.Help, owner.UserId));
            if (Neighbours.Find(owner.UserId) != null) owner.ThankFor(place);
        }

        public bool AsksForHelp(int userId) => Neighbours.Find(userId) != null
            ? call.Of(userId).Get<OrderShipInfo>("order_ship_info") is var ship && (!call.IsOfToday(ship) || ship.OrderHelps.Exists(static it => it.IsOpen))
            : MerchantShip.WantsHelp(call.Of(userId)) || Railway.WantsHelp(call.Of(userId));

        /// <summary>The ship that lies at a neighbour's island: loaded, but for what they have run out of. It waits for who looks at it.</summary>
        public OrderShipInfo ShipAt(Neighbour host)
        {
            var ship = call.Of(host.UserId).Get<OrderShipInfo>("order_ship_info");
            if (!call.IsOfToday(ship))
            {
                MerchantShip.Ask(call, ship, HoldOfNeighbours);
                int open = call.Throw(host, call.Today, "row", MerchantShips.Rows) * ship.RowLength, count = 1 + call.Throw(host, call.Today, "open", ship.RowLength);
                foreach (var (index, place) in ship.OrderHelps.Index())
                {
                    if (index >= open && index < open + count) place.SendHelp = true;
                    else place.ItemNum = 0;
                }
            }
            ship.StartTime = call.Now;
            return ship;
        }

        private bool IsOfToday(OrderShipInfo ship) => Calendar.DayOf(ship.StartTime) == call.Today;
    }

    extension(OrderHelp place)
    {
        /// <summary>Whoever wants to help can load it.</summary>
        public bool IsOpen => place is { SendHelp: true, ItemNum: > 0 };

        public void LoadedBy(Profile helper) => (place.ItemNum, place.HelpUserId, place.Avatar, place.UserName) = (0, helper.UserId, helper.Avatar, helper.Name);
    }
}
