using Player;

namespace QuayMeadow.Game;

/// <summary>The merchant ship as the server last told of it, and what the player does with it.</summary>
public sealed class OrderMerchantShipDataManager : SessionSingleton<OrderMerchantShipDataManager>
{
    /// <summary>When the ship came that the player has looked at last.</summary>
    private const string SeenShip = "MERCHANT_SHIP_SEEN";

    private readonly RequestGate gate = new(), news = new();

    // a visit changes nothing of what the player has
    private OrderShipInfo? _info, visited_info, npc_info;

    /// <summary>The one that calls at this island; null where none does.</summary>
    public OrderShipInfo? CurInfo => MapManager.Instance switch
    {
        { is_current_visit: false } => _info,
        var map => map.IsVisitNPC() ? npc_info : visited_info,
    };

    /// <summary>Whether the player has a harbour.</summary>
    public bool IsOpen => _info != null;

    /// <summary>Whether something is on its way to the server. Nothing else can be asked meanwhile.</summary>
    public bool RequestLock => gate.IsBusy;

    /// <summary>She has come in, and the player has not been to see what she wants.</summary>
    public bool IsAwaited => _info is { LastRewardIds.Count: 0 } ship && IsInPort(ship) && UtilsFunc.GetInt(SeenShip) != ship.StartTime;

    private static int Now => TimeManager.Instance.GetServerTime();

    public void UpdateDataFromServer(OrderShipInfo info)
    {
        if (MapManager.Instance.is_current_visit) visited_info = info;
        else _info = info;
        EventManager.Instance.PostEvent(EventConfig.SHIP_INFO_UPDATE);
    }

    [Reply("npc_ship_info", order: 7)]
    public void UpdateNpcDataFromServer(OrderShipInfo info)
    {
        npc_info = info;
        EventManager.Instance.PostEvent(EventConfig.SHIP_INFO_UPDATE);
    }

    /// <summary>The next island is somebody else's.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearData() => visited_info = null;

    public static bool IsInPort(OrderShipInfo ship) => ship.StartTime <= Now;

    /// <summary>The player stands before her.</summary>
    public void Greet()
    {
        if (IsAwaited) UtilsFunc.SetInt(SeenShip, _info!.StartTime);
    }

    /// <summary>Seconds until it leaves by itself.</summary>
    public static int GetStayLeft(OrderShipInfo ship) => ship.StartTime + GlobalConfig.Number("ship_stay_time") * 60 - Now;

    /// <summary>Seconds until the player's own comes; 0 when it is there, or there is none.</summary>
    public int GetNextShipTime() => _info == null ? 0 : Math.Max(0, _info.StartTime - Now);

    /// <summary>Whether friends can still be asked to help with the row of a place.</summary>
    public bool CanIndexSendHelp(int index) => CurInfo?.CanIndexSendHelp(index) == true;

    /// <summary>Whether friends can help with the ship of this island.</summary>
    public bool IsHaveAskHelp() => CurInfo is { } ship && IsInPort(ship) && ship.OrderHelps.Exists(static it => it is { SendHelp: true, ItemNum: not 0 });

    /// <summary>Whether a ship calls at the island that is visited.</summary>
    public bool IsFriendOpen() => MapManager.Instance.is_current_visit && CurInfo != null;

    /// <summary>It may be gone, or be back, or friends may have helped: asks now and then, however often this is called.</summary>
    public void RequestShip() => news.Ask("ship");

    public void RequestReward() => gate.Request("claim_ship_reward", []);

    /// <summary>Sends it away, loaded or not.</summary>
    public void RequestLeave() => gate.Request("deliver_ship", []);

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
}
