using Player;

namespace QuayMeadow.Game;

/// <summary>The merchant ship as the server last told of it, and what the player does with it.</summary>
public sealed class OrderMerchantShipDataManager : SessionSingleton<OrderMerchantShipDataManager>
{
    private const int Own = 0;

    /// <summary>By whose island they call at.</summary>
    private readonly Dictionary<int, OrderShipInfo> ships = [];
    private readonly RequestGate gate = new();

    /// <summary>The one that calls at this island; null where none does.</summary>
    public OrderShipInfo? CurInfo => ships.GetValueOrDefault(MapManager.Instance.is_current_visit ? MapManager.Instance.current_visit_user_id : Own);

    /// <summary>Whether the player has a harbour.</summary>
    public bool IsOpen => ships.ContainsKey(Own);

    /// <summary>Whether something is on its way to the server. Nothing else can be asked meanwhile.</summary>
    public bool RequestLock => gate.IsBusy;

    private static int Now => TimeManager.Instance.GetServerTime();

    [Reply("order_ship_info", order: 7)]
    public void UpdateDataFromServer(OrderShipInfo info)
    {
        var map = MapManager.Instance;
        // the built-in neighbour's come under a key of their own
        Set(map.is_current_visit && !map.IsVisitNPC() ? map.current_visit_user_id : Own, info);
    }

    [Reply("npc_ship_info", order: 7)]
    public void UpdateNpcDataFromServer(OrderShipInfo info) => Set(MapManager.NeighbourId, info);

    public static bool IsInPort(OrderShipInfo ship) => ship.StartTime <= Now;

    /// <summary>Seconds until it leaves by itself.</summary>
    public static int GetStayLeft(OrderShipInfo ship) => ship.StartTime + GlobalConfig.Number("ship_stay_time") * 60 - Now;

    /// <summary>Seconds until the player's own comes; 0 when it is there, or there is none.</summary>
    public int GetNextShipTime() => ships.TryGetValue(Own, out var ship) ? Math.Max(0, ship.StartTime - Now) : 0;

    /// <summary>Whether friends can help with the ship of this island.</summary>
    public bool IsHaveAskHelp() => CurInfo is { } ship && IsInPort(ship) && ship.OrderHelps.Exists(static it => it is { SendHelp: true, ItemNum: not 0 });

    /// <summary>It may be gone, or be back: asks until it is told.</summary>
    public void RequestShip() => gate.Ask("ship");

    public void RequestReward() => gate.Request("claim_ship_reward", []);

    /// <summary>Sends it away, loaded or not.</summary>
    public void RequestLeave(Action done) => gate.Request("deliver_ship", [], done);

    /// <param name="paid">how; see <see cref="SkipPanel"/></param>
    public void RequestSpeedUp(Form paid) => gate.Request("speed_ship", paid);

    /// <param name="index">a place of the hold, from 0</param>
    /// <param name="pay">with what it is filled</param>
    /// <param name="done">called when the server has paid</param>
    public void RequestLoad(int index, CargoPay pay, Action done)
    {
        var form = new Form { { "index", index } };
        if (pay == CargoPay.Voucher) form.Add("use_voucher", 1);
        if (MapManager.Instance.is_current_visit) form.Add("help_user_id", MapManager.Instance.current_visit_user_id);
        gate.Request(pay == CargoPay.Gems ? "gem_deliver_item_ship" : "deliver_item_ship", form, done);
    }

    public void RequestHelp(int index) => gate.Request("send_help_ship", new() { { "index", index } });

    /// <summary>Thanks a friend for a place. When the ship leaves there may be several at once.</summary>
    public static void RequestThanks(int index) => NetworkManager.Instance.Request("send_note_ship", new() { { "index", index } });

    private void Set(int owner, OrderShipInfo info)
    {
        ships[owner] = info;
        EventManager.Instance.PostEvent(EventConfig.SHIP_INFO_UPDATE);
    }
}
